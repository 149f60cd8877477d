/*
 * Leads a talk through its pages in one balloon, which it keeps on the screen. split() fills
 * texts_, and typeNextPage() hands the front page to the balloon and puts back what didn't fit.
 * When the balloon reports a page complete, a timer or the next tap calls showNextPage(), which
 * types the next one or, after the last, may remove the view. Text added later waits for the
 * current page, then goes on from last_.
 */
#include "ui/talk/TalkView.h"

#include "scenes/museum/MuseumScriptScene.h"
#include "zel/core/Director.h"
#include "zel/screen/ScreenResolutionUtil.h"
#include "zel/ui/touch/TouchManager.h"

TalkView::TalkView(QString text, int x, int y, bool unclose, bool autoRemove, double autoModeTime)
    : firstText_(std::move(text)), fukidashi_(make<TalkFukidashi>(unclose, autoRemove)) {
  fukidashi_->setPosition(x, y);
  fukidashi_->autoModeTime = autoModeTime;
}

void TalkView::setUp() {
  MSprite::setUp();
  addChild(fukidashi_);
  fukidashi_->sigCompleteShowText.add(this, &TalkView::onPageComplete);
  fukidashi_->sigCommandAction.add(
      this, [this](const QString& action) { sigSetAction.dispatch(action); });
  ScreenResolutionUtil::keepFitted(*this, [this] {
    keepOnScreen(*fukidashi_, TalkFukidashi::WIDTH, *fukidashi_->tail(), shift_);
  });
  // Taps count only without auto mode.
  if (fukidashi_->autoModeTime <= 0) TouchManager::sigUp.add(this, &TalkView::onTap);
  texts_ = TalkText::split(firstText_, last_);
  typeNextPage(true);
}

void TalkView::keepOnScreen(Node& balloon, double width, Node& tail, double& shift) {
  constexpr double Margin = 6;
  QRectF screen = ScreenResolutionUtil::getMainScreenRect().adjusted(Margin, 0, -Margin, 0);
  if (Director::runningScene().as<MuseumScriptScene>()) {
    screen = {Margin, 0, LayoutConst::SCREEN_WIDTH - Margin, LayoutConst::SCREEN_HEIGHT};
  }
  // Takes back the earlier shift first, so repeated calls don't add up. With a right edge of 634
  // and a width of 442, a balloon meant for 250 goes to 192: it moves 58 left and its tail 58
  // right, which keeps the tail in place on the screen.
  double meant = balloon.x() - shift;
  double wanted = std::max(std::min(meant, screen.right() - width), screen.left()) - meant;
  double by = wanted - std::exchange(shift, wanted);
  balloon.setX(balloon.x() + by);
  tail.setX(tail.x() - by);
}

void TalkView::onTap() {
  // The first tap fills the page, the next one turns it.
  fukidashi_->isComplete() ? showNextPage() : fukidashi_->completeShowText();
}

void TalkView::onPageComplete() {
  if (fukidashi_->autoModeTime > 0) {
    pageTurn_ = Clock::after(this, fukidashi_->autoModeTime, &TalkView::showNextPage);
  } else {
    TouchManager::enableStageTouchSignal = true;
  }
  sigCompleteShow.dispatch();
}

void TalkView::showNextPage() {
  if (!texts_.empty()) {
    typeNextPage(true);
  } else if (!fukidashi_->unclose && fukidashi_->autoRemove) {
    removeFromParent();
  }
}

void TalkView::typeNextPage(bool onNewPage) {
  // Cancels a turn still pending, which would otherwise cut short the page that begins now.
  Clock::stop(std::exchange(pageTurn_, 0));
  // texts_ must not be empty here: split() gives at least one page, and showNextPage() checks.
  TalkText::Page page = std::move(texts_.front());
  texts_.pop_front();
  auto rest = onNewPage ? fukidashi_->refresh(page.units) : fukidashi_->addText(page.units);
  if (!rest.empty()) {
    // What is left over flows into the next page, unless a page break parts them or none follows.
    // Then it gets a page of its own, which inherits the break.
    if (page.endsWithBreak || texts_.empty()) texts_.push_front({{}, page.endsWithBreak});
    auto& next = texts_.front().units;
    next.insert(next.begin(), rest.begin(), rest.end());
  }
  fukidashi_->hasNextPage = !texts_.empty();
}

void TalkView::addText(const QString& text, bool unclose, bool autoRemove) {
  if (fukidashi_->isComplete()) return append(text, unclose, autoRemove);
  ++toAppend_;
  // The page is still being typed, so the text is held until shortly after it completes; toAppend_
  // counts those that wait.
  fukidashi_->sigCompleteShowText.addOnce(this, [=, this] {
    Director::delayCall(this, 0.05, [=, this] {
      --toAppend_;
      append(text, unclose, autoRemove);
    });
  });
}

void TalkView::append(const QString& text, bool unclose, bool autoRemove) {
  // last_ holds the row and column where the earlier text ended, so the pages are counted from
  // there.
  texts_ = TalkText::split(text, last_);
  // Both are set before typing, as the balloon reads them on completion to decide about its arrow.
  fukidashi_->unclose = unclose;
  fukidashi_->autoRemove = autoRemove;
  typeNextPage(false);
}

void TalkView::dispose() {
  fukidashi_->removeFromParent();
  fukidashi_->dispose();
  MSprite::dispose();
}
