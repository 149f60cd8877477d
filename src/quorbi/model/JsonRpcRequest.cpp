/*
 * Turns a call into its JSON body, into the HTTP POST that carries it, and into text forms that
 * mask the arguments one by one or leave them out.
 */
#include "quorbi/model/JsonRpcRequest.h"

#include <QJsonDocument>
#include <QJsonObject>

#include "platform/secret/Masking.h"
#include "zel/util/NativeApplicationUtil.h"

JsonRpcRequest* JsonRpcRequest::addRequestHeader(const QString& name, const QString& value) {
  // Erasing first keeps each name single, with the last value given. Names are compared with case,
  // so two spellings stay two headers.
  std::erase_if(requestHeaders_, [&](const auto& header) { return header.first == name; });
  requestHeaders_.emplace_back(name, value);
  return this;
}

QByteArray JsonRpcRequest::asJson() const {
  QJsonObject body{{"jsonrpc", "2.0"}, {"id", id_}, {"method", method_}, {"params", params_}};
  return QJsonDocument(body).toJson(QJsonDocument::Compact);
}

HttpRequest JsonRpcRequest::toUrlRequest(const QString& endPoint) const {
  // Both versions share one header: "2.1.0" with internal version 149 gives "2.1.0:149".
  QString version =
      NativeApplicationUtil::versionNumber() + ":" + QString::number(internalVersion_);
  return {.url = endPoint,
          .method = "POST",
          .headers = {{"content-type", "application/json-rpc"}, {"X-APP-VER", version}},
          .body = asJson(),
          .mayRepeat = onlyReads};
}

QString JsonRpcRequest::describe(const QString& params) const {
  // `arg` with several texts fills them in at one go, so a "%1" inside the arguments stays as it
  // is.
  return QStringLiteral("JsonRpcRequest{jsonrpc=2.0,id=%1,method=%2,params=%3}")
      .arg(QString::number(id_), method_, params);
}

QString JsonRpcRequest::toString() const {
  QStringList texts;
  for (const QJsonValue& param : params_) texts << masked(Value::fromJson(param)).toString();
  return describe(texts.join(','));
}

QString JsonRpcRequest::toMaskedString() const {
  return describe("***");
}
