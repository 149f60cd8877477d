/*
 * Makes visible how decorations are layered and tested. One part draws guide lines at the bottoms
 * of items, once or on each frame signal, and clears the earlier lines before it draws. The other
 * listens to ItemOverlap's tests: it saves the pictures, and for a large enough overlap it also
 * draws boxes on the top layer and saves the shared area.
 */
#include "scenes/development/DecoDebug.h"

#include <QRegularExpression>

#include "model/itemInfo/ItemInfo.h"
#include "platform/display/Pixels.h"
#include "platform/display/Shape.h"
#include "platform/files/Files.h"
#include "platform/stage/Stage.h"
#include "scenes/development/DebugLineDrawer.h"
#include "scenes/room/CachedRoomContainer.h"
#include "scenes/room/deco/DecoItemHelper.h"
#include "scenes/room/deco/ItemOverlap.h"
#include "zel/core/Console.h"
#include "zel/core/Director.h"
#include "zel/display/text/FTETextFieldBuilder.h"
#include "zel/util/Notice.h"

namespace {

using Tested = ItemOverlap::Item;
constexpr unsigned Red = 0xFF0000, Blue = 0x0000FF, Green = 0x00FF00;

WeakRef<Object> bottomLineWatcher;

QString fileNameOf(const Tested& item) {
  return QString(item.placement.itemInfo()->name)
      .replace(QRegularExpression(R"([\\/:*?"<>|])"), "_");
}

// A failure is logged and returned, so a picture that can't be written doesn't stop the others.
bool savePng(const QString& folder, const QString& name, const Pixels& pixels) {
  Result<> saved = (Files::documents(folder) / name).write(pixels.toPng());
  if (!saved) Console::log(saved.error().toString());
  return bool(saved);
}

// Writes three pictures of the size of the shared area: the child's part, the parent's part, and
// red where both are opaque.
void saveShared(const Tested& child, const Tested& parent, const QRect& shared) {
  for (QString suffix : {"item1", "item2", "overlap"}) {
    auto pixels = make<Pixels>(shared.width(), shared.height());
    for (int v = 0; v < shared.height(); ++v) {
      for (int u = 0; u < shared.width(); ++u) {
        // (u, v) counts inside the picture and (x, y) in the items' coordinates: with the area at
        // (40, 10), pixel (3, 2) reads (43, 12).
        int x = shared.x() + u, y = shared.y() + v;
        if (suffix != "overlap") {
          pixels->setPixel(u, v, (suffix == "item1" ? child : parent).pixelAt(x, y));
        } else if (child.isOpaqueAt(x, y) && parent.isOpaqueAt(x, y)) {
          pixels->setPixel(u, v, 0xFF000000 | Red);
        }
      }
    }
    QString name = fileNameOf(child) + "_&_" + fileNameOf(parent) + "_" + suffix + ".png";
    if (savePng("intersection_debug", name, *pixels)) Notice::toast("交差画像保存完了: " + name, 2);
  }
}

void showBoxes(const Tested& child, const Tested& parent, const QRectF& shared, double ratio) {
  auto tell = [](const Tested& item) {
    const DecoPlacement& at = item.placement;
    return QString("%1 %2 (%3, %4)")
        .arg(at.itemInfo()->name)
        .arg(at.itemInfoId)
        .arg(at.x)
        .arg(at.y);
  };
  QString pair = tell(child) + "\n" + tell(parent);
  // The pair's text serves as the overlay's name, so a repeated test of the same pair at the same
  // places replaces its overlay instead of stacking another.
  if (Ref<Node> older = Director::topLayerSprite()->childByName(pair)) older->removeFromParent();
  auto overlay = make<ActorSprite>();
  overlay->setName(pair);
  overlay->setLife(10);
  auto toStage = Matrix::scaling(LayoutConst::ROOM_OBJECT_SCALE, LayoutConst::ROOM_OBJECT_SCALE);
  auto boxes = overlay->addChild(make<Shape>());
  auto outline = [&](const QRectF& box, unsigned color, double width) {
    QRectF shown = toStage.map(box);
    boxes->line(width, color).rect(shown.x(), shown.y(), shown.width(), shown.height());
  };
  outline(child.getItemBounds(), Blue, 1);
  outline(parent.getItemBounds(), Green, 1);
  outline(shared, Red, 2);
  QPointF corner = toStage.map(shared.topRight());
  QString size = QString("%1 x %2, %3%\n").arg(shared.width()).arg(shared.height()).arg(ratio);
  FTETextFieldBuilder::build(size + pair)
      .width(320)
      .size(14)
      .border()
      .multiline()
      .pos(corner.x(), corner.y())
      .addTo(overlay);
  Director::topLayerSprite()->addChild(overlay);
}

void showTest(const Tested& child, const Tested& parent, double ratio) {
  for (const Tested* item : {&child, &parent}) {
    QString name = fileNameOf(*item) + QString("_ID%1.png").arg(item->placement.itemInfoId);
    savePng("bitmap_debug", name, *item->picture.bitmap->pixels());
  }
  // The item pictures are saved before this check; the rest needs a ratio above the limit, and one
  // equal to it isn't enough.
  if (ratio <= DecoItemHelper::MIN_OVERLAP_RATIO_NORMAL) return;
  QRectF shared = child.getItemBounds() & parent.getItemBounds();
  showBoxes(child, parent, shared, ratio);
  // Rounds outward to whole pixels: x from 10.4 to 13.6 becomes 10 to 14, a width of 4.
  saveShared(child, parent, shared.toAlignedRect());
}

}  // namespace

bool DecoDebug::debugDrawBottomLines(const CachedRoomContainer& room, const QString& itemName) {
  DebugLineDrawer::clearLines();
  if (room.chara) DebugLineDrawer::drawHorizontalLineByRoomContainerY(room.chara->y(), Red);
  // Only items and groups count as found; the creature's line doesn't.
  bool found = false;
  auto mark = [&](const BottomAreaItem& item, unsigned color) {
    if (item.decoPlacement.itemInfo()->name != itemName) return;
    DebugLineDrawer::drawHorizontalLineByRoomContainerY(item.bottomY, color);
    found = true;
  };
  for (const auto& item : room.bottomAreaItems) mark(*item, Blue);
  for (const auto& group : room.itemGroups) mark(*group->parentItem, Green);
  return found;
}

void DecoDebug::startDebugDrawBottomLines(CachedRoomContainer& room, const QString& itemName) {
  // Stops the former watcher first, so that no two draw at once.
  stopDebugDrawBottomLines();
  // The handler holds the room by reference, so its listener must not outlive the room; that is
  // why the room keeps it.
  bottomLineWatcher = room.keep(make<Object>());
  Stage::get().sigFrame.add(bottomLineWatcher.get(),
                            [&room, itemName] { debugDrawBottomLines(room, itemName); });
}

void DecoDebug::stopDebugDrawBottomLines() {
  if (bottomLineWatcher) bottomLineWatcher.get()->dispose();
  DebugLineDrawer::clearLines();
}

void DecoDebug::setEnableDebugBitmap(bool enable) {
  // Empties the signal first, so enabling twice still leaves one listener. Listeners added
  // elsewhere go too.
  ItemOverlap::sigTested.removeAll();
  if (enable) ItemOverlap::sigTested.add(&Stage::get(), &showTest);
}
