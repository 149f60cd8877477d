#pragma once

#include "platform/files/ObjectStore.h"
#include "zel/core/Console.h"

/// Nobody makes device records but their loading, of whichever class the file turns out to hold.
class DeviceRecordLoading {
 public:
  static void check(const char* message) {
    if (!isRunning_) throw std::logic_error(message);
  }

  /// Every record is read anew when it is next asked for, as after a start of the program.
  static void forgetAll() { ++run_; }

 protected:
  static inline int run_ = 0;
  static inline bool isRunning_ = false;
};

/// The one record of its class on this device, in a file of the same name. It is read when it's
/// first asked for, and saved whole by `save`.
template <class T>
class DeviceRecord : DeviceRecordLoading {
 public:
  explicit DeviceRecord(const char* name) : name_(name) {}

  /// `complete` puts right what was read, or what is new because nothing could be read.
  template <class Complete>
  T& get(Complete complete) {
    if (!record_ || readIn_ != run_) {
      isRunning_ = true;
      ObjectStore::registerAlias<T>("jp.co.tolmi.quorbi.Quorbi." + name_);
      auto stored = ObjectStore::readObject<Ref<T>>(file());
      if (!stored) Console::log(name_ + ": " + stored.error().toString());
      bool isNew = !stored || !*stored;
      Ref<T> record = isNew ? make<T>() : *stored;
      isRunning_ = false;
      complete(*record, isNew);
      record_ = record;
      readIn_ = run_;
    }
    return *record_;
  }

  void save() const { ObjectStore::saveObject(file(), record_); }

 private:
  File file() const { return Files::documents(name_); }

  QString name_;
  Ref<T> record_;
  int readIn_ = 0;
};
