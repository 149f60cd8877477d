/*
 * Runs the museum screen: the grid of materials, the curator, the info panel and the current mode.
 * initialize() builds the view and hooks up the signals; on first becoming active the scene plays
 * the waiting stories and only afterwards enters a mode. From there changeMode() swaps modes, and
 * those in `modes_` are disposed of in finalize(). The panel is made at the first need and then
 * kept. When the player's record catches up, both the mode and the panel are told to follow it.
 */
#include "scenes/museum/MuseumScene.h"

#include "helper/reward/AchiveCertSignal.h"
#include "helper/system/MusicUtil.h"
#include "model/itemInfo/ItemInfoHatena.h"
#include "scenes/museum/MuseumCharaSerifuHolder.h"
#include "scenes/museum/MuseumInfoPanel.h"
#include "scenes/museum/ShowMuseumComicWindowTask.h"
#include "scenes/museum/ShowMuseumHelpTask.h"
#include "scenes/museum/ShowMuseumResultTask.h"
#include "scenes/museum/modes/CheckResultMode.h"
#include "scenes/museum/modes/MuseumTopMode.h"
#include "scenes/museum/modes/SelectDonatedItemMode.h"
#include "scenes/room/Chara.h"
#include "service/Services.h"
#include "service/UserDataService.h"
#include "service/museum/MuseumService.h"
#include "ui/item/ItemIconWithGuageButton.h"
#include "ui/window/ModalLayer.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"
#include "zel/sound/XSoundManager.h"

namespace {

class MuseumHelpTopWindowView : public ViewOf<MuseumHelpTopWindowView> {
 public:
  static constexpr auto File = "museum/help_top.svg";
  Part<TmButton> btnHelp{this, "btnHelpPages"}, btnComic{this, "btnComic"};
  Part<TmButton> btnClose{this, "btnClose"};
};

}  // namespace

MuseumScene::MuseumScene(Ref<Loader> charaLoader, Ref<MuseumResult> checkResult)
    : charaLoader_(std::move(charaLoader)), checkResult_(std::move(checkResult)) {}

MuseumScene::~MuseumScene() = default;

void MuseumScene::initialize() {
  constexpr auto Music = "sound/bgm/museum.mp3";
  if (auto sound = Sound::fromAsset(Music)) bgm_ = make<XSound>(*sound, 1, Music);
  XSoundManager::playBgm(bgm_);

  view_ = initializeGrid(make<MuseumSceneView>());
  for (const Ref<ItemIconButton>& cell : buttons()) {
    QPointF place = MuseumSceneView::cellPlace(cell->index);
    cell->setPosition(place.x(), place.y());
  }
  if (charaLoader_) {
    charaMetal_ = view_->curatorPlace->addChild(make<Chara>(charaLoader_, /*notPomul=*/true));
    charaMetal_->autoScale = false;
    charaMetal_->setScale(1);
    actionMetal("stop_front");
  }
  view_->showPoints(*UserData::viewer());
  UserData::viewer()->sigChangeValues.add(
      this, [this](const Ref<ChangeValues>&, const Ref<UserData>& player) {
        view_->showPoints(*player);
      });
  $userData().sigCatchUp.add(this, [this] {
    // Word may come before the first mode is entered or the panel made, hence the checks.
    if (currentMode_) currentMode_->followRecord();
    if (infoPanel_) infoPanel_->followRecord();
  });

  view_->closeBtn->sigTouch.addOnce(this, [] { Director::popScene(); });
  view_->btnAddKMoney->sigTouch.add(this, &MuseumScene::openKmoneyShop);
  view_->btnReturn->sigTouch.add(this, [this] { changeMode<MuseumTopMode>(); });
  sigSceneActive.add(this, &MuseumScene::onActive);
  sigSceneDeactive.add(this, &MuseumScene::onDeactive);
  // Once only: coming back from another screen makes the scene active again, and must not start
  // all this over.
  sigSceneActive.addOnce(this,
                         [this] { runScriptIfNeed(0.1).then(this, &MuseumScene::enterFirstMode); });
}

void MuseumScene::finalize() {
  // Cleared first, so that nothing reaches a mode that is being disposed of. `modes_` is emptied
  // before its modes go, for the same reason.
  currentMode_ = nullptr;
  for (const auto& [kind, mode] : std::exchange(modes_, {})) mode->dispose();
  SelectItemBaseScene::finalize();
  if (infoPanel_) infoPanel_->dispose();  // it may be off the stage
  if (charaMetal_) charaMetal_->dispose();
  if (bgm_) bgm_->dispose();
}

void MuseumScene::onActive() {
  // The signal belongs to no single scene, so it is listened to only while this one is active;
  // otherwise taps on other screens would land here.
  TouchManager::sigUp.add(this, &MuseumScene::onStageTap);
}

void MuseumScene::onDeactive() {
  TouchManager::sigUp.remove(this, &MuseumScene::onStageTap);
}

void MuseumScene::openKmoneyShop() {
  resumeMusicOnReturn(*this);
  TransitSceneUtil::transitVipshopScene(/*withoutClearStack=*/false, /*buyKmoney=*/true);
}

// Modes.

void MuseumScene::enterFirstMode() {
  if (!checkResult_ || !checkResult_->hasBonus()) return changeMode<MuseumTopMode>();
  // This mode needs the result, so it is made here by hand. It is filed in `modes_` so that
  // finalize() disposes of it.
  changeMode(modes_[&classOf<CheckResultMode>()] = make<CheckResultMode>(*this, checkResult_));
}

void MuseumScene::changeMode(const Ref<MuseumMode>& mode) {
  if (currentMode_) currentMode_->exitMode();
  // Set before entering, so that code run by enterMode() already finds the new mode current. The
  // old one is left but not disposed of.
  currentMode_ = mode;
  mode->enterMode();
}

// The curator, his stories and his help.

Future<> MuseumScene::runScriptIfNeed(double delay) {
  std::vector<Ref<MuseumScript>> stories = $museum().getViewableMuseumScripts();
  Future<> told = wait(stories.empty() ? 0 : delay);
  for (const Ref<MuseumScript>& story : stories) {
    // Each story waits for the one before it. Two of them with a delay of 0.1 run as 0.1 s, first
    // story, 0.05 s, second story, 0.05 s; with none the future is complete at once.
    told = told.chain(this, [story] { return MuseumHelper::transitScriptScene(story); })
               .chain(this, [this] { return wait(0.05); });
  }
  return told;
}

/// In the scene's own time, so that no story opens above another screen.
Future<> MuseumScene::wait(double seconds) {
  Completer<> over;
  if (seconds > 0) {
    delay(this, seconds, [over] { over.complete(); });
  } else {
    over.complete();
  }
  return over.future();
}

void MuseumScene::actionMetal(const QString& action) {
  if (charaMetal_) charaMetal_->setAction(action, /*forced=*/true);
}

void MuseumScene::thanksMetal(const std::vector<int>& itemIds) {
  // The line is chosen now and kept in the closure, because `itemIds` is a reference that may be
  // gone when the delay is over.
  delay(this, 0.2, [this, line = MuseumCharaSerifuHolder::thanksFor(itemIds)] {
    view_->showSerifu(line);
    actionMetal("ojigi");
  });
}

void MuseumScene::showHelp(bool needWatchAllPage) {
  auto window = make<MuseumHelpTopWindowView>();
  // The flag goes to the help pages only; the comic is opened without it.
  window->btnHelp->sigTouch.add(
      this, [=, this] { make<ShowMuseumHelpTask>(Ref(this), needWatchAllPage)->start(); });
  window->btnComic->sigTouch.add(this,
                                 [this] { make<ShowMuseumComicWindowTask>(Ref(this))->start(); });
  ModalLayer::open(Ref(this), window)->closeOn(*window->btnClose);
}

// The grid.

void MuseumScene::refreshItemIconButtons(const MuseumHelper::Entries& entries, int page) {
  changeItems(ValueList(entries.begin(), entries.end()), page);
  view_->text_no_item->setVisible(entries.empty());
}

void MuseumScene::setGridVisible(bool visible) {
  setAllButtonVisible(visible);
  view_->setShelvesVisible(visible);
  view_->text_no_item->setVisible(visible && datas().empty());
}

Ref<ItemIconButton> MuseumScene::createItemIconButton(int) {
  // refreshCell() casts the cells to this class, so no other kind may be made here.
  auto cell = make<ItemIconWithGuageButton>(Ref<ItemInfo>(), 100, ItemIconOptions{.noNum = true});
  cell->setVisible(false);
  return cell;
}

int MuseumScene::countCheckedItem(int itemInfoId) const {
  return std::ranges::count_if(datas(), [=](const Value& data) {
    auto entry = data.toObject<CheckableMuseumItem>();
    return entry->checked && entry->itemInfoId == itemInfoId;
  });
}

void MuseumScene::refreshCell(ItemIconButton& cell) {
  auto material = cell.itemInfo().as<ItemInfoMaterial>();
  if (!material) return;
  auto entry = cell.itemData.toObject<CheckableMuseumItem>();
  entry->readDonation();
  cell.icon()->setChecked(entry->checked);
  // The gauge counts the ticked pieces of this material across the whole grid data, not just this
  // cell's. A tick on one piece therefore changes what the other cells of that material have to
  // show.
  MuseumInfoPanel::showGauge(static_cast<ItemIconWithGuageButton&>(cell), *material,
                             entry->donation->num, countCheckedItem(material->id));
}

bool MuseumScene::isHatenaIcon(const Item& item) const {
  const UserData& player = *UserData::viewer();
  auto material = item.itemInfo().as<ItemInfoMaterial>();
  // Among the exhibits a normal material is revealed by having been given, even if the player
  // holds none now. Otherwise having the item decides.
  if (isIn<SelectDonatedItemMode>() && material->materialType == ItemInfoMaterial::TYPE_NORMAL) {
    Ref<MuseumDonation> given = player.getMuseumDonation(*material);
    return !given || given->num == 0;
  }
  return !player.getItem(item.itemInfoId);
}

Ref<ItemInfo> MuseumScene::createItemInfoHatena(const ItemInfo& info) const {
  const auto& material = dynamic_cast<const ItemInfoMaterial&>(info);
  // Keeps the id, the bonuses and the type, so that the panel and the gauge work for a silhouette
  // as for the real material. A field that they come to need has to be copied here too.
  auto hatena = make<ItemInfoHatenaMaterial>();
  hatena->name = material.name;
  hatena->id = material.id;
  hatena->rare = material.rare;
  hatena->priceTolmi = material.priceTolmi;
  hatena->unlockShopLevel = material.unlockShopLevel;
  hatena->bonus = material.bonus;
  hatena->icon = material.icon;
  hatena->materialType = material.materialType;
  return hatena;
}

// The panel.

void MuseumScene::refreshInfoView(const Ref<ItemInfo>& info, const Value& data) {
  auto material = info.as<ItemInfoMaterial>();
  if (!material) return;
  if (!infoPanel_) {
    infoPanel_ = make<MuseumInfoPanel>(*this);
    infoPanel_->view().btnDonate->sigTouch.add(this, [this] { sigDonate.dispatch(); });
    infoPanel_->view().btnClose->sigTouch.add(this, [this] { closeInfoPanel(); });
    // Added before any listener of the panel's close(), so the side controls are back by the time
    // its future completes.
    infoPanel_->sigClosed.add(this, [this] { view_->setSideTouchable(true); });
  }
  view_->setSideTouchable(false);
  infoPanel_->open(material, data.toObject<CheckableMuseumItem>());
}

Future<> MuseumScene::closeInfoPanel() {
  // With no panel made yet there is nothing to wait for, and the future is already complete.
  return infoPanel_ ? infoPanel_->close() : wait(0);
}
