#pragma once

#include <QJsonArray>
#include <QJsonDocument>
#include <any>

#include "platform/base/Record.h"

/// What a server answered, before it is known what it means.
struct RawReply {
  QByteArray bytes;
  bool isJson = false;
};

/// Turns an answer into the value of the call's future. What it throws fails the call.
using ReplyParser = std::any (*)(const RawReply&);

/// Reads what records may hold: `Ref<Shop>`, `std::vector<ShopItem>`, `int` … `QJsonValue` is the
/// answer as it came, for lists of unlike things; `void` doesn't look at it. `QByteArray`, and
/// `QString` too, take answers that aren't JSON. Null is an empty value, of whatever type.
template <class T>
std::any readReply(const RawReply& reply) {
  if constexpr (std::is_void_v<T>) {
    return {};
  } else if constexpr (std::is_same_v<T, QByteArray>) {
    return reply.bytes;
  } else if constexpr (std::is_same_v<T, QJsonValue>) {
    // Qt reads lone values only inside a list.
    QJsonArray list = QJsonDocument::fromJson("[" + reply.bytes + "]").array();
    if (list.size() != 1) throw WrongType("the answer isn't JSON");
    return std::any(std::in_place_type<T>, list[0]);
  } else {
    if constexpr (std::is_same_v<T, QString>) {
      if (!reply.isJson) return QString::fromUtf8(reply.bytes);
    }
    if (!reply.isJson) throw WrongType("the answer isn't JSON");
    Result<T> read = Json::parse<T>(reply.bytes);
    if (!read) throw WrongType(read.error().toString().toStdString());
    return std::any(std::in_place_type<T>, std::move(*read));
  }
}

/// The same where the caller can't go on without an object.
template <class T>
std::any readObject(const RawReply& reply) {
  if (reply.bytes.trimmed() == "null") throw WrongType("the answer is empty");
  return readReply<T>(reply);
}
