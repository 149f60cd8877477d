#pragma once

#include "async/Future.h"
#include "model/player/UserData.h"
#include "zel/core/Scene.h"

struct UserInfoSceneView;

/// About the owner of a visited room: his ids and friends. Here the player blocks him, makes him a
/// favourite, or ends their friendship. It hands nothing back; the player's record has the changes.
///
///     Director::pushScene(make<UserInfoScene>(OwnerDataLocator::get()));
class UserInfoScene : public Scene {
 public:
  explicit UserInfoScene(Ref<UserData> user);
  ~UserInfoScene() override;

 protected:
  void initialize() override;

 private:
  void refreshQuorbiButton();
  void refreshButtons();

  void onBlock();
  void onRemoveBlock();
  void onAddFavo();
  void onRemoveFavo();
  void onRemoveFriend();
  void removeFriend();
  /// Waits until the server has agreed, and tells the player.
  void changeList(const Future<>& call, const QString& toast);

  Ref<UserData> user_;
  Ref<UserInfoSceneView> view_;
};
