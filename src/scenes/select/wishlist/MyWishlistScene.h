#pragma once

#include "scenes/select/wishlist/BatchWishlistScene.h"

class MyWishlistSceneView;

/// What the player wishes for. He changes how many he wants, and takes wishes off, singly or many
/// at once. A wish that goes leaves its cell empty, so that the others stay where they are.
class MyWishlistScene : public BatchWishlistScene {
 public:
  MyWishlistScene();
  ~MyWishlistScene() override;

  Ref<TmButton> executeBatchAddWishlistButton() const override { return nullptr; }
  Ref<TmButton> executeBatchRemoveWishlistButton() const override;
  void onCompleteBatchAddWishlist() override;

 protected:
  void initialize() override;
  void refreshInfoView(const Ref<ItemInfo>& info, const Value& data) override;
  void setBatchSelecting(bool selecting) override;

 private:
  void dropFulfilled();
  void onStartRemove();
  void onChangeNum(int num);
  void setEntry(int index, const Value& entry);

  Ref<MyWishlistSceneView> view_;
  /// To be put back if the server refuses. The busy screen keeps a second one from starting.
  struct {
    int index = 0;
    Value entry;
  } removing_;
};
