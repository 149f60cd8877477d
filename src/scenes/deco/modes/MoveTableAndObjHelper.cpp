#include "scenes/deco/modes/MoveTableAndObjHelper.h"

#include "model/itemInfo/equipment/ItemInfoFurniture.h"
#include "model/player/Equipments.h"
#include "scenes/deco/modes/MoveTableAndObjModeView.h"
#include "scenes/room/RoomContainerBase.h"
#include "ui/parts/PaleButton.h"

namespace {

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

bool MoveTableAndObjHelper::isMovable(const Ref<ItemInfo>& furniture) {
  constexpr int NoTable = 5000, NoObject = 6000;
  auto piece = furniture.as<ItemInfoFurniture>();
  return piece && !piece->immovable && piece->id != NoTable && piece->id != NoObject;
}

void MoveTableAndObjHelper::setUp() {
  view_->btnTableLeft->sigTouch.add(this, [this] { shift(-1, 0); });
  view_->btnTableRight->sigTouch.add(this, [this] { shift(1, 0); });
  view_->btnObjLeft->sigTouch.add(this, [this] { shift(0, -1); });
  view_->btnObjRight->sigTouch.add(this, [this] { shift(0, 1); });
  view_->btnOk->sigTouch.add(this, [this] {
    equipments->tableX = tableX;
    equipments->objX = objX;
    sigOk.dispatch();
  });
  view_->btnCancel->sigTouch.add(this, [this] {
    showStoredPlaces();
    sigCancel.dispatch();
  });
}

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
  view_->alertTextOnTable->setVisible(visibleTableUi_ && !isMovable(equipments->table()));
  view_->alertTextOnObj->setVisible(visibleObjUi_ && !isMovable(equipments->obj()));
  enableSteps();
}

void MoveTableAndObjHelper::shift(int table, int obj) {
  tableX += table;
  objX += obj;
  showPlaces(tableX, objX);
  enableSteps();
}

void MoveTableAndObjHelper::enableSteps() {
  bool table = isMovable(equipments->table()), obj = isMovable(equipments->obj());
  enableOrPale(*view_->btnTableLeft, table && tableX > -MaxShift);
  enableOrPale(*view_->btnTableRight, table && tableX < 0);
  enableOrPale(*view_->btnObjLeft, obj && objX > 0);
  enableOrPale(*view_->btnObjRight, obj && objX < MaxShift);
}

void MoveTableAndObjHelper::showPlaces(int table, int obj) {
  if (roomContainer_->existsTable()) {
    roomContainer_->refreshTableX(table + catalogueOffsetX(equipments->table()));
  }
  if (roomContainer_->existsObject()) {
    roomContainer_->refreshObjectX(obj + catalogueOffsetX(equipments->obj()));
  }
}

void MoveTableAndObjHelper::showStoredPlaces() {
  showPlaces(equipments->getTableX(), equipments->getObjX());
}

void MoveTableAndObjHelper::revertItem(const ItemInfo& info, bool placeAnotherPosition) {
  equipments->equip(info, placeAnotherPosition);
  showStoredPlaces();
}
