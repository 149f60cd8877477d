#include "quorbi/rpc/QuorbiRestAPI.h"

#include "async/Futures.h"
#include "async/HttpResult.h"
#include "platform/time/Clock.h"
#include "quorbi/model/JsonRpcError.h"

namespace {

/// What tells a refusal from the document that was asked for.
struct Refusal {
  QString jsonrpc;
  Value error;
  FIELDS(jsonrpc, error)
};

JsonRpcResponse read(const HttpResult& result, ReplyParser parser) {
  RawReply reply{.bytes = result.urlLoader()->bytes()};
  reply.isJsonText = result.contentType() == "application/json";
  if (reply.isJsonText && reply.bytes.startsWith('{')) {
    auto refusal = Json::parse<Refusal>(reply.bytes);
    if (refusal && refusal->jsonrpc == "2.0" && !refusal->error.isNothing()) {
      return {.error = JsonRpcError::parse(refusal->error.toJson())};
    }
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
