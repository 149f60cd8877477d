#pragma once

#include <QJsonValue>
#include <any>

#include "platform/base/Record.h"

/// What a server answered, before it is known what it means.
struct RawReply {
  QJsonValue json = QJsonValue::Undefined;  // one member of a reply that has been read
  QByteArray bytes;                         // or a reply as a whole
  bool isJsonText = false;                  // what the bytes are
};

/// Turns an answer into the value of the call's future. What it throws fails the call.
using ReplyParser = std::any (*)(const RawReply&);

/// Reads what records may hold: `Ref<Shop>`, `std::vector<ShopItem>`, `int` … `QJsonValue` is the
/// result as it came, for lists of unlike things; `void` doesn't look at it. `QByteArray` and
/// `QString` take answers that aren't JSON. Null is an empty value, of whatever type.
template <class T>
std::any readReply(const RawReply& reply) {
  if constexpr (std::is_void_v<T>) {
    return {};
  } else if constexpr (std::is_same_v<T, QJsonValue>) {
    return std::any(std::in_place_type<T>,
                    reply.isJsonText ? Json::parse<Value>(reply.bytes)->toJson() : reply.json);
  } else if constexpr (std::is_same_v<T, QByteArray>) {
    return reply.bytes;
  } else {
    if (reply.isJsonText) {
      Result<T> read = Json::parse<T>(reply.bytes);
      if (!read) throw WrongType(read.error().toString().toStdString());
      return std::any(std::in_place_type<T>, std::move(*read));
    }
    if constexpr (std::is_same_v<T, QString>) {
      if (reply.json.isUndefined()) return QString::fromUtf8(reply.bytes);
    }
    T value{};
    if (reply.json.isUndefined() || !Json::read(reply.json, value)) {
      throw WrongType("the answer isn't what was asked for");
    }
    return std::any(std::in_place_type<T>, std::move(value));
  }
}

/// The same where the caller can't go on without an object.
template <class T>
std::any readObject(const RawReply& reply) {
  if (reply.json.isNull()) throw WrongType("the answer is empty");
  return readReply<T>(reply);
}
