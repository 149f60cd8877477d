#pragma once

#include "scenes/message/MessageForm.h"
#include "zel/core/Scene.h"

/// The player asks another one to be his friend, with a few words. Its data are the "target" and
/// "is_recruit", for an answer to a notice on the board. It hands back whether the request was
/// sent. The way to it is `TransitSceneUtil::transitFriendRequestMessageScene`.
class FriendRequestMessageScene : public Scene {
 protected:
  void initialize() override;

 private:
  void send(const MessageForm::Draft& draft);
  void onSent();
  void onFailed();
};
