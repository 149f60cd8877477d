#pragma once

#include "model/player/ChangeValues.h"
#include "script/ScriptBuilder.h"

class Node;

/// What the steps of one run of a `SystemScripts` script hand to each other.
class CareRun : public Object {
 public:
  Ref<ChangeValues> changes;  // null until the call has succeeded
  std::optional<Error> error;
  Ref<Node> clip;  // the tub, the hand
  bool isSkipped = false;

  /// Keeps the outcome of that call, and gives it back.
  Future<Ref<ChangeValues>> follow(const Future<Ref<ChangeValues>>& call);
  bool wasTooSoon() const;  // the server has refused a stroke for that
  void removeClip();
};

/// Lines that several of those scripts share.
class CareSteps {
 public:
  CareSteps() = delete;

  static constexpr int HOME_X = 249, HOME_Y = 370;
  static constexpr double HEAD_Y = -103;  // where the hand strokes, from the feet

  /// What the tutorial has put up to ask for this, or for what comes later. For scripts as they
  /// begin: until then, an idle round that was cut short by a list may put it up again.
  static void removeHints(QStringList names = {});
  static void walkHome(ScriptBuilder& script);
  static Ref<Node> createHand();
  static void tellTooSoon();
};
