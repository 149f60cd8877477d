#pragma once

#include "scenes/select/present/PresentPickerScene.h"

class FriendWishlistSceneView;

/// What the owner of the visited room wishes for. A friend can give him one of these from here;
/// whether he can hold it is left to the server.
class FriendWishlistScene : public PresentPickerScene {
 public:
  FriendWishlistScene();
  ~FriendWishlistScene() override;

 protected:
  void initialize() override;
  void refreshInfoView(const Ref<ItemInfo>& info, const Value& data) override;
  void onPresent() override;

 private:
  Ref<FriendWishlistSceneView> view_;
};
