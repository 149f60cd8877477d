/*
 * Shows a meadow with a creature that runs to and fro, and buttons that try out scene changes and
 * shared services. initialize() sets up the view and starts loading; the creature comes only when
 * the loader is done, and from then on each finished move starts the next. The buttons that push
 * or replace make the same scene with the other time of day.
 */
#include "scenes/development/DemoScene.h"

#include "async/Futures.h"
#include "helper/ad/AdBannerManager.h"
#include "helper/ad/banner/BlankBanner.h"
#include "platform/art/View.h"
#include "platform/clip/Loader.h"
#include "platform/text/Text.h"
#include "platform/time/Clock.h"
#include "scenes/development/GalleryScene.h"
#include "scenes/room/Chara.h"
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

namespace {

constexpr double Left = 110, Right = 740;  // as far as it runs

}  // namespace

void DemoScene::initialize() {
  view_ = addChild(make<DemoView>());
  view_->day->setVisible(!isEvening_);
  view_->evening->setVisible(isEvening_);
  // Counts this scene as well: with none stacked below, it is number 1.
  view_->tfTitle->setText(QStringLiteral("%1の原っぱ（%2まい目）")
                              .arg(isEvening_ ? "夕がた" : "お昼")
                              .arg(Director::numStackScenes() + 1));
  auto loader = make<Loader>();
  // The handler keeps a bare pointer, because a Ref stored in the loader's own signal would make
  // the loader hold itself. addChara() gets a fresh Ref.
  loader->sigComplete.add(this, [this, loader = loader.get()] { addChara(Ref(loader)); });
  loader->load("app:/chara/pomul");
  listen();
  showTime();
  setUpdateFunc(&DemoScene::showTime);
  if (isSupportedWideScreen()) Clock::next(this, [] { Director::captureWings(); });
}

void DemoScene::finalize() {
  // Null if the scene ends before loading is done.
  if (chara_) chara_->dispose();
}

void DemoScene::addChara(const Ref<Loader>& loader) {
  chara_ = make<Chara>(loader);
  chara_->setName("chara");
  chara_->autoScale = false;
  chara_->setScale(LayoutConst::ROOM_OBJECT_SCALE);
  chara_->setPosition(Left, 374);
  // Connected before the first run(), so the end of that run is caught.
  chara_->sigCompleteMove.add(this, &DemoScene::run);
  addChild(chara_);
  run();
}

void DemoScene::run() {
  // The middle is (110 + 740) / 2 = 425: at 110 it runs to 740, and at 740 back to 110.
  chara_->runYoko(chara_->x() < (Left + Right) / 2 ? Right : Left);
}

void DemoScene::showTime() {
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
  view_->btnBanner->sigTouch.add(this, [] {
    AdBannerManager& banners = AdBannerManager::instance();
    // One button does both: a banner that shows is taken away, else a blank one is put up.
    if (banners.isShowBanner()) return banners.hideCurrentBannerAndDispose();
    banners.showSpecificBanner(make<BlankBanner>());
  });
  view_->btnClock->sigTouch.add(this, [] {
    Clock::setDate(Clock::date().addSecs(30 * 60));
    Toast::show("時計を30分すすめました。ほかのアプリから戻ると、最初からはじまります。", 6);
  });
}

void DemoScene::callSlowly() {
  // Waits three seconds before the real call, so that the busy screen stays long enough to be
  // seen.
  auto call = Futures::delayed(3).chain(&$date(), [] { return $date().syncDate(); });
  HandleFutureUtil::syncNormal(call).then(this, [] { Toast::show("おわりました", 2); });
}
