#pragma once

#include <any>
#include <tuple>

#include "platform/base/Record.h"

// A call names the shape of its answer by a type, and fails when the answer has another one:
//
//     void                        the answer isn't looked at
//     int, bool, Work, Ref<Shop>  what records may hold. It has to be there: null fails the call
//     QString, a list, a map      null is an empty one. An unreadable element fails the call
//     OrNull<Ref<Recruit>>        may be null, and is an empty value then
//     std::tuple<A, B>            a list of unlike things. Those that may be missing are `OrNull`
//     QJsonValue                  whatever came
//     QByteArray, JsonBytes       the bytes of a plain request's answer; the latter if it's JSON
//
// A record that is of no use without some of its fields says so by `bool isUsable() const`.

/// In the shape of an answer: a `T` that the server may leave out.
template <class T>
struct OrNull {};

/// JSON that is yet to be read.
struct JsonBytes {
  QByteArray bytes;
};

/// What a server answered, before it is known what it means.
struct RawReply {
  QByteArray bytes;
  bool isJson = false;
};

/// Turns an answer into the value of the call's future. What it throws fails the call.
using ReplyParser = std::any (*)(const RawReply&);

namespace reply_detail {

using Kind = FieldSource::Kind;

template <class T>
struct Shape {
  using Type = T;

  static bool read(FieldSource& source, T& into) {
    if constexpr (std::is_same_v<T, QJsonValue>) {
      into = *source.json();
      return true;
    } else {
      bool mayBeNull = std::is_same_v<T, Value> || requires { typename T::value_type; };
      if (source.kind() == Kind::Null && !mayBeNull) return false;
      if (!record_detail::readField(source, into)) return false;
      if constexpr (requires { into->isUsable(); }) return !into || into->isUsable();
      if constexpr (requires { into.isUsable(); }) return into.isUsable();
      return true;
    }
  }
};

template <>
struct Shape<void> {
  using Type = void;
};

template <class T>
struct Shape<OrNull<T>> {
  using Type = typename Shape<T>::Type;
  static constexpr bool mayLack = true;

  static bool read(FieldSource& source, Type& into) {
    if (source.kind() != Kind::Null) return Shape<T>::read(source, into);
    source.null();
    return true;
  }
};

/// Hands each element of a list or map to `read`; false when one of them didn't fit.
template <class F>
bool readElements(FieldSource& source, Kind kind, F read) {
  if (source.kind() == Kind::Null) return source.null(), true;
  if (source.kind() != kind) return false;
  std::pair state(&read, true);
  source.elements(&state, [](void* into, const QString& key, FieldSource& element) {
    auto& [each, fits] = *static_cast<std::pair<F*, bool>*>(into);
    return fits = fits && (*each)(key, element);
  });
  return state.second;
}

template <class T>
bool skipsNullObject(FieldSource& element) {
  return record_detail::isRef<T> && element.kind() == Kind::Null && (element.null(), true);
}

template <class T>
struct Shape<std::vector<T>> {
  using Type = std::vector<typename Shape<T>::Type>;

  static bool read(FieldSource& source, Type& into) {
    return readElements(source, Kind::List, [&](const QString&, FieldSource& element) {
      return skipsNullObject<T>(element) || Shape<T>::read(element, into.emplace_back());
    });
  }
};

template <class Map>
  requires requires { typename Map::mapped_type; }
struct Shape<Map> {
  using Type = Map;
  using Key = typename Map::key_type;
  using T = typename Map::mapped_type;

  static bool read(FieldSource& source, Map& into) {
    return readElements(source, Kind::Map, [&](const QString& text, FieldSource& element) {
      std::conditional_t<std::is_arithmetic_v<Key>, qint64, QString> key{};
      return skipsNullObject<T>(element) ||
             (record_detail::readKey(text, key) && Shape<T>::read(element, into[Key(key)]));
    });
  }
};

template <class... Parts>
struct Shape<std::tuple<Parts...>> {
  using Type = std::tuple<typename Shape<Parts>::Type...>;

  static bool read(FieldSource& source, Type& into) {
    return source.kind() == Kind::List && read(source, into, std::index_sequence_for<Parts...>());
  }

 private:
  template <class Part>
  static constexpr bool mayLackPart = requires { Shape<Part>::mayLack; };

  template <size_t... At>
  static bool read(FieldSource& source, Type& into, std::index_sequence<At...>) {
    size_t count = 0;
    bool fits = readElements(source, Kind::List, [&](const QString&, FieldSource& element) {
      size_t at = count++;
      if (at >= sizeof...(Parts)) return element.json() != nullptr;  // a newer server says more
      return ((at == At && Shape<Parts>::read(element, std::get<At>(into))) || ...);
    });
    return fits && ((At < count || mayLackPart<Parts>) && ...);
  }
};

}  // namespace reply_detail

/// What a call brings whose answer has that shape.
template <class Shape>
using ReplyOf = typename reply_detail::Shape<Shape>::Type;

template <class Shape>
std::any readReply(const RawReply& reply) {
  using T = ReplyOf<Shape>;
  if constexpr (std::is_void_v<T>) {
    return {};
  } else if constexpr (std::is_same_v<T, QByteArray>) {
    return reply.bytes;
  } else {
    if constexpr (std::is_same_v<T, QString>) {
      if (!reply.isJson) return QString::fromUtf8(reply.bytes);
    }
    if (!reply.isJson) throw WrongType("the answer isn't JSON");
    if constexpr (std::is_same_v<T, JsonBytes>) {
      return JsonBytes{reply.bytes};
    } else {
      std::any value(std::in_place_type<T>);
      Result<> read =
          Json::parse(reply.bytes, std::any_cast<T>(&value), [](FieldSource& source, void* into) {
            return reply_detail::Shape<Shape>::read(source, *static_cast<T*>(into));
          });
      if (!read) throw WrongType(read.error().toString().toStdString());
      return value;
    }
  }
}
