#pragma once

#include "zel/sound/XSound.h"

/// The sound effects that come with the game, by name. Those that begin with "sys_" belong to the
/// screens, the others to the creatures; the talk scripts play them by name.
class SeAssets {
 public:
  SeAssets() = delete;

  /// Makes all of them, the first time. The boot does it, so that no effect comes late.
  static void initialize();
  static bool has(const QString& name);
  /// Null for other names, and before `initialize`.
  static Ref<XSound> getXSound(const QString& name);
};
