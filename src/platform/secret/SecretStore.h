#pragma once

#include <QByteArray>
#include <QString>

#include "platform/base/Result.h"

/// Keeps secrets, such as the tokens of the player's account, so that only this device can read
/// them again. Changing an item replaces it whole or not at all.
class SecretStore {
 public:
  SecretStore() = delete;

  /// Any text may be a name.
  static Result<> set(const QString& name, const QByteArray& secret);
  /// Empty when there is no such item.
  static Result<QByteArray> get(const QString& name);
  static Result<> remove(const QString& name);

  /// The same protection for files that lie elsewhere.
  static Result<QByteArray> lock(const QByteArray& secret);
  static Result<QByteArray> unlock(const QByteArray& locked);
};
