#pragma once

#include "platform/files/ObjectStore.h"
#include "zel/core/Console.h"

/// The one record of its class on this device, in a file of the same name. It is read when it's
/// first asked for, and written whole by `save`.
template <class T>
class DeviceRecord {
 public:
  explicit DeviceRecord(const char* name) : name_(name) {}

  /// `complete` puts right what was read, or what is new because nothing could be read.
  template <class Complete>
  T& get(Complete complete) {
    if (!record_) {
      isLoading_ = true;
      ObjectStore::registerAlias<T>("jp.co.tolmi.quorbi.Quorbi." + name_);
      auto stored = ObjectStore::readObject<Ref<T>>(file());
      if (!stored) Console::log(name_ + ": " + stored.error().toString());
      bool isNew = !stored || !*stored;
      Ref<T> record = isNew ? make<T>() : *stored;
      isLoading_ = false;
      complete(*record, isNew);
      record_ = record;
    }
    return *record_;
  }

  void save() const {
    auto written = ObjectStore::writeObject(file(), record_);
    if (!written) Console::log(name_ + ": " + written.error().toString());
  }

  /// Nobody else makes one.
  void checkIsLoading(const char* message) const {
    if (!isLoading_) throw std::logic_error(message);
  }

 private:
  File file() const { return Files::documents(name_); }

  QString name_;
  Ref<T> record_;
  bool isLoading_ = false;
};
