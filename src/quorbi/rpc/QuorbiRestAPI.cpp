#include "quorbi/rpc/QuorbiRestAPI.h"

#include "async/Futures.h"
#include "async/HttpResult.h"
#include "platform/time/Clock.h"
#include "quorbi/model/JsonRpcError.h"

namespace {

JsonRpcResponse read(const HttpResult& result, ReplyParser parser) {
  RawReply reply{.bytes = result.urlLoader()->bytes(),
                 .isJson = result.contentType() == "application/json"};
  if (reply.isJson) {
    if (auto refusal = JsonRpcResponse::refusalIn(reply.bytes)) return {.error = refusal};
  }
  return {.result = parser(reply)};
}

}  // namespace

Future<JsonRpcResponse> QuorbiRestAPI::exchange(const HttpRequest& request, ReplyParser parser) {
  Completer<JsonRpcResponse> completer;
  double startTime = Clock::now();
  Futures::urlRequest2(request)
      .onProgress(this, [=](double ratio) { completer.setProgress(ratio); })
      .then(
          this,
          [=](const Ref<HttpResult>& result) {
            syncServerDate(startTime, Clock::now(), *result);
            settle(completer, [&] { return read(*result, parser); });
          },
          [=](const Error& error) {
            completer.completeError(
                JsonRpcError::internalError(error.data ? error.data : Value(error.toString())));
          });
  return completer.future();
}
