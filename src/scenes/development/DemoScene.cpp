#include "scenes/development/DemoScene.h"

#include <cmath>

#include "async/Futures.h"
#include "platform/art/View.h"
#include "platform/clip/Clip.h"
#include "platform/clip/Loader.h"
#include "platform/text/Text.h"
#include "platform/time/Clock.h"
#include "scenes/development/GalleryScene.h"
#include "scenes/development/TestBanner.h"
#include "service/DateService.h"
#include "ui/parts/Toast.h"
#include "util/HandleFutureUtil.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmButton.h"

class DemoView : public ViewOf<DemoView> {
 public:
  static constexpr auto File = "development/demo.svg";

  Part<Node> day{this, "day"}, evening{this, "evening"};
  Part<Text> tfTitle{this, "tfTitle"}, tfTime{this, "tfTime"};
  Part<TmButton> btnPush{this, "btnPush"}, btnPop{this, "btnPop"}, btnReplace{this, "btnReplace"},
      btnGallery{this, "btnGallery"}, btnWait{this, "btnWait"}, btnBanner{this, "btnBanner"},
      btnClock{this, "btnClock"}, btnLocked{this, "btnLocked"};
};

void DemoScene::initialize() {
  view_ = addChild(make<DemoView>());
  view_->day->setVisible(!isEvening_);
  view_->evening->setVisible(isEvening_);
  view_->tfTitle->setText(QStringLiteral("%1の原っぱ（%2まい目）")
                              .arg(isEvening_ ? "夕がた" : "お昼")
                              .arg(Director::numStackScenes() + 1));
  addRunner();
  listen();
  setUpdateFunc(&DemoScene::run);
}

void DemoScene::addRunner() {
  runner_ = addChild(make<Container>());
  runner_->setName("runner");
  auto loader = runner_->addChild(make<Loader>());
  loader->sigComplete.add(loader.get(), [loader = loader.get()] {
    loader->content().as<Clip>()->gotoAndPlay("run_right");
  });
  loader->load("app:/chara/pomul");
  run();
}

void DemoScene::run() {
  constexpr double Lap = 8, Left = 110, Way = 630;  // seconds there and back, stage units
  double lap = std::fmod(updateTime(), Lap) / Lap;
  bool isBack = lap > 0.5;
  runner_->setPosition(Left + Way * 2 * (isBack ? 1 - lap : lap), 370);
  runner_->setScaleX(isBack ? -1 : 1);
  view_->tfTime->setText(QStringLiteral("ここに来て %1秒").arg(static_cast<int>(updateTime())));
}

void DemoScene::listen() {
  view_->btnPop->setEnabled(Director::numStackScenes() > 0);
  view_->btnLocked->setEnabled(false);
  view_->btnPush->sigTouch.add(this, [this] { Director::pushScene(make<DemoScene>(!isEvening_)); });
  view_->btnPop->sigTouch.add(this, [] { Director::popScene(); });
  view_->btnReplace->sigTouch.add(this,
                                  [this] { Director::replaceScene(make<DemoScene>(!isEvening_)); });
  view_->btnGallery->sigTouch.add(this, [] { Director::replaceScene(classOf<GalleryScene>()); });
  view_->btnWait->sigTouch.add(this, &DemoScene::callSlowly);
  view_->btnBanner->sigTouch.add(this, [] { TestBanner::toggle(); });
  view_->btnClock->sigTouch.add(this, [] {
    Clock::setDate(Clock::date().addSecs(30 * 60));
    Toast::show("時計を30分すすめました。ほかのアプリから戻ると、最初からはじまります。", 6);
  });
}

void DemoScene::callSlowly() {
  auto call = Futures::delayed(3).chain(&$date(), [] { return $date().syncDate(); });
  HandleFutureUtil::syncNormal(call).then(this, [] { Toast::show("おわりました", 2); });
}
