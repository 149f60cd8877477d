#pragma once

#include "scenes/select/SelectItemBaseScene.h"

class SelectMaterialSceneView;
class WishHelper;

/// The player's bag: a cell for each piece of material that he holds. He throws pieces away, singly
/// or many at once, and buys more room. Once the museum is open to him, what he throws away goes
/// there. It pops nothing.
class SelectMaterialScene : public SelectItemBaseScene {
 public:
  SelectMaterialScene();
  ~SelectMaterialScene() override;

 protected:
  void initialize() override;
  void onRefreshItemIconButton(ItemIconButton& cell, const Ref<ItemInfo>& info,
                               const Value& data) override;
  void refreshInfoView(const Ref<ItemInfo>& info, const Value& data) override;

 private:
  enum class MaterialMode : std::uint8_t { Select, Discard };  // in the second a tap ticks a piece

  void changeMode(MaterialMode mode);
  void explainFullBag();
  void onWakuAdd();

  void onSingleDiscard();
  void onDiscardMode();
  void onTouchItemIcon(ItemIconButton* cell);
  void onDiscardAll();
  /// One for each ticked piece, on all pages.
  std::vector<int> checkedIds() const;
  void discardItems(const std::vector<int>& ids, const QString& resultText);
  void onDonated(bool donated);
  void followRecord();
  /// Pieces have left the bag: the list is made anew, and nothing is chosen or ticked.
  void showWhatIsLeft();

  Ref<SelectMaterialSceneView> view_;
  Ref<WishHelper> wishes_;
  MaterialMode currentMode_ = MaterialMode::Select;
};
