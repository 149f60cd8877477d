#pragma once

#include "async/Future.h"
#include "script/Script.h"

/// Brings talk scripts: from the package ("app:/script/…"), from the content server ("/script/…"),
/// of which the device keeps a copy, or by a full address on one of the game's own hosts.
class ScriptLoader {
 public:
  ScriptLoader() = delete;

  /// Completes when the clips and sounds that it names are there too. With `noCache` it is fetched
  /// anew, and not kept.
  ///
  /// A blank script is filled in place. It is ready as soon as its text is, even if a clip fails
  /// afterwards; without a text it gets its `loadingError`.
  static Future<Ref<Script>> load(const QString& url, bool noCache = false,
                                  const Ref<Script>& blankScript = nullptr);
};
