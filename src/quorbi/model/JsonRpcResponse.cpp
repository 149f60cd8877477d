#include "quorbi/model/JsonRpcResponse.h"

#include <QJsonDocument>
#include <QJsonObject>

#include "quorbi/model/JsonRpcError.h"

JsonRpcResponse JsonRpcResponse::parse(const QByteArray& text, ReplyParser parser) {
  QJsonParseError fault;
  auto document = QJsonDocument::fromJson(text, &fault);
  if (!document.isObject()) {
    throw WrongType("not a JSON-RPC response: " + fault.errorString().toStdString());
  }
  const QJsonObject members = document.object();
  JsonRpcResponse response{.jsonrpc = members["jsonrpc"].toString(),
                           .id = members["id"].toInt(),
                           .json = members["result"],
                           .result = {},
                           .error = {}};
  if (response.json.isUndefined()) response.json = QJsonValue::Null;
  if (members.contains("error")) {
    response.error = JsonRpcError::parse(members["error"]);
  } else {
    response.result = parser({.json = response.json, .bytes = {}});
  }
  return response;
}

QString JsonRpcResponse::toString() const {
  return QStringLiteral("JsonRpcResponse{jsonrpc=%1,result=%2,id=%3,error=%4}")
      .arg(jsonrpc, Value::fromJson(json).toString(), QString::number(id),
           error ? JsonRpcError::toString(*error) : "null");
}
