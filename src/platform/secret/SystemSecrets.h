#pragma once

#include <QByteArray>
#include <optional>

#include "platform/base/Result.h"

/// The place in which the system keeps the secrets of its user's programs, locked with his account.
/// Not every machine has one.
class SystemSecrets {
 public:
  SystemSecrets() = delete;

  /// Nothing when the store is there but doesn't know the name; an error when it can't be reached,
  /// stays locked or doesn't answer. Its user may be asked for his password first.
  static Result<std::optional<QByteArray>> get(const QByteArray& name);
  static Result<> set(const QByteArray& name, const QByteArray& secret);
};
