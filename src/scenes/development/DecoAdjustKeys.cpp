/*
 * Turns key presses into small steps that are added to the numbers in the item infos. A key first
 * becomes a step of one unit in x or y, and the editor's current mode then decides whether the
 * furniture or the selected piece gets it. After the info has changed, the sprite or picture on
 * the screen is brought into line with it.
 */
#include "scenes/development/DecoAdjustKeys.h"

#include "model/itemInfo/equipment/ItemInfoDeco.h"
#include "model/itemInfo/equipment/ItemInfoFurniture.h"
#include "platform/device/Device.h"
#include "platform/stage/Stage.h"
#include "scenes/deco/LayoutDecoItemScene.h"
#include "scenes/deco/modes/MoveTableAndObjMode.h"
#include "ui/toast/Toast.h"
#include "zel/core/Director.h"

namespace {

// Comparisons count as 0 or 1: Left gives (0 - 1, 0 - 0) = (-1, 0), and a key that is no arrow
// gives (0, 0).
QPoint arrowStep(int key) {
  return {(key == Qt::Key_Right) - (key == Qt::Key_Left),
          (key == Qt::Key_Down) - (key == Qt::Key_Up)};
}

QPoint letterStep(int key) {
  return {(key == Qt::Key_D) - (key == Qt::Key_A), (key == Qt::Key_S) - (key == Qt::Key_W)};
}

void shift(int& x, int& y, QPoint by) {
  x += by.x();
  y += by.y();
}

void copyNumbers(std::initializer_list<std::pair<const char*, int>> numbers) {
  QStringList fields;
  for (const auto& [name, number] : numbers) fields << QString(R"("%1": %2)").arg(name).arg(number);
  QString text = fields.join(", ");
  Device::setClipboard(text);
  Toast::allClear();
  Toast::show("コピーしました " + text, 4);
}

void tunePiece(DecoItemSprite& piece, const KeyEvent& event) {
  if (!piece.itemInfoDeco()) return;  // a material in its case
  ItemInfoDeco& info = *piece.itemInfoDeco();
  if (event.key == Qt::Key_I) {
    return copyNumbers({{"id", info.id},
                        {"width", info.width},
                        {"height", info.height},
                        {"offsetX", info.offsetX},
                        {"offsetY", info.offsetY},
                        {"touchAreaOffsetX", info.touchAreaOffsetX},
                        {"touchAreaOffsetY", info.touchAreaOffsetY}});
  }
  QPoint arrow = arrowStep(event.key), letter = letterStep(event.key);
  if (arrow.isNull() && letter.isNull()) return;
  // The letters move the offset with or without Shift; Shift changes only what the arrows do.
  shift(info.offsetX, info.offsetY, letter);
  if (!event.shift) {
    shift(info.width, info.height, arrow);
  } else if (!arrow.isNull()) {
    // Set only when an arrow really moves the area, so Shift with a letter doesn't switch the
    // piece to a custom touch area.
    info.enableCustomTouchArea = true;
    shift(info.touchAreaOffsetX, info.touchAreaOffsetY, arrow);
  }
  piece.applyOffset();
  piece.redrawTouchArea();
}

void tuneFurniture(const Ref<ItemInfo>& item, const Ref<Bitmap>& picture, QPoint by, bool copies) {
  auto info = item.as<ItemInfoFurniture>();
  if (!info) return;
  shift(info->offsetX, info->offsetY, by);
  // Moves the picture by the same step as the info; other keys give (0, 0) and leave both as they
  // are.
  if (picture) picture->setPosition(picture->x() + by.x(), picture->y() + by.y());
  if (copies)
    copyNumbers({{"id", info->id}, {"offsetX", info->offsetX}, {"offsetY", info->offsetY}});
}

}  // namespace

void DecoAdjustKeys::setUp() {
  Stage::get().sigKeyDown.add(this, &DecoAdjustKeys::onKey);
}

void DecoAdjustKeys::onKey(KeyEvent& event) {
  if (!editor_->isActive()) return;
  if (event.key == Qt::Key_Space) {
    const Ref<Container>& layer = Director::debugLayerWithoutOffset();
    layer->setVisible(!layer->visible());
  } else if (classOf<MoveTableAndObjMode>().isInstance(editor_->currentMode()->asObject())) {
    Equipments shown = editor_->equipments();
    Ref<DecoLayoutRoomContainer> room = editor_->decoRoom();
    // Both calls get the key: letters reach the table and arrows the object, so one key moves at
    // most one of them.
    tuneFurniture(shown.table(), room->bitmappedTable(), letterStep(event.key),
                  event.key == Qt::Key_U);
    tuneFurniture(shown.obj(), room->bitmappedObj(), arrowStep(event.key), event.key == Qt::Key_I);
  } else if (const Ref<DecoItemSprite>& piece = editor_->selectedItemSprite()) {
    tunePiece(*piece, event);
  }
}
