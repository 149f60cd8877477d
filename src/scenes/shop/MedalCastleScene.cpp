/*
 * Shows the medal shop's goods in a grid, one category to a tab, and sells the one selected.
 * Touching a cell leads to refreshInfoView, which opens and fills the panel, and the panel's
 * button leads to buy. The tabs choose from medalShop_, which is held for the whole life of the
 * scene. The medal counter follows the player's sigChangeValues, so buy does not touch it.
 */
#include "scenes/shop/MedalCastleScene.h"

#include "model/itemInfo/equipment/ItemInfoEquipment.h"
#include "model/player/UserData.h"
#include "scenes/select/ItemPanelUtil.h"
#include "scenes/shop/MedalCastleBaby.h"
#include "scenes/shop/MedalCastleInfoPanel.h"
#include "scenes/shop/ShopHelper.h"
#include "scenes/shop/ShopMusic.h"
#include "service/Services.h"
#include "service/shop/MedalShopService.h"
#include "task/ShowAlertMultiDialogTask.h"
#include "ui/component/CachedTextField.h"
#include "ui/toast/Toast.h"
#include "util/DisplayErrorUtil.h"
#include "util/waiting/BusyWait.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TabButtonGroup.h"

class MedalCastleView : public ViewOf<MedalCastleView> {
 public:
  static constexpr auto File = "shop/medal_castle.svg";

  Part<TmButton> closeBtn{this, "closeBtn"}, btnHint{this, "btnHint"};
  Part<TmButton> cursorLeft{this, "cursorLeft"}, cursorRight{this, "cursorRight"};
  Part<Text> tfPage{this, "tfPage"};
  Part<CachedTextField> ctfMedal{this, "ctfMedal"};
  Part<TabButton> tabGentei{this, "tabGentei"}, tabRare{this, "tabRare"}, tabOld{this, "tabOld"};
  Part<Container> throne{this, "throne"};
  Ref<MedalCastleBaby> baby;

 protected:
  void setUp() override {
    ViewOf::setUp();
    baby = throne->addChild(MedalCastleBaby::create());
  }
};

namespace {

// Keeps the shop's order; a category without goods gives an empty list.
ValueList getShopItemsByCategory(const MedalShop& shop, const QString& category) {
  ValueList found;
  for (const Ref<ShopItem>& item : shop.items) {
    if (item->category == category) found.emplace_back(item);
  }
  return found;
}

void explainCastle() {
  QStringList lines{
      "ベビぽむるのお城では、「おおきなメダル」と貴重なアイテムを交換することができます。"
      "「おおきなメダル」は、賞状のごほうびや期間限定イベントなどで入手できます。",
      "「おおきなメダル」が手に入るチャンスは限られているので、よく考えて交換するアイテムを選びましょう。"};
  make<ShowAlertMultiDialogTask>(lines)->start();
}

}  // namespace

MedalCastleScene::MedalCastleScene(Ref<MedalShop> medalShop)
    : SelectItemBaseScene(getShopItemsByCategory(*medalShop, "gentei")),
      medalShop_(std::move(medalShop)) {}

MedalCastleScene::~MedalCastleScene() = default;

void MedalCastleScene::initialize() {
  view_ = initializeGrid(make<MedalCastleView>());
  view_->closeBtn->sigTouch.add(this, [] { Director::popScene(); });
  view_->btnHint->sigTouch.add(this, [] { explainCastle(); });
  initializeTabs();

  infoPanel_ = addChild(make<MedalCastleInfoPanel>());
  infoPanel_->buttonBuy()->sigTouch.add(this, &MedalCastleScene::buy);
  infoPanel_->sigTouchItemIcon.add(this, [this](const Ref<ItemInfo>& info) {
    // Only equipment has a preview; a touch on another item's picture does nothing.
    if (info.as<ItemInfoEquipment>()) ItemPanelUtil::showPreview(*this, info);
  });
  // The tabs take no touches from the panel's opening until it has closed, so the grid can't
  // change category beneath it.
  infoPanel_->sigOpen.add(this, [this] { tabs_->removeTouchArea(); });
  infoPanel_->sigClosed.add(this, [this] { tabs_->addTouchArea(); });

  keep(make<ShopMusic>())->play("app:/sound/bgm/castle.mp3");
  // Shows the present count at once, since the signal tells only of later changes.
  refreshMedals();
  UserData::viewer()->sigChangeValues.add(this, &MedalCastleScene::refreshMedals);
  keepUpToDate(*infoPanel_);
}

void MedalCastleScene::initializeTabs() {
  // Matches the "gentei" goods that the constructor gave to the grid. It comes before the listener
  // is added, so it does not set off changeItems.
  view_->tabGentei->activate();
  tabs_ = keep(make<TabButtonGroup>());
  tabs_->addTabButton(view_->tabGentei);
  tabs_->addTabButton(view_->tabRare);
  tabs_->addTabButton(view_->tabOld);
  tabs_->sigChange.add(this, [this](const QString& tab) {
    // A tab that is neither of the two named falls to "event_level", which here means tabOld.
    auto category = tab == "tabGentei" ? "gentei" : tab == "tabRare" ? "rare" : "event_level";
    changeItems(getShopItemsByCategory(*medalShop_, category));
  });
}

void MedalCastleScene::refreshMedals() {
  view_->ctfMedal->setValue(UserData::viewer()->medal);
}

void MedalCastleScene::refreshInfoView(const Ref<ItemInfo>& info, const Value& data) {
  // Without an item the panel stays as it is.
  if (!info) return;
  infoPanel_->open();
  infoPanel_->refreshContent(info, *elementAs<ShopItem>(data));
}

// Checks room, then medals, and only then asks the service. On success the panel closes and the
// baby rejoices; on failure the panel stays open, so the player can try again.
void MedalCastleScene::buy() {
  auto item = elementAs<ShopItem>(selectedData());
  // checkRoomFor has already told the player why, so there is no alert here.
  if (!ShopHelper::checkRoomFor(*item)) return;
  // The button was set when the panel was last filled, and the medals may have changed since.
  if (UserData::viewer()->medal < item->priceMedal) {
    TamveloDialog::showAlert("", "メダルがたりません。");
    return;
  }
  BusyWait::during($medalShop().buy(item), ShopHelper::BusySeconds)
      .then(
          this,
          [this, item] {
            // The captured item is the one that was bought, whatever is selected by the time the
            // answer comes.
            infoPanel_->close();
            view_->baby->gotoAndPlay("yorokobi");
            Toast::show(item->itemInfo()->name + "を購入しました", 2);
          },
          [](const Error& error) {
            DisplayErrorUtil::show(error);
            Toast::show("購入に失敗しました", 6);
          });
}
