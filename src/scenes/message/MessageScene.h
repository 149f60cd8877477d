#pragma once

#include "scenes/common/PlainPage.h"

/// The mailbox.
class MessageScene : public PlainPage {
 public:
  // To come.
  MessageScene() : PlainPage("メッセージBOX") {}
  void darken() {}
  void undarken() {}
};
