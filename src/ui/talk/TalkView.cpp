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
  ScreenResolutionUtil::keepFitted(*this, [this] { keepOnScreen(); });
  if (fukidashi_->autoModeTime <= 0) TouchManager::sigUp.add(this, &TalkView::onTap);
  texts_ = TalkText::split(firstText_, last_);
  typeNextPage(true);
}

void TalkView::keepOnScreen() {
  constexpr double Margin = 6;
  double limit = Director::runningScene().as<MuseumScriptScene>()
                     ? LayoutConst::SCREEN_WIDTH
                     : ScreenResolutionUtil::getMainScreenRect().right() - Margin;
  double meant = fukidashi_->x() - shift_;
  double shift = std::clamp(meant, Margin, limit - TalkFukidashi::WIDTH) - meant;
  double by = shift - std::exchange(shift_, shift);
  fukidashi_->setX(fukidashi_->x() + by);
  fukidashi_->tail()->setX(fukidashi_->tail()->x() - by);
}

void TalkView::onTap() {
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
  Clock::stop(std::exchange(pageTurn_, 0));
  TalkText::Page page = std::move(texts_.front());
  texts_.pop_front();
  auto rest = onNewPage ? fukidashi_->refresh(page.units) : fukidashi_->addText(page.units);
  if (!rest.empty()) {
    if (page.endsWithBreak || texts_.empty()) texts_.push_front({{}, page.endsWithBreak});
    auto& next = texts_.front().units;
    next.insert(next.begin(), rest.begin(), rest.end());
  }
  fukidashi_->hasNextPage = !texts_.empty();
}

void TalkView::addText(const QString& text, bool unclose, bool autoRemove) {
  if (fukidashi_->isComplete()) return append(text, unclose, autoRemove);
  ++toAppend_;
  fukidashi_->sigCompleteShowText.addOnce(this, [=, this] {
    Director::delayCall(this, 0.05, [=, this] {
      --toAppend_;
      append(text, unclose, autoRemove);
    });
  });
}

void TalkView::append(const QString& text, bool unclose, bool autoRemove) {
  texts_ = TalkText::split(text, last_);
  fukidashi_->unclose = unclose;
  fukidashi_->autoRemove = autoRemove;
  typeNextPage(false);
}

void TalkView::dispose() {
  fukidashi_->removeFromParent();
  fukidashi_->dispose();
  MSprite::dispose();
}
