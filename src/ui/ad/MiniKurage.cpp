/*
 * Lets a small figure drift about the screen, turning at the edges, until it flies off. `setUp`
 * installs `move` as the update function; leaving replaces it with `fly`, which takes the figure
 * from its parent once it is out of sight. `hasLeft_` makes that final: `sleep`, `wakeup` and the
 * banner don't affect it afterwards. `dx_` and `dy_` are distances per second, and the sign of
 * `dx_` also picks the art.
 */
#include "ui/ad/MiniKurage.h"

#include "helper/ad/AdBannerManager.h"
#include "platform/art/Art.h"
#include "platform/text/Text.h"
#include "zel/display/LayoutConst.h"
#include "zel/screen/ScreenResolutionUtil.h"
#include "zel/util/RandomUtil.h"

namespace {

constexpr double FlyAwayFactor = 70;

Ref<Container> kurageArt(const QString& name) {
  return Art::make("ad/mini_kurage.svg#" + name);
}

}  // namespace

void MiniKurage::setUp() {
  TouchActorSprite::setUp();
  setName("miniKurage");
  face();
  setUpdateFunc(&MiniKurage::move);
}

QString MiniKurage::viewName(bool facesRight) const {
  return facesRight ? "MiniKurageRight" : "MiniKurageLeft";
}

void MiniKurage::face() {
  if (view_) view_->removeFromParent();
  view_ = addChildAt(kurageArt(viewName(dx_ > 0)), 0);
  // The new art shows its coin again, so one that is gone has to be hidden anew.
  if (!hasCoin_) removeCoin();
}

Ref<Clip> MiniKurage::animation() const {
  return view_->find<Clip>("kurage_and_coin");
}

void MiniKurage::removeCoin() {
  hasCoin_ = false;
  animation()->find("kmoney")->setVisible(false);
}

void MiniKurage::addCampaignMultiply(int value) {
  // 1 or less brings no badge, 2 has art of its own, and higher values write their number into the
  // other: 5 gives "x5", which also flickers.
  if (value < 2) return;
  auto badge = addChild(kurageArt(value == 2 ? "text_2x" : "text_3x"));
  badge->setPosition(-54, value == 2 ? -46 : -42);
  badge_ = badge;
  if (value == 2) return;
  auto text = badge->find<Text>("tfTimes");
  text->setText("x" + QString::number(value));
  if (value >= 4) flickering_ = text;
}

QRectF MiniKurage::getTouchAreaBounds() const {
  return {toStage({}), QSizeF(WIDTH, HEIGHT)};
}

// Drifting.

void MiniKurage::move(double seconds) {
  setPosition(x() + dx_ * seconds, y() + dy_ * seconds);
  // Only the edge ahead counts. Otherwise a figure still beyond the edge after its turn would turn
  // back in the next frame.
  if (dx_ > 0 ? x() >= LayoutConst::MAIN_SCREEN_WIDTH - WIDTH : dx_ < 0 && x() <= 0) turnAround();
  if (dy_ > 0 ? y() >= flipPointBottomY() : y() <= 0) dy_ = -dy_;
  if (flickering_) flickering_->setColor(RandomUtil::generateInt(0, 0xFFFFFF));
}

void MiniKurage::turnAround() {
  dx_ = -dx_;
  face();
}

double MiniKurage::flipPointBottomY() const {
  return LayoutConst::SCREEN_HEIGHT - HEIGHT -
         AdBannerManager::instance().bottomBannerOverlapHeight();
}

void MiniKurage::onAddedToStage() {
  TouchActorSprite::onAddedToStage();
  AdBannerManager::instance().sigShowBottomBanner.add(this, &MiniKurage::avoidBanner);
}

void MiniKurage::onRemovedFromStage() {
  AdBannerManager::instance().sigShowBottomBanner.removeOwner(this);
  TouchActorSprite::onRemovedFromStage();
}

void MiniKurage::avoidBanner() {
  // A figure below the new limit is lifted to it; a higher one stays.
  if (!hasLeft_) setY(std::min(y(), flipPointBottomY()));
}

void MiniKurage::sleep() {
  if (hasLeft_) return;
  Actor::sleep();
  animation()->stopAll();
  isDisabled = true;
  removeTouchArea();
}

void MiniKurage::wakeup() {
  if (hasLeft_) return;
  Actor::wakeup();
  animation()->playAll();
  isDisabled = false;
  refreshTouchArea();
}

// Leaving.

void MiniKurage::flyAwayWhenSuccess() {
  removeCoin();
  flyAwayWhenFail();
}

void MiniKurage::flyAwayWhenFail() {
  if (std::exchange(hasLeft_, true)) return;
  // The base method, since the class's own does nothing once `hasLeft_` is set.
  Actor::wakeup();
  turnAround();
  // `turnAround` has already reversed `dx_`, so the figure flees the way it came: 10 and 5 become
  // -700 and -350.
  dx_ *= FlyAwayFactor;
  dy_ *= -FlyAwayFactor;
  if (badge_) badge_->removeFromParent();
  isDisabled = true;
  removeTouchArea();
  setUpdateFunc(&MiniKurage::fly);
}

void MiniKurage::fly(double seconds) {
  setPosition(x() + dx_ * seconds, y() + dy_ * seconds);
  if (!ScreenResolutionUtil::getCoverRect().intersects({x(), y(), WIDTH, HEIGHT})) {
    removeFromParent();
  }
}
