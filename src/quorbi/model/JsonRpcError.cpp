/*
 * Makes errors from a server's JSON or from a failure on this side, all through `make`, so that
 * they share the kind `Server` and differ by code, and words them for display.
 */
#include "quorbi/model/JsonRpcError.h"

#include "platform/base/Record.h"
#include "platform/secret/Masking.h"
#include "quorbi/rpc/QuorbiRpc.h"

namespace {

struct Received {
  int code = 0;
  Value data;
  QString message;
  FIELDS(code, data, message)
};

}  // namespace

Error JsonRpcError::make(int code, const QString& message, Value data) {
  return Error(Error::Kind::Server, message, code, std::move(data));
}

Error JsonRpcError::parse(const QByteArray& text) {
  auto received = Json::parse<Received>(text);
  // Unreadable text still counts as a refusal: code 0 without a message, which `isAnswerLost`
  // doesn't take for a lost answer.
  if (!received) return make(0, {});
  return make(received->code, received->message, received->data);
}

Error JsonRpcError::requestTimeout(const Error& cause) {
  return make(REQUEST_TIMEOUT, "Request Timeout", cause.toString());
}

Error JsonRpcError::internalError(Value cause) {
  return make(INTERNAL_ERROR, "Internal error", std::move(cause));
}

QString JsonRpcError::toString(const Error& error) {
  // -32603 is negative, so its data is shown too, but masked.
  if (error.code >= 0 && !QuorbiRpc::DEBUG_MODE) return error.message;
  return QStringLiteral("JsonRpcError{code=%1,data=%2,message=%3}")
      .arg(QString::number(error.code), masked(error.data).toString(), error.message);
}
