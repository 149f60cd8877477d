/*
 * Runs a load behind a gauge and ends either in a hand-over to the next screen or in another try.
 * A finished load goes through `handOver`, which takes the derived scene's preparations and then
 * its completion one at a time; a failed one is told to the player in boxes. Meanwhile `watch`
 * compares the scene's time with `TimeoutSec`, and `tryAgain` chooses between a new scene and
 * giving up. `isLoaded_` shuts that path off, while `retryCount` and `silentTries_` outlive the
 * scene and so count across tries.
 */
#include "scenes/common/LoadingBaseScene.h"

#include <set>

#include "helper/ad/AdBannerManager.h"
#include "platform/stage/Stage.h"
#include "platform/time/Clock.h"
#include "scenes/common/LoadingSceneView.h"
#include "ui/dialog/TamveloDialog.h"
#include "util/DisplayErrorUtil.h"
#include "zel/core/NavigationBar.h"
#include "zel/display/LayoutConst.h"
#include "zel/display/text/FTETextFieldBuilder.h"
#include "zel/screen/ScreenResolutionUtil.h"

void LoadingBaseScene::initialize() {
  view = addChild(make<LoadingSceneView>());
  view->meter->initialize(0, 100);
  // The texts must stand before `startLoad`, which writes the first percentage into `ftfPercent`
  // at once.
  buildTexts();
  AdBannerManager::instance().sigShowBottomBanner.add(this, &LoadingBaseScene::makeRoom);
  AdBannerManager::instance().sigHideBottomBanner.add(this, &LoadingBaseScene::takeRoomBack);
  PopupChoice::fillQueue(destination());
  startLoad();
}

void LoadingBaseScene::finalize() {
  AdBannerManager::instance().sigShowBottomBanner.removeOwner(this);
  AdBannerManager::instance().sigHideBottomBanner.removeOwner(this);
}

void LoadingBaseScene::buildTexts() {
  // Takes in a banner that is already up: an overlap of 40 puts the notes at y 45.
  noteShift_ = AdBannerManager::instance().topBannerOverlapHeight();
  ftfPercent = FTETextFieldBuilder::build(createLoadingText(0))
                   .width(LayoutConst::SCREEN_WIDTH)
                   .size(30)
                   .color(0x524027)
                   .alignCenter()
                   .bold()
                   .pos(0, 472)
                   .addTo(Ref(this));
  auto note = [&] {
    auto builder = FTETextFieldBuilder::build("");
    builder.width(850).size(18).leading(4).color(0x524027).multiline();
    return builder;
  };
  ftfInfoLeft = note().pos(4, 5 + noteShift_).addTo(Ref(this));
  ftfInfoRight = note()
                     .alignRight()
                     .pos(LayoutConst::MAIN_SCREEN_WIDTH - 850, 5 + noteShift_)
                     .addTo(Ref(this));
  ScreenResolutionUtil::keepToEdge(*ftfInfoLeft, -1);
  ScreenResolutionUtil::keepToEdge(*ftfInfoRight, 1);
}

void LoadingBaseScene::startLoad() {
  setUpdateFunc(&LoadingBaseScene::watch);
  Ref<FutureCore> loading = load().core();
  showProgress(loading->progress());
  loading->listenToProgress(this, [this](double ratio) { showProgress(ratio); });
  loading->listen({.owner = Tie(this, Tie::Holding),
                   .valueKey = {},
                   .errorKey = {},
                   .onValue =
                       [this](const std::any&) {
                         // From here on `watch` and `tryAgain` leave this scene alone, even while
                         // the preparations still run.
                         isLoaded_ = true;
                         silentTries_ = 0;
                         handOver();
                       },
                   .onError =
                       [this](const Error& error) {
                         auto results = DisplayErrorUtil::resultsOf(error);
                         results.empty() ? handleError(error) : handlePararellError(results);
                       },
                   .onCancelled = nullptr});
}

void LoadingBaseScene::handOver() {
  constexpr double FullGaugeShows = 0.2, Frame = 1.0 / Stage::FrameRate;
  Steps steps = preparations();
  // The preparations use up part of the 0.2 seconds: at 60 frames a second, three of them would
  // leave 0.2 - 3/60 = 0.15. However many there are, one frame of waiting remains. The completion
  // is added afterwards and so isn't counted.
  double idle = std::max(FullGaugeShows - Frame * steps.size(), Frame);
  steps.emplace_back([this] { onCompleteLoad(); });
  takeSteps({steps.begin(), steps.end()}, idle);
}

/// What has come may still prove impossible to draw. That is a failed load like any other.
void LoadingBaseScene::takeSteps(std::deque<std::function<void()>> steps, double wait) {
  Clock::after(this, wait, [this, steps = std::move(steps)]() mutable {
    try {
      steps.front()();
    } catch (const std::exception& thrown) {
      // Lets `watch` time out again, so that a failed step can still lead to another try. The
      // return drops the steps that remain, and the completion with them.
      isLoaded_ = false;
      return handleError(Error(Error::Kind::Data, QString::fromUtf8(thrown.what())));
    }
    steps.pop_front();
    if (!steps.empty()) takeSteps(std::move(steps), 1.0 / Stage::FrameRate);
  });
}

QString LoadingBaseScene::createLoadingText(int percent) const {
  return "読み込み中 " + QString::number(percent) + "%";
}

void LoadingBaseScene::showProgress(double ratio) {
  // Cuts off instead of rounding: 0.999 gives 99, so the gauge isn't full before the ratio is 1.
  int percent = static_cast<int>(ratio * 100);
  ftfPercent->setText(createLoadingText(percent));
  view->meter->setValue(percent);
  view->walkTo(percent);
}

void LoadingBaseScene::noteLoaded(const QString& typeName) {
  ftfInfoLeft->setText(ftfInfoLeft->text() + typeName + "の読み込み完了\n");
}

void LoadingBaseScene::watch() {
  if (isLoaded_ || updateTime() < TimeoutSec) return;
  // Otherwise the next update would answer the same time-out again.
  clearUpdateFunc();
  // The way home is tried for ever, but nobody should look at a gauge for so long without a word.
  bool isOwedWords = !isTold_ && ++silentTries_ > MAX_RETRY && retryCount < MAX_RETRY;
  // With `MAX_RETRY` at 2, the third silent time-out in a row gets a box, provided `retryCount` is
  // still below 2. Once that has reached 2, the way leads to `giveUp` instead.
  if (!isOwedWords) return tryAgain();
  silentTries_ = 0;
  tell("", DisplayErrorUtil::reason({Error::Kind::Timeout, ""}))
      .then(this, &LoadingBaseScene::tryAgain);
}

void LoadingBaseScene::tryAgain() {
  // The load may have come to its end while the box from `watch` was open.
  if (isLoaded_) return;
  // A refusal by `retry` isn't counted; it leads straight to giving up.
  if (retryCount < MAX_RETRY && retry()) {
    ++retryCount;
  } else {
    giveUp();
  }
}

/// The player must not be stuck here.
void LoadingBaseScene::giveUp() {
  silentTries_ = 0;
  if (NavigationBar* bar = NavigationBar::current()) bar->setEnable(true);
  // With a listener the alert is left to it, or the player could read it twice.
  if (sigMAXRetry.numListeners() == 0 && isActive()) tellGivingUp();
  sigMAXRetry.dispatch();
}

Future<> LoadingBaseScene::tellGivingUp() {
  return isTold_ ? Futures::success() : TamveloDialog::showAlert("", "読み込みに失敗しました。");
}

void LoadingBaseScene::handlePararellError(const std::vector<Ref<ParallelResult>>& results) {
  if (!isActive()) return;
  std::set<QString> told;  // without a network all files fail for one reason
  std::vector<AnyFuture> boxes;
  for (const auto& result : results) {
    if (!result->isError()) continue;
    QString message = DisplayErrorUtil::toString(result->error());
    if (told.insert(message).second) boxes.push_back(tell("エラー", message));
  }
  // Goes out while the boxes are still open, unlike in `handleError`, which waits for its box to
  // close.
  sigError.dispatch();
  followUp(boxes);
}

void LoadingBaseScene::handleError(const Error& error) {
  if (!isActive()) return;
  auto box = tell("エラー", DisplayErrorUtil::toString(error));
  box.then(this, [this] { sigError.dispatch(); });
  followUp({box});
}

Future<> LoadingBaseScene::tell(const QString& title, const QString& message) {
  return TamveloDialog::showAlert(title, message, {.ofScene = true});
}

void LoadingBaseScene::followUp(const std::vector<AnyFuture>& boxes) {
  isTold_ = true;
  // The player has had his words, so the row of silent tries begins anew.
  silentTries_ = 0;
  if (sigError.numListeners() > 0) return;
  constexpr double Breath = 5;  // without a network, box would follow box
  // Brings the time-out nearer but never puts it off: boxes closed at 3 seconds move it from 15 to
  // 8, while boxes closed at 12 leave it at 15.
  Futures::parallel(boxes).then(
      this, [this] { TimeoutSec = std::min(TimeoutSec, updateTime() + Breath); });
}

void LoadingBaseScene::makeRoom() {
  // A second show signal with no hide in between would push the notes down twice.
  if (noteShift_ != 0) return;
  noteShift_ = AdBannerManager::instance().topBannerOverlapHeight();
  for (const auto& note : {ftfInfoLeft, ftfInfoRight}) note->setY(note->y() + noteShift_);
}

void LoadingBaseScene::takeRoomBack() {
  // Takes off the shift that was stored, not the banner's present height, so the notes return to
  // where they began.
  for (const auto& note : {ftfInfoLeft, ftfInfoRight}) note->setY(note->y() - noteShift_);
  noteShift_ = 0;
}
