/*
 * Builds the version text once, at the first call, and shares it.
 */
#include "zel/util/NativeApplicationUtil.h"

const QString& NativeApplicationUtil::versionNumber() {
  static const QString version = GAME_VERSION;
  return version;
}
