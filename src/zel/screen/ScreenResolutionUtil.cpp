/*
 * Turns the screen's pixel size into rectangles in stage units, where the height is fixed and the
 * width follows the screen's shape. getFullScreenRect finds the usable pixels, visibleWidth scales
 * them by height, and around places the result about a middle part; the stage, main, cover and
 * room rectangles build on that. These rectangles are worked out anew on each call, so whoever
 * depends on them has to ask again after a resize. keepFitted arranges that, and keepToEdge uses
 * it to shift a single part.
 */
#include "zel/screen/ScreenResolutionUtil.h"

#include <QDebug>

#include "platform/display/Shape.h"
#include "platform/stage/Stage.h"
#include "zel/core/Director.h"
#include "zel/display/LayoutConst.h"
#include "zel/screen/IPhoneXUtil.h"
#include "zel/ui/touch/TouchManager.h"
#include "zel/util/OsUtil.h"

namespace {

constexpr double Width = LayoutConst::SCREEN_WIDTH, Height = LayoutConst::SCREEN_HEIGHT;
constexpr double Widest = LayoutConst::MAX_SCREEN_WIDTH;
constexpr double Bar = LayoutConst::GLOBAL_TAB_WIDTH, MainWidth = LayoutConst::MAIN_SCREEN_WIDTH;
constexpr double RoomWidth = Widest - Bar;

// The height sets the scale: with twice the stage's height in pixels, 2400 pixels of width are
// 1200 units.
double visibleWidth() {
  QRectF full = ScreenResolutionUtil::getFullScreenRect();
  return std::min(full.width() / (full.height() / Height), Widest);
}

/// What is shown around a middle part that always shows.
QRectF around(double middle, double width) {
  // Around a middle of 960, a width of 1200 runs from -120 to 1080, while a width of 900 starts at
  // 0.
  return {width < middle ? 0 : -(width - middle) / 2, 0, width, Height};
}

}  // namespace

QRectF ScreenResolutionUtil::getFullScreenRect() {
  QSize pixels = Stage::get().screen().pixels;
  if (pixels.width() < pixels.height()) {
    // A phone is about to turn. A window stays as it is, with bars above and below.
    OsUtil::isEmulator() ? pixels.setHeight(pixels.width() * 3 / 4) : pixels.transpose();
  }
  if (!IPhoneXUtil::isIPhoneXSeries()) return {QPointF(), QSizeF(pixels)};
  // On a computer, the phone's window may have been made narrower than what is free on the phone.
  double ratio = pixels.height() / IPhoneXUtil::getLogicalResolution().height();
  // The safe area is in points, so the ratio of the heights converts it: at a ratio of 3, 700 free
  // points are 2100 pixels.
  double free = std::trunc(IPhoneXUtil::getSafeArea().width() * ratio);
  return {0, 0, std::min<double>(free, pixels.width()), 1. * pixels.height()};
}

QRectF ScreenResolutionUtil::getStageScreenRect() {
  return around(Width, visibleWidth());
}

QRectF ScreenResolutionUtil::getMainScreenRect() {
  return around(MainWidth, std::max(visibleWidth() - Bar, MainWidth));
}

void ScreenResolutionUtil::keepFitted(Node& part, std::function<void()> layOut) {
  // A part that has left the stage may be gone at any time, without being disposed of.
  auto heard = std::make_shared<SignalCore::Handle>();
  // The enter and leave closures share one handle, so that leaving removes the listener which the
  // last entry added. layOut runs again at each entry and has to bear repetition.
  auto enter = [&part, layOut, heard] {
    layOut();
    *heard = Stage::get().sigResized.add(&part, layOut);
  };
  part.isOnStage() ? enter() : layOut();
  part.sigAddedToStage().add(&part, enter);
  part.sigRemovedFromStage().add(&part, [heard] { Stage::get().sigResized.remove(*heard); });
}

void ScreenResolutionUtil::keepToEdge(Node& part, double share) {
  keepFitted(part, [&part, share, moved = std::make_shared<double>(0)] {
    double wanted = share * sideMargin();
    // Applies just the difference to the shift already made, so repeated layouts don't add up:
    // with a share of 1, a margin that goes from 100 to 60 moves the part by -40.
    double by = wanted - std::exchange(*moved, wanted);
    TouchManager::move(part, {part.x() + by, part.y()});
  });
}

QRectF ScreenResolutionUtil::getCoverRect() {
  return getStageScreenRect() | QRectF(0, 0, Width, Height);
}

bool ScreenResolutionUtil::isNarrowScreen() {
  // The spare width counts both margins together: 1100 units leave 140, which is 70 at each side.
  return std::trunc(getStageScreenRect().width() - Width) < Bar;
}

double ScreenResolutionUtil::globalTabX() {
  QRectF stage = getStageScreenRect();
  return stage.width() < Width ? MainWidth : stage.right() - Bar;
}

double ScreenResolutionUtil::getSceneX(const Scene& scene) {
  bool centred = !isNarrowScreen() && !scene.globalTabVisibleOnNarrowScreen() &&
                 !scene.isSupportedWideScreen();
  // The bar takes its width from the right, so the middle of the rest lies half a bar further
  // left.
  return centred ? -Bar / 2 : 0;
}

QRectF ScreenResolutionUtil::getFullRoomSize() {
  // Starts at the left edge of the widest stage, (1296 - 960) / 2 = 168 left of 0, and ends where
  // the bar begins there.
  return {-(Widest - Width) / 2, 0, RoomWidth, Height};
}

bool ScreenResolutionUtil::enableScroll() {
  // With less than 10 units hidden the room stays put, although maxRoomX can still give up to 4.
  return RoomWidth - getMainScreenRect().width() >= 10;
}

int ScreenResolutionUtil::minRoomX() {
  return -maxRoomX();
}

int ScreenResolutionUtil::maxRoomX() {
  // Half of what is hidden lies at each side. Dropping the fraction keeps the room from scrolling
  // past its edge: 15 hidden units give 7.
  return static_cast<int>((RoomWidth - getMainScreenRect().width()) / 2);
}

QRectF ScreenResolutionUtil::getRoomRect(bool noTab) {
  QRectF shown = noTab ? getStageScreenRect() : getMainScreenRect();
  constexpr double Scale = LayoutConst::ROOM_OBJECT_SCALE;
  return {shown.x() / Scale, 0, shown.width() / Scale,
          LayoutConst::WALL_AND_FLOOR_CONTAINER_AREA.height()};
}

void ScreenResolutionUtil::fillBlackOutScreen() {
  constexpr double Beyond = 400, Above = 200;
  static WeakRef<Container> before;
  // Bands of an earlier call go first, so that a repeated call doesn't pile them up. The weak
  // reference yields null once they are gone.
  if (Ref<Container> old = before.lock()) old->removeFromParent();
  QRectF stage = getStageScreenRect();
  // A stage rectangle narrower than 960 still has the whole stage on show, so the right band must
  // not begin before 960.
  double right = std::max(stage.right(), Width);
  auto bands = Director::systemTopLayer()->addChild(make<Container>());
  // One shape around them all would be a layer over the whole screen.
  for (QRectF band : {QRectF(stage.x() - Beyond, -Above, Beyond, Height + 2 * Above),
                      QRectF(right, -Above, Beyond, Height + 2 * Above),
                      QRectF(0, -Above, Width, Above), QRectF(0, Height, Width, Above)}) {
    bands->addChild(make<Shape>())
        ->fill(0x000000)
        .rect(band.x(), band.y(), band.width(), band.height());
  }
  before = bands;
}

void ScreenResolutionUtil::dumpStageScreenRect(const QString& message) {
  // The raw size, before getFullScreenRect turns it or takes off the notch.
  QSize pixels = Stage::get().screen().pixels;
  QRectF stage = getStageScreenRect();
  auto log = qInfo().noquote().nospace();
  log << "***** " << message << " *****\n"
      << pixels.width() << ", " << pixels.height() << "\n"
      << stage.x() << "," << stage.y() << "  " << stage.width() << "," << stage.height()
      << "\n*****";
}
