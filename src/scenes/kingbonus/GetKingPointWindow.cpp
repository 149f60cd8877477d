/*
 * Counts from the old number of points to the new, one at a time, with a timer that calls
 * countUpUntilLevelup again. When the count reaches the next tier the timer is not renewed; the
 * announcement opens over this window, and its closing moves the tiers on and resumes the count.
 * OK works only once the goal is reached.
 */
#include "scenes/kingbonus/GetKingPointWindow.h"

#include "async/Futures.h"
#include "model/Master.h"
#include "model/player/UserData.h"
#include "scenes/kingbonus/DropLayer.h"
#include "scenes/kingbonus/GetKingBonusWindow.h"
#include "scenes/kingbonus/KingBonusUtil.h"

Future<> GetKingPointWindow::showIfNeed(const ChangeValue& change, const Ref<KingBonus>& kingBonus,
                                        const Ref<Container>& container, double offsetX) {
  if (!change.isChanged()) return AnyFuture().withoutValue();
  auto window = make<GetKingPointWindow>();
  window->curPoint_ = change.prev;
  window->goalPoint_ = change.prev + change.add;
  window->offsetX_ = offsetX;
  window->addKingPoint->setValue("+" + QString::number(change.add));
  window->tfBonusExplain->set(&TextStyle::shrink, true);
  window->refresh(kingBonus ? kingBonus : UserData::viewer()->kingBonus());
  window->showCount();
  window->btnOk->setEnabled(false);
  auto layer = DropLayer::open(container, window, {.offsetX = offsetX});
  // Sliding in makes the window touchable, so the button's touch area is taken away after the
  // arrival. The end of the count gives it back.
  layer->arrived()
      .then(window.get(), [button = window->btnOk.get()] { button->removeTouchArea(); })
      .chain(window.get(), [] { return Futures::delayed(0.5); })
      .then(window.get(), &GetKingPointWindow::countUpUntilLevelup);
  return layer->closeOn(*window->btnOk);
}

void GetKingPointWindow::refresh(const Ref<KingBonus>& held) {
  curBonus_ = held;
  // Without a tier in hand, the next one is found by the points instead.
  nextBonus_ = held ? Master::getNextKingBonusByBonus(held) : Master::getNextKingBonus(curPoint_);
  tfBonusExplain->setText(KingBonusUtil::getBonusText(curBonus_, nextBonus_));
}

void GetKingPointWindow::showCount() {
  tfCurPoint->setText(QString::number(curPoint_) + " / " +
                      (nextBonus_ ? QString::number(nextBonus_->point) : "-"));
}

void GetKingPointWindow::countUpUntilLevelup() {
  // Asked before the goal, so a tier reached by the very last point is announced too. From 8 with
  // 4 more and a tier at 10, it counts to 10, announces, then goes on to 12.
  if (nextBonus_ && curPoint_ >= nextBonus_->point) return announceLevelup();
  if (curPoint_ >= goalPoint_) {
    btnOk->setEnabled(true);
    btnOk->refreshTouchArea();
    return;
  }
  ++curPoint_;
  showCount();
  Futures::delayed(0.05).then(this, &GetKingPointWindow::countUpUntilLevelup);
}

void GetKingPointWindow::announceLevelup() {
  GetKingBonusWindow::show(curPoint_, curBonus_, nextBonus_, parent()->parent(), offsetX_)
      .then(this, [this] {
        // A copy, since refresh assigns nextBonus_ while its parameter would still refer to it.
        refresh(Ref(nextBonus_));
        countUpUntilLevelup();
      });
}
