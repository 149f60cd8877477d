/*
 * Puts the chosen piece into the living room, asks about it, and either keeps it or restores what
 * was there. The way there depends on the kind: wall and floor are redrawn as one bitmap, clothes
 * replace the creature's clip, and furniture goes into the table's or the object's slot. What was
 * replaced is held until the answer, so a no needs no loading. Each yes ends in accept, which
 * writes the choice into the player's record and leaves the base class to undo it if the server
 * call fails.
 */
#include "scenes/home/preview/PreviewMode.h"

#include "async/Futures.h"
#include "helper/ad/AdBannerManager.h"
#include "helper/player/TutorialStatus.h"
#include "model/itemInfo/equipment/ItemInfoClothes.h"
#include "model/itemInfo/equipment/ItemInfoFloor.h"
#include "model/itemInfo/equipment/ItemInfoObj.h"
#include "model/itemInfo/equipment/ItemInfoTable.h"
#include "model/itemInfo/equipment/ItemInfoWall.h"
#include "platform/display/Pixels.h"
#include "scenes/deco/modes/MoveTableAndObjHelper.h"
#include "scenes/deco/modes/MoveTableAndObjModeView.h"
#include "scenes/room/CharaRoomScene.h"
#include "scenes/room/deco/DecoItemHelper.h"
#include "scenes/room/deco/RoomViewHelper.h"
#include "script/scripts/TutorialScripts.h"
#include "service/LoaderService.h"
#include "service/Services.h"
#include "service/UserDataService.h"
#include "util/FutureCreator.h"
#include "zel/ui/touch/TouchManager.h"

namespace {

using Place = OpenBox::Place;

constexpr double TimeToLook = 0.5;

// Has pixels of its own, so it stays whole when the room's bitmap is replaced. The scale is set
// separately, since the pixels don't carry it.
Ref<Bitmap> copyOfPicture(const Bitmap& picture) {
  const Pixels& pixels = *picture.pixels();
  auto copy = make<Bitmap>(pixels.copy({0, 0, pixels.width(), pixels.height()}));
  copy->setScale(picture.scaleX());
  return copy;
}

}  // namespace

void PreviewMode::preview() {
  // The flag is cleared for a piece that can't be moved before equip and fillsObjectSlot read it,
  // or such a piece could be taken for one in the other slot.
  if (!MoveTableAndObjHelper::isMovable(selectItem)) placeAnotherPosition = false;
  wanted_ = UserData::viewer()->equipments;
  wanted_.equip(*selectItem, placeAnotherPosition);
  if (selectItem.as<ItemInfoWall>() || selectItem.as<ItemInfoFloor>()) return previewWallOrFloor();

  Ref<Loader> clip = $loader().createLoader(selectItem);
  whenLoaded(selectItem->name, FutureCreator::loader(clip), [this, clip] {
    selectItem.as<ItemInfoClothes>() ? previewClothes(clip) : previewFurniture(clip);
  });
}

void PreviewMode::previewWallOrFloor() {
  // Both are loaded though only one is new, since the room shows wall and floor as a single
  // bitmap. The one that he didn't choose comes from his present equipment through wanted_.
  Ref<Loader> wall = $loader().createLoader(wanted_.wall());
  Ref<Loader> floor = $loader().createLoader(wanted_.floor());
  // Copied, so that the layout drawn later is the one whose files are requested here, even if the
  // record changes during loading.
  DecoLayout layout = UserData::viewer()->decoLayout;
  auto decorations = make<DecoLoaders>();
  std::vector<AnyFuture> files{FutureCreator::loader(wall), FutureCreator::loader(floor)};
  for (const DecoLayout::Layer* layer : {&layout.overWallPlacements, &layout.ceilingPlacements,
                                         &layout.smallObjBehindObjPlacements}) {
    std::ranges::move(DecoItemHelper::decoPlacementsToFutures(*layer, *decorations),
                      std::back_inserter(files));
  }
  whenLoaded(selectItem->name, Futures::parallel(files), [=, this] {
    Ref<RoomContainerBase> container = room()->roomContainer();
    // Kept, so that a no has nothing to load and can't fail.
    Ref<Bitmap> former = copyOfPicture(*container->wallAndFloor);
    container->replaceWallAndFloor(RoomViewHelper::createWallAndFloorBitmap(
        wall, floor, RoomViewHelper::BackLayers::of(layout, *decorations)));
    wall->unload();
    floor->unload();
    // The box keeps off the part in question: below for a wall, above for a floor.
    Place clear = selectItem.as<ItemInfoWall>() ? Place::Bottom : Place::Top;
    confirm(TimeToLook, clear, [=, this](bool yes) {
      if (!yes) return container->replaceWallAndFloor(former);
      accept($userData().equip(selectItem));
      room()->captureWings();
    });
  });
}

void PreviewMode::previewClothes(const Ref<Loader>& clothes) {
  Ref<Chara> pomul = charaRoom()->pomul();
  Ref<Clip> worn = Chara::clipOf(clothes->content());
  // The former clip is only stopped, and the creature's loader stays the old one until a yes. A no
  // can therefore put the clip back and need unload only the new clothes.
  Ref<Clip> former = pomul->replaceClip(worn);
  former->stop();
  pomul->setAction("babaan", true);
  confirm(TimeToLook, Place::Top, [=, this](bool yes) {
    if (yes) {
      std::exchange(pomul->loader, clothes)->unload();
      return accept($userData().equip(selectItem));
    }
    pomul->replaceClip(former)->stop();
    pomul->setAction("stop_front", true);
    clothes->unload();
  });
}

void PreviewMode::previewFurniture(const Ref<Loader>& piece) {
  bool isMovable = MoveTableAndObjHelper::isMovable(selectItem);
  // From here on the new piece stands in the room and `former` is out of it but still loaded.
  // Whichever loses by the answer is unloaded: on a no, putIntoSlot hands back the piece on trial.
  Ref<Loader> former = putIntoSlot(piece, wanted_);
  auto decide = [=, this](bool yes) {
    // The place comes from the record and not from wanted_, which holds the new item and perhaps a
    // shifted position.
    if (!yes) return putIntoSlot(former, UserData::viewer()->equipments)->unload();
    former->unload();
    // Read only when he answers, because the controls may have moved the piece through the pointer
    // to wanted_ until then.
    int position = fillsObjectSlot() ? wanted_.objX : wanted_.tableX;
    accept(isMovable
               ? $userData().equipWithUpdatePosition(selectItem, position, placeAnotherPosition)
               : $userData().equip(selectItem));
  };
  isMovable ? adjustPosition(decide) : confirm(TimeToLook, Place::Top, decide);
}

void PreviewMode::adjustPosition(std::function<void(bool)> decide) {
  auto view = make<MoveTableAndObjModeView>();
  // Holds a bare pointer to the view. The listener below is tied to the same view, so a Ref in it
  // would make the view keep itself alive.
  auto avoidBanner = [view = view.get()] {
    TouchManager::move(*view, {0, AdBannerManager::instance().topBannerOverlapHeight()});
  };
  avoidBanner();
  AdBannerManager::instance().sigShowBottomBanner.add(view.get(), avoidBanner);
  addChild(view);
  auto helper =
      view->keep(make<MoveTableAndObjHelper>(&wanted_, room()->roomContainer(), view.get()));
  // Only the slot that the chosen piece fills can be shifted; the controls for the other stay
  // hidden.
  helper->setVisibleTableUi(!fillsObjectSlot());
  helper->setVisibleObjUi(fillsObjectSlot());
  auto finish = [this, decide, view = view.get()](bool yes) {
    decide(yes);
    // This Ref holds the view until the function ends, for it is taken off its parent and disposed
    // of while one of its own signals is being handled.
    Ref<Node> panel(view);
    panel->removeFromParent();
    panel->dispose();
    leave();
  };
  helper->sigOk.add(view.get(), [finish] { finish(true); });
  helper->sigCancel.add(view.get(), [finish] { finish(false); });
  // The mode is entered with touch areas off, and these controls need them before any answer can
  // be given.
  TouchManager::setEnableTouchArea(true);
  helper->start();
}

bool PreviewMode::fillsObjectSlot() const {
  // An object fills its own slot unless it is placed elsewhere, and a table fills the object's
  // only if it is. So object/false and table/true give true, object/true and table/false give
  // false.
  return bool(selectItem.as<ItemInfoObj>()) != placeAnotherPosition;
}

Ref<Loader> PreviewMode::putIntoSlot(const Ref<Loader>& piece, const Equipments& equipments) {
  RoomContainerBase& container = *room()->roomContainer();
  // The slot and the kind of piece in it are separate matters: a table may stand in the object's
  // slot. The slot decides whose position counts, the kind which replace call is made. With
  // nothing in the slot `info` is null and the offsets are 0.
  auto info = (fillsObjectSlot() ? equipments.obj() : equipments.table()).as<ItemInfoFurniture>();
  int x = info ? info->offsetX : 0, y = info ? info->offsetY : 0;
  if (fillsObjectSlot()) {
    x += equipments.getObjX();
    return info.as<ItemInfoTable>() ? container.replaceTableAsObject(piece, x, y)
                                    : container.replaceObject(piece, x, y);
  }
  x += equipments.getTableX();
  return info.as<ItemInfoObj>() ? container.replaceObjectAsTable(piece, x, y)
                                : container.replaceTable(piece, x, y);
}

void PreviewMode::accept(const AnyFuture& call) {
  // What he has had all along will do, too.
  TutorialStep due = TutorialStatus::due();
  if (due == TutorialStep::FirstBuy || due == TutorialStep::FirstEquip) endFirstShopping();
  // Earlier choices may have failed since this one was shown.
  Equipments wanted = UserData::viewer()->equipments;
  wanted.equip(*selectItem, placeAnotherPosition);
  // Only the shift of the filled slot is taken over from the preview. The other slot keeps what
  // the record says now.
  int Equipments::* shift = fillsObjectSlot() ? &Equipments::objX : &Equipments::tableX;
  if (MoveTableAndObjHelper::isMovable(selectItem)) wanted.*shift = wanted_.*shift;
  QString change = selectItem.as<ItemInfoClothes>() ? "きせかえ" : "もようがえ";
  commit(wanted, call, "「" + selectItem->name + "」の" + change + "に失敗しました。");
}

// Without the creature the talk waits for the home room, whose loading sees the flag.
void PreviewMode::endFirstShopping() {
  ClientStatus::instance().setFlag(ClientFlagId::FIRST_EQUIP);
  ClientStatus::instance().save();
  if (auto scene = charaRoom()) scene->stackScript().push_back(TutorialScripts::afterShopping08());
}
