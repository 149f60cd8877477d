#pragma once

#include "async/Future.h"
#include "platform/art/View.h"
#include "zel/ui/component/TmButton.h"

/// What slides over the mailbox's tabs and footer while the player chooses messages to receive.
class MessageChoiceBars : public ViewOf<MessageChoiceBars> {
 public:
  static constexpr auto File = "message/choice.svg";
  static constexpr int LIMIT_OPEN_AT_ONCE = 50;

  /// Its buttons work once it has arrived.
  void slideIn();
  void showCount(int checked, int all);
  Future<> slideOut();

  Part<TmButton> btnOk{this, "btnOk"}, btnCancel{this, "btnCancel"},
      btnCheckAll{this, "btnCheckAll"}, btnRemoveAll{this, "btnRemoveAll"};

 private:
  Part<Node> header_{this, "ChoiceMessageHeaderUi"}, bar_{this, "ChoiceMessageUi"};
  Part<Text> tfNum_{this, "tfNum"};
};
