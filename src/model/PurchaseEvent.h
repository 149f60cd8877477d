#pragma once

#include "platform/base/Object.h"

/// What a store said of a purchase that didn't come about; the data of the error that brings it.
class PurchaseEvent : public Object {
 public:
  PurchaseEvent(QString type, bool isCancel, bool isDeffered)
      : type_(std::move(type)), isCancel_(isCancel), isDeffered_(isDeffered) {}

  const QString& type() const { return type_; }
  bool isCancel() const { return isCancel_; }      // by the player
  bool isDeffered() const { return isDeffered_; }  // someone else has to allow it first

 private:
  QString type_;
  bool isCancel_, isDeffered_;
};
