#pragma once

#include "platform/base/Record.h"
#include "platform/files/Files.h"

/// Keeps records, lists, maps and loose values in device files, in a byte form of the game's own.
///
///     ObjectStore::registerAlias<Shop>("jp.co.tolmi.tamvelo.model.Shop");   // once, at the start
///     ObjectStore::writeObject(Files::caches("shop"), shop);
///     Result<Ref<Shop>> shop = ObjectStore::readObject<Ref<Shop>>(Files::caches("shop"));
///
/// A file names the class of each record by its alias and each field by its name. So an object
/// comes back as the class that it had, fields may be added and dropped between two versions of the
/// game, and a class may be renamed. An object that is held in two places is stored once. Damage is
/// found by a sum over all bytes.
///
/// What `T` is may differ between writing and reading, as long as the fields fit: a `Value` takes
/// anything, and holds records without an alias as maps.
class ObjectStore {
 public:
  ObjectStore() = delete;

  /// `All` is for what can be fetched again: a file is refused when it was written before one of
  /// its classes got a field.
  enum class Fields : std::uint8_t { Any, All };

  /// The name of the class in device files. Never change it for files that players have. Register
  /// all of them at the start, before other threads read or write records.
  template <class T>
  static void registerAlias(const QString& alias) {
    RecordType::registerAlias(recordType<T>(), typeid(T), alias);
  }

  template <class T>
  static Result<> writeObject(const File& file, const T& object) {
    return file.write(toBytes(object));
  }
  /// As `File::save` does.
  template <class T>
  static void saveObject(const File& file, const T& object) {
    file.save(toBytes(object));
  }
  /// An empty `T` (no object, no value) when the file doesn't exist.
  template <class T = Value>
  static Result<T> readObject(const File& file, Fields fields = Fields::Any) {
    if (!file.exists()) return T();
    auto bytes = file.read();
    if (!bytes) return bytes.error();
    return fromBytes<T>(*bytes, fields);
  }

  /// Throws `WrongType` when a loose value holds an object without an alias.
  template <class T>
  static QByteArray toBytes(const T& object) {
    return encode(RecordType::Member(object));
  }
  template <class T = Value>
  static Result<T> fromBytes(const QByteArray& bytes, Fields fields = Fields::Any) {
    T object{};
    Result<> done = decode(bytes, RecordType::Member(object), &object, fields);
    if (!done) return done.error();
    return object;
  }

 private:
  static QByteArray encode(const RecordType::Member& member);
  static Result<> decode(const QByteArray& bytes, const RecordType::Member& member, void* into,
                         Fields fields);
};
