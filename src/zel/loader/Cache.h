#pragma once

#include <QByteArray>
#include <QString>
#include <optional>

#include "platform/base/Object.h"

/// Keeps what was fetched on the device, by a text that names it.
class Cache : public Object {
 public:
  virtual void put(const QString& key, const QByteArray& bytes) = 0;
  virtual std::optional<QByteArray> get(const QString& key) = 0;
  virtual void remove(const QString& key) = 0;
  virtual void deleteAll() = 0;
};
