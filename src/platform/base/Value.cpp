/*
 * Implements the loose value: typed reads that throw on a mismatch, lenient lookups that give back
 * nothing instead, comparison, log text, and conversion from and to JSON. Lists and maps sit
 * behind shared pointers to const data, so copying a value shares its contents and needs no deep
 * copy. Conversions and comparison recurse through nested lists and maps. Failed typed reads end
 * in `throwWrongType`, which puts the value's own log text into the message.
 */
#include "platform/base/Value.h"

#include <QJsonArray>
#include <QJsonObject>
#include <QStringList>
#include <cmath>
#include <limits>

#include "platform/base/ClassInfo.h"

bool Value::toFlag() const {
  if (const bool* flag = std::get_if<bool>(&data_)) return *flag;
  throwWrongType("a flag");
}

double Value::toNumber() const {
  if (const double* number = std::get_if<double>(&data_)) return *number;
  throwWrongType("a number");
}

int Value::toInt() const {
  double number = std::trunc(toNumber());
  using Limits = std::numeric_limits<int>;
  // The fraction is cut first, so 2147483647.9 still passes as 2147483647. The test is negated so
  // that NaN, which fails every comparison, throws too instead of reaching the cast, where it
  // would be undefined.
  if (!(number >= Limits::min() && number <= Limits::max())) throwWrongType("a whole number");
  return static_cast<int>(number);
}

const QString& Value::toText() const {
  if (const QString* text = std::get_if<QString>(&data_)) return *text;
  throwWrongType("a text");
}

const ValueList& Value::toList() const {
  // The reference stays good only while this value or a copy sharing the list still holds it.
  if (const auto* list = std::get_if<std::shared_ptr<const ValueList>>(&data_)) return **list;
  throwWrongType("a list");
}

const ValueMap& Value::toMap() const {
  if (const auto* map = std::get_if<std::shared_ptr<const ValueMap>>(&data_)) return **map;
  throwWrongType("a map");
}

Value Value::operator[](int index) const {
  if (!isList()) return {};
  const ValueList& list = toList();
  return index >= 0 && static_cast<size_t>(index) < list.size() ? list[index] : Value();
}

Value Value::operator[](const QString& key) const {
  if (!isMap()) return {};
  auto at = toMap().find(key);
  return at == toMap().end() ? Value() : at->second;
}

bool operator==(const Value& a, const Value& b) {
  if (a.data_.index() != b.data_.index()) return false;
  // The variant would compare the shared pointers of lists and maps, so two equal lists built
  // apart would differ; these two cases compare the contents.
  if (a.isList()) return a.toList() == b.toList();
  if (a.isMap()) return a.toMap() == b.toMap();
  return a.data_ == b.data_;
}

QString Value::toString() const {
  if (isNothing()) return "nothing";
  if (isNull()) return "null";
  if (isFlag()) return toFlag() ? "true" : "false";
  if (isNumber()) {
    double number = toNumber();
    // An id may have 16 digits, but the last of a fraction's would be noise.
    return QString::number(number, 'g', std::trunc(number) == number ? 16 : 15);
  }
  if (isText()) return toText();
  if (isObject()) return std::get<Ref<Object>>(data_)->toString();
  QStringList parts;
  if (isList()) {
    for (const Value& value : toList()) parts << value.toString();
    return "[" + parts.join(",") + "]";
  }
  for (const auto& [key, value] : toMap()) parts << key + "=" + value.toString();
  return "{" + parts.join(",") + "}";
}

Value Value::fromJson(const QJsonValue& json) {
  switch (json.type()) {
    case QJsonValue::Null:
      return nullptr;
    case QJsonValue::Bool:
      return json.toBool();
    case QJsonValue::Double:
      return json.toDouble();
    case QJsonValue::String:
      return json.toString();
    case QJsonValue::Array: {
      ValueList list;
      for (const QJsonValue& element : json.toArray()) list.push_back(fromJson(element));
      return list;
    }
    case QJsonValue::Object: {
      ValueMap map;
      QJsonObject object = json.toObject();
      for (auto at = object.begin(); at != object.end(); ++at) {
        map[at.key()] = fromJson(at.value());
      }
      return map;
    }
    // An undefined JSON value becomes nothing, which stays distinct from null.
    default:
      return {};
  }
}

QJsonValue Value::toJson() const {
  if (isFlag()) return toFlag();
  if (isNumber()) return toNumber();
  if (isText()) return toText();
  if (isList()) {
    QJsonArray array;
    // Nothing inside a list becomes null, so later elements keep their index: [1, nothing, 3]
    // gives [1,null,3].
    for (const Value& value : toList()) array.append(value.toJson());
    return array;
  }
  if (isMap()) {
    QJsonObject object;
    for (const auto& [key, value] : toMap()) {
      // A field that was never given is left out, whereas one holding null is written as null.
      if (!value.isNothing()) object.insert(key, value.toJson());
    }
    return object;
  }
  if (isObject()) throwWrongType("something that JSON can hold");
  return QJsonValue::Null;
}

void Value::throwWrongType(const std::type_info& wanted) const {
  throwWrongType(("a " + ClassInfo::plainName(wanted)).toUtf8().constData());
}

void Value::throwWrongType(const char* wanted) const {
  // The text is cut to 80 characters, so that a large list or map doesn't flood the message.
  throw WrongType(QStringLiteral("wanted %1, got %2")
                      .arg(QString::fromUtf8(wanted), toString().left(80))
                      .toStdString());
}
