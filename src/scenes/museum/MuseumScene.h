#pragma once

#include "helper/museum/MuseumHelper.h"
#include "scenes/museum/MuseumSceneView.h"
#include "scenes/select/SelectItemBaseScene.h"

class CertInfo;
class Chara;
class Loader;
class MuseumInfoPanel;
class MuseumMode;
class MuseumResult;
class XSound;

/// The museum, to which the player gives materials for good, and whose curator thanks him with
/// miles, bonuses and stories. Stories play as soon as they are due: on entering, and after each
/// donation.
///
/// One `MuseumMode` at a time says what the screen shows. `TransitSceneUtil::transitMuseumScene` is
/// the way in. It plays its own music, and whoever pushes it brings his own back.
class MuseumScene : public SelectItemBaseScene {
 public:
  /// It does without the curator's clip. `checkResult` is what the museum still owed the player.
  explicit MuseumScene(Ref<Loader> charaLoader = nullptr, Ref<MuseumResult> checkResult = nullptr);
  ~MuseumScene() override;

  // For its modes and its panel.

  /// Each is made when it is first needed, and then kept.
  template <class Mode>
  void changeMode() {
    Ref<MuseumMode>& mode = modes_[&classOf<Mode>()];
    if (!mode) mode = make<Mode>(*this);
    changeMode(mode);
  }
  template <class Mode>
  bool isIn() const {
    return bool(currentMode_.template as<Mode>());
  }

  MuseumSceneView& view() const { return *view_; }
  const Ref<XSound>& bgm() const { return bgm_; }

  /// Completes when all stories that are due now have played, or have failed to load.
  Future<> runScriptIfNeed(double delay = 0);
  void actionMetal(const QString& action);
  void showHelp(bool needWatchAllPage);

  /// At the last page, when there aren't that many.
  void refreshItemIconButtons(const MuseumHelper::Entries& entries, int page = 0);
  /// The cells with their shelves and pager.
  void setGridVisible(bool visible);
  /// Completes when it is out of sight.
  Future<> closeInfoPanel();
  Signal<> sigDonate;  // the panel's button, for `selectedInfo`

  /// How many pieces of that material are ticked, on all pages.
  int countCheckedItem(int itemInfoId) const;
  /// Shows the entry's tick, and its gauge with all ticked pieces counted in.
  void refreshCell(ItemIconButton& cell);
  /// In a moment, the curator bows and thanks for these pieces.
  void thanksMetal(const std::vector<int>& itemIds);

 protected:
  void initialize() override;
  void finalize() override;

  Ref<ItemIconButton> createItemIconButton(int slot) override;
  void onRefreshItemIconButton(ItemIconButton& cell, const Ref<ItemInfo>&, const Value&) override {
    refreshCell(cell);
  }
  void refreshInfoView(const Ref<ItemInfo>& info, const Value& data) override;
  bool isHatenaIcon(const Item& item) const override;
  Ref<ItemInfo> createItemInfoHatena(const ItemInfo& info) const override;
  bool isEnablePool() const override { return true; }

 private:
  void changeMode(const Ref<MuseumMode>& mode);
  void enterFirstMode();
  void onActive();
  void onDeactive();
  void onStageTap() { closeInfoPanel(); }
  void openKmoneyShop();
  Future<> wait(double seconds);

  Ref<Loader> charaLoader_;
  Ref<MuseumResult> checkResult_;
  Ref<MuseumSceneView> view_;
  Ref<Chara> charaMetal_;
  Ref<MuseumInfoPanel> infoPanel_;
  Ref<XSound> bgm_;
  std::map<const ClassInfo*, Ref<MuseumMode>> modes_;
  Ref<MuseumMode> currentMode_;
};
