#include "scenes/development/DecoAdjustKeys.h"

#include "model/itemInfo/equipment/ItemInfoDeco.h"
#include "model/itemInfo/equipment/ItemInfoFurniture.h"
#include "platform/device/Device.h"
#include "platform/stage/Stage.h"
#include "scenes/deco/LayoutDecoItemScene.h"
#include "ui/parts/Toast.h"

void DecoAdjustKeys::setUp() {
  Stage::get().sigKeyDown.add(this, &DecoAdjustKeys::onKey);
}

std::optional<DecoAdjustKeys::Pair> DecoAdjustKeys::chosenPair() const {
  if (chosenKey_ >= Qt::Key_4) {
    Equipments shown = editor_->equipments();
    auto info = (chosenKey_ == Qt::Key_4 ? shown.table() : shown.obj()).as<ItemInfoFurniture>();
    if (!info) return {};
    return Pair{&info->offsetX, &info->offsetY, "offsetX", "offsetY", info->id};
  }
  const Ref<DecoItemSprite>& piece = editor_->selectedItemSprite();
  Ref<ItemInfoDeco> info = piece ? piece->itemInfoDeco() : nullptr;
  if (!info) return {};
  if (chosenKey_ == Qt::Key_1)
    return Pair{&info->width, &info->height, "width", "height", info->id};
  if (chosenKey_ == Qt::Key_2) {
    return Pair{&info->offsetX, &info->offsetY, "offsetX", "offsetY", info->id};
  }
  return Pair{&info->touchAreaOffsetX, &info->touchAreaOffsetY, "touchAreaOffsetX",
              "touchAreaOffsetY", info->id};
}

void DecoAdjustKeys::onKey(KeyEvent& event) {
  int key = event.key;
  bool chooses = key >= Qt::Key_1 && key <= Qt::Key_5;
  QPoint by((key == Qt::Key_Right) - (key == Qt::Key_Left),
            (key == Qt::Key_Down) - (key == Qt::Key_Up));
  if (!editor_->isActive() || (!chooses && by.isNull() && key != Qt::Key_C)) return;
  if (chooses) chosenKey_ = key;
  std::optional<Pair> pair = chosenPair();
  if (!pair) return;
  if (!by.isNull()) showChange(*pair, event.shift ? by * 10 : by);

  QString text = QString(R"("id": %1, "%2": %3, "%4": %5)")
                     .arg(pair->itemId)
                     .arg(pair->xName)
                     .arg(*pair->x)
                     .arg(pair->yName)
                     .arg(*pair->y);
  if (key == Qt::Key_C) Device::setClipboard(text);
  Toast::allClear();
  Toast::show(key == Qt::Key_C ? "コピーしました " + text : text, 2);
}

void DecoAdjustKeys::showChange(const Pair& pair, QPoint by) {
  *pair.x += by.x();
  *pair.y += by.y();
  if (chosenKey_ >= Qt::Key_4) {
    Ref<DecoLayoutRoomContainer> room = editor_->decoRoom();
    Ref<Bitmap> picture = chosenKey_ == Qt::Key_4 ? room->bitmappedTable() : room->bitmappedObj();
    if (picture) picture->setPosition(picture->x() + by.x(), picture->y() + by.y());
    return;
  }
  DecoItemSprite& piece = *editor_->selectedItemSprite();
  if (chosenKey_ == Qt::Key_3) piece.itemInfoDeco()->enableCustomTouchArea = true;
  piece.applyOffset();
  piece.redrawTouchArea();
}
