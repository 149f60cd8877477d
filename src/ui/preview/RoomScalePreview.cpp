/*
 * Builds a full-size item preview and places the item once its loader is done. present() adds the
 * series strip and the explanation at once, then waits: success leads to showItem(), which picks a
 * position by kind of item, failure to showFailure(). Walls and floors go through placeAsInRoom(),
 * which also masks them. present() has to run first, because it stores the loader that showItem()
 * puts on screen and dispose() unloads.
 */
#include "ui/preview/RoomScalePreview.h"

#include "model/itemInfo/equipment/ItemInfoClothes.h"
#include "model/itemInfo/equipment/ItemInfoFloor.h"
#include "model/itemInfo/equipment/ItemInfoWall.h"
#include "platform/art/Art.h"
#include "platform/clip/Clip.h"
#include "ui/preview/SeriresComponent.h"
#include "util/FutureCreator.h"
#include "zel/core/Director.h"
#include "zel/display/Layouter.h"
#include "zel/display/text/FTETextFieldBuilder.h"
#include "zel/screen/ScreenResolutionUtil.h"
#include "zel/util/ShapeFactory.h"

namespace {

/// Words can be read on it whatever the screen has written there. It is solid for `height`, down to
/// the screen's lower edge or, mirrored, up to the upper one, and ends softly.
Ref<Node> shade(double height, bool atTop) {
  constexpr double Solid = 100, Whole = 140;  // as drawn
  constexpr double Beyond = 300;              // as far as the dark layer
  auto art = Art::make("ui/preview_shade.svg");
  double scale = height / Solid;
  // Mirrored art grows upward from its position. For a height of 200 the scale is 2, so it stands
  // at y 280 and reaches up to 0, solid over the upper 200.
  art->setPosition(-Beyond, atTop ? Whole * scale : LayoutConst::SCREEN_HEIGHT - Whole * scale);
  art->setScaleY(atTop ? -scale : scale);
  return art;
}

}  // namespace

double RoomScalePreview::present(const Ref<ItemInfo>& info, const Ref<Loader>& loader,
                                 bool showExplain) {
  // The list behind the strip leads to previews again, so a preview opened above such a list gets
  // no strip; otherwise lists and previews could pile up without end.
  if (!info->series.isEmpty() && !SeriresComponent::alreadyShowSerires()) {
    $(make<SeriresComponent>(info)).pos(8, 550).addTo(foot());
  }
  double end = 0;
  if (showExplain) {
    auto explanation = FTETextFieldBuilder::build(info->explain)
                           .width(800)
                           .multiline()
                           .leading(6)
                           .color(0xFFFFFF)
                           .pos(8, 8)
                           .addTo(this);
    end = 8 + explanation->textHeight();
    // Inserting at the text's own index puts the shade directly behind it and still in front of
    // what was added earlier.
    addChildAt(shade(end + 8, true), indexOf(explanation.get()));
  }
  loader_ = loader;
  FutureCreator::loader(loader).then(
      this, [this, info] { showItem(info); }, [this] { showFailure(); });
  return end;
}

const Ref<Container>& RoomScalePreview::foot() {
  if (!foot_) {
    foot_ = addChildAt(make<Container>(), 1);  // between the dark layer and the loading icon
    foot_->addChild(shade(100, false));
  }
  return foot_;
}

void RoomScalePreview::showItem(const Ref<ItemInfo>& info) {
  endLoading();
  auto holder = $(make<Container>()).name("item").scale(LayoutConst::ROOM_OBJECT_SCALE).addTo(this);
  holder->addChild(loader_);
  if (info.as<ItemInfoWall>()) {
    placeAsInRoom(*holder, PcLayoutConst::WALL_HEIGHT);
  } else if (info.as<ItemInfoFloor>()) {
    placeAsInRoom(*holder, PcLayoutConst::FLOOR_HEIGHT);
  } else if (info.as<ItemInfoClothes>()) {
    if (auto creature = loader_->content().as<Clip>()) creature->stopAll();
    // y lies half the height below the middle: a creature 200 high gets 420, so art drawn upward
    // from its origin spans 220 to 420.
    holder->setPosition(480, int((640 + holder->height()) / 2));
  } else {
    // The origin need not be the middle of the art, so the centre of the bounds is taken off: with
    // a centre at (30, -50) and no offset the holder goes to (450, 370).
    QPointF place = QPointF(480 - Director::offset().x(), 320) - holder->bounds().center();
    holder->setPosition(int(place.x()), int(place.y()));
  }
}

/// Walls and floors are wider than most screens, and show what the room would show of them.
void RoomScalePreview::placeAsInRoom(Container& holder, double roomHeight) {
  constexpr double Scale = LayoutConst::ROOM_OBJECT_SCALE;
  // The height of the whole room at this scale, as a share of the 640 of the screen. The mask
  // below shrinks the screen's x and width by it: at 0.8, a screen 960 wide leaves 768 of the wall
  // or floor visible.
  constexpr double Shown = Scale * (PcLayoutConst::WALL_HEIGHT + PcLayoutConst::FLOOR_HEIGHT) / 640;
  int width = int(PcLayoutConst::WIDTH * Scale), height = int(roomHeight * Scale);
  holder.setPosition(int((960 - width + Director::offset().x()) / 2), (640 - height) / 2);
  auto shown = $(ShapeFactory::createRect(0, 1, height)).y(holder.y()).addTo(this);
  holder.setMask(shown);
  ScreenResolutionUtil::keepFitted(*shown, [shown = shown.get(), x = holder.x()] {
    QRectF screen = ScreenResolutionUtil::getMainScreenRect();
    shown->setX(x + screen.x() * Shown);
    shown->setWidth(screen.width() * Shown);
  });
}

void RoomScalePreview::dispose() {
  loader_->unload();
  Preview::dispose();
}
