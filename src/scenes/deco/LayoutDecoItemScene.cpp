/*
 * Drives the editing of decorations, with selected_ as the piece in hand. Choosing a new piece
 * runs from the item list through addItem and its load to placeNew, which adds the sprite, selects
 * it and enters the layout mode if that isn't on yet. decidePosition comes before the steps that
 * load another piece, take the current one away or empty the room. The arrangement is stored when
 * onComplete calls save; saving_ is set meanwhile and blocks both a second save and the way out.
 */
#include "scenes/deco/LayoutDecoItemScene.h"

#include "helper/player/DecoTutorialStatus.h"
#include "helper/system/UnsavedWork.h"
#include "model/itemInfo/ItemInfoCase.h"
#include "quorbi/model/Errors.h"
#include "scenes/deco/LayoutHelper.h"
#include "scenes/deco/lists/SelectLayoutedDecoItemScene.h"
#include "scenes/deco/modes/ChoiceItemMode.h"
#include "scenes/deco/modes/LayoutDecoItemMode.h"
#include "scenes/deco/modes/RoomTouchArea.h"
#include "scenes/deco/panel/DecoUiFukidashiShowKind.h"
#include "scenes/deco/panel/LayoutPanel.h"
#include "scenes/deco/panel/SmallObjOrderButton.h"
#include "scenes/room/deco/DecoItemHelper.h"
#include "scenes/room/modes/ModeHolder.h"
#include "service/Services.h"
#include "service/deco/DecoService.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/guide/TutorialFingerRight.h"
#include "util/Development.h"
#include "util/DisplayErrorUtil.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"
#include "zel/screen/ScreenResolutionUtil.h"
#include "zel/ui/touch/TouchGuard.h"

LayoutDecoItemScene::LayoutDecoItemScene() : errand_(UserData::viewer()->errand()) {}

LayoutDecoItemScene::~LayoutDecoItemScene() = default;

void LayoutDecoItemScene::initialize() {
  RoomBaseScene::initialize();
  keep(make<UnsavedWork>());
  TouchGuard::of(this).disableGlobalTab(true);
  initializeControls();

  view->btnAdd->sigTouch.add(this, &LayoutDecoItemScene::onAdd);
  view->btnLayoutedList->sigTouch.add(this, &LayoutDecoItemScene::onLayoutedList);
  view->btnVisible->sigTouch.add(this, &LayoutDecoItemScene::onVisible);
  view->btnClear->sigTouch.add(this, &LayoutDecoItemScene::onAllClear);
  view->btnComplete->sigTouch.add(this, &LayoutDecoItemScene::onComplete);
  view->btnClose->sigTouch.add(this, &LayoutDecoItemScene::onClose);
  layoutPanel->sigRemove.add(this, [this] { sigRemoveItem.dispatch(); });
  smallObjOrderButton_->sigChange.add(this, &LayoutDecoItemScene::onChangeSmallObjOrder);
  LayoutHelper::sigOverSmallObjAreaShort.add(this,
                                             &LayoutDecoItemScene::showAlertTextLayoutSmallObj);
  if (Development* development = Development::current()) development->equipEditor(*this);
}

Ref<RoomContainerBase> LayoutDecoItemScene::createRoomContainer() {
  auto container = addChild(make<DecoLayoutRoomContainer>());
  container->setScale(LayoutConst::ROOM_OBJECT_SCALE);
  // equipments() is virtual, and EquipmentEditorScene answers with editingEquipments, so a
  // subclass has to have filled that before the room is built.
  container->furnish(*params(), equipments());
  return container;
}

void LayoutDecoItemScene::initializeControls() {
  roomTouchArea = addChild(make<RoomTouchArea>());
  smallObjOrderButton_ = addChild(make<SmallObjOrderButton>());
  layoutPanel = addChild(make<LayoutPanel>(this));

  view = addChild(make<LayoutDecoItemSceneView>());
  view->alertTextOverfloor->setVisible(false);
  view->alertTextLayoutSmallObj->setVisible(false);
  ScreenResolutionUtil::keepToEdge(*view->alertTextOverfloor, -1);
  ScreenResolutionUtil::keepToEdge(*view->menuPanel, 1);
  // The button's x depends on the side margin, so a new fit has to work it out again.
  ScreenResolutionUtil::keepFitted(*smallObjOrderButton_, [this] { refreshBehindFrontToggle(); });

  if (DecoTutorialStatus::notDoneLayoutDeco()) addFinger();
}

void LayoutDecoItemScene::addFinger() {
  if (finger) return;
  finger = addChild(make<TutorialFingerRight>());
  finger->setName("finger");
  finger->setVisible(false);
}

// Modes.

const ClassInfo& LayoutDecoItemScene::choiceItemModeClass() const {
  return classOf<ChoiceItemMode>();
}

const ClassInfo& LayoutDecoItemScene::layoutModeClass() const {
  return classOf<LayoutDecoItemMode>();
}

Ref<RoomMode> LayoutDecoItemScene::choiceFirstHomeMode() {
  return ModeHolder::get(choiceItemModeClass());
}

void LayoutDecoItemScene::transitChoiceItemMode(bool withLayoutHide) {
  decidePosition();
  // placeNew takes a disabled touch area as the sign that the layout mode has to be entered.
  roomTouchArea->setEnabled(false);
  auto choose = [this] {
    setSideButtonEnable();
    changeMode(ModeHolder::get(choiceItemModeClass()));
  };
  if (!withLayoutHide) return choose();
  // While the panel slides away, a touch on a side button would start something between two modes;
  // choose turns the buttons on again.
  setSideButtonDisable();
  layoutPanel->hide().then(this, choose);
}

void LayoutDecoItemScene::setSideButtonDisable() {
  for (TmButton* button : view->sideButtons()) button->removeTouchArea();
}

void LayoutDecoItemScene::setSideButtonEnable() {
  for (TmButton* button : view->sideButtons()) button->addTouchArea();
}

// The selected piece.

void LayoutDecoItemScene::selectItemSprite(const Ref<DecoItemSprite>& sprite) {
  // One that has left the room was disposed of.
  if (selected_ && selected_->container()) selected_->setSelected(false);
  selected_ = sprite;
  // Runs for null as well and then hides the button; the warning text below goes the same way.
  refreshBehindFrontToggle();
  view->alertTextOverfloor->setVisible(sprite && sprite->isOverfloor());
  if (!sprite) return;
  sprite->setSelected(true);
  layoutPanel->showInverted(sprite->isInverted());
  // A piece may be selected in a hidden layer, such as a new one of a kind that was hidden. The
  // whole kind is shown then, three layers for a small object, and an existing balloon gets its
  // check marks renewed.
  if (sprite->container()->visible()) return;
  decoRoom()->setLayersVisible(decoRoom()->getContainer(sprite->itemInfo->classInfo()), true);
  if (fukidashiShowKind_) fukidashiShowKind_->refreshChecked();
}

void LayoutDecoItemScene::removeSelectedItemSprite() {
  // Held here because decidePosition may let go of selected_. The selection is settled while the
  // sprite still has its container; removal and disposal follow.
  Ref<DecoItemSprite> sprite = selected_;
  decidePosition();
  sprite->container()->remove(sprite);
  sprite->dispose();
}

void LayoutDecoItemScene::refreshBehindFrontToggle() {
  if (!selected_ || !selected_->isSmallObjOrMaterial() || selected_->isOverfloor()) {
    return smallObjOrderButton_->hide();
  }
  // The button goes to the half where the piece isn't: x 300 and width 80 give a middle of 340,
  // and if that is at least half of ROOM_WIDTH the left place is used. On the right an open
  // balloon takes its width off, so that the two don't overlap.
  double middle = selected_->x() + selected_->bounds().width() / 2;
  double margin = ScreenResolutionUtil::sideMargin();
  bool hasBalloon = fukidashiShowKind_ && fukidashiShowKind_->parent();
  double besideBalloon = hasBalloon ? fukidashiShowKind_->width() : 0;
  smallObjOrderButton_->show(selected_->smallObjOrder(),
                             middle >= RoomContainerBase::ROOM_WIDTH / 2.
                                 ? LayoutConst::SMALL_OBJ_TOGGLE_X_LEFT - margin
                                 : LayoutConst::SMALL_OBJ_TOGGLE_X_RIGHT + margin - besideBalloon);
}

/// A piece that passes the table or the object stands next to it on the other side.
void LayoutDecoItemScene::onChangeSmallObjOrder(SmallObjOrder order) {
  if (!selected_) return;
  if (selected_->smallObjOrder() != order) {
    selected_->container()->remove(selected_);
    Ref<DecoItemSpriteContainer> layer = decoRoom()->smallObjContainer(order);
    // Hindmost in the front layer is right before the table; foremost in a layer behind is as near
    // to the furniture as that layer gets.
    order == SmallObjOrder::FRONT_TABLE ? layer->addBehind(selected_) : layer->add(selected_);
  }
  LayoutHelper::move(*selected_, 0, 0);
}

void LayoutDecoItemScene::showAlertTextLayoutSmallObj() {
  // Restarts the two seconds. With warnings at 0 and 1.5 the first timer would hide the text at 2,
  // not at 3.5.
  if (warningEnd_) removeDelay(warningEnd_);
  view->alertTextLayoutSmallObj->setVisible(true);
  warningEnd_ = delay(this, 2, [this] { view->alertTextLayoutSmallObj->setVisible(false); });
}

// Adding.

Ref<Scene> LayoutDecoItemScene::createSelectDecoItemScene() {
  return make<SelectDecoItemScene>(decoRoom());
}

void LayoutDecoItemScene::onAdd() {
  auto onChosen = [this](const Value& info, const Value& displayCase) {
    if (info) addItem(info.toObject<ItemInfo>(), elementAs<ItemInfoCase>(displayCase));
  };
  Director::pushScene(createSelectDecoItemScene(), {}, {this, onChosen});
}

void LayoutDecoItemScene::addItem(const Ref<ItemInfo>& info, const Ref<ItemInfoCase>& displayCase) {
  // The piece in hand is settled at once, not when the new one has come.
  decidePosition();
  awaitLatest(
      pieceChoices_, DecoItemHelper::createDecoItemSprite(*info, displayCase), 90,
      [this](const Ref<DecoItemSprite>& sprite) { placeNew(sprite); },
      [this](const Error&) {
        TamveloDialog::showAlert("", "アイテムの読み込みに失敗しました。").then(this, [this] {
          // By the time the alert is closed he may have left the layout mode or taken up another
          // piece, and then that must go on.
          if (isPlacing() && !selected_) transitChoiceItemMode();
        });
      });
}

void LayoutDecoItemScene::placeNew(const Ref<DecoItemSprite>& sprite) {
  LayoutHelper::setPositionByTouchPoint(*sprite,
                                        LayoutHelper::smallobjAreaLong.center() - QPointF(0, 35));
  // Added before it is selected, since selectItemSprite reads the sprite's container.
  decoRoom()->addNew(sprite);
  selectItemSprite(sprite);
  sigAddItem.dispatch(sprite->itemInfo);
  if (!roomTouchArea->isEnabled()) changeMode(ModeHolder::get(layoutModeClass()));
}

// Hiding and removing.

void LayoutDecoItemScene::onVisible() {
  // Made on first use and kept; whether it has a parent tells if it is open.
  if (!fukidashiShowKind_) {
    fukidashiShowKind_ = keep(make<DecoUiFukidashiShowKind>(this));
    fukidashiShowKind_->setX(LayoutConst::MAIN_SCREEN_WIDTH);
    ScreenResolutionUtil::keepToEdge(*fukidashiShowKind_, 1);
  }
  if (fukidashiShowKind_->parent()) {
    fukidashiShowKind_->removeFromParent();
  } else {
    addChild(fukidashiShowKind_);
  }
  // An open balloon takes room on the right, where the button may stand.
  refreshBehindFrontToggle();
}

Ref<Scene> LayoutDecoItemScene::createLayoutedListScene() {
  return make<SelectLayoutedDecoItemScene>(decoRoom());
}

void LayoutDecoItemScene::onLayoutedList() {
  auto onClosed = [this](const Value& removed) {
    if (removed && removed.toFlag()) processAfterRemoveFromLayoutedList();
  };
  Director::pushScene(createLayoutedListScene(), {}, {this, onClosed});
}

void LayoutDecoItemScene::processAfterRemoveFromLayoutedList() {
  // A selected piece without a container was among those removed; otherwise selection and mode
  // stay as they are.
  if (selected_ && !selected_->container()) transitChoiceItemMode();
}

void LayoutDecoItemScene::onAllClear() {
  TamveloDialog::showQuestionDialog("確認",
                                    "配置しているデコアイテムをすべて倉庫に戻していいですか？")
      .then(this, [this](bool yes) {
        if (!yes) return;
        // The selection is settled while its sprite is still in the room. Until save runs, the
        // stored layout is untouched.
        decidePosition();
        for (const auto& layer : decoRoom()->getAllDecoItemSpriteContainers()) layer->removeAll();
        sigAllClear.dispatch();
      });
}

// Leaving.

AnyFuture LayoutDecoItemScene::save() {
  return $deco().updateLayout(decoRoom()->createDecoLayout());
}

void LayoutDecoItemScene::onComplete() {
  if (saving_) return void(BusyWait::during(saving_));
  // On success saving_ stays set, so taps during the change of scene start no second save; a
  // failure clears it, and he can try again.
  AnyFuture saving = saving_ = save();
  BusyWait::during(saving);
  saving.then(this, &LayoutDecoItemScene::returnPrevScene, [this](const Error& error) {
    saving_ = {};
    if (error.kind == Error::Kind::Server && error.code == Errors::NO_ITEM) {
      DisplayErrorUtil::showNoItemError(error);
    } else {
      TamveloDialog::showAlert("エラー", DisplayErrorUtil::reason(error));
    }
  });
}

void LayoutDecoItemScene::onClose() {
  // What is being saved can't be called back: he has to hear how that ends.
  if (saving_) return void(BusyWait::during(saving_));
  TamveloDialog::showQuestionDialog("確認", "デコアイテムの配置は保存されませんが、戻りますか？")
      .then(this, [this](bool yes) {
        // close and not returnPrevScene, as EquipmentEditorScene also stops the music that was
        // tried out.
        if (yes) close();
      });
}

void LayoutDecoItemScene::returnPrevScene() {
  TransitSceneUtil::leaveDecoEditor(errand_);
}
