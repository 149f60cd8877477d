#pragma once

#include <set>

#include "async/Future.h"
#include "helper/shop/ShopCertHelpler.h"
#include "model/player/ChangeValues.h"
#include "model/shop/Shop.h"
#include "scenes/common/Darkenable.h"
#include "scenes/select/SelectItemBaseScene.h"

class AutoEquipPanel;
class CertInfoPanel;
class FTETextField;
class KurageSerifUpdator;
class Loader;
class NewShopInfoPanel;
class ShopLevelComponent;
class ShopSceneView;
class Sound;
class TaskList;

/// The daily shop: today's shelves, the one thing that the player has put aside, the shop's level,
/// and either the shopkeeper's talk or a rare thing for K-money.
/// `TransitSceneUtil::transitShopScene` leads here. What its buttons ask of the server stands in
/// `ShopSceneActions.cpp`.
class ShopScene : public SelectItemBaseScene, public Darkenable {
 public:
  /// Background and music are the season's; null for the usual ones.
  explicit ShopScene(Ref<Shop> shop, Ref<Loader> bg = nullptr, Ref<Sound> bgm = nullptr);
  ~ShopScene() override;

  // For the steps that follow a purchase.

  void darken() override;
  void undarken() override;
  /// The shopkeeper leaves his counter to explain something, or comes back.
  void silenceShopkeeper(bool silent);
  /// Keeps the shop dark while the call runs, for two and a half seconds at least, and then puts
  /// what it brought on the shelves. When it fails the shelves stay, and the future fails too.
  Future<> restock(const Future<Ref<Shop>>& call);
  /// Tells the player. When the line-up has changed meanwhile, the new one shows afterwards.
  void showRefusal(const Error& error);

 protected:
  void initialize() override;
  void finalize() override;
  Ref<ItemIconButton> createItemIconButton(int slot) override;
  void onRefreshItemIconButton(ItemIconButton& cell, const Ref<ItemInfo>&,
                               const Value& data) override;
  void refreshInfoView(const Ref<ItemInfo>& info, const Value& data) override;

 private:
  void initializeShopkeeper();
  void initializePanels();
  void initializeTutorial();
  void onActive();
  void onAchieveCerts();
  void monitorTasks();

  void showLineup(const Ref<Shop>& shop, int page = 0);
  void showNewestShop();
  void markCell(ItemIconButton& cell, const Ref<ShopItem>& slot);
  bool isRecommended(const ItemInfo& info) const;
  Ref<ItemIconButton> createHoldButton(const Ref<ShopItem>& held);
  void refreshHoldSlot();
  void refreshPremiumSlotOrFukidashi();
  void showTimeLeft();
  void refreshNewRankBg();
  void refreshMoney();
  void showCurrency(bool kmoney);
  void refreshCoveredButtons();
  void onPanelClose();
  void preview(const Ref<ItemInfo>& info);
  void explainWishlist(const ItemInfo& info);

  Ref<ShopItem> selectedSlot() const { return elementAs<ShopItem>(selectedData()); }
  void buy();
  void onBought(const ShopItem& slot, ItemIconButton& cell, const ChangeValues& changes);
  void askToHold();
  void hold(const Ref<ShopItem>& slot);
  void flyToHoldSlot(const Ref<ShopItem>& held);
  void askToShuffle();
  void shuffle();
  void watchVideo();
  void showFreeTolmi(const Future<Ref<ChangeValues>>& claim);
  /// The last thing may have been bought, or put aside.
  void restockIfEmpty();
  void showShuffleEffect();
  void removeShuffleEffect();

  Ref<Shop> shop_;
  Ref<Shop> newestShop_;  // the service's
  Ref<Loader> bg_;
  Ref<Sound> bgm_;
  ShopCertHelpler certs_{/*allowShopLevelItems=*/true};
  Ref<TaskList> tasks_;

  Ref<ShopSceneView> view_;
  Ref<ShopLevelComponent> shopLevel_;
  Ref<KurageSerifUpdator> serifuUpdator_;
  Ref<Container> sideSlots_;  // these two
  Ref<ItemIconButton> holdItemButton_, premiumItemButton_;
  Ref<NewShopInfoPanel> infoPanel_;
  Ref<CertInfoPanel> certInfoPanel_;
  Ref<AutoEquipPanel> autoEquipPanel_;
  Ref<Node> finger_, tutorialText_;  // until the first purchase
  Ref<Node> darkFill_, effect_;
  bool isExplainingWishlist_ = false;
};
