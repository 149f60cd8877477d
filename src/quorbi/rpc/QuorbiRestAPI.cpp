/*
 * Sends a request over HTTP and turns its answer into the response that the base class expects. A
 * JSON body is searched for a refusal first, and the parser sees it only when there is none.
 */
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
  auto errorOf = [](const Error& error) -> Result<Ref<HttpResult>> {
    return JsonRpcError::internalError(error.data ? error.data : Value(error.toString()));
  };
  auto take = [=, startTime = Clock::now()](const Ref<HttpResult>& result) {
    // The date is taken before the body is read, so even an answer that the parser rejects has
    // served for it.
    syncServerDate(startTime, Clock::now(), *result);
    return outcomeOf([&] { return read(*result, parser); });
  };
  return Futures::urlRequest2(request).recover(this, errorOf).convert(this, take);
}
