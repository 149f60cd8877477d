/*
 * Fills C++ records from JSON and turns them back into it. A `RecordType` lists its fields as
 * names with byte offsets and a pair of functions, which get at the data through a `FieldSource`
 * or a `FieldSink`. Reading starts at a `JsonSource`, whose `kind()` steers the `readField`
 * overloads to the right getter; writing feeds a `JsonSink`, which builds nested values on a
 * stack. The types registered by alias or class sit in one table behind a lock, and fields that
 * can't be read are reported without ending the read.
 */
#include "platform/base/Record.h"

#include <QJsonArray>
#include <QJsonObject>
#include <mutex>
#include <set>
#include <shared_mutex>
#include <typeindex>
#include <unordered_map>

using Kind = FieldSource::Kind;

namespace {

// Looks at a `QJsonValue` without copying it, so that value must outlive the source.
class JsonSource final : public FieldSource {
 public:
  explicit JsonSource(const QJsonValue& value) : value_(value) {}

  Kind kind() override {
    switch (value_.type()) {
      case QJsonValue::Null:
        return Kind::Null;
      case QJsonValue::Bool:
        return Kind::Flag;
      case QJsonValue::Double:
        return Kind::Number;
      case QJsonValue::String:
        return Kind::Text;
      case QJsonValue::Array:
        return Kind::List;
      case QJsonValue::Object:
        return Kind::Map;
      default:
        // Undefined ends up here. `Date` and `Record` never come from JSON: a date arrives as a
        // text or a number.
        return Kind::Nothing;
    }
  }
  void null() override {}
  double number() override { return value_.isBool() ? value_.toBool() : value_.toDouble(); }
  QString text() override { return value_.toString(); }
  const QJsonValue* json() override { return &value_; }

  // Qt gives an empty container for the wrong type, so at most one of the two loops runs and a
  // plain value has no elements. List elements come with an empty key. What `read` returns is not
  // looked at: the walk goes on after a failure.
  void elements(void* into, Read read) override {
    auto each = [&](const QString& key, const QJsonValue& value) {
      JsonSource source(value);
      read(into, key, source);
    };
    const QJsonArray array = value_.toArray();
    for (const QJsonValue& value : array) each({}, value);
    const QJsonObject object = value_.toObject();
    for (auto at = object.begin(); at != object.end(); ++at) each(at.key(), at.value());
  }
  // Keys that are missing leave their fields untouched, and keys that no field has are ignored.
  // True means only that the value was an object, not that each field could be read.
  bool record(const RecordType& type, void* record) override {
    if (!value_.isObject()) return false;
    const QJsonObject object = value_.toObject();
    for (const RecordType::Field& field : type.fields) {
      auto at = object.constFind(field.name);
      if (at == object.constEnd()) continue;
      // Needs a name of its own: the source keeps a reference, which would dangle if it were given
      // a temporary.
      QJsonValue value = at.value();
      JsonSource source(value);
      if (field.read(source, static_cast<char*>(record) + field.offset)) continue;
      record_detail::reportUnreadable(type.name + "." + field.name, source);
    }
    return true;
  }
  Ref<Object> object(const RecordType* type) override {
    if (!value_.isObject()) return nullptr;
    // Where a type can stand for several classes, the "type" key in the JSON picks the one to
    // make.
    if (type && type->classNamed) type = type->classNamed(value_["type"].toString());
    if (!type || !type->create) return nullptr;
    Ref<Object> made = type->create();
    // Offsets count from the record's address, which `recordOf` finds from the object.
    record(*type, type->recordOf(made.get()));
    return made;
  }

 private:
  const QJsonValue& value_;
};

// Builds from the inside out. For {"a": [1]} a map is opened, the key set, a list opened and 1
// appended; closing the list puts it under "a", and closing the map makes it the `result`.
class JsonSink final : public FieldSink {
 public:
  QJsonValue result;

  void empty(Kind kind) override {
    // Inserting Undefined into a `QJsonObject` removes the key, so such a field is left out, while
    // Null is written.
    json(kind == Kind::Nothing ? QJsonValue::Undefined : QJsonValue::Null);
  }
  void flag(bool flag) override { json(flag); }
  void number(double number) override { json(number); }
  void date(const QDateTime& date) override { json(date.toUTC().toString(Qt::ISODateWithMs)); }
  void text(const QString& text) override { json(text); }
  void open(Kind kind, size_t) override { open_.push_back({.isList = kind == Kind::List}); }
  // Needs an open container. The key stays in force until the next one, so it must be set before
  // each value of a map.
  void key(const QString& key) override { open_.back().key = key; }
  void close() override {
    // Taken off the stack first, so that `json()` puts it into its parent and not into itself.
    Open done = std::move(open_.back());
    open_.pop_back();
    json(done.isList ? QJsonValue(done.array) : QJsonValue(done.object));
  }
  void record(const RecordType& type, const void* record) override {
    open(Kind::Map, type.fields.size());
    for (const RecordType::Field& field : type.fields) {
      key(field.name);
      field.write(*this, static_cast<const char*>(record) + field.offset);
    }
    close();
  }
  void object(const Ref<Object>& object, const RecordType* type) override {
    // The object's own registered type goes before the one passed in, so a subclass is written
    // with its own fields. A null `Ref` throws `NullReference` here.
    const RecordType* own = RecordType::find(*object);
    if (own) type = own;
    if (!type) throw WrongType("JSON can't hold " + object->toString().toStdString());
    record(*type, type->recordOf(object.get()));
  }
  bool isJson() const override { return true; }
  void json(const QJsonValue& value) override {
    if (open_.empty()) {
      result = value;
    } else if (open_.back().isList) {
      open_.back().array.append(value);
    } else {
      open_.back().object.insert(open_.back().key, value);
    }
  }

 private:
  struct Open {
    bool isList;
    QJsonArray array{};
    QJsonObject object{};
    QString key{};
  };
  std::vector<Open> open_;
};

/// Read by threads that read and write device files while others are still being added.
struct Aliases {
  std::shared_mutex mutex;
  // The types aren't owned: they must live as long as they can be looked up.
  std::unordered_map<QString, const RecordType*> byAlias;
  std::unordered_map<std::type_index, const RecordType*> byClass;
};

Aliases& aliases() {
  // Made at first use, so a registration that runs during static initialization finds it ready.
  static Aliases all;
  return all;
}

}  // namespace

// Pairs names with members by position, so there must be at least as many names as members, in the
// same order. "id_, name" gives the keys "id" and "name".
void RecordType::List::add(const char* names, std::initializer_list<Member> members) {
  const QStringList all = QString::fromUtf8(names).split(',');
  auto name = all.begin();
  for (const Member& member : members) {
    QString key = (name++)->trimmed();
    if (key.endsWith('_')) key.chop(1);
    // The distance within this one record holds for all of its type: a member at 1016 in a record
    // at 1000 has the offset 16.
    auto offset = static_cast<const char*>(member.address) - static_cast<const char*>(record);
    type.fields.push_back({key, offset, member.read, member.write});
  }
}

// Changes only the key; the offset stays. A name that no field has changes nothing.
void RecordType::rename(const QString& field, const QString& key) {
  for (Field& known : fields) {
    if (known.name == field) known.name = key;
  }
}

void RecordType::registerAlias(RecordType& type, const std::type_info& cppType,
                               const QString& alias) {
  std::unique_lock lock(aliases().mutex);
  // Compared under the lock, because `alias` is written under it too. Registering the same alias
  // again does nothing; after a new one, the old alias still leads to the type.
  if (type.alias == alias) return;
  type.alias = alias;
  aliases().byAlias[alias] = &type;
  aliases().byClass[cppType] = &type;
}

const RecordType* RecordType::find(const QString& alias) {
  std::shared_lock lock(aliases().mutex);
  auto at = aliases().byAlias.find(alias);
  return at == aliases().byAlias.end() ? nullptr : at->second;
}

const RecordType* RecordType::find(const Object& object) {
  std::shared_lock lock(aliases().mutex);
  // `typeid` gives the object's actual class, and only that is looked up: a subclass doesn't
  // inherit its base's registration.
  auto at = aliases().byClass.find(typeid(object));
  return at == aliases().byClass.end() ? nullptr : at->second;
}

namespace record_detail {

// Reads a record stored as a list without keys: with the fields id and name, [7, "x"] sets id to 7
// and name to "x". A shorter list leaves the remaining fields as they were.
bool readListed(FieldSource& source, const RecordType& type, void* record) {
  if (source.kind() != Kind::List) return false;
  struct Target {
    const RecordType& type;
    char* record;
    size_t next = 0;
  } target{type, static_cast<char*>(record)};
  source.elements(&target, [](void* into, const QString&, FieldSource& value) {
    // Bound by reference, so that `next++` moves the target on; with a copy every element would go
    // to the first field.
    auto& [type, record, next] = *static_cast<Target*>(into);
    if (next == type.fields.size()) return false;
    const RecordType::Field& field = type.fields[next++];
    if (field.read(value, record + field.offset)) return true;
    reportUnreadable(type.name + "." + field.name, value);
    return false;
  });
  return true;
}

// The order of the fields is the format here: moving or inserting one changes what `readListed`
// makes of lists already written.
void writeListed(FieldSink& sink, const RecordType& type, const void* record) {
  sink.open(Kind::List, type.fields.size());
  for (const RecordType::Field& field : type.fields) {
    field.write(sink, static_cast<const char*>(record) + field.offset);
  }
  sink.close();
}

bool readNumber(FieldSource& source, double& number) {
  bool done = true;
  switch (source.kind()) {
    case Kind::Flag:
    case Kind::Number:
    case Kind::Date:
      number = source.number();
      return true;
    case Kind::Text:
      // The whole text must be a number. "12x" fails, and leaves 0 in `number`.
      number = source.text().toDouble(&done);
      return done;
    default:
      return false;
  }
}

// Null reads as false and any number but 0 as true. Text must be exactly "true" or "false", so the
// text "1" is refused though the number 1 is not.
bool readField(FieldSource& source, bool& flag) {
  double number = 0;
  if (source.kind() == Kind::Null) {
    source.null();
  } else if (source.kind() == Kind::Text) {
    QString text = source.text();
    if (text != "true" && text != "false") return false;
    number = text == "true";
  } else if (!readNumber(source, number)) {
    return false;
  }
  flag = number != 0;
  return true;
}

bool readField(FieldSource& source, QString& text) {
  switch (source.kind()) {
    case Kind::Null:
      source.null();
      // A null string, not just an empty one, so that `writeField` writes it as null again.
      text = QString();
      return true;
    case Kind::Text:
      text = source.text();
      return true;
    case Kind::Flag:
      text = source.number() != 0 ? "true" : "false";
      return true;
    case Kind::Number:
      text = Value(source.number()).toString();
      return true;
    default:
      return false;
  }
}

bool readField(FieldSource& source, QDateTime& date) {
  switch (source.kind()) {
    case Kind::Null:
      source.null();
      date = QDateTime();
      return true;
    case Kind::Number:
    case Kind::Date: {
      constexpr double Farthest = 8.64e15;  // some 270,000 years
      double ms = source.number();
      // Written as a negation so that NaN is refused as well: it fails every comparison, and
      // casting it to an integer would be undefined.
      if (!(std::abs(ms) <= Farthest)) return false;
      date = QDateTime::fromMSecsSinceEpoch(static_cast<qint64>(ms), Qt::UTC);
      return true;
    }
    case Kind::Text: {
      QString text = source.text();
      QDateTime read = QDateTime::fromString(text, Qt::ISODateWithMs);
      if (!read.isValid() && !text.isEmpty()) {
        read = QDateTime::fromString(text, "yyyyMMdd'T'HHmmss'Z'");  // the same without its marks
      }
      // Qt takes a time without a zone as local, and also one in the compact format, whose Z is
      // only a quoted letter there. This relabels it as UTC without moving the clock: 12:00 stays
      // 12:00.
      if (read.timeSpec() == Qt::LocalTime) read.setTimeSpec(Qt::UTC);
      // Empty text is a null date; other text that can't be parsed fails and leaves `date` alone.
      if (!read.isValid() && !text.isEmpty()) return false;
      date = read.isValid() ? read.toUTC() : QDateTime();
      return true;
    }
    default:
      return false;
  }
}

bool readField(FieldSource& source, Value& value) {
  // A JSON source hands over its whole tree at once; the kinds below are for sources that have
  // none.
  if (const QJsonValue* json = source.json()) {
    value = Value::fromJson(*json);
    return true;
  }
  switch (source.kind()) {
    case Kind::Nothing:
      return false;
    case Kind::Null:
      source.null();
      value = nullptr;
      break;
    case Kind::Flag:
      value = source.number() != 0;
      break;
    case Kind::Number:
    case Kind::Date:
      value = source.number();
      break;
    case Kind::Text:
      value = source.text();
      break;
    case Kind::List: {
      ValueList list;
      source.elements(&list, [](void* into, const QString&, FieldSource& element) {
        // The slot is added before the element is read, so one that fails still keeps its place
        // and the later ones don't shift.
        return readField(element, static_cast<ValueList*>(into)->emplace_back());
      });
      value = std::move(list);
      break;
    }
    case Kind::Record:
      // A record for which no object can be made is read as a map of its fields instead.
      if (Ref<Object> object = source.object(nullptr)) {
        value = object;
        break;
      }
      [[fallthrough]];
    case Kind::Map: {
      ValueMap map;
      source.elements(&map, [](void* into, const QString& key, FieldSource& element) {
        return readField(element, (*static_cast<ValueMap*>(into))[key]);
      });
      value = std::move(map);
    }
  }
  return true;
}

bool readKey(const QString& text, QString& key) {
  key = text;
  return true;
}

// The whole key must be an integer: "12" gives 12, "12a" is refused.
bool readKey(const QString& text, qint64& key) {
  bool done = false;
  key = text.toLongLong(&done);
  return done;
}

void reportUnreadable(const QString& what, FieldSource& source) {
  // Indexed by `Kind`, so the order must follow that of its enumerators.
  static const char* const names[] = {"nothing", "null",   "a flag", "a number", "a date",
                                      "a text",  "a list", "a map",  "a record"};
  QString report = what + " can't be read from " + names[static_cast<int>(source.kind())];
  // A fault in one row of a table is often one in all of them.
  static std::mutex mutex;
  static std::set<QString> known;
  std::lock_guard lock(mutex);
  // A report names the field and the kind but not the value, so rows with different bad values
  // count as one. After 1000 different reports nothing more is logged.
  if (known.size() < 1000 && known.insert(report).second) qWarning().noquote() << report;
}

// Always returns false, so a reader can report and fail in one statement.
bool reportElement(const QString& key, FieldSource& source) {
  reportUnreadable(key.isEmpty() ? "an element of a list" : "the element " + key, source);
  return false;
}

void writeField(FieldSink& sink, const QString& text) {
  text.isNull() ? sink.empty(Kind::Null) : sink.text(text);
}

void writeField(FieldSink& sink, const QDateTime& date) {
  date.isValid() ? sink.date(date) : sink.empty(Kind::Null);
}

void writeField(FieldSink& sink, const Value& value) {
  if (!value) {
    sink.empty(value.isNull() ? Kind::Null : Kind::Nothing);
  } else if (value.isFlag()) {
    sink.flag(value.toFlag());
  } else if (value.isNumber()) {
    sink.number(value.toNumber());
  } else if (value.isText()) {
    sink.text(value.toText());
  } else if (value.isList()) {
    writeField(sink, value.toList());
  } else if (value.isMap()) {
    writeField(sink, value.toMap());
  } else {
    // No type is passed along, so with a `JsonSink` the object's class must be registered, or it
    // throws `WrongType`.
    sink.object(value.toObject<Object>(), nullptr);
  }
}

}  // namespace record_detail

// Only the member's `read` function is used; the data goes to `into`, not to the member's own
// address.
bool Json::read(const QJsonValue& json, const RecordType::Member& member, void* into) {
  JsonSource source(json);
  if (member.read(source, into)) return true;
  record_detail::reportUnreadable("the answer", source);
  return false;
}

QJsonValue Json::write(const RecordType::Member& member) {
  JsonSink sink;
  member.write(sink, member.address);
  return sink.result;
}

// Unlike `read`, this says nothing when the JSON isn't an object; it just returns false.
bool Json::readFields(const QJsonValue& json, const RecordType& type, void* record) {
  return JsonSource(json).record(type, record);
}

// Writes the fields of exactly this type, without looking for a registered one as
// `JsonSink::object` does.
QJsonValue Json::fields(const RecordType& type, const void* record) {
  JsonSink sink;
  sink.record(type, record);
  return sink.result;
}
