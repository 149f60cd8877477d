/*
 * Places the loaded picture of an item, scaled, so that its middle falls on `middle_`. The loader
 * must have finished before setUp(), which reads its bounds and content. `area_` is worked out in
 * own coordinates first and shifted into the parent's at the end, so area() is of use only after
 * setUp().
 */
#include "ui/reward/RewardPicture.h"

#include "model/itemInfo/equipment/ItemInfoCd.h"
#include "model/itemInfo/equipment/ItemInfoClothes.h"
#include "model/itemInfo/equipment/ItemInfoDeco.h"
#include "model/itemInfo/equipment/ItemInfoFloor.h"
#include "model/itemInfo/equipment/ItemInfoWall.h"
#include "platform/clip/Clip.h"
#include "platform/display/Shape.h"
#include "service/LoaderService.h"
#include "service/Services.h"
#include "zel/display/Layouter.h"

Ref<Loader> RewardPicture::load(const Ref<ItemInfo>& info) {
  if (auto deco = info.as<ItemInfoDeco>()) return $loader().createDecoItemLoader(*deco);
  auto equipment = info.as<ItemInfoEquipment>();
  return equipment && !info.as<ItemInfoCd>() ? $loader().createLoader(equipment) : nullptr;
}

bool RewardPicture::isWallOrFloor(const Ref<ItemInfo>& info) {
  return info.as<ItemInfoWall>() || info.as<ItemInfoFloor>();
}

void RewardPicture::setUp() {
  Container::setUp();
  setMouseEnabled(false);
  setMouseChildren(false);
  auto holder = $(make<Container>()).scale(scale_).addTo(this);
  holder->addChild(loader_);
  area_ = holder->bounds();
  if (isWallOrFloor(info_)) {
    double height =
        info_.as<ItemInfoWall>() ? PcLayoutConst::WALL_HEIGHT : PcLayoutConst::FLOOR_HEIGHT;
    // The size of a room and not of the picture; the mask hides the rest.
    area_ = QRectF(0, 0, int(PcLayoutConst::WIDTH * scale_), int(height * scale_));
    auto window = addChild(make<Shape>());
    window->fill(0).rect(0, 0, area_.width(), area_.height());
    holder->setMask(window);
  } else if (info_.as<ItemInfoClothes>()) {
    if (auto creature = loader_->content().as<Clip>()) creature->stopAll();
    // A height of 100 puts it from -100 to 0.
    area_.moveCenter({0, -area_.height() / 2});  // it stands on its origin
  }
  // The middle (200, 150) and an area of 100 by 60 from the origin give (150, 120).
  QPointF place = middle_ - area_.center();
  setPosition(int(place.x()), int(place.y()));
  area_.translate(x(), y());
}
