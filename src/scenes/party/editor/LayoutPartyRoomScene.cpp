/*
 * Edits the room of a party slot and keeps its score in step with the changes. The base editor
 * does the general work, and gets the party's own modes and lists from here. Changes to furniture,
 * decorations or other equipment lead to refreshScorePanel, which recalculates status from
 * editingEquipments and the current layout and passes it to the panel. The panel and the guest
 * button are drawers that move in and out with the editor's other buttons.
 */
#include "scenes/party/editor/LayoutPartyRoomScene.h"

#include "async/Futures.h"
#include "async/Tween.h"
#include "helper/item/ItemInfoUtil.h"
#include "helper/party/PartyTutorialStatus.h"
#include "model/itemInfo/equipment/ItemInfoCd.h"
#include "model/itemInfo/equipment/ItemInfoFurniture.h"
#include "model/player/UserData.h"
#include "scenes/deco/slots/LayoutSavingTopScene.h"
#include "scenes/deco/slots/RoomLayoutHolder.h"
#include "scenes/party/items/GuestRoomChoiceItemMode.h"
#include "scenes/party/items/PartyRoomLayoutDecoItemMode.h"
#include "scenes/party/items/SelectPartyLayoutedDecoItemScene.h"
#include "scenes/party/items/SelectPartyRoomDecoItemScene.h"
#include "scenes/party/items/SelectPartyRoomItemScene.h"
#include "scenes/party/score/PartyRoomScoreMiniPanel.h"
#include "scenes/party/score/PartyRoomStatusDetailScene.h"
#include "service/PartyService.h"
#include "service/Services.h"
#include "ui/toast/Toast.h"
#include "util/DisplayErrorUtil.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"
#include "zel/display/Layouter.h"

namespace {

// EditorBottom is the lower edge of the screen; a drawer with its y there or beyond is out of
// sight.
constexpr int EditorBottom = LayoutConst::SCREEN_HEIGHT, GuestButtonY = 590;
constexpr double DrawerSeconds = 0.3;

}  // namespace

LayoutPartyRoomScene::LayoutPartyRoomScene(Ref<RoomSlot> roomSlot)
    : roomSlot(std::move(roomSlot)) {}

LayoutPartyRoomScene::~LayoutPartyRoomScene() = default;

void LayoutPartyRoomScene::initializeEquipments() {
  editingEquipments = params()->equipments.value_or(roomSlot->equipments);
  // Given equipments don't decide the clothes: those are replaced by what the player wears now.
  // The slot's own equipments are taken whole.
  if (params()->equipments) editingEquipments.clothesId = UserData::viewer()->equipments.clothesId;
}

void LayoutPartyRoomScene::initialize() {
  AdvanceLayoutDecoItemScene::initialize();
  if (PartyTutorialStatus::beforeLayoutPartyRoom()) addFinger();
  // The panel is built from status, so this has to come first.
  calcStatus();

  scorePanel_ = $(make<PartyRoomScoreMiniPanel>(status)).pos(8, EditorBottom).addTo(this);
  // The status is read at the touch, not when the handler is added, so the detail scene gets the
  // latest one.
  scorePanel_->btnDetial->sigTouch.add(
      this, [this] { Director::pushScene(make<PartyRoomStatusDetailScene>(status)); });
  // The whole panel moves, but only its detail button takes touches. For the guests further down,
  // both are the same button.
  scoreDrawer_ = {scorePanel_, scorePanel_->btnDetial};

  // The guest button waits below the hidden panel: if that is 120 high, 130 past the screen's
  // edge.
  guestOutY_ = EditorBottom + static_cast<int>(scorePanel_->height()) + 10;
  Ref<TmButton> guests =
      $(Art::make<TmButton>("party/room/parts.svg#GuestCandidateButtonYellowMini"))
          .name("btnGuest")
          .pos(8, guestOutY_)
          .onTouch(this, [this] { TransitSceneUtil::pushGuestCandidateScene(status); })
          .addTo(this);
  guestDrawer_ = {guests, guests};

  // These come after the panel is made, because onRoomChanged uses it without a check.
  sigAddItem.add(this, &LayoutPartyRoomScene::onRoomChanged);
  sigRemoveItem.add(this, &LayoutPartyRoomScene::onRoomChanged);
  sigAllClear.add(this, &LayoutPartyRoomScene::onRoomChanged);
}

// The party's own modes and lists.

const ClassInfo& LayoutPartyRoomScene::choiceItemModeClass() const {
  return classOf<GuestRoomChoiceItemMode>();
}

const ClassInfo& LayoutPartyRoomScene::layoutModeClass() const {
  return classOf<PartyRoomLayoutDecoItemMode>();
}

Ref<Scene> LayoutPartyRoomScene::createSelectDecoItemScene() {
  return make<SelectPartyRoomDecoItemScene>(decoRoom());
}

Ref<Scene> LayoutPartyRoomScene::createSelectItemScene() {
  return make<SelectPartyRoomItemScene>(editingEquipments);
}

Ref<Scene> LayoutPartyRoomScene::createLayoutedListScene() {
  return make<SelectPartyLayoutedDecoItemScene>(decoRoom());
}

Ref<Scene> LayoutPartyRoomScene::createLayoutSaveingTopScene() {
  return make<LayoutSavingTopScene>(/*isPartyRoom=*/true);
}

void LayoutPartyRoomScene::transitLayoutSavingTopScene() {
  AdvanceLayoutDecoItemScene::transitLayoutSavingTopScene();
  // Set after the base call, so that nothing the call itself writes there replaces the slot.
  RoomLayoutHolder::editing().currentRoomSlot = roomSlot;
}

// Changes, and the score.

void LayoutPartyRoomScene::onChangeEquipment(const Ref<ItemInfoEquipment>& info, bool) {
  // Null changes nothing, so the score isn't recalculated either.
  if (!info) return;
  // Here furniture has its own slot, and isn't shifted afterwards.
  if (ItemInfoUtil::isTable(*info) || ItemInfoUtil::isObj(*info)) {
    editingEquipments.equip(*info);
    replaceTableOrObj(info.as<ItemInfoFurniture>(), false);
  } else {
    // The caller's flag for another position is ignored, and the base gets false.
    AdvanceLayoutDecoItemScene::onChangeEquipment(info, false);
  }
  onRoomChanged();
}

void LayoutPartyRoomScene::onPictureFailed(const Error& error) {
  Toast::show(DisplayErrorUtil::reason(error), 2);
}

void LayoutPartyRoomScene::processAfterRemoveFromLayoutedList() {
  AdvanceLayoutDecoItemScene::processAfterRemoveFromLayoutedList();
  // Unlike onRoomChanged, this leaves the buttons where they are.
  refreshScorePanel();
}

void LayoutPartyRoomScene::onRoomChanged() {
  refreshScorePanel();
  if (isChoosing()) showButtons();  // other modes have their own in these places
}

void LayoutPartyRoomScene::calcStatus() {
  // The result is null while no event is on, and the panel is handed that as well.
  status = $party().calcRoomStatus(editingEquipments, decoRoom()->createDecoLayout());
}

void LayoutPartyRoomScene::refreshScorePanel() {
  calcStatus();
  scorePanel_->refresh(status);
}

// The corner with the score.

void LayoutPartyRoomScene::showButtons() {
  AdvanceLayoutDecoItemScene::showButtons();
  slideIn(guestDrawer_, GuestButtonY);
  // The panel rests with its lower edge about 50 above the screen's, at a whole number: were
  // EditorBottom 960 and the panel 120.5 high, 789.5 would become 789.
  slideIn(scoreDrawer_, std::trunc(EditorBottom - scorePanel_->height() - 50));
}

void LayoutPartyRoomScene::hideButtons() {
  AdvanceLayoutDecoItemScene::hideButtons();
  slideOut(guestDrawer_, guestOutY_);
  slideOut(scoreDrawer_, EditorBottom);
}

void LayoutPartyRoomScene::slideIn(Drawer& drawer, double restY) {
  // A slide still under way is stopped, or two tweens would pull at the same y.
  if (drawer.slide) drawer.slide->stop();
  drawer.node->setVisible(true);
  auto arrive = [this, button = drawer.button] {
    // The scene may have become inactive during the slide; then the button stays without its touch
    // area.
    if (isActive()) button->refreshTouchArea();
  };
  // A drawer already at rest only has its touch area renewed. onRoomChanged can therefore call
  // showButtons after each change without moving anything.
  if (drawer.node->y() == restY) return arrive();
  drawer.button->removeTouchArea();
  drawer.slide = Tween::to(drawer.node.get(), DrawerSeconds, {.y = restY}, Ease::QuadOut);
  drawer.slide->done().then(this, arrive);
}

void LayoutPartyRoomScene::slideOut(Drawer& drawer, double outY) {
  if (drawer.slide) drawer.slide->stop();
  // Touches end at once, while the drawer stays visible until it has left the screen.
  drawer.button->removeTouchArea();
  drawer.slide = Tween::to(drawer.node.get(), DrawerSeconds, {.y = outY}, Ease::QuadOut);
  // The callback holds a reference to the drawer beyond this call, so it must be a member of the
  // scene, never a temporary.
  drawer.slide->done().then(this, [&drawer] { drawer.node->setVisible(false); });
}

// Leaving.

AnyFuture LayoutPartyRoomScene::save() {
  $party().updateLayout(editingEquipments, decoRoom()->createDecoLayout());
  // The future has already failed when it is returned, so a caller takes its error path whatever
  // updateLayout did.
  return Futures::error(Error("party機能は削除されました"));
}

void LayoutPartyRoomScene::returnPrevScene() {
  TransitSceneUtil::transitPartyRoomScene();
}
