/*
 * Loads a real banner view at the given place and size, and draws a translucent red mark where it
 * should appear, so that the two can be compared. `initialize` shifts the stage, starts the banner
 * and draws the mark; `finalize` undoes these, since they lie outside the scene's own children.
 * `expectedPlace` does the conversion from screen to stage, and its steps go to the local log.
 */
#include "scenes/development/ads/TestAdScene.h"

#include "helper/ad/AdmobHelper.h"
#include "model/DebugConfig.h"
#include "platform/ads/AdService.h"
#include "platform/art/Art.h"
#include "platform/display/Shape.h"
#include "platform/stage/Stage.h"
#include "ui/toast/Toast.h"
#include "util/LocalLogUtil.h"
#include "util/TamveloSetting.h"
#include "zel/core/Director.h"
#include "zel/display/text/FTETextFieldBuilder.h"
#include "zel/ui/component/TmButton.h"
#include "zel/util/DeviceUtil.h"
#include "zel/util/OsUtil.h"
#include "zel/util/ScreenUtil.h"

namespace {

constexpr QSizeF WideSkyscraper{160, 600};

QString commaPair(QSizeF size) {
  return QStringLiteral("%1,%2").arg(size.width()).arg(size.height());
}

QString bannerUnit() {
  // Comes before the choice by platform, so a development run does not use the configured units.
  if (DebugConfig::isDevelopment) return "test-banner";
  const TamveloSetting& setting = TamveloSetting::current();
  return OsUtil::isIos() ? setting.admobBannerUnitIdForIos : setting.admobBannerUnitIdForAndroid;
}

}  // namespace

// The old offset is read here, before `initialize` sets the new one, so that `finalize` can put it
// back.
TestAdScene::TestAdScene(int x, int y, int width, int height, int offset)
    : place_(x, y), size_(width, height), offset_(offset), offsetBefore_(Director::offset().x()) {}

TestAdScene::~TestAdScene() = default;

void TestAdScene::initialize() {
  Director::setOffset(offset_, 0);
  loadBanner();
  // Moving the mark back by `offset_` cancels the shift of the stage. `normalized` is for negative
  // sizes, which the setup screen allows: a width of -50 at x 0 becomes 50 at x -50.
  QRectF expected = expectedPlace().translated(-offset_, 0).normalized();
  auto mark = Director::systemTopLayer()->addChild(make<Shape>());
  mark->fill(0xFF0000, 0.6).rect(expected.x(), expected.y(), expected.width(), expected.height());
  mark->setName("expectedBanner");
  mark_ = mark;

  addChild(Art::make("common.svg#page"));
  auto close = Art::make<TmButton>("common.svg#closeButton");
  close->setName("closeBtn");
  close->setScale(1.5);
  close->setPosition(804, 20);
  addChild(close)->sigTouch.addOnce(this, [] { Director::popScene(); });
  QString values = QStringLiteral("x=%1 y=%2, width=%3 height=%4  offset=%5\n")
                       .arg(place_.x())
                       .arg(place_.y())
                       .arg(size_.width())
                       .arg(size_.height())
                       .arg(offset_);
  addChild(FTETextFieldBuilder::build(values + DeviceUtil::getSimpleName())
               .width(600)
               .size(24)
               .color(0x524027)
               .alignCenter()
               .multiline()
               .pos(127, 300)
               .asFTETextField());
}

void TestAdScene::finalize() {
  if (mark_) mark_->removeFromParent();
  if (adView_) adView_->dispose();
  Director::setOffset(offsetBefore_, 0);
}

void TestAdScene::loadBanner() {
  auto log = LocalLogUtil::log;
  AdmobHelper::initialize();
  adView_ = make<AdBannerView>(0);
  adView_->setPlace(place_, size_);
  adView_->unitId = bannerUnit();
  log(QStringLiteral("x=%1  y=%2").arg(place_.x()).arg(place_.y()));
  log("wideskyscraper " + commaPair(WideSkyscraper) + "   " +
      commaPair(WideSkyscraper * ScreenUtil::dpFactor()));
  log("initialize");
  log("adView" + adView_->toString());
  log("unit_id: " + adView_->unitId);
  log("before test0: " + commaPair(adView_->sizeInDp() * ScreenUtil::dpFactor()));
  log("before test1: " + commaPair(adView_->sizeInDp()));
  log("before load");
  // Both handlers are in place before `load`, so that an early answer is not missed. The banner is
  // shown when it has loaded, not before.
  adView_->sigLoaded.add(this, [this] {
    Toast::show("complete load", 5);
    adView_->show();
  });
  adView_->sigLoadError.add(this, [log](const Error& error) {
    Toast::show(QString::number(error.code), 10);
    log("load error: " + QString::number(error.code));
  });
  adView_->load();
  log("after load");
}

QRectF TestAdScene::expectedPlace() const {
  auto log = LocalLogUtil::log;
  const QSizeF visible = Stage::get().screen().pixels,
               stage(Director::stageWidth(), Director::stageHeight());
  double density = ScreenUtil::dpFactor();
  log("dpi=" + QString::number(density));
  // Screens of 3:2 or wider are fitted by height, others by width. A screen of 2560 by 1280 and a
  // stage of 960 by 640 give a scale of 0.5.
  double scale = visible.width() / visible.height() >= 1.5 ? stage.height() / visible.height()
                                                           : stage.width() / visible.width();
  log("scale_factor=" + QString::number(scale));
  // What the scaled screen has beyond the stage, halved for each side: in that example (1280 -
  // 960) / 2 = 160 across and 0 down.
  QSizeF margin = (visible * scale - stage) / 2;
  log("0margin=" + commaPair(margin));
  // Drops negative margins and remainders below 1.
  margin = {margin.width() < 1 ? 0 : margin.width(), margin.height() < 1 ? 0 : margin.height()};
  log("1margin=" + commaPair(margin));
  // The place is scaled from pixels alone, the size also by the density. With a density of 2 in
  // the same example, x 400 becomes 200 - 160 = 40, and a width of 100 stays 100.
  return {QPointF(place_) * scale - QPointF(margin.width(), margin.height()),
          QSizeF(size_) * density * scale};
}
