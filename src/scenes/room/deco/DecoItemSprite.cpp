/*
 * Shows one decoration as a touchable sprite around its loader, places and mirrors it by the
 * numbers of its `ItemInfoDeco`, and answers which kind it is and in which order it stands. For an
 * info of another type the offsets are skipped and the sizes measured. Touch is off after `setUp`,
 * and `addTouchArea` does nothing until `isDisabled` is cleared. The overlay that shows the touch
 * area is made only on stage and with both debug switches on.
 */
#include "scenes/room/deco/DecoItemSprite.h"

#include "model/DebugConfig.h"
#include "model/itemInfo/ItemInfoMaterial.h"
#include "model/itemInfo/equipment/ItemInfoCeiling.h"
#include "model/itemInfo/equipment/ItemInfoOverWall.h"
#include "model/itemInfo/equipment/ItemInfoSmallObj.h"
#include "platform/display/Shape.h"
#include "scenes/room/ErrorPicture.h"
#include "scenes/room/deco/DecoItemSpriteContainer.h"
#include "zel/core/Console.h"
#include "zel/core/Director.h"

DecoItemSprite::DecoItemSprite(Ref<Loader> loader, Ref<ItemInfo> itemInfo, bool inverted)
    : itemInfo(std::move(itemInfo)), loader(std::move(loader)), isInverted_(inverted) {}

DecoItemSprite::~DecoItemSprite() = default;

void DecoItemSprite::setUp() {
  TouchSprite::setUp();
  isDisabled = true;
  // Without a clip the error picture takes its place, and touches on it are not reported. From
  // here on `loader` is set, as `applyInvert` and `dispose` need it to be.
  if (!loader) {
    loader = ErrorPicture::create();
    disableTouch_ = true;
  }
  addChild(loader);
  applyInvert();
}

void DecoItemSprite::dispose() {
  loader->unload();
  TouchSprite::dispose();
}

// Looks.

void DecoItemSprite::setInverted(bool inverted) {
  isInverted_ = inverted;
  applyInvert();
}

void DecoItemSprite::applyInvert() {
  // Saved rooms were arranged with this shift.
  constexpr double MirrorShift = 4;
  Ref<ItemInfoDeco> deco = itemInfoDeco();
  if (!deco) return;
  double width = deco->width > 0 ? deco->width : loader->width();
  // A scale of -1 flips the clip to the left of its own origin, so the position moves right by the
  // width: width 60 and offset 5 give x 5 as it is, and 60 - 5 - 4 = 51 when mirrored.
  loader->setScaleX(isInverted_ ? -1 : 1);
  loader->setPosition(isInverted_ ? width - deco->offsetX - MirrorShift : deco->offsetX,
                      deco->offsetY);
}

void DecoItemSprite::setSelected(bool selected) {
  constexpr double Blur = 16 / LayoutConst::ROOM_OBJECT_SCALE;
  isSelected_ = selected;
  setFilters(selected ? std::vector{Filter::glow(0xFFFFFF, 1, Blur, 2, 1)} : std::vector<Filter>());
  setColors(selected ? ColorMatrix::brightness(1.4f) : ColorMatrix());
}

double DecoItemSprite::itemWidth() const {
  Ref<ItemInfoDeco> deco = itemInfoDeco();
  return deco && deco->width > 0 ? deco->width : bounds().width();
}

double DecoItemSprite::itemHeight() const {
  Ref<ItemInfoDeco> deco = itemInfoDeco();
  // Zero in the info means that the drawn height counts. `findBottomAreaItems` takes the bottom
  // edge from this, so it also decides what stands on what.
  return deco && deco->height > 0 ? deco->height : bounds().height();
}

DecoPlacement DecoItemSprite::toPlacement() const {
  return {.itemInfoId = itemInfo->id, .x = int(x()), .y = int(y()), .inverted = isInverted_};
}

// Kinds and layers.

Ref<ItemInfoDeco> DecoItemSprite::itemInfoDeco() const {
  return itemInfo.as<ItemInfoDeco>();
}

bool DecoItemSprite::isSmallObjOrMaterial() const {
  return itemInfo.as<ItemInfoSmallObj>() || itemInfo.as<ItemInfoMaterial>();
}

bool DecoItemSprite::isOverfloor() const {
  auto object = itemInfo.as<ItemInfoSmallObj>();
  return object && object->overfloor;
}

bool DecoItemSprite::isOverWall() const {
  return bool(itemInfo.as<ItemInfoOverWall>());
}

bool DecoItemSprite::isCeiling() const {
  return bool(itemInfo.as<ItemInfoCeiling>());
}

DecoItemSpriteContainer* DecoItemSprite::container() const {
  return dynamic_cast<DecoItemSpriteContainer*>(parent());
}

SmallObjOrder DecoItemSprite::smallObjOrder() const {
  // The second answer is for a sprite without a parent, or with one of another type.
  return container() ? container()->order : SmallObjOrder::FRONT_TABLE;
}

// Touch.

void DecoItemSprite::addTouchArea() {
  if (!isDisabled) TouchSprite::addTouchArea();
}

QRectF DecoItemSprite::getTouchAreaBounds() const {
  constexpr double Scale = LayoutConst::ROOM_OBJECT_SCALE;
  QRectF area = TouchSprite::getTouchAreaBounds();
  Ref<ItemInfoDeco> deco = itemInfoDeco();
  if (!deco || !deco->enableCustomTouchArea) return area;
  // Width and height replace the measured ones only where they are above zero; the offset counts
  // either way. Were the scale 2, a width of 40 and an offset of 5 would give 80, shifted by 10.
  if (deco->width > 0) area.setWidth(deco->width * Scale);
  if (deco->height > 0) area.setHeight(deco->height * Scale);
  return area.translated(deco->touchAreaOffsetX * Scale, deco->touchAreaOffsetY * Scale);
}

void DecoItemSprite::onDown(QPointF) {
  if (!disableTouch_) sigTouch.dispatch(Ref(this));
}

// For developers.

QPointF DecoItemSprite::applyOffset() {
  applyInvert();
  Ref<ItemInfoDeco> deco = itemInfoDeco();
  return deco ? QPointF(deco->offsetX, deco->offsetY) : QPointF();
}

void DecoItemSprite::redrawTouchArea() {
  if (!touchAreaOverlay_) return;
  QRectF area = getTouchAreaBounds();
  // Brings each value into 0 to 254, so that it fits its byte of the colour: -300 becomes 300,
  // then 45.
  auto channel = [](double value) { return unsigned(std::abs(int(value))) % 255; };
  unsigned color =
      channel(area.x()) << 16 | channel(area.y()) << 8 | channel(area.width() + area.height());
  touchAreaOverlay_->clear().fill(color, 0.5).rect(area.x(), area.y(), area.width(), area.height());
}

void DecoItemSprite::dumpWidthAndHeight() const {
  Console::log(QStringLiteral("%1 %2 x %3").arg(itemInfo->name).arg(width()).arg(height()));
}

void DecoItemSprite::onAddedToStage() {
  TouchSprite::onAddedToStage();
  if (!DebugConfig::isDevelopment || !DebugConfig::isAdjustDecoItemPosition) return;
  touchAreaOverlay_ = Director::debugLayerWithoutOffset()->addChild(make<Shape>());
  redrawTouchArea();
}

void DecoItemSprite::onRemovedFromStage() {
  // The overlay is a child of the debug layer, not of the sprite, so it has to be removed by hand.
  // The field is emptied first, after which `redrawTouchArea` does nothing.
  if (auto overlay = std::exchange(touchAreaOverlay_, nullptr)) overlay->removeFromParent();
  TouchSprite::onRemovedFromStage();
}

void DecoItemSprite::onMoved() {
  TouchSprite::onMoved();
  redrawTouchArea();
}
