/*
 * Slides the menu between the screen's lower edge and its place in the art, lifted by the banner's
 * overlap. Each slide stops the one before. So rise, sink and putAtRest may interrupt each other.
 */
#include "scenes/room/modes/MenuSlide.h"

#include "async/Futures.h"
#include "helper/ad/AdBannerManager.h"
#include "platform/display/Node.h"
#include "zel/display/LayoutConst.h"

namespace {
double aboveBanner(double y) {
  return y - AdBannerManager::instance().bottomBannerOverlapHeight();
}
}  // namespace

void MenuSlide::setMenu(Node* menu, Measure measure) {
  menu_ = menu;
  measure_ = std::move(measure);
  restY_ = menu->y();
}

Future<> MenuSlide::rise() {
  menu_->setVisible(true);
  menu_->setY(aboveBanner(LayoutConst::SCREEN_HEIGHT));
  takeTouchesAt(aboveBanner(restY_), menu_, measure_);
  return slideTo(aboveBanner(restY_));
}

void MenuSlide::takeTouchesAt(double restY, Node* menu, const Measure& measure) {
  Futures::later().then(menu, [=] {
    // It stands at rest just for the measuring: with rest at 700 and the menu at 850, it is back
    // at 850 afterwards.
    double y = menu->y();
    menu->setY(restY);
    measure();
    menu->setY(y);
  });
}

Future<> MenuSlide::sink() {
  // A rise that interrupts this leaves the future unsettled, so the menu isn't hidden.
  return slideTo(LayoutConst::SCREEN_HEIGHT).then(menu_, [menu = menu_] {
    menu->setVisible(false);
  });
}

void MenuSlide::putAtRest() {
  stop();
  menu_->setY(aboveBanner(restY_));
}

void MenuSlide::stop() {
  if (slide_) slide_->stop();
}

Future<> MenuSlide::slideTo(double y) {
  stop();
  slide_ = Tween::to(menu_, 0.3, {.y = y}, Ease::CubicOut);
  return slide_->done();
}
