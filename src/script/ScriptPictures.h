#pragma once

#include "platform/display/Node.h"

/// The pictures of the game itself that a script may show by name.
class ScriptPictures {
 public:
  ScriptPictures() = delete;

  static constexpr auto FINGER = "TutorialFingerRight", CURTAIN = "SpecialEatCurtain";

  static const QStringList& names();
  /// A new one that bears this name; null for other names.
  static Ref<Node> create(const QString& name);
};
