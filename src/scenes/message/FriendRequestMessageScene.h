#pragma once

#include "zel/core/Scene.h"

class StampInfo;

/// The player asks another one to be his friend, with a few words. Its data are the "target" and
/// "is_recruit", for an answer to a notice on the board. It hands back whether the request was
/// sent. The way to it is `TransitSceneUtil::transitFriendRequestMessageScene`.
class FriendRequestMessageScene : public Scene {
 protected:
  void initialize() override;

 private:
  void send(const QString& typed, const Ref<StampInfo>& stamp);
  void onSent();
  void onFailed();
};
