/*
 * Flattens live display trees into bitmaps. All of it ends in bakePicture(), which draws with
 * several pixels a unit and scales the bitmap back, so that sizes in units don't depend on the
 * screen. Rooms and backgrounds take fineness() as density, decorations the higher decoDensity()
 * unless told otherwise. Pictures of a full room are also divided by RoomScale, which brings them
 * back to room units.
 */
#include "scenes/room/deco/RoomViewHelper.h"

#include "helper/player/OwnerDataLocator.h"
#include "model/itemInfo/equipment/ItemInfoFloor.h"
#include "model/itemInfo/equipment/ItemInfoWall.h"
#include "platform/display/Pixels.h"
#include "platform/display/Quality.h"
#include "platform/stage/Stage.h"
#include "scenes/room/deco/DecoItemHelper.h"
#include "util/FilterUtil.h"
#include "zel/display/LayoutConst.h"
#include "zel/screen/ScreenResolutionUtil.h"

namespace {

constexpr double RoomScale = LayoutConst::ROOM_OBJECT_SCALE;
constexpr unsigned OpaqueWhite = 0xFFFFFFFF;
constexpr QSizeF StageSize(LayoutConst::SCREEN_WIDTH, LayoutConst::MAIN_SCREEN_HEIGHT);

/// Draws the node through the matrix onto an area from (0, 0) of that size, with so many pixels for
/// each of the area's units. The picture is scaled back to them.
Ref<Bitmap> bakePicture(Node& node, const Matrix& matrix, QSizeF size, double density,
                        Quality quality, unsigned ground = 0) {
  // The quality is raised for the length of this call.
  QualityGuard raised(quality);
  // The small deduction keeps a rounding error from adding a pixel: 100 * 1.1 comes out slightly
  // above 110 and would otherwise become 111.
  auto whole = [&](double length) { return static_cast<int>(std::ceil(length * density - 1e-6)); };
  auto pixels = make<Pixels>(whole(size.width()), whole(size.height()), ground);
  // The density acts last, after the matrix has placed the node in the area's units.
  pixels->draw(node, Matrix::scaling(density, density) * matrix);
  auto bitmap = make<Bitmap>(pixels);
  bitmap->setScale(1 / density);
  return bitmap;
}

Ref<Bitmap> bakeBackground(Node& node, const Matrix& matrix, QSizeF size, unsigned ground) {
  return bakePicture(node, matrix, size, RoomViewHelper::fineness(), Quality::High, ground);
}

Ref<Bitmap> inRoomUnits(Ref<Bitmap> bitmap) {
  bitmap->setScale(bitmap->scaleX() / RoomScale);
  return bitmap;
}

Ref<Bitmap> bakeFullRoom(Node& room, const Matrix& matrix) {
  QRectF full = ScreenResolutionUtil::getFullRoomSize();
  // The shift brings the full room's left edge to pixel 0. What the room leaves uncovered becomes
  // white.
  return inRoomUnits(
      bakeBackground(room, Matrix::translation(-full.x(), 0) * matrix, full.size(), OpaqueWhite));
}

/// Enlarged, so that they fall outside.
Matrix withoutBlurredEdges(const Matrix& matrix) {
  // Of a width W the drawing then runs from -0.03 W to 1.02 W, and of a height H from -0.025 H to
  // 1.025 H, so each side has some surplus to lose.
  constexpr double Enlarged = 1.05;
  return Matrix::translation(-LayoutConst::MAIN_SCREEN_WIDTH * 0.03,
                             -LayoutConst::MAIN_SCREEN_HEIGHT * 0.025) *
         Matrix::scaling(Enlarged, Enlarged) * matrix;
}

double decoDensity() {
  return LayoutConst::DECOITEM_BITMAP_SCALE * RoomViewHelper::fineness();
}

void putAtOffset(Container& room, const Ref<Loader>& clip, const Ref<ItemInfoFurniture>& info,
                 double top) {
  // Without catalogue info the clip stands at the plain position, with no offset.
  clip->setPosition(info ? info->offsetX : 0, top + (info ? info->offsetY : 0));
  room.addChild(clip);
}

}  // namespace

double RoomViewHelper::fineness() {
  constexpr double Finest = 4;
  // A screen scale of 0.5 gives 1 and one of 5 gives 4; between the limits fractions are kept.
  return std::clamp(Stage::get().screen().scale(), 1.0, Finest);
}

RoomViewHelper::BackLayers RoomViewHelper::BackLayers::of(const DecoLayout& layout,
                                                          const DecoLoaders& loaders) {
  auto layer = [&](const DecoLayout::Layer& placements) {
    return DecoItemHelper::createDecoContainer(placements, loaders);
  };
  return {.overWall = layer(layout.overWallPlacements),
          .ceiling = layer(layout.ceilingPlacements),
          .behindObj = layer(layout.smallObjBehindObjPlacements)};
}

Ref<Bitmap> RoomViewHelper::createWallAndFloorBitmap(const Ref<Loader>& wall,
                                                     const Ref<Loader>& floor,
                                                     const BackLayers& layers, bool isBlur) {
  constexpr double FloorTop = LayoutConst::FLOOR_POINT.y() - LayoutConst::WALL_POINT.y();
  // The offsets of wall and floor come from the equipment of the located owner, or from the
  // viewer's when there is none.
  const Ref<UserData>& owner =
      OwnerDataLocator::get() ? OwnerDataLocator::get() : UserData::viewer();
  auto room = make<Container>();
  // The order of adding is the order of drawing: the floor covers what hangs down from the wall,
  // and the objects at the back come over both. The wall must not be null; the floor and each
  // layer may be.
  putAtOffset(*room, wall, owner->equipments.wall(), 0);
  if (layers.overWall) room->addChild(layers.overWall);
  if (floor) putAtOffset(*room, floor, owner->equipments.floor(), FloorTop);
  if (layers.ceiling) room->addChild(layers.ceiling);
  if (layers.behindObj) room->addChild(layers.behindObj);

  Matrix matrix = Matrix::scaling(RoomScale, RoomScale);
  if (isBlur) {
    room->setFilters({Filter::blur(8 / RoomScale, 8 / RoomScale)});
    matrix = withoutBlurredEdges(matrix);
  }
  return bakeFullRoom(*room, matrix);
}

Ref<Bitmap> RoomViewHelper::createFlatRoomBitmap(Node& room, bool isBackdrop) {
  constexpr double Scale = RoomScale * 1.01;  // no seam shows at the edges
  Matrix matrix = Matrix::scaling(Scale, Scale);
  if (isBackdrop) {
    // The filters are set on the caller's own node and remain there afterwards.
    room.setFilters({Filter::blur(12 / RoomScale, 12 / RoomScale),
                     Filter::colors(FilterUtil::LIGHT_DARK_FILTER)});
    matrix = withoutBlurredEdges(matrix);
  }
  return bakeFullRoom(room, matrix);
}

Ref<Bitmap> RoomViewHelper::createSmallObjBitmap(DecoItemSpriteContainer& layer) {
  constexpr double Margin = 6;
  // All that any screen shows of a room, and some more. A layout may place things anywhere.
  constexpr QRectF Seen(-200, -100, 900, 572);
  // Content from (-400, 50) to (300, 200) is cut at x -200. With the margin the picture is 512 by
  // 162 units and stands at (-206, 44), so that it lies exactly where the layer did.
  QRectF area = layer.contentBounds() & Seen;
  // An empty layer still gives a bitmap, a blank one, so callers needn't test for null.
  if (area.isEmpty()) return make<Bitmap>(make<Pixels>(100, 100));
  area.adjust(-Margin, -Margin, Margin, Margin);
  auto bitmap = bakePicture(layer, Matrix::translation(-area.x(), -area.y()), area.size(),
                            decoDensity(), Quality::Best);
  bitmap->setPosition(area.x(), area.y());
  return bitmap;
}

DecoItemBitmap RoomViewHelper::createDecoItemBitmapFromSprite(DecoItemSprite& sprite,
                                                              double pixelsPerUnit) {
  constexpr double Margin = 8, Inset = 2;  // the sprite doesn't stand in the margin's middle
  constexpr double LongestSide = 4096;
  QRectF bounds = sprite.contentBounds();
  QSizeF size(std::ceil(bounds.width()) + Margin, std::ceil(bounds.height()) + Margin);
  // A density that the caller names is used as it is. Otherwise the longest side is held to 4096
  // pixels: at 1500 units and a wish for 4 pixels a unit, the density falls to about 2.73.
  double density =
      pixelsPerUnit > 0
          ? pixelsPerUnit
          : std::min(decoDensity(), LongestSide / std::max(size.width(), size.height()));
  auto bitmap = bakePicture(sprite, Matrix::translation(Inset - bounds.x(), Inset - bounds.y()),
                            size, density, Quality::Best);
  DecoItemBitmap picture{.bitmap = bitmap, .inverted = sprite.isInverted(), .spriteBounds = bounds};
  // Cuts away the transparent border and records in units how far the visible corner lies from the
  // sprite's. At density 2, a used area from pixel (10, 6) gives (5, 3) less the inset, so (3, 1).
  // A picture without any visible pixel stays uncut and keeps the default offset.
  if (QRect used = bitmap->pixels()->usedArea(); !used.isEmpty()) {
    bitmap->setPixels(bitmap->pixels()->copy(used));
    picture.trimOffset = QPointF(used.topLeft()) / density - QPointF(Inset, Inset);
  }
  return picture;
}

Ref<Bitmap> RoomViewHelper::createTravelBgBitmap(Node& background, const Matrix& matrix) {
  // Covers the full room and comes out in room units, unlike the two below, which cover the stage
  // and keep its units.
  return bakeFullRoom(background, matrix);
}

Ref<Bitmap> RoomViewHelper::createMuseumBgBitmap(Node& background, const Matrix& matrix) {
  return bakeBackground(background, matrix, StageSize, OpaqueWhite);
}

Ref<Bitmap> RoomViewHelper::createSpriteToBitmap(Node& sprite, const Matrix& matrix) {
  // The ground stays transparent here, so what lies behind the sprite shows through.
  return bakeBackground(sprite, matrix, StageSize, 0);
}
