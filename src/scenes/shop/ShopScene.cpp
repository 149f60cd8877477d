/*
 * Builds the shop's screen and keeps it in step with the player and the service. The paged grid
 * comes from shop_->items and every cell carries its ShopItem as data, which refreshInfoView()
 * unpacks for the panel when the cell is chosen. shop_ is the line-up on show and newestShop_ the
 * one last announced; the two may differ until showNewestShop() or a restock brings them together.
 * Follow-ups such as certificates wait in tasks_, which monitorTasks() runs from the update
 * function.
 */
#include "scenes/shop/ShopScene.h"

#include "helper/player/TutorialStatus.h"
#include "helper/reward/AchiveCertSignal.h"
#include "helper/reward/CertUtil.h"
#include "model/itemInfo/equipment/ItemInfoEquipment.h"
#include "platform/stage/Stage.h"
#include "scenes/select/ItemPanelUtil.h"
#include "scenes/shop/AutoEquipPanel.h"
#include "scenes/shop/KurageSerifUpdator.h"
#include "scenes/shop/NewShopInfoPanel.h"
#include "scenes/shop/ShopHelper.h"
#include "scenes/shop/ShopMusic.h"
#include "scenes/shop/ShopSceneView.h"
#include "service/Services.h"
#include "service/shop/ShopService.h"
#include "task/FutureTaskExecutor.h"
#include "task/ShowAlertMultiDialogTask.h"
#include "task/ShowCertsTask.h"
#include "ui/guide/TutorialFingerLeft.h"
#include "ui/level/ShopLevelComponent.h"
#include "ui/reward/CertInfoPanel.h"
#include "util/waiting/LoadingIcon.h"
#include "zel/core/Director.h"
#include "zel/display/TransparentTouchButton.h"
#include "zel/display/text/FTETextFieldBuilder.h"
#include "zel/time/GameClock.h"
#include "zel/util/TimeUtil.h"

namespace {

// Takes null, so holdItem and kmoneyItem can be passed unchecked. After true the caller may
// dereference itemInfo().
bool isStocked(const Ref<ShopItem>& slot) {
  return slot && !slot->soldOut() && slot->itemInfo();
}

bool isNeverGot(const ItemInfo& info) {
  return !UserData::viewer()->isGot(info);
}

// The three days are fixed text, while showTimeLeft() goes by the shop's own date, so a new rhythm
// needs new wording here.
void explainPremiumSlot() {
  TamveloDialog::showAlert(
      "プレミアム販売枠とは？",
      "プレミアム販売枠では、レアなアイテムを\nKマネーで購入することができます。\n"
      "販売されるアイテムは、通常枠でも販売されるアイテムですが、通常枠には並びにくいレアな\n"
      "アイテムを取り揃えています。\n\n"
      "プレミアム販売枠であつかうアイテムは日替わりではなく、3日に1回 入れ替わります。");
}

}  // namespace

// The shop is copied, not moved, because the base and both members read it. Both members start as
// the same object, which the sigShopItemChanged handler later compares by identity.
ShopScene::ShopScene(Ref<Shop> shop, Ref<Loader> bg, Ref<Sound> bgm)
    : SelectItemBaseScene(toDatas(shop->items)),
      shop_(shop),
      newestShop_(shop),
      bg_(std::move(bg)),
      bgm_(std::move(bgm)) {}

ShopScene::~ShopScene() = default;

// The order counts: the refreshes further down use serifuUpdator_, sideSlots_ and infoPanel_, so
// the shopkeeper, the side container and the panels have to be made first.
void ShopScene::initialize() {
  view_ = initializeGrid(make<ShopSceneView>());
  // The season's picture takes the place of the usual one at index 0, beneath the rest of the
  // view.
  if (bg_) {
    view_->defaultBg->removeFromParent();
    view_->addChildAt(bg_, 0);
  }
  view_->closeBtn->sigTouch.add(this, [] { Director::popScene(); });
  view_->btnShuffle->sigTouch.add(this, &ShopScene::askToShuffle);
  view_->hatena->sigTouch.add(this, [] { explainPremiumSlot(); });

  initializeShopkeeper();
  // Added before the panels, so that side cells made anew later still lie beneath an open panel.
  sideSlots_ = addChild(make<Container>());
  shopLevel_ = make<ShopLevelComponent>(
      *this, LevelComponent::Parts{view_->ctfLevel, view_->ctfLevelMeter, view_->meterLevel},
      addChild(make<Container>()));
  keep(shopLevel_);
  initializePanels();
  initializeTutorial();
  refreshNewRankBg();
  refreshHoldSlot();
  refreshPremiumSlotOrFukidashi();
  refreshMoney();

  auto music = keep(make<ShopMusic>());
  bgm_ ? music->play(bgm_, "shop") : music->play("app:/sound/bgm/shop.mp3");
  UserData::viewer()->sigChangeValues.add(this, &ShopScene::refreshMoney);
  keepUpToDate(*infoPanel_);
  // newestShop_ follows every announcement, and shuffle() relies on that for its result. The
  // shelves are redrawn at once only when the very object on show has changed; a different one
  // waits, so that the selection isn't replaced in the middle of an action.
  $shop().sigShopItemChanged.add(this, [this](const Ref<Shop>& shop) {
    newestShop_ = shop;
    if (shop != shop_) return;  // another one shows when he has heard of it
    showNewestShop();
    restockIfEmpty();
  });
  sigSceneActive.add(this, &ShopScene::onActive);
  // Counterpart of onActive(). The signal is shared, so without this the scene would go on queuing
  // certificates while another one is on top.
  sigSceneDeactive.add(
      this, [this] { AchiveCertSignal::instance().remove(this, &ShopScene::onAchieveCerts); });

  // Has to exist before restockIfEmpty(), which pushes a task right away when the shop opens sold
  // out.
  tasks_ = make<TaskList>();
  restockIfEmpty();
  setUpdateFunc(&ShopScene::monitorTasks);
  // The countdown hangs on the frame signal, not the update function, because monitorTasks()
  // clears the latter while tasks run.
  Stage::get().sigFrame.add(this, &ShopScene::showTimeLeft);
}

// effect_ is still set when the scene goes in the middle of a shuffle. The loading icon isn't a
// child of the scene, so it has to be hidden by hand.
void ShopScene::finalize() {
  SelectItemBaseScene::finalize();
  if (effect_) LoadingIcon::hide();
  if (bg_) bg_->unload();
}

// No member keeps the field; the scene reaches it as serifuUpdator_->textField when it hides the
// talk together with the balloon.
void ShopScene::initializeShopkeeper() {
  constexpr QPointF Place = ShopSceneView::SERIFU_POS;
  auto field = FTETextFieldBuilder::build("")
                   .name("ftfSerifu")
                   .width(220)
                   .height(188)
                   .size(20)
                   .leading(6)
                   .multiline()
                   .color(0x534128)
                   .pos(Place.x(), Place.y())
                   .addTo(this);
  serifuUpdator_ = make<KurageSerifUpdator>(KurageSerifUpdator::Type::Normal, field, 8);
  addActor(serifuUpdator_);
}

void ShopScene::initializePanels() {
  constexpr QPointF Place = ShopSceneView::CERT_PANEL_POS;
  certInfoPanel_ = $(make<CertInfoPanel>()).pos(Place.x(), Place.y()).visible(false).addTo(this);
  autoEquipPanel_ = $(make<AutoEquipPanel>()).visible(false).addTo(this);
  infoPanel_ = addChild(make<NewShopInfoPanel>(*this));
  infoPanel_->buttonBuy()->sigTouch.add(this, &ShopScene::buy);
  infoPanel_->buttonTorioki()->sigTouch.add(this, &ShopScene::askToHold);
  infoPanel_->videoAdButton()->sigTouch.add(this, &ShopScene::watchVideo);
  infoPanel_->sigTouchItemIcon.add(this, &ShopScene::preview);
  // refreshCoveredButtons() asks isOpen(), so the panel has to count as open by the time this
  // signal fires.
  infoPanel_->sigOpen.add(this, [this] {
    shopLevel_->removeAddCollectedItemsText();
    if (tutorialText_) tutorialText_->setVisible(false);
    refreshCoveredButtons();
  });
  // The finger points at the buy button inside the panel, hence it waits for sigOpened and not for
  // sigOpen.
  infoPanel_->sigOpened.add(this, [this] {
    if (finger_) finger_->setVisible(true);
  });
  infoPanel_->sigClose.add(this, &ShopScene::onPanelClose);
}

// When another step is due both members stay null, and their users test for that. The two take
// turns: the text shows while the panel is closed, the finger while it is open.
void ShopScene::initializeTutorial() {
  if (TutorialStatus::due() != TutorialStep::FirstBuy) return;
  constexpr QPointF Place = ShopSceneView::BUY_FINGER_POS;
  finger_ = $(make<TutorialFingerLeft>())
                .name("finger")
                .pos(Place.x(), Place.y())
                .visible(false)
                .addTo(this);
  tutorialText_ = addChild(Art::make("shop/text_please_buyitem.svg"));
}

void ShopScene::onActive() {
  AchiveCertSignal::instance().add(this, &ShopScene::onAchieveCerts);
  refreshCoveredButtons();
}

void ShopScene::onAchieveCerts() {
  tasks_->push(make<ShowCertsTask>(/*offsetX=*/0));
}

// Polls until there is something to do, then takes itself off so that the same list isn't started
// twice. It comes back when the run is over and finds what is still waiting by then.
void ShopScene::monitorTasks() {
  if (tasks_->isEmpty()) return;
  clearUpdateFunc();
  FutureTaskExecutor::executeTasks(tasks_).then(
      this, [this] { setUpdateFunc(&ShopScene::monitorTasks); });
}

// What is on sale.

void ShopScene::showLineup(const Ref<Shop>& shop, int page) {
  // Set first, since refreshHoldSlot() reads it. The premium slot and the new-rank background
  // aren't touched here; callers whose shop may differ in those refresh them themselves.
  shop_ = shop;
  changeItems(toDatas(shop->items), page);
  refreshHoldSlot();
}

Ref<ItemIconButton> ShopScene::createItemIconButton(int slot) {
  auto cell = SelectItemBaseScene::createItemIconButton(slot);
  if (cell->visible()) markCell(*cell, elementAs<ShopItem>(cell->itemData));
  return cell;
}

void ShopScene::onRefreshItemIconButton(ItemIconButton& cell, const Ref<ItemInfo>&, const Value&) {
  // cell.index counts within the page. Were BUTTON_NUM 8, cell 3 of page 2 would read entry 2 * 8
  // + 3 = 19, pages counting from 0.
  markCell(cell, elementAs<ShopItem>(datas()[curPage() * BUTTON_NUM + cell.index]));
}

// Cells are reused when the page turns, so the old mark is cleared first. A lock goes before sold
// out, and of the two marks for things never got a recommendation wins over "new".
void ShopScene::markCell(ItemIconButton& cell, const Ref<ShopItem>& slot) {
  cell.icon()->setIsNew(false);
  if (slot && slot->lock()) return cell.lock(slot->unlockLevel);
  if (!isStocked(slot) || !cell.itemInfo()) return cell.soldOut();
  // Undoes the disabled state that a locked or sold-out item may have left on this cell.
  cell.setEnabledNoRefresh(true);
  cell.refreshTouchArea();
  const ItemInfo& info = *slot->itemInfo();
  if (!isNeverGot(info)) return;
  isRecommended(info) ? cell.icon()->setIsOsusume(true) : cell.icon()->setIsNew(true);
}

// Worth a recommendation when its certificate unlocks a work, or when at most two of the needed
// things were never got. With five needed, three got leaves 2 lacking and passes; two got leaves 3
// and doesn't. An entry without item info counts as lacking, and an empty list recommends nothing.
bool ShopScene::isRecommended(const ItemInfo& info) const {
  Ref<CertInfo> cert = certs_.getCertByItemId(info.id);
  if (!cert) return false;
  if (cert->unlockWorkInfo()) return true;
  auto needed = CertUtil::getNeedItem(*cert);
  auto isLacking = [](const Ref<Item>& item) {
    return !item->itemInfo() || isNeverGot(*item->itemInfo());
  };
  return !needed.empty() && std::ranges::count_if(needed, isLacking) <= 2;
}

// Needs an item with itemInfo(). The handler keeps a bare pointer because it lives in the button's
// own signal, where a Ref would make the button own itself.
Ref<ItemIconButton> ShopScene::createHoldButton(const Ref<ShopItem>& held) {
  auto button = make<ItemIconButton>(held->itemInfo());
  button->setName("holdItem");
  button->itemData = held;
  button->icon()->setIsNew(isNeverGot(*held->itemInfo()));
  button->sigTouch.add(this, [this, cell = button.get()] { onTouchButton(*cell); });
  return button;
}

// Drops the old button and builds a new one, so it may be called at any time. With nothing put
// aside, or when that is sold, the member stays null.
void ShopScene::refreshHoldSlot() {
  if (holdItemButton_) std::exchange(holdItemButton_, nullptr)->removeFromParent();
  if (!isStocked(shop_->holdItem)) return;
  constexpr QPointF Place = ShopSceneView::HOLD_ITEM_POS;
  holdItemButton_ =
      $(createHoldButton(shop_->holdItem)).pos(Place.x(), Place.y()).addTo(sideSlots_);
}

// The premium item and the shopkeeper's talk exclude each other. Whichever shows, the updater is
// paused or woken to match, or it would go on talking into a hidden field.
void ShopScene::refreshPremiumSlotOrFukidashi() {
  const Ref<ShopItem>& premium = shop_->kmoneyItem;
  bool isOnSale = isStocked(premium);
  view_->premiumSlot->setVisible(isOnSale);
  view_->hatena->setVisible(isOnSale);
  view_->fukidashi->setVisible(!isOnSale);
  serifuUpdator_->textField->setVisible(!isOnSale);
  // Back to tolmi, since a K-money item opened earlier may have switched the display.
  showCurrency(/*kmoney=*/false);
  if (premiumItemButton_) std::exchange(premiumItemButton_, nullptr)->removeFromParent();
  if (!isOnSale) return serifuUpdator_->wakeup();

  serifuUpdator_->pause();
  auto button = make<ItemIconButton>(premium->itemInfo());
  button->itemData = premium;
  button->icon()->changeTextColor(0xFFFFFF);
  button->icon()->setNum(premium->num, true);
  button->sigTouch.add(this, [this] { onTouchButton(*premiumItemButton_); });
  constexpr QPointF Place = ShopSceneView::PREMIUM_ITEM_POS;
  premiumItemButton_ = $(button).name("premiumItem").pos(Place.x(), Place.y()).addTo(sideSlots_);
  view_->ctfPriceKmoney->setValue(premium->priceKmoney);
}

void ShopScene::showTimeLeft() {
  // Ninety minutes ahead gives 5,400,000. A date already past gives 0 instead of a negative time,
  // until a shop with a new date arrives.
  qint64 left = std::max<qint64>(0, GameClock::now().msecsTo(shop_->nextKmoneyItemRefreshDate));
  view_->tfTime->setText("あと " + TimeUtil::toHHMMJp(left));
}

// Looks at the first item alone. With the shop at its highest level, say 17, a first item unlocked
// at 17 shows the background and one unlocked at 15 hides it; so does an empty shop.
void ShopScene::refreshNewRankBg() {
  const UserData& player = *UserData::viewer();
  Ref<ItemInfo> first = shop_->items.empty() ? nullptr : shop_->items.front()->itemInfo();
  view_->newRankBg->setVisible(player.isMaxShopLevel() && player.shopLevel >= 16 && first &&
                               first->unlockShopLevel == player.shopLevel);
}

// Sets both amounts although one is hidden, so that showCurrency() only has to switch visibility.
void ShopScene::refreshMoney() {
  view_->ctfTolmi->setValue(UserData::viewer()->tolmi);
  view_->ctfKmoney->setValue(UserData::viewer()->kmoney);
}

void ShopScene::showCurrency(bool kmoney) {
  view_->iconKmoney->setVisible(kmoney);
  view_->ctfKmoney->setVisible(kmoney);
  view_->iconTolmi->setVisible(!kmoney);
  view_->ctfTolmi->setVisible(!kmoney);
}

// The panels.

void ShopScene::refreshInfoView(const Ref<ItemInfo>& info, const Value& data) {
  auto slot = elementAs<ShopItem>(data);
  if (!info || !slot) return;
  // A K-money price above 0 is what marks the premium item; askToHold() tests the same.
  showCurrency(slot->priceKmoney > 0);
  infoPanel_->open();
  infoPanel_->refreshContent(info, slot);

  Ref<CertInfo> cert = certs_.getCertByItemId(info->id);
  // certs_ also finds certificates for collecting a shop level's items. They count in
  // isRecommended(), but are kept off the panel here.
  bool hints = cert && !cert->isAchieveCondition("ConditionCollectUnlockShopLevelItems");
  if (hints) certInfoPanel_->setCertInfo(cert);
  certInfoPanel_->setVisible(hints);

  bool offersEquipping = info.as<ItemInfoEquipment>() && TutorialStatus::completeAll();
  // Refreshed even when it stays hidden, because buy() reads isOn() for whatever item is selected.
  autoEquipPanel_->refresh(info);
  autoEquipPanel_->setVisible(offersEquipping);
  infoPanel_->showTapPreviewHint(
      offersEquipping && !ClientStatus::instance().getFlag(ClientFlagId::DONE_EXPLAIN_TAP_PREVIEW));
  explainWishlist(*info);
}

void ShopScene::onPanelClose() {
  if (finger_) finger_->setVisible(false);
  if (tutorialText_) tutorialText_->setVisible(true);
  certInfoPanel_->setVisible(false);
  autoEquipPanel_->setVisible(false);
  // What was put aside lies under the buy button, but a quick finger's second tap isn't for it.
  delay(this, 0.5, &ShopScene::refreshCoveredButtons);
}

// Asks the panel anew each time, so the delayed call from onPanelClose() keeps the buttons covered
// when the panel was opened again within the half second. A disabled button stays untouchable
// either way.
void ShopScene::refreshCoveredButtons() {
  bool isCovered = infoPanel_->isOpen();
  for (const Ref<ItemIconButton>& button : {holdItemButton_, premiumItemButton_}) {
    if (!button) continue;
    isCovered || !button->enabled() ? button->removeTouchArea() : button->refreshTouchArea();
  }
  isCovered ? view_->hatena->removeTouchArea() : view_->hatena->refreshTouchArea();
}

void ShopScene::preview(const Ref<ItemInfo>& info) {
  if (!info.as<ItemInfoEquipment>()) return;
  ItemPanelUtil::showPreview(*this, info);
  ClientStatus& status = ClientStatus::instance();
  // A preview during the tutorial doesn't use up the hint, which refreshInfoView() offers only
  // after it.
  if (!TutorialStatus::completeAll() || status.getFlag(ClientFlagId::DONE_EXPLAIN_TAP_PREVIEW))
    return;
  infoPanel_->showTapPreviewHint(false);
  status.setFlag(ClientFlagId::DONE_EXPLAIN_TAP_PREVIEW);
  status.save();
}

void ShopScene::explainWishlist(const ItemInfo& info) {
  const UserData& player = *UserData::viewer();
  const ClientStatus& status = ClientStatus::instance();
  // A player of level 9 with 500 tolmi is due at an item for 800; at level 10 he no longer is. The
  // two earlier explanations have to be done first, so they don't compete with this one.
  bool isDue = info.priceTolmi > player.tolmi && player.level < 10 &&
               status.getFlag(ClientFlagId::DONE_EXPLAIN_FRIEND) &&
               status.getFlag(ClientFlagId::DONE_EXPLAIN_TAP_PREVIEW) &&
               !status.getFlag(ClientFlagId::DONE_EXPLAIN_WISHLIST);
  // isDue is tested first, so the member is set only when the dialog is really coming. It bars a
  // second one during the delay; the saved flag follows after the last page, so leaving early
  // brings the explanation back on another visit.
  if (!isDue || std::exchange(isExplainingWishlist_, true)) return;
  delay(this, 0.6, [this] {
    QStringList lines{
        "アイテムを「ほしいもの」に追加しておくと、ぽむる友や他ユーザーからプレゼントされやすくなります。",
        "ほしいけど、お金がたりずに買えないアイテムがある場合などは、積極的に「ほしいもの」に追加してみましょう。"};
    make<ShowAlertMultiDialogTask>(lines)->start().then(this, [] {
      ClientStatus::instance().setFlag(ClientFlagId::DONE_EXPLAIN_WISHLIST);
      ClientStatus::instance().save();
    });
  });
}

// Stepping back.

void ShopScene::darken() {
  // May be called while already dark: there is a single pane, and one undarken() takes it away.
  serifuUpdator_->pause();
  if (darkFill_) return;
  darkFill_ = addChild(TransparentTouchButton::createPane(0.7));
}

void ShopScene::undarken() {
  if (darkFill_) std::exchange(darkFill_, nullptr)->removeFromParent();
  // With the premium item on show the talk has to stay paused, as refreshPremiumSlotOrFukidashi()
  // left it.
  if (!view_->premiumSlot->visible()) serifuUpdator_->resume();
}

void ShopScene::silenceShopkeeper(bool silent) {
  view_->shopkeeper->setVisible(!silent);
  // Balloon and text are hidden already when the premium item has their place; going on would
  // bring them back beside it.
  if (view_->premiumSlot->visible()) return;
  view_->fukidashi->setVisible(!silent);
  serifuUpdator_->textField->setVisible(!silent);
  silent ? serifuUpdator_->pause() : serifuUpdator_->resume();
}

void ShopScene::showShuffleEffect() {
  darken();
  LoadingIcon::show();
  effect_ = addChild(Art::make("shop/effect_shuffle.svg"));
}

// Needs a showShuffleEffect() before it, since effect_ is used unchecked. Setting it to null also
// tells finalize() that the icon is gone.
void ShopScene::removeShuffleEffect() {
  undarken();
  LoadingIcon::hide();
  std::exchange(effect_, nullptr)->removeFromParent();
}
