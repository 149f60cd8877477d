#pragma once

#include <QString>

/// Where the lines of a script may lead. Scripts come from a server, and can report items and
/// money.
class ScriptPaths {
 public:
  ScriptPaths() = delete;

  /// "/…" under the content server's base, or "app:/…" inside the package.
  static bool isResource(const QString& path);
  /// HTTPS, or plain HTTP on this machine.
  static bool isSafeAddress(const QString& address);
  /// That, on one of the game's own servers.
  static bool isOwnAddress(const QString& address);

  /// "/item/chara/NAME"; null unless the name is plain.
  static QString ofChara(const QString& name);
};
