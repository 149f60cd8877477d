#pragma once

#include <QJsonValue>
#include <QString>
#include <concepts>
#include <map>
#include <memory>
#include <variant>
#include <vector>

#include "platform/base/Object.h"

class Value;
using ValueList = std::vector<Value>;
using ValueMap = std::map<QString, Value>;

/// Thrown by a typed read of a value that holds something else.
class WrongType : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

/// A loose value: the data handed to a screen, what a closed screen hands back, what a row carries,
/// what the server sent. Where the type is known on both sides, use that type instead.
///
/// Lists and maps are values too: a copy doesn't change with its original.
class Value {
 public:
  struct Null {
    friend bool operator==(Null, Null) { return true; }
  };

  Value() = default;  // nothing: the value was never given
  Value(std::nullptr_t) : data_(Null{}) {}
  /// A flag and nothing else: any pointer would pass for one.
  template <std::same_as<bool> T>
  Value(T flag) : data_(flag) {}
  template <class T>
    requires(std::is_arithmetic_v<T> && !std::is_same_v<T, bool>)
  Value(T number) : data_(static_cast<double>(number)) {}
  Value(QString text) : data_(std::move(text)) {}
  Value(const char* text) : data_(QString::fromUtf8(text)) {}
  Value(const char16_t* text) : data_(QString::fromUtf16(text)) {}
  Value(ValueList list) : data_(std::make_shared<const ValueList>(std::move(list))) {}
  Value(ValueMap map) : data_(std::make_shared<const ValueMap>(std::move(map))) {}
  template <class T>
  Value(Ref<T> object) {
    if (object) {
      data_.template emplace<Ref<Object>>(object);
    } else {
      data_ = Null{};
    }
  }
  template <std::derived_from<Object> T>
  Value(T* object) : Value(Ref<Object>(const_cast<std::remove_const_t<T>*>(object))) {}

  bool isNothing() const { return std::holds_alternative<std::monostate>(data_); }
  bool isNull() const { return std::holds_alternative<Null>(data_); }
  /// Neither nothing nor null.
  explicit operator bool() const { return !isNothing() && !isNull(); }
  bool isFlag() const { return std::holds_alternative<bool>(data_); }
  bool isNumber() const { return std::holds_alternative<double>(data_); }
  bool isText() const { return std::holds_alternative<QString>(data_); }
  bool isList() const { return std::holds_alternative<std::shared_ptr<const ValueList>>(data_); }
  bool isMap() const { return std::holds_alternative<std::shared_ptr<const ValueMap>>(data_); }
  bool isObject() const { return std::holds_alternative<Ref<Object>>(data_); }

  // Typed reads. They throw `WrongType`, saying what was asked for and what is there.
  bool toFlag() const;
  double toNumber() const;
  int toInt() const;  // the fraction is cut
  const QString& toText() const;
  const ValueList& toList() const;
  const ValueMap& toMap() const;
  template <class T>
  Ref<T> toObject() const {
    if (isNull()) return nullptr;
    if (const auto* object = std::get_if<Ref<Object>>(&data_)) {
      if (auto found = object->template as<T>()) return found;
    }
    throwWrongType(typeid(T));
  }

  /// The list's element or the map's field; nothing when there is none, or when this holds neither.
  Value operator[](int index) const;
  Value operator[](const QString& key) const;
  Value operator[](const char* key) const { return (*this)[QString::fromUtf8(key)]; }

  /// Objects are equal when they are the same one; all else by content.
  friend bool operator==(const Value& a, const Value& b);

  /// The text form for logs.
  QString toString() const;

  static Value fromJson(const QJsonValue& json);
  QJsonValue toJson() const;  // throws `WrongType` when an object is inside

 private:
  [[noreturn]] void throwWrongType(const std::type_info& wanted) const;
  [[noreturn]] void throwWrongType(const char* wanted) const;

  std::variant<std::monostate, Null, bool, double, QString, std::shared_ptr<const ValueList>,
               std::shared_ptr<const ValueMap>, Ref<Object>>
      data_;
};
