/*
 * Opens, extends and closes the talk window and the small balloons, and places them by the head of
 * the current target. The window is shared by all targets, while balloons are kept in a map by
 * target id, so a change of target decides which balloon the next call reaches. Both can leave the
 * stage by themselves; one without a parent therefore counts as closed, and the next words get a
 * new one.
 */
#include "script/TalkHelper.h"

#include "scenes/room/Chara.h"
#include "scenes/room/RoomContainerBase.h"
#include "ui/talk/SpeakFukidashi.h"
#include "ui/talk/TalkView.h"
#include "zel/core/Scene.h"
#include "zel/display/LayoutConst.h"

TalkHelper::TalkHelper(Ref<TargetSelector> targetSelector)
    : targetSelector_(std::move(targetSelector)) {}

TalkHelper::~TalkHelper() = default;

QPointF TalkHelper::head() const {
  constexpr double Far = 1e6;  // scripts may send him anywhere, and places are cut to whole numbers
  Ref<Chara> target = targetSelector_->target();
  QPointF feet = target ? QPointF(target->x(), target->y()) : QPointF(249, 335);
  QPointF top = feet + fukidashiAjudstPoint - QPointF(0, Chara::defaultHeight);
  return QPointF(std::clamp(top.x(), -Far, Far), std::clamp(top.y(), -Far, Far)) *
         LayoutConst::ROOM_OBJECT_SCALE;
}

Ref<Container> TalkHelper::layer() const {
  if (auto own = targetSelector_->scriptExecutableScene()->fukidashiLayer) return own;
  return targetSelector_->scene();
}

Ref<TalkView> TalkHelper::createOrAddView(const QString& text, bool unclose, bool autoRemove,
                                          double autoModeTime) {
  if (talkView_ && talkView_->parent()) {
    talkView_->addText(text, unclose, autoRemove);
    return talkView_;
  }
  disposeTalkView();
  QPoint corner(static_cast<int>(head().x() - 219), static_cast<int>(head().y() - 269));
  talkView_ = make<TalkView>(text, corner.x(), corner.y(), unclose, autoRemove, autoModeTime);
  talkView_->setRoomContainer(targetSelector_->scriptExecutableScene()->roomContainer());
  talkView_->sigSetAction.add(this, [this](const QString& action) {
    if (Ref<Chara> target = targetSelector_->target()) target->setAction(action);
  });
  if (Ref<Chara> speaker = targetSelector_->target()) {
    speaker->clearHeadFor(*talkView_->fukidashi());
  }
  return layer()->addChild(talkView_);
}

void TalkHelper::removeTalkFukidashi() {
  // The local reference keeps the window alive in case its removal leads to `disposeTalkView`,
  // which empties the field.
  if (Ref<TalkView> view = talkView_) view->removeFromParent();
  disposeTalkView();
}

void TalkHelper::disposeTalkView() {
  if (auto view = std::exchange(talkView_, nullptr)) view->dispose();
}

/// A balloon that has left the stage is over, also when it left with its scene.
Ref<SpeakFukidashi> TalkHelper::shownBalloon() const {
  auto slot = speakFukidashis_.find(targetId());
  return slot != speakFukidashis_.end() && slot->second->parent() ? slot->second : nullptr;
}

Ref<SpeakFukidashi> TalkHelper::showSpeakFukidashi(const QString& text, double life) {
  constexpr double OpenWidth = 400, Margin = 6;
  // Written this way round so that not-a-number becomes 0 too, as a negative life does.
  if (!(life > 0)) life = 0;
  if (auto open = shownBalloon(); open && open->unclose()) {
    open->addText(text, life);
    return open;
  }
  removeSpeakFukidashi();

  auto balloon = make<SpeakFukidashi>(text, life, life > 0 ? 0 : OpenWidth);
  balloon->setRoomContainer(targetSelector_->scriptExecutableScene()->roomContainer());
  balloon->setRoomX(head().x() - balloon->width() / 2 + 4);
  balloon->setY(head().y() - balloon->height() + 10);

  // Sticking out by 30.5 on the right gives a shift of -30, and an x of -20 on the left gives 26,
  // which ends at 6. The right side goes first. The tail moves the opposite way, so that it still
  // points at the head.
  double overlap = balloon->x() + balloon->width() - (LayoutConst::MAIN_SCREEN_WIDTH - Margin);
  double shift = std::trunc(overlap >= 0 ? -overlap : std::max(Margin - balloon->x(), 0.0));
  balloon->setX(balloon->x() + shift);
  balloon->tail()->setX(balloon->tail()->x() - shift);

  if (Ref<Chara> speaker = targetSelector_->target()) speaker->clearHeadFor(*balloon);
  speakFukidashis_[targetId()] = layer()->addChild(balloon);
  balloon->sigRemovedFromStage().addOnce(this, [this, left = balloon.get()] {
    // Found by the balloon and not by the target id, as the target may have changed and a newer
    // balloon may hold the slot by then.
    std::erase_if(speakFukidashis_, [&](const auto& slot) { return slot.second == left; });
  });
  return balloon;
}

Ref<SpeakFukidashi> TalkHelper::showOrAddSpeakFukidashi(const QString& text, double life) {
  Ref<SpeakFukidashi> balloon = shownBalloon();
  if (!balloon) return showSpeakFukidashi(text, life);
  balloon->addText(text, life);
  return balloon;
}

void TalkHelper::removeSpeakFukidashi() {
  // Taken out of the map before it leaves the stage, as the listener set in `showSpeakFukidashi`
  // erases from the same map; the extracted slot still holds the balloon for `dispose`.
  auto slot = speakFukidashis_.extract(targetId());
  if (slot.empty()) return;
  slot.mapped()->removeFromParent();
  slot.mapped()->dispose();
}

void TalkHelper::dispose() {
  disposeTalkView();
  speakFukidashis_.clear();
  Object::dispose();
}
