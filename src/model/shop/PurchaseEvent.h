#pragma once

#include "platform/base/Error.h"
#include "platform/base/Object.h"

/// What a store said of a purchase that didn't come about; the data of the error that brings it.
class PurchaseEvent : public Object {
 public:
  PurchaseEvent(QString type, bool isCancel, bool isDeffered)
      : type_(std::move(type)), isCancel_(isCancel), isDeffered_(isDeffered) {}

  /// Null for an error that isn't a store's.
  static Ref<PurchaseEvent> in(const Error& error) {
    return error.data.isObject() ? error.data.toObject<Object>().as<PurchaseEvent>() : nullptr;
  }

  const QString& type() const { return type_; }
  bool isCancel() const { return isCancel_; }      // by the player
  bool isDeffered() const { return isDeffered_; }  // someone else has to allow it first

 private:
  QString type_;
  bool isCancel_, isDeffered_;
};
