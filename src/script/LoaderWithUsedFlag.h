#pragma once

#include "platform/clip/Loader.h"

/// A clip that was loaded ahead for one command of a script.
struct LoaderWithUsedFlag {
  Ref<Loader> loader;
  QString path;
  bool used = false;  // a command has taken it

  /// The clip vanishes, wherever it shows.
  void dispose();
};
