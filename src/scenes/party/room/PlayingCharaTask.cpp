/*
 * Plays one guest's part as a chain of short steps, each started by the end of a walk, an action,
 * a delay or a count-up. Waits that go through after() drop their step once the task is complete,
 * so a terminated guest doesn't go on to it. The shared state decides where the chain begins: a
 * guest who has appeared is put at his place, and one already counted up gets his final gauge and
 * no second handover. Gauge, mark and presents go into the scene's hideable layer, so they hide
 * together.
 */
#include "scenes/party/room/PlayingCharaTask.h"

#include "async/Futures.h"
#include "platform/art/Art.h"
#include "scenes/party/play/GuestLevelGuage.h"
#include "scenes/party/result/SatisfiedSpriteCreator.h"
#include "scenes/party/room/GotItemComponent.h"
#include "scenes/party/room/GuestProgress.h"
#include "scenes/party/room/PartyRoomScene.h"
#include "scenes/room/EmotionEffect.h"
#include "script/ScriptRuntime.h"
#include "script/TalkTextConverter.h"
#include "service/PartyService.h"
#include "service/Services.h"
#include "zel/sound/SeAssets.h"
#include "zel/sound/XSoundManager.h"

namespace {

/// Completes when the character's action begins anew, or has stopped at its end.
Future<> endOfRound(Scene& scene, const Ref<Chara>& chara) {
  // The frame number rises during a round, so a frame that isn't above the last one ends it: 29,
  // 30, 1 means a new round, and 30, 30 a stop. The watcher is captured as a plain pointer, since
  // a Ref to itself inside its own function would keep it alive.
  Completer<> over;
  auto watcher = make<InvisibleActor>();
  watcher->setUpdateFunc([&scene, self = watcher.get(), chara, over, seen = 0]() mutable {
    int frame = chara->mc->currentFrame();
    if (frame > std::exchange(seen, frame)) return;
    scene.removeActor(self);
    over.complete();
  });
  scene.addActor(watcher);
  return over.future();
}

}  // namespace

PlayingCharaTask::PlayingCharaTask(Ref<PartyGuest> guest, Ref<Chara> chara, int goalX,
                                   Ref<PlayingPartyCharaState> state, PartyRoomScene& scene,
                                   int delay)
    : guest_(std::move(guest)),
      chara_(std::move(chara)),
      goalX_(goalX),
      state_(std::move(state)),
      scene_(scene),
      delay_(delay) {}

PlayingCharaTask::~PlayingCharaTask() = default;

void PlayingCharaTask::run(const Value&) {
  after(delay_ > 0 ? Futures::delayed(delay_) : AnyFuture(), &PlayingCharaTask::arrive);
}

void PlayingCharaTask::after(const AnyFuture& wait, void (PlayingCharaTask::*step)()) {
  // The test comes when the wait ends, not when it begins, so a terminate() in between is noticed.
  wait.then(this, [this, step] {
    if (!isComplete_) (this->*step)();
  });
}

void PlayingCharaTask::arrive() {
  if (state_->appeared) {
    chara_->setPosition(goalX_, FloorY);
    return takePlace();
  }
  chara_->walkYoko(goalX_);
  // This wait doesn't pass through after(), so terminate() has to take the listener off itself.
  chara_->sigCompleteMove.addOnce(this, &PlayingCharaTask::lookAround);
}

void PlayingCharaTask::lookAround() {
  // Noted on arrival, before he looks around. A player who leaves now and returns finds him at his
  // place.
  state_->appeared = true;
  chara_->setAction("kyorokyoro");
  after(endOfRound(scene_, chara_), &PlayingCharaTask::fallInStep);
}

void PlayingCharaTask::fallInStep() {
  chara_->setAction("stop_front");
  QString action = chara_->getSatsfiedActionName();
  // If another character already plays the action that this guest is about to take up, he waits
  // for the end of its round, so that both move in time. The first match is enough; without one he
  // starts at once.
  for (const Ref<Chara>& other : scene_.roomContainer()->getCharas(chara_)) {
    if (other->currentAction == action)
      return after(endOfRound(scene_, other), &PlayingCharaTask::takePlace);
  }
  takePlace();
}

void PlayingCharaTask::takePlace() {
  if (GuestProgress::isNewcomer(guest_->guestId)) {
    // Placed in uiLayer and not in the hideable container, so a tap on the stage leaves it
    // visible. At the party's scale of 0.85 it sits 238 * 0.85 = 202.3 above the feet, plus its
    // own height.
    auto mark = scene_.uiLayer->addChild(Art::make("party/room/parts.svg#text_new"));
    mark->setName("text_new");
    mark->setPosition(feet().x() - mark->width() / 2 + 8,
                      feet().y() - mark->height() - 238 * chara_->scaleY());
  }
  if (!state_->countuped) return countUp();

  // The gauge starts from the values after the party and is completed with the experience gained,
  // without counting. The presents are already in gotRewardComponent, which showGotReward() filled
  // from the same flag.
  addGauge(GuestProgress::after(*record()))->complete(GuestProgress::changeOf(*record()).exp.add);
  chara_->setAction("%satisfied%");
  addSatisfiedMark();
  finish();
}

void PlayingCharaTask::countUp() {
  isCounting_ = true;
  GuestProgress before = GuestProgress::before(*record());
  // At the maximum there is nothing to count, so he counts as seen right away. The steps below
  // still run, and his presents are handed over.
  state_->countuped = before.isMax;
  Ref<GuestLevelGuage> gauge = addGauge(before);
  gauge->sigLevelup.add(this, [this] {
    chara_->addEmotion(EmotionEffect::ID_KIRAKIRA);
    // Bound to the character and not to the task, so the effect is also removed when the task is
    // gone by then.
    Futures::delayed(2.8).then(chara_.get(), &Chara::removeEmotion);
  });
  sayImpression();
  chara_->setAction("%satisfied%");

  auto count = [this, gauge, before] {
    addSatisfiedMark();
    return before.isMax ? Futures::success()
                        : gauge->countup(GuestProgress::changeOf(*record()).exp.add);
  };
  Future<> counted = Futures::delayed(0.8).chain(this, count);
  // Registered before the next step, so the state is set by the time the first present is handed
  // over.
  counted.then(this, [this] { state_->countuped = true; });
  after(counted, &PlayingCharaTask::giveNextGift);
}

void PlayingCharaTask::giveNextGift() {
  // With two presents this runs three times: twice to hand one over, with 0.4 seconds after each,
  // and once to finish. A guest without presents finishes at once.
  if (giftsGiven_ == guest_->giftCandidates.size()) return finish();
  XSoundManager::playSe(SeAssets::getXSound("sys_mouseover"));
  scene_.gotRewardComponent->addItem(guest_->giftCandidates[giftsGiven_++])
      .chain(this, [] { return Futures::delayed(0.4); })
      .then(this, &PlayingCharaTask::giveNextGift);
}

void PlayingCharaTask::finish() {
  if (!std::exchange(isComplete_, true)) complete();
}

void PlayingCharaTask::terminate() {
  if (std::exchange(isComplete_, true)) return;
  // Once the count-up has begun, the next visit shows its result and lists the presents as given.
  // Before that the flag stays as it was, and the scene plays again.
  state_->countuped |= isCounting_;
  chara_->sigCompleteMove.remove(this, &PlayingCharaTask::lookAround);
  fail({Error::Kind::Cancelled, "terminated"});
}

// What shows around him.

Ref<GuestLevelGuage> PlayingCharaTask::addGauge(const GuestProgress& progress) {
  Ref<GuestLevelGuage> gauge =
      $(make<GuestLevelGuage>(progress.level, progress.value, progress.max, record()))
          .pos(feet().x() - 64, feet().y() - 12 * chara_->scaleY())
          .addTo(scene_.hideableUiContainer());
  if (progress.isMax) gauge->addCtfMax();
  return gauge;
}

void PlayingCharaTask::sayImpression() {
  // A satisfaction of 5 looks up "%impression5%" among this guest's variables.
  QString line = TalkTextConverter::expandGuestVariables(
      "%impression" + QString::number(guest_->satisfied) + "%", *record());
  scene_.scriptRuntime->targetSelector->currentId = chara_->id;
  if (!scene_.showingScreenshot) scene_.scriptRuntime->talkHelper->showSpeakFukidashi(line, 2);
}

void PlayingCharaTask::addSatisfiedMark() {
  constexpr int Overjoyed = 5;
  auto mark = SatisfiedSpriteCreator::create(guest_->satisfied);
  if (!mark) return;
  // The top value is shifted by -2 + 6, so 4 to the right of the centre; the others sit 2 to the
  // left.
  mark->setScale(0.7);
  mark->setPosition(feet().x() - mark->width() / 2 - 2 + (guest_->satisfied == Overjoyed ? 6 : 0),
                    feet().y() + 30 * chara_->scaleY());
  scene_.hideableUiContainer()->addChild(mark);
}

Ref<Guest> PlayingCharaTask::record() const {
  return $party().getGuestById(guest_->guestId);
}

// The character's position is in room units, while gauge and marks are placed in scene units.
QPointF PlayingCharaTask::feet() const {
  return QPointF(chara_->x(), chara_->y()) * LayoutConst::ROOM_OBJECT_SCALE;
}
