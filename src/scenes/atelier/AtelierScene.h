#pragma once

#include <QStringList>

#include "helper/shop/ShopCertHelpler.h"
#include "scenes/atelier/AtelierSceneView.h"
#include "scenes/select/SelectItemBaseScene.h"
#include "scenes/select/wishlist/BatchAddWishlistHelper.h"
#include "ui/component/LevelComponent.h"

class AtelierInfoPanel;
class AtelierMode;
class CertInfoPanel;
class ChangeValues;
class GuestWishInfoPanel;
class ItemInfoRecipe;
class ItemParameterPanel;
class MaterialPackButton;
class XSound;

/// The atelier, where its keeper Universe makes things from materials, one at a time. A making goes
/// on when the player has left.
///
/// One `AtelierMode` at a time says what the screen shows. Pushed with `{"recipe": recipe}` it
/// shows that recipe alone; else what is being made, or the categories. It plays its own music, and
/// whoever pushes it brings his own back.
///
/// `AtelierSceneRecipes.cpp` has the grid, and what follows a tap on one of its cells.
class AtelierScene : public SelectItemBaseScene, public BatchWishlistable {
 public:
  AtelierScene();
  ~AtelierScene() override;

  /// What was being made is ready. While a making starts or is being completed, nothing happens.
  void transitCompleteMode();
  QString sceneInfo() const override;

  // For its modes and tasks.

  /// The mode that calls it has been left when it returns.
  void changeMode(const Ref<AtelierMode>& mode);
  /// The mode for what is being made; without that, the categories.
  void showMaking();
  /// For a mode that was busy, or asked for `skipTransitCompleteModeWhenSceneActive`.
  void completeIfEnded();
  /// The next return to the atelier leaves an ended making alone.
  bool skipTransitCompleteModeWhenSceneActive = true;

  AtelierSceneView& view() const { return *view_; }
  LevelComponent& levelComponent() const { return *levelComponent_; }
  /// Null when the file is missing.
  static Ref<XSound> loadSound(const QString& name);
  const Ref<XSound>& bgm() const { return bgm_; }
  bool hasLimitedRecipes() const { return hasLimitedRecipes_; }

  void darken();
  void undarken();
  /// If the K-money shop recommends a pack.
  void showMaterialPackButton(double x, double y);
  void hideMaterialPackButton();

  /// They exist only while the player has yet to start his first making.
  Ref<Node> rightFinger, leftFinger;
  void removeTutorialPointers();

  /// The tray with its cells and its pager. Hiding it closes the panel.
  void setGridVisible(bool visible);
  /// From the first page. With `sortOnce` in that order, whatever the player has chosen.
  void refreshItemIconButtons(ValueList recipes, const Ref<Sort>& sortOnce = nullptr);
  bool preventOpenInfoPanel = false;
  Signal<> sigShowInfoPanel, sigHideInfoPanel;  // the second once it is out of sight

  BatchAddWishlistHelper& batchAddWishlistHelper() const { return *batchAddWishlistHelper_; }
  /// The player has wished for what he ticked, or has given up.
  Signal<> sigBatchOver;

  const ValueList& checkableItems() const override { return datas(); }
  Ref<ItemInfo> getItemInfoFromCheckableItem(const CheckableItem& item) const override;
  Ref<TmButton> checkAllButton() const override { return view_->btnCheckAll; }
  Ref<TmButton> unCheckAllButton() const override { return view_->btnUnCheckAll; }
  Ref<TmButton> executeBatchAddWishlistButton() const override {
    return view_->btnBatchAddWishlist;
  }
  Ref<TmButton> executeBatchRemoveWishlistButton() const override { return nullptr; }
  Ref<TmButton> cancelButton() const override { return view_->btnCancel; }
  void onCompleteBatchAddWishlist() override { sigBatchOver.dispatch(); }
  void onCancelBatchAddWishlist() override { sigBatchOver.dispatch(); }

 protected:
  void initialize() override;
  void finalize() override;

  void refreshButtons() override;
  Ref<ItemInfo> getItemInfoFromData(int index) const override;
  void onRefreshItemIconButton(ItemIconButton& cell, const Ref<ItemInfo>& made,
                               const Value& data) override;
  void refreshInfoView(const Ref<ItemInfo>& made, const Value& data) override;
  bool isEnablePool() const override { return true; }
  Sort::List availableSorts() const override;
  QString sortTitle() const override { return "レシピの並び順"; }

 private:
  void onActive();
  void onDeactive();
  void refreshProgress();
  void showTutorialPointers();
  void openKmoneyShop();
  void refreshMoney(const ChangeValues& changes);

  void initializeRecipes();
  Ref<ItemInfoRecipe> selectedRecipe() const;
  void createInfoPanel();
  void showSidePanels(const Ref<ItemInfoRecipe>& recipe);
  void setTabsTouchable(bool touchable);
  void closeInfoPanel();
  void touchBg();
  void onMake();
  void preview();

  Ref<AtelierSceneView> view_;
  Ref<AtelierMode> currentMode_;
  QStringList modeHistories_;
  Ref<ItemInfoRecipe> directShowRecipe_;
  bool hasLimitedRecipes_ = false, isGridVisible_ = false;
  ShopCertHelpler certHelper_;
  Ref<XSound> bgm_;
  Ref<LevelComponent> levelComponent_;
  Ref<BatchAddWishlistHelper> batchAddWishlistHelper_;
  Ref<AtelierInfoPanel> infoPanel_;
  Ref<CertInfoPanel> certInfoPanel_;
  Ref<GuestWishInfoPanel> guestInfoPanel_;
  Ref<ItemParameterPanel> itemParameterPanel_;
  Ref<MaterialPackButton> materialPackButton_;
  Ref<Node> darkFill_, infoPanelFinger_, textPleaseMakeitem_;
};
