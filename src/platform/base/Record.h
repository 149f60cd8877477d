#pragma once

#include <QDateTime>
#include <QJsonValue>
#include <initializer_list>
#include <limits>
#include <optional>

#include "platform/base/ClassInfo.h"
#include "platform/base/Result.h"
#include "platform/base/Value.h"

/// Lists the fields of a record, once, behind their declarations. From then on it can be read from
/// JSON, written as JSON, and kept in device files (`ObjectStore`). A record is a plain struct or
/// an `Object`, and can be made without arguments.
///
///     struct Relationship {
///       int strokeCount = 0;
///       QDateTime lastStroke;
///       std::vector<QString> scripts;
///       FIELDS(strokeCount, lastStroke, scripts)
///     };
///     auto relationship = Json::read<Relationship>(reply);
///
/// A field is a number, flag, text, date, `Value`, another record (also by `Ref`), or a list or map
/// of such; a `std::optional` of one tells that the key was missing or null. Its key is its name;
/// one underscore at the end, for words that C++ keeps to itself, is left out. Reading copies each
/// key that names a field and ignores the rest; a missing key leaves the field as it was. What
/// comes from outside may be of the wrong type:
///
///     a number  is also read from a text that holds one, and from a flag. The fraction is cut for
///               whole numbers; one that doesn't fit becomes the nearest that does
///     a flag    from a number, and from "true" and "false"
///     a text    from a number and from a flag
///     a date    from an ISO 8601 text, in UTC unless it says otherwise, and from a number of
///               milliseconds since 1970
///     null      is 0, false, no text, no date, no object, or an empty list, map or record
///
/// All else is reported in the log and leaves the field as it was; a list or map lacks that
/// element. Lists and maps of objects never hold null.
///
/// Where the server sends a record as the list of its values, say `LIST_FIELDS`. For any other form
/// of its own, give it `bool readJson(const QJsonValue&)` and `QJsonValue toJson() const`. In JSON
/// these stand in for the fields, and may use them by `Json::readFields` and `Json::fields`; device
/// files keep to the fields.
///
/// Two more things that the server does can be told by `static void describe(RecordType& type)`: a
/// key that isn't the field's name (`type.rename`), and objects of several classes, whose "type"
/// says which (`type.classNamed`).
#define FIELDS(...) FIELDS_AFTER(, __VA_ARGS__)
/// The same for a record that has more fields than its base.
#define MORE_FIELDS(Base, ...) FIELDS_AFTER(Base::listFields(list);, __VA_ARGS__)
/// The same for a short record that travels as a list: [item, count, date]. Fields that a shorter
/// list lacks stay as they were.
#define LIST_FIELDS(...)                      \
  static constexpr bool TravelsAsList = true; \
  FIELDS(__VA_ARGS__)
#define FIELDS_AFTER(before, ...)                 \
  template <class List>                           \
  void listFields(List& list) const {             \
    before list.add(#__VA_ARGS__, {__VA_ARGS__}); \
  }

struct RecordType;

/// Where the values of fields come from: JSON, or a device file. Each call reads one value.
class FieldSource {
 public:
  enum class Kind : std::uint8_t { Nothing, Null, Flag, Number, Date, Text, List, Map, Record };
  /// When it gives back false, the value is passed over. A plain function, since there is one for
  /// each type of list in the game, and a `std::function` takes long to compile.
  using Read = bool (*)(void* into, const QString& key, FieldSource& value);

  virtual Kind kind() = 0;  // of the next value; reads nothing
  virtual void null() = 0;
  virtual double number() = 0;  // a flag, a number or a date in epoch milliseconds
  virtual QString text() = 0;
  /// Reads each element of a list, or with their keys those of a map or record.
  virtual void elements(void* into, Read read) = 0;
  virtual bool record(const RecordType& type, void* record) = 0;
  /// An object of that type or one derived from it. Without a type: of the one that the value
  /// names, or null, with nothing read, when it names none.
  virtual Ref<Object> object(const RecordType* type) = 0;
  virtual const QJsonValue* json() { return nullptr; }  // the value itself, where it's JSON

 protected:
  ~FieldSource() = default;
};

/// Where the values of fields go.
class FieldSink {
 public:
  using Kind = FieldSource::Kind;

  virtual void empty(Kind kind) = 0;  // nothing or null
  virtual void flag(bool flag) = 0;
  virtual void number(double number) = 0;
  virtual void date(const QDateTime& date) = 0;
  virtual void text(const QString& text) = 0;
  virtual void open(Kind kind, size_t count) = 0;  // a list, or a map with a key before each value
  virtual void key(const QString& key) = 0;
  virtual void close() = 0;
  virtual void record(const RecordType& type, const void* record) = 0;
  virtual void object(const Ref<Object>& object, const RecordType* type) = 0;
  virtual bool isJson() const { return false; }
  virtual void json(const QJsonValue&) {}

 protected:
  ~FieldSink() = default;
};

/// The fields of one class of records, made from its list at the first use.
struct RecordType {
  struct Field {
    QString name;
    std::ptrdiff_t offset;
    bool (*read)(FieldSource&, void* field);
    void (*write)(FieldSink&, const void* field);
  };
  std::vector<Field> fields;
  QString name;
  QString alias;  // its name in device files

  // For records that are objects:
  Ref<Object> (*create)() = nullptr;     // null for classes that can't be made without arguments
  void* (*recordOf)(Object*) = nullptr;  // null for an object of another class
  /// The class that an object in JSON has by its "type".
  const RecordType* (*classNamed)(const QString& type) = nullptr;

  void rename(const QString& field, const QString& key);

  struct Member;
  struct List {
    void add(const char* names, std::initializer_list<Member> members);
    RecordType& type;
    const void* record;
  };

  static void registerAlias(RecordType& type, const std::type_info& cppType, const QString& alias);
  static const RecordType* find(const QString& alias);
  static const RecordType* find(const Object& object);
};

template <class T>
RecordType& recordType();

namespace record_detail {

template <class T>
constexpr bool isRef = false;
template <class T>
constexpr bool isRef<Ref<T>> = true;
template <class T>
constexpr bool isOptional = false;
template <class T>
constexpr bool isOptional<std::optional<T>> = true;
template <class T>
concept TravelsAsList = T::TravelsAsList;
template <class T>
concept ReadsJson = requires(T& record, const QJsonValue& json) { record.readJson(json); };
template <class T>
concept WritesJson = requires(const T& record) { record.toJson(); };

template <class Member, class Class>
Class* ownerOf(Member Class::*);
/// Whether a function was written for all fields of the record, and not for those of a base alone.
template <class T, auto Function>
constexpr bool knowsAllFields =
    std::is_convertible_v<decltype(ownerOf(Function)),
                          decltype(ownerOf(&T::template listFields<RecordType::List>))>;

bool readListed(FieldSource& source, const RecordType& type, void* record);
void writeListed(FieldSink& sink, const RecordType& type, const void* record);
bool readNumber(FieldSource& source, double& number);
bool readField(FieldSource& source, bool& flag);
bool readField(FieldSource& source, QString& text);
bool readField(FieldSource& source, QDateTime& date);
bool readField(FieldSource& source, Value& value);
bool readKey(const QString& text, QString& key);
bool readKey(const QString& text, qint64& key);
void reportUnreadable(const QString& what, FieldSource& source);
bool reportElement(const QString& key, FieldSource& source);  // always false

template <class T>
bool readOwnForm(const QJsonValue& json, T& record) {
  static_assert(knowsAllFields<T, &T::readJson>, "the base's readJson lacks this record's fields");
  return record.readJson(json);
}

template <class T>
bool isNullObject(const T& element) {
  if constexpr (isRef<T>) return !element;
  return false;
}

template <class T>
bool readField(FieldSource& source, T& field) {
  using Kind = FieldSource::Kind;
  Kind kind = source.kind();
  if (kind == Kind::Null) {
    source.null();
    field = T();
    return true;
  }
  if constexpr (std::is_arithmetic_v<T>) {
    double number = 0;
    if (!readNumber(source, number)) return false;
    using Limits = std::numeric_limits<T>;
    if (!(number > static_cast<double>(Limits::lowest()))) {
      field = Limits::lowest();
    } else {
      field = number < static_cast<double>(Limits::max()) ? static_cast<T>(number) : Limits::max();
    }
    return true;
  } else if constexpr (isOptional<T>) {
    auto value = field.value_or(typename T::value_type{});
    return readField(source, value) && (field = std::move(value), true);
  } else if constexpr (isRef<T>) {
    using Record = std::remove_cvref_t<decltype(*field)>;
    if constexpr (ReadsJson<Record>) {
      if (const QJsonValue* json = source.json()) {
        auto made = make<Record>();
        return readOwnForm(*json, *made) && (field = made, true);
      }
    } else if constexpr (TravelsAsList<Record>) {
      if (kind != Kind::Record) {
        auto made = make<Record>();
        return readListed(source, recordType<Record>(), made.get()) && (field = made, true);
      }
    }
    if (kind != Kind::Record && kind != Kind::Map) return false;
    auto made = source.object(&recordType<Record>()).template as<Record>();
    return made && (field = made, true);
  } else if constexpr (requires { typename T::mapped_type; }) {
    if (kind != Kind::Map) return false;
    field.clear();
    source.elements(&field, [](void* into, const QString& text, FieldSource& value) {
      std::conditional_t<std::is_arithmetic_v<typename T::key_type>, qint64, QString> key{};
      typename T::mapped_type element{};
      if (!readKey(text, key) || !readField(value, element)) return reportElement(text, value);
      if (isNullObject(element)) return true;
      static_cast<T*>(into)->insert_or_assign(typename T::key_type(key), std::move(element));
      return true;
    });
    return true;
  } else if constexpr (requires { field.push_back(typename T::value_type()); }) {
    if (kind != Kind::List) return false;
    field.clear();
    source.elements(&field, [](void* into, const QString& text, FieldSource& value) {
      typename T::value_type element{};
      if (!readField(value, element)) return reportElement(text, value);
      if (!isNullObject(element)) static_cast<T*>(into)->push_back(std::move(element));
      return true;
    });
    return true;
  } else {
    if constexpr (ReadsJson<T>) {
      if (const QJsonValue* json = source.json()) return readOwnForm(*json, field);
    } else if constexpr (TravelsAsList<T>) {
      if (kind != Kind::Record) return readListed(source, recordType<T>(), &field);
    }
    return source.record(recordType<T>(), &field);
  }
}

void writeField(FieldSink& sink, const QString& text);
void writeField(FieldSink& sink, const QDateTime& date);
void writeField(FieldSink& sink, const Value& value);

/// False when the record goes by its fields' names.
template <class T>
bool writeOwnForm(FieldSink& sink, const T& record) {
  if constexpr (WritesJson<T>) {
    static_assert(knowsAllFields<T, &T::toJson>, "the base's toJson lacks this record's fields");
    if (sink.isJson()) return sink.json(record.toJson()), true;
  } else if constexpr (TravelsAsList<T>) {
    if (sink.isJson()) return writeListed(sink, recordType<T>(), &record), true;
  }
  return false;
}

template <class T>
void writeField(FieldSink& sink, const T& field) {
  if constexpr (std::is_same_v<T, bool>) {
    sink.flag(field);
  } else if constexpr (std::is_arithmetic_v<T>) {
    sink.number(static_cast<double>(field));
  } else if constexpr (isOptional<T>) {
    field ? writeField(sink, *field) : sink.empty(FieldSink::Kind::Null);
  } else if constexpr (isRef<T>) {
    using Record = std::remove_cvref_t<decltype(*field)>;
    if (!field) return sink.empty(FieldSink::Kind::Null);
    if (!writeOwnForm(sink, *field)) sink.object(field, &recordType<Record>());
  } else if constexpr (requires { typename T::mapped_type; }) {
    sink.open(FieldSink::Kind::Map, field.size());
    for (const auto& [key, value] : field) {
      if constexpr (std::is_arithmetic_v<typename T::key_type>) {
        sink.key(QString::number(key));
      } else {
        sink.key(key);
      }
      writeField(sink, value);
    }
    sink.close();
  } else if constexpr (requires { typename T::value_type; }) {
    sink.open(FieldSink::Kind::List, field.size());
    for (const typename T::value_type& element : field) writeField(sink, element);
    sink.close();
  } else {
    if (!writeOwnForm(sink, field)) sink.record(recordType<T>(), &field);
  }
}

}  // namespace record_detail

struct RecordType::Member {
  template <class T>
  Member(const T& field)
      : address(&field),
        read([](FieldSource& source, void* into) {
          return record_detail::readField(source, *static_cast<T*>(into));
        }),
        write([](FieldSink& sink, const void* from) {
          record_detail::writeField(sink, *static_cast<const T*>(from));
        }) {}
  const void* address;
  bool (*read)(FieldSource&, void* field);
  void (*write)(FieldSink&, const void* field);
};

template <class T>
RecordType& recordType() {
  static RecordType type = [] {
    RecordType made{.fields = {}, .name = ClassInfo::plainName(typeid(T)), .alias = {}};
    if constexpr (!std::is_base_of_v<Object, T>) {
      T sample;
      RecordType::List list{made, &sample};
      sample.listFields(list);
    } else {
      made.recordOf = [](Object* object) -> void* { return dynamic_cast<T*>(object); };
      if constexpr (std::is_default_constructible_v<T>) {
        made.create = []() -> Ref<Object> { return make<T>(); };
        auto sample = make<T>();
        RecordType::List list{made, sample.get()};
        sample->listFields(list);
      }
    }
    if constexpr (requires { T::describe(made); }) T::describe(made);
    return made;
  }();
  return type;
}

/// Records, and lists and maps of them, from JSON and as JSON.
class Json {
 public:
  Json() = delete;

  /// Reads into what is there; false, with a report in the log, when it isn't of that type at all.
  template <class T>
  static bool read(const QJsonValue& json, T& into) {
    return read(json, RecordType::Member(into), &into);
  }
  template <class T>
  static T read(const QJsonValue& json) {
    T made{};
    read(json, made);
    return made;
  }
  /// Reads a whole text at once, several times faster than by way of a `QJsonDocument`. A text that
  /// breaks off or isn't JSON is an error. Any thread may call it.
  template <class T>
  static Result<T> parse(const QByteArray& text) {
    T made{};
    Result<> done = parse(text, &made, RecordType::Member(made).read);
    if (!done) return done.error();
    return made;
  }
  /// The same with a reader of one's own, which gives back false for what doesn't fit.
  static Result<> parse(const QByteArray& text, void* into, bool (*read)(FieldSource&, void* into));
  template <class T>
  static QJsonValue write(const T& from) {
    return write(RecordType::Member(from));
  }

  /// The fields alone, whatever form of its own the record has.
  template <class T>
  static bool readFields(const QJsonValue& json, T& record) {
    return readFields(json, recordType<T>(), &record);
  }
  template <class T>
  static QJsonValue fields(const T& record) {
    return fields(recordType<T>(), &record);
  }

 private:
  static bool read(const QJsonValue& json, const RecordType::Member& member, void* into);
  static QJsonValue write(const RecordType::Member& member);
  static bool readFields(const QJsonValue& json, const RecordType& type, void* record);
  static QJsonValue fields(const RecordType& type, const void* record);
};
