#include "quorbi/rpc/JsonRpc.h"

#include "async/Futures.h"
#include "async/HttpResult.h"
#include "platform/time/Clock.h"
#include "quorbi/model/JsonRpcError.h"

Signal<const QDateTime&>& JsonRpc::sigServerDate() {
  static Signal<const QDateTime&> signal;
  return signal;
}

void JsonRpc::settle(const Completer<JsonRpcResponse>& completer,
                     const std::function<JsonRpcResponse()>& read) {
  JsonRpcResponse response;
  try {
    response = read();
  } catch (const std::exception& error) {
    response.error = JsonRpcError::internalError(error.what());
  }
  if (response.error) return completer.completeError(*response.error);
  completer.complete(std::move(response));
}

Future<JsonRpcResponse> JsonRpc::exchange(const HttpRequest& request, ReplyParser parser) {
  Completer<JsonRpcResponse> completer;
  double startTime = Clock::now();
  Futures::urlRequest2(request).then(
      this,
      [=](const Ref<HttpResult>& result) {
        if (isDevelopment_) syncServerDate(startTime, Clock::now(), *result);
        settle(completer,
               [&] { return JsonRpcResponse::parse(result->urlLoader()->bytes(), parser); });
      },
      [=](const Error& error) {
        completer.completeError(error.kind == Error::Kind::Http
                                    ? JsonRpcError::internalError(error.data)
                                    : JsonRpcError::requestTimeout(error));
      });
  return completer.future();
}

void JsonRpc::syncServerDate(double startTime, double endTime, const HttpResult& result) {
  for (const auto& [name, value] : result.responseHeaders()) {
    bool isNumber = false;
    double date = value.toDouble(&isNumber);
    if (!isNumber || name.compare("x-tolmi-date", Qt::CaseInsensitive) != 0) continue;
    auto now = QDateTime::fromMSecsSinceEpoch(qint64(date + (endTime - startTime) / 2), Qt::UTC);
    // The call goes on, whatever its listeners do.
    sigServerDate().dispatch(now);
  }
}
