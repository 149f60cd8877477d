#pragma once

#include "scenes/message/MessageForm.h"
#include "zel/display/MSprite.h"

class UserData;

/// The sheet on which the player writes to another one, and sends it. It covers the main area, and
/// stays open with its text when the sending fails. Its owner removes it on either signal.
class WriteMessageComponent : public MSprite {
 public:
  explicit WriteMessageComponent(Ref<UserData> to, QString body = {});
  ~WriteMessageComponent() override;

  Signal<> sigCompleteSend, sigClose;

 protected:
  void setUp() override;

 private:
  void send(const MessageForm::Draft& draft);

  Ref<UserData> to_;
  QString body_;
};
