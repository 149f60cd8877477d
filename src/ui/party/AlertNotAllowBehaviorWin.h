#pragma once

#include "async/Future.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "zel/ui/component/TmButton.h"

/// Tells the player that the party tutorial doesn't allow something yet, and offers to skip it.
class AlertNotAllowBehaviorWin : public ViewOf<AlertNotAllowBehaviorWin> {
 public:
  static constexpr auto File = "party/not_allowed.svg";

  /// Over everything, unless a container is given. The future fails when he has skipped the
  /// tutorial; the game then starts anew.
  static Future<> showAlert(const QString& message, const Ref<Container>& container = {});

 private:
  void askToSkip();
  void skip();
  void enableButtons(bool enabled);

  Part<Text> tfCaption{this, "tfCaption"};
  Part<TmButton> btnOk{this, "btnOk"}, btnSkip{this, "btnSkip"};
  Completer<> answer_;
};
