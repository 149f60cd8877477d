#include "scenes/room/modes/MenuSlide.h"

#include "helper/ad/AdBannerManager.h"
#include "platform/display/Node.h"
#include "zel/display/LayoutConst.h"

namespace {
double aboveBanner(double y) {
  return y - AdBannerManager::instance().bottomBannerOverlapHeight();
}
}  // namespace

void MenuSlide::setMenu(Node* menu) {
  menu_ = menu;
  restY_ = menu->y();
}

Future<> MenuSlide::rise() {
  menu_->setVisible(true);
  menu_->setY(aboveBanner(LayoutConst::SCREEN_HEIGHT));
  return slideTo(aboveBanner(restY_));
}

Future<> MenuSlide::sink() {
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
