#pragma once

#include "async/Future.h"
#include "script/Script.h"

class PersonalityInfo;

/// What the creature tells when it is spoken to. Each personality has its talks in a folder of
/// `assets/script/talk/personality/`, and the last eight never come again. After eight talks it
/// wonders what it would like to become, in its file of `_change/`.
class TalkScripts {
 public:
  TalkScripts() = delete;

  /// Fails for a personality that the tables or the package lack.
  static Future<Ref<Script>> load(const Ref<PersonalityInfo>& personality);
  /// Remembers an ordinary talk as told. Empty when there is none.
  static QString choose(const QString& personality);

  /// For a while the second series came more often to those who had heard the first.
  static int weightOf(const QString& file, const QDateTime& playerCreated, const QDateTime& now);
};
