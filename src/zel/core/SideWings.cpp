/*
 * Makes and places what fills the margins beside the main area, in two sets of four: pictures for
 * wide screens and plain bars for narrow ones. capture renews the set that suits the screen, and
 * fitScreen adapts both sets to a new shape, but only after a first capture. Neither puts anything
 * on the wing layer; show and showShort do, each taking the other's pair off first. wingPlaces
 * works out the positions and widths anew on each call, and a place without width gets no wing.
 */
#include "zel/core/SideWings.h"

#include "platform/display/Bitmap.h"
#include "platform/display/Pixels.h"
#include "platform/display/Shape.h"
#include "zel/core/Director.h"
#include "zel/core/GamePhoto.h"
#include "zel/core/NavigationBar.h"
#include "zel/display/LayoutConst.h"
#include "zel/screen/ScreenResolutionUtil.h"

namespace {

constexpr double Height = LayoutConst::SCREEN_HEIGHT;
constexpr double MainWidth = LayoutConst::MAIN_SCREEN_WIDTH;
constexpr double HalfBar = LayoutConst::GLOBAL_TAB_WIDTH / 2;
constexpr unsigned White = 0xFFFFFFFF;

struct WingPlace {
  double x, width;
};

/// What the game shows there.
Matrix viewOf(const WingPlace& place) {
  // Shifts the place to the picture's left edge: for a wing at -100 everything moves right by 100.
  return Matrix::translation(-place.x, 0);
}

/// The edge of the main area, drawn out to the side.
Matrix edgeBeside(const WingPlace& place) {
  // A strip of 12 fills the whole wing. For a width of 60 the stretch is 5: on the left, 0 to 12
  // becomes 0 to 60; on the right, the offset brings MainWidth - 12 to 0 and MainWidth to 60.
  constexpr double Edge = 12;
  double stretch = place.width / Edge;
  return {stretch, 0, 0, 1, place.x < 0 ? 0 : -(MainWidth - Edge) * stretch, 0};
}

/// A picture of the scene for that place, out of focus and in the dark.
Ref<Bitmap> photograph(const WingPlace& place, const Matrix& view) {
  int columns = static_cast<int>(std::ceil(place.width));
  auto shot = make<Pixels>(columns, int(Height), White);
  Director::topLayerSprite()->setVisible(false);  // a window may be on its way
  GamePhoto::draw(*shot, view);
  Director::topLayerSprite()->setVisible(true);

  constexpr double Blur = 8, Darkness = 0.6;
  auto scene = make<Container>();
  auto back = scene->addChild(make<Shape>());
  // The black ground reaches past the picture by the blur on each side, so that soft edges fade
  // into black.
  back->fill(0x000000).rect(-Blur, -Blur, columns + 2 * Blur, Height + 2 * Blur);
  scene->addChild(make<Bitmap>(shot))->setFilters({Filter::blur(Blur, Blur)});
  auto shade = scene->addChild(make<Shape>());
  shade->fill(0x000000, Darkness).rect(-1, -1, columns + 2, Height + 2);

  // Stretched a little, so that the blur's soft edges fall outside.
  constexpr double Stretch = 1.03;
  // For a height of 1000 the cut is 15. The picture grows to 1030 and moves up by 15.45, which
  // leaves about the same overhang above and below. Only the height is stretched.
  constexpr int Cut = static_cast<int>(Height * (Stretch - 1) / 2);
  auto picture = make<Pixels>(columns, int(Height), White);
  picture->draw(*scene, {1, 0, 0, Stretch, 0, -Cut * Stretch});
  // The wing holds the finished picture, so the raw shot can go as soon as it has been drawn.
  shot->free();
  auto wing = make<Bitmap>(picture);
  wing->setX(place.x);
  return wing;
}

Ref<Shape> bar(double x, double width) {
  auto made = make<Shape>();
  made->fill(0x000000).rect(0, 0, width, Height);
  made->setX(x);
  return made;
}

/// In the order of the sides.
std::array<WingPlace, 4> wingPlaces() {
  double left = ScreenResolutionUtil::getMainScreenRect().x();
  // Short wings leave half a bar's width free next to the main area. With a margin of 100 and a
  // HalfBar of 40 they are 60 wide, and the right one starts 40 further out. In a margin smaller
  // than HalfBar the width is negative, so callers test it before use.
  double width = std::abs(left), shortWidth = std::trunc(width - HalfBar);
  return {
      {{left, width}, {MainWidth, width}, {left, shortWidth}, {MainWidth + HalfBar, shortWidth}}};
}

void freePixels(const Ref<Node>& wing) {
  // Bars are shapes and not bitmaps, so they have no pixels to give back.
  if (auto picture = wing.as<Bitmap>()) picture->pixels()->free();
}

}  // namespace

SideWings::Four& SideWings::inUse() {
  return ScreenResolutionUtil::isNarrowScreen() ? bars_ : pictures_;
}

void SideWings::put(const Ref<Node>& wing) {
  if (wing && !wing->parent()) Director::wingLayerSprite()->addChild(wing);
}

void SideWings::takeOff(const Ref<Node>& wing) {
  if (wing) wing->removeFromParent();
}

void SideWings::capture() {
  captured_ = true;
  // Both sets come off, because the screen may have changed between narrow and wide since the last
  // time, and only one set is renewed below.
  for (const Ref<Node>& wing : bars_) takeOff(wing);
  for (const Ref<Node>& wing : pictures_) takeOff(wing);
  bool narrow = ScreenResolutionUtil::isNarrowScreen();
  for (int side = Left; side <= RightShort; ++side) {
    WingPlace place = wingPlaces()[side];
    Ref<Node>& wing = inUse()[side];
    // The old pixels are given back before the reference to them is dropped.
    freePixels(wing);
    wing = nullptr;
    if (place.width <= 0) continue;
    if (narrow) {
      wing = bar(place.x, place.width);
    } else {
      wing = photograph(place, viewOf(place));
    }
  }
}

void SideWings::fitScreen() {
  if (!captured_) return;
  Ref<Scene> scene = Director::runningScene();
  // A scene that draws into the margins is photographed there; for others the edge of the main
  // area has to do.
  auto view = scene && scene->isSupportedWideScreen() ? viewOf : edgeBeside;
  for (int side = Left; side <= RightShort; ++side) {
    WingPlace place = wingPlaces()[side];
    auto [x, wide] = place;
    takeOff(bars_[side]);
    takeOff(pictures_[side]);
    bars_[side] = wide > 0 ? bar(x, wide) : nullptr;
    Ref<Node>& wing = pictures_[side];
    if (wing) {
      // A picture without room is hidden, not dropped, so it can come back when the margins grow.
      // A new photograph would show the scene in front now, not the one captured.
      wing->setVisible(wide > 0);
      wing->setX(x);
      if (wide > 0) wing->setWidth(std::ceil(wide));
    } else if (wide > 0 && !ScreenResolutionUtil::isNarrowScreen()) {
      wing = photograph(place, view(place));
    }
  }
}

void SideWings::show() {
  Four& wings = inUse();
  takeOff(wings[LeftShort]);
  takeOff(wings[RightShort]);
  if (ScreenResolutionUtil::isNarrowScreen()) {
    NavigationBar* navigation = NavigationBar::current();
    bool shown = navigation && navigation->view().visible();
    if (wings[Left]) wings[Left]->setX(ScreenResolutionUtil::getMainScreenRect().x());
    // The bar on the right starts beside the main area if the navigation bar is visible, and
    // otherwise only at the end of the screen.
    if (wings[Right]) wings[Right]->setX(shown ? MainWidth : LayoutConst::SCREEN_WIDTH);
  }
  put(wings[Left]);
  put(wings[Right]);
}

void SideWings::showShort() {
  Four& wings = inUse();
  takeOff(wings[Left]);
  takeOff(wings[Right]);
  put(wings[LeftShort]);
  put(wings[RightShort]);
  // It reaches to the edge of the screen where the navigation bar leaves its place free.
  double width = std::ceil(wingPlaces()[RightShort].width);
  if (auto picture = wings[RightShort].as<Bitmap>(); picture && width > 0) {
    NavigationBar* navigation = NavigationBar::current();
    bool isFree = navigation && !navigation->view().visible();
    // Set from the plain width each time, so the extra doesn't add up over repeated calls. A width
    // of 60 with a HalfBar of 40 becomes 140 while the navigation bar is hidden.
    picture->setWidth(width + (isFree ? 2 * HalfBar : 0));
  }
}

void SideWings::hide(bool forced) {
  for (const Ref<Node>& wing : forced ? pictures_ : inUse()) takeOff(wing);
}
