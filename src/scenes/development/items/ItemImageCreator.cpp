/*
 * Renders catalogue items to PNG files. The batch collects the items to draw and sends them one
 * after another through loading, drawing, encoding and writing, while single pictures can be had
 * as PNG bytes or as pixels. The loaded picture is released right after drawing and the pixels
 * right after encoding, so a long batch does not pile them up.
 */
#include "scenes/development/items/ItemImageCreator.h"

#include "async/Futures.h"
#include "helper/item/ItemInfoUtil.h"
#include "model/ContentPath.h"
#include "model/Master.h"
#include "model/itemInfo/equipment/ItemInfoCeiling.h"
#include "model/itemInfo/equipment/ItemInfoFloor.h"
#include "model/itemInfo/equipment/ItemInfoObj.h"
#include "model/itemInfo/equipment/ItemInfoOverWall.h"
#include "model/itemInfo/equipment/ItemInfoSmallObj.h"
#include "model/itemInfo/equipment/ItemInfoTable.h"
#include "model/itemInfo/equipment/ItemInfoWall.h"
#include "platform/base/App.h"
#include "platform/clip/Loader.h"
#include "platform/display/Pixels.h"
#include "platform/files/Files.h"
#include "scenes/development/InTurn.h"
#include "service/LoaderService.h"
#include "service/Services.h"
#include "ui/toast/Toast.h"
#include "util/FutureCreator.h"

namespace {

/// Null for a name that isn't plain.
std::optional<File> pictureFile(const Ref<ItemInfo>& item) {
  // Deco items are asked for their type name first; the rest are taken as equipment. The type name
  // becomes the folder.
  auto deco = item.as<ItemInfoDeco>();
  QString kind = deco ? deco->typeName() : item.as<ItemInfoEquipment>()->typeName();
  QString name = ItemInfoUtil::isPackagedResource(*item) ? ItemInfoUtil::getPackagedSwfName(*item)
                                                         : item->getFileNameWithoutExtension();
  QString path = contentPath("item_image/" + kind + "/", name, ".png");
  return path.isEmpty() ? std::nullopt : std::optional(Files::documents(path));
}

Result<Ref<Pixels>> drawItem(const ItemInfo& item, Node& picture, double scale) {
  // Taken from the scale as it was passed in. At scale 2 it is 8 pixels, and it stays 8 when the
  // scale is squared further down.
  const double margin = 4 * scale;
  QRectF box = picture.contentBounds();
  unsigned ground = 0xFFFFFFFF;
  QSizeF size;
  QPointF origin;
  if (ItemInfoUtil::isClothes(item)) {
    size = box.size() * scale + QSizeF(2 * margin, 2 * margin);
    // The picture's own origin goes to the middle of the width, and two margins above the lower
    // edge. A box of 100 by 200 at scale 2 gives an image of 216 by 416 with the origin at (108,
    // 400).
    origin = {box.width() * scale / 2 + margin, box.height() * scale};
  } else if (ItemInfoUtil::isWall(item) || ItemInfoUtil::isFloor(item)) {
    // The size is fixed whatever the content measures, and the origin stays at the corner. At
    // scale 2 a wall is 996 by 384 and a floor 996 by 360.
    size = QSizeF(498, ItemInfoUtil::isWall(item) ? 192 : 180) * scale;
  } else {
    ground = 0;
    // From here on `scale` is the square, so 2 acts as 4: a box of 50 by 30 becomes 50 * 4 + 16 =
    // 216 by 30 * 4 + 16 = 136.
    scale *= scale;
    size = {std::ceil(box.width() * scale + 2 * margin),
            std::ceil(box.height() * scale + 2 * margin)};
    // Taking off the scaled corner moves the box to the margin, wherever it lay. A corner at (-10,
    // -5) with scale 4 and margin 8 gives the origin (48, 28).
    origin = QPointF(margin, margin) - box.topLeft() * scale;
  }
  // Checked before the pixels are made, so an empty picture or a huge one ends as an error for
  // that item.
  auto fits = [](double side) { return side >= 1 && side <= Pixels::MaxSide; };
  if (!fits(size.width()) || !fits(size.height()))
    return Error(Error::Kind::Data, "画像の大きさが正しくありません");
  auto pixels =
      make<Pixels>(static_cast<int>(size.width()), static_cast<int>(size.height()), ground);
  // The origin is measured in output pixels, so the scaling has to act before the translation.
  pixels->draw(picture,
               Matrix::translation(origin.x(), origin.y()) * Matrix::scaling(scale, scale));
  return pixels;
}

Future<> savePicture(const Ref<ItemInfo>& item) {
  // The name is checked first, so that a bad one fails before anything is loaded.
  std::optional<File> file = pictureFile(item);
  if (!file) return Futures::error(Error("illegal name"));
  return ItemImageCreator::createItemPng(item->id, 2)
      .chain(app(), [file](const QByteArray& png) { return file->write(png); })
      .chain(app(), [item] { Toast::show("complete " + QString::number(item->id), 1); });
}

}  // namespace

Future<> ItemImageCreator::createAndSavePng(bool diff) {
  std::vector<Ref<ItemInfo>> items;
  for (const ClassInfo* kind :
       {&classOf<ItemInfoFloor>(), &classOf<ItemInfoWall>(), &classOf<ItemInfoTable>(),
        &classOf<ItemInfoObj>(), &classOf<ItemInfoSmallObj>(), &classOf<ItemInfoOverWall>(),
        &classOf<ItemInfoCeiling>()}) {
    for (const auto& item : Master::itemInfoManager()->findItemInfoByType(*kind)) {
      std::optional<File> file = pictureFile(item);
      // Ids that are multiples of 1000, such as 3000, are left out. An item without a usable path
      // stays in, even with `diff`, so that savePicture fails on it and its id is reported.
      if (item->id % 1000 != 0 && !(diff && file && file->exists())) items.push_back(item);
    }
  }
  auto failed = std::make_shared<QStringList>();
  auto save = [failed](const Ref<ItemInfo>& item) {
    // Noting the id turns the failure into a success, which is what lets the next item have its
    // turn.
    return savePicture(item).recover(app(), [=] { failed->append(QString::number(item->id)); });
  };
  // With 12 failures the message gives the count 12 but names only the first ten ids.
  return inTurn(items, save).chain(app(), [failed]() -> Result<> {
    if (failed->isEmpty()) return {};
    return Error(QStringLiteral("%1件の画像を書き出せませんでした: %2")
                     .arg(failed->size())
                     .arg(failed->mid(0, 10).join(", ")));
  });
}

Future<QByteArray> ItemImageCreator::createItemPng(int itemId, double scale) {
  return createBitmapData(itemId, scale).chain(app(), [](const Ref<Pixels>& pixels) {
    QByteArray png = pixels->toPng();
    pixels->free();
    return png;
  });
}

Future<Ref<Pixels>> ItemImageCreator::createBitmapData(int itemId, double scale) {
  Ref<ItemInfo> item = Master::getItemInfoById(itemId);
  auto deco = item.as<ItemInfoDeco>();
  auto loader = deco ? $loader().createDecoItemLoader(*deco)
                     : $loader().createLoader(item.as<ItemInfoEquipment>());
  // The callback holds the loader until the picture is drawn. Unloading must come after drawItem,
  // which reads the loader's content, and it happens also when drawItem returns an error.
  return FutureCreator::loader(loader).chain(app(), [=] {
    auto drawn = drawItem(*item, *loader, scale);
    loader->unload();
    return drawn;
  });
}
