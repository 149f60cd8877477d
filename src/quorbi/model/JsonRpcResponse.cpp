#include "quorbi/model/JsonRpcResponse.h"

#include <QJsonArray>
#include <QJsonDocument>
#include <QJsonObject>

#include "quorbi/model/JsonRpcError.h"

QJsonValue JsonRpcResponse::parseJson(const QByteArray& text) {
  QJsonParseError error;
  auto document = QJsonDocument::fromJson(text, &error);
  if (document.isObject()) return document.object();
  if (document.isArray()) return document.array();
  // Qt reads lone values only inside a list.
  QJsonArray list = QJsonDocument::fromJson("[" + text + "]").array();
  if (list.size() == 1) return list[0];
  throw WrongType("not JSON: " + error.errorString().toStdString());
}

JsonRpcResponse JsonRpcResponse::parse(const QByteArray& text, ReplyParser parser) {
  QJsonValue json = parseJson(text);
  if (!json.isObject()) throw WrongType("not a JSON-RPC response");
  const QJsonObject members = json.toObject();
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
