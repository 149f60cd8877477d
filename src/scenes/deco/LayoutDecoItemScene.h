#pragma once

#include "model/activity/Errand.h"
#include "scenes/deco/DecoLayoutRoomContainer.h"
#include "scenes/deco/LayoutDecoItemSceneView.h"
#include "scenes/room/RoomBaseScene.h"
#include "util/waiting/BusyWait.h"

class DecoUiFukidashiShowKind;
class LayoutPanel;
class RoomTouchArea;
class SmallObjOrderButton;

/// The base of every editor of decorations: the room, the side menu and the selected piece. The
/// player chooses a piece (`ChoiceItemMode`) and places it (`LayoutDecoItemMode`) by turns. Nothing
/// reaches his record before he completes. `LayoutDecoItemLoadingScene` brings what it shows.
class LayoutDecoItemScene : public RoomBaseScene {
 public:
  /// Opened from the room that is shown while the creature is away, it goes back there.
  LayoutDecoItemScene();
  ~LayoutDecoItemScene() override;

  Ref<DecoLayoutRoomContainer> decoRoom() const {
    return roomContainer().as<DecoLayoutRoomContainer>();
  }

  Signal<const Ref<ItemInfo>&> sigAddItem;
  Signal<> sigRemoveItem;  // by the placement panel
  Signal<> sigAllClear;

  // For the modes and the placement panel.

  Ref<LayoutDecoItemSceneView> view;
  Ref<LayoutPanel> layoutPanel;
  Ref<RoomTouchArea> roomTouchArea;
  Ref<Node> finger;  // only while the tutorial waits for the first piece

  /// Null while he chooses, and while a further piece is on its way.
  const Ref<DecoItemSprite>& selectedItemSprite() const { return selected_; }
  /// In place of the one before. The flip toggle, the layer toggle and the notice follow.
  void selectItemSprite(const Ref<DecoItemSprite>& sprite);
  /// The selected piece stays where it is, and none is selected.
  void decidePosition() { selectItemSprite(nullptr); }
  void removeSelectedItemSprite();
  void refreshBehindFrontToggle();
  void transitChoiceItemMode(bool withLayoutHide = true);
  void setSideButtonDisable();
  void setSideButtonEnable();
  /// The buttons that an editor has above its room while the player chooses. This one has none.
  virtual void showButtons() {}
  virtual void hideButtons() {}
  virtual bool isShownButton() const { return false; }

  bool globalTabVisibleOnNarrowScreen() const override { return false; }
  bool globalTabInvisible() const override { return true; }
  bool isSupportedWideScreen() const override { return true; }

 protected:
  void initialize() override;
  Ref<RoomContainerBase> createRoomContainer() override;
  Ref<RoomMode> choiceFirstHomeMode() override;

  // For the editors of other rooms.
  virtual const ClassInfo& choiceItemModeClass() const;
  virtual const ClassInfo& layoutModeClass() const;
  /// It pops an item and a case, as `SelectDecoItemScene` does.
  virtual Ref<Scene> createSelectDecoItemScene();
  /// It pops whether something was removed, as `SelectLayoutedDecoItemScene` does.
  virtual Ref<Scene> createLayoutedListScene();
  virtual void processAfterRemoveFromLayoutedList();
  virtual AnyFuture save();
  /// The player has agreed to leave without saving.
  virtual void close() { returnPrevScene(); }
  virtual void returnPrevScene();

  /// Waits under the busy screen. That may end before the load does, and the player choose anew:
  /// of all loads that are counted in `choices`, only the last is heard of.
  template <class T, class OnValue, class OnError>
  void awaitLatest(int& choices, const Future<T>& load, double busySeconds, OnValue onValue,
                   OnError onError) {
    BusyWait::during(load, busySeconds);
    auto isLatest = [&choices, own = ++choices] { return choices == own; };
    load.then(
        this,
        [=](const T& value) {
          if (isLatest()) onValue(value);
        },
        [=](const Error& error) {
          if (isLatest()) onError(error);
        });
  }
  bool isChoosing() const { return choiceItemModeClass().isInstance(currentMode()->asObject()); }

  /// Hidden, for a tutorial.
  void addFinger();

 private:
  void initializeControls();
  void onAdd();
  void addItem(const Ref<ItemInfo>& info, const Ref<ItemInfoCase>& displayCase);
  void placeNew(const Ref<DecoItemSprite>& sprite);
  void onChangeSmallObjOrder(SmallObjOrder order);
  void showAlertTextLayoutSmallObj();
  void onVisible();
  void onLayoutedList();
  void onAllClear();
  /// Saves, once at a time, and goes back; or tells why not, and stays.
  void onComplete();
  void onClose();
  bool isPlacing() const { return layoutModeClass().isInstance(currentMode()->asObject()); }

  const Errand errand_;  // of the creature when he began
  Ref<DecoItemSprite> selected_;
  Ref<SmallObjOrderButton> smallObjOrderButton_;
  Ref<DecoUiFukidashiShowKind> fukidashiShowKind_;
  Ref<DelayedFunction> warningEnd_;
  int pieceChoices_ = 0;
  AnyFuture saving_;
};
