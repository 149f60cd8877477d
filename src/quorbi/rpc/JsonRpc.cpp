/*
 * Sends one HTTP request and turns its outcome into a response or an error. Failures of the
 * transport are translated first, then the reply is parsed, and in development builds its date
 * header is passed on through the shared signal.
 */
#include "quorbi/rpc/JsonRpc.h"

#include "async/Futures.h"
#include "async/HttpResult.h"
#include "platform/time/Clock.h"
#include "quorbi/model/JsonRpcError.h"

Signal<const QDateTime&>& JsonRpc::sigServerDate() {
  static Signal<const QDateTime&> signal;
  return signal;
}

Result<JsonRpcResponse> JsonRpc::outcomeOf(const std::function<JsonRpcResponse()>& read) {
  try {
    JsonRpcResponse response = read();
    // An error that the server reports inside a readable reply fails the call just like one that
    // is thrown.
    return response.error ? Result<JsonRpcResponse>(*response.error) : std::move(response);
  } catch (const std::exception& error) {
    return JsonRpcError::internalError(error.what());
  }
}

Future<JsonRpcResponse> JsonRpc::exchange(const HttpRequest& request, ReplyParser parser) {
  auto errorOf = [](const Error& error) -> Result<Ref<HttpResult>> {
    // An HTTP error means that a server replied, so its data is kept; other failures count as a
    // timeout.
    return error.kind == Error::Kind::Http ? JsonRpcError::internalError(error.data)
                                           : JsonRpcError::requestTimeout(error);
  };
  // `startTime` is taken here, before the request goes out.
  auto take = [=, startTime = Clock::now()](const Ref<HttpResult>& result) {
    if (isDevelopment_) syncServerDate(startTime, Clock::now(), *result);
    return outcomeOf([&] { return JsonRpcResponse::parse(result->urlLoader()->bytes(), parser); });
  };
  return Futures::urlRequest2(request).recover(this, errorOf).chain(this, take);
}

void JsonRpc::syncServerDate(double startTime, double endTime, const HttpResult& result) {
  for (const auto& [name, value] : result.responseHeaders()) {
    bool isNumber = false;
    double date = value.toDouble(&isNumber);
    if (!isNumber || name.compare("x-tolmi-date", Qt::CaseInsensitive) != 0) continue;
    // The date is taken to be half a round trip old: with 200 ms between sending and reply, 100 ms
    // are added.
    auto now = QDateTime::fromMSecsSinceEpoch(qint64(date + (endTime - startTime) / 2), Qt::UTC);
    // The call goes on, whatever its listeners do.
    sigServerDate().dispatch(now);
  }
}
