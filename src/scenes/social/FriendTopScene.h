#pragma once

#include "zel/core/Scene.h"

class ChangeValues;
struct FriendTopSceneView;

/// Behind the navigation bar's friend button: how many friends and how much stroke power the player
/// has, and the ways to all that has to do with other players.
class FriendTopScene : public Scene {
 public:
  FriendTopScene();
  ~FriendTopScene() override;

 protected:
  void initialize() override;

 private:
  void showProfileIcon();
  void showFriendCount();
  void setNadePower(int current);
  void refreshNadePower(const Ref<ChangeValues>& changeValues);

  Ref<FriendTopSceneView> view_;
  double nadePowerX_ = 0;  // as drawn
};
