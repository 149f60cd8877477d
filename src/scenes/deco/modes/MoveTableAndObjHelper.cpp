/*
 * Shifts the table and the object by writing offsets into the equipments and moving the room's
 * pictures to match. The two visibility setters come first, then `start`, which remembers the
 * offsets for a cancel and sets the alerts and arrows. From then on each press goes through
 * `shift`, which changes one offset, redraws and works out again which arrows may be used.
 */
#include "scenes/deco/modes/MoveTableAndObjHelper.h"

#include "model/itemInfo/equipment/ItemInfoFurniture.h"
#include "model/player/Equipments.h"
#include "scenes/deco/modes/MoveTableAndObjModeView.h"
#include "scenes/room/RoomContainerBase.h"
#include "ui/parts/PaleButton.h"

namespace {

// Anything that is not furniture counts as having no offset of its own.
int catalogueOffsetX(const Ref<ItemInfo>& info) {
  auto furniture = info.as<ItemInfoFurniture>();
  return furniture ? furniture->offsetX : 0;
}

void setAllVisible(std::initializer_list<Node*> parts, bool visible) {
  for (Node* part : parts) part->setVisible(visible);
}

}  // namespace

MoveTableAndObjHelper::MoveTableAndObjHelper(Equipments* equipments,
                                             Ref<RoomContainerBase> roomContainer,
                                             MoveTableAndObjModeView* view)
    : equipments(equipments), roomContainer_(std::move(roomContainer)), view_(view) {}

MoveTableAndObjHelper::~MoveTableAndObjHelper() = default;

// The "none" choices can be furniture too, with ids of their own, so the cast alone does not rule
// them out.
bool MoveTableAndObjHelper::isMovable(const Ref<ItemInfo>& furniture) {
  constexpr int NoTable = 5000, NoObject = 6000;
  auto piece = furniture.as<ItemInfoFurniture>();
  return piece && !piece->immovable && piece->id != NoTable && piece->id != NoObject;
}

void MoveTableAndObjHelper::setUp() {
  view_->btnTableLeft->sigTouch.add(this, [this] { shift(&Equipments::tableX, -1); });
  view_->btnTableRight->sigTouch.add(this, [this] { shift(&Equipments::tableX, 1); });
  view_->btnObjLeft->sigTouch.add(this, [this] { shift(&Equipments::objX, -1); });
  view_->btnObjRight->sigTouch.add(this, [this] { shift(&Equipments::objX, 1); });
  view_->btnOk->sigTouch.add(this, [this] { sigOk.dispatch(); });
  view_->btnCancel->sigTouch.add(this, [this] {
    // The old offsets are back, in the equipments and on screen, before anyone hears of the
    // cancel. A listener may then exchange the pieces.
    equipments->tableX = tableBefore_;
    equipments->objX = objBefore_;
    showPlaces();
    sigCancel.dispatch();
  });
}

// This switches the alert along with the rest, and only `start` narrows it to pieces that cannot
// be moved. Called after `start`, it would show the alert for a movable table too.
void MoveTableAndObjHelper::setVisibleTableUi(bool visible) {
  visibleTableUi_ = visible;
  setAllVisible({view_->btnTableLeft.get(), view_->btnTableRight.get(),
                 view_->alertTextOnTable.get(), view_->bgTable.get(), view_->lblTable.get()},
                visible);
}

void MoveTableAndObjHelper::setVisibleObjUi(bool visible) {
  visibleObjUi_ = visible;
  setAllVisible({view_->btnObjLeft.get(), view_->btnObjRight.get(), view_->alertTextOnObj.get(),
                 view_->bgObj.get(), view_->lblObj.get()},
                visible);
}

void MoveTableAndObjHelper::start() {
  tableBefore_ = equipments->tableX;
  objBefore_ = equipments->objX;
  // The remembered flag keeps the alert of a hidden side from coming back.
  view_->alertTextOnTable->setVisible(visibleTableUi_ && !isMovable(equipments->table()));
  view_->alertTextOnObj->setVisible(visibleObjUi_ && !isMovable(equipments->obj()));
  enableSteps();
}

// Does not clamp: the range holds because `enableSteps` pales the arrow at its end. From -124 a
// step to the left gives -125, and the left arrow is then out of use.
void MoveTableAndObjHelper::shift(int Equipments::* place, int by) {
  equipments->*place += by;
  showPlaces();
  enableSteps();
}

// The table ranges from -125 to 0 and the object from 0 to 125, so the two move apart and come
// back no further than 0. At 0 only the outward arrow works, and for an immovable piece neither
// does.
void MoveTableAndObjHelper::enableSteps() {
  bool table = isMovable(equipments->table()), obj = isMovable(equipments->obj());
  int tableX = equipments->tableX, objX = equipments->objX;
  enableOrPale(*view_->btnTableLeft, table && tableX > -MaxShift);
  enableOrPale(*view_->btnTableRight, table && tableX < 0);
  enableOrPale(*view_->btnObjLeft, obj && objX > 0);
  enableOrPale(*view_->btnObjRight, obj && objX < MaxShift);
}

void MoveTableAndObjHelper::showPlaces() {
  if (roomContainer_->existsTable()) {
    // The room is given the sum of the player's shift and the piece's own offset: -10 and 4 make
    // -6.
    roomContainer_->refreshTableX(equipments->getTableX() + catalogueOffsetX(equipments->table()));
  }
  if (roomContainer_->existsObject()) {
    roomContainer_->refreshObjectX(equipments->getObjX() + catalogueOffsetX(equipments->obj()));
  }
}

// Equips first, since `showPlaces` reads the offsets of whatever is equipped.
void MoveTableAndObjHelper::revertItem(const ItemInfo& info, bool placeAnotherPosition) {
  equipments->equip(info, placeAnotherPosition);
  showPlaces();
}
