#pragma once

#include "model/guest/PartyGuest.h"
#include "scenes/party/room/PlayingPartyState.h"
#include "task/FutureTask.h"

class Chara;
class Guest;
class GuestLevelGuage;
class PartyRoomScene;
struct GuestProgress;

/// One guest's part in a party: he walks in, looks around, says how he likes it while his meter
/// counts up, and hands over his presents. What his state has as seen isn't played again.
class PlayingCharaTask : public FutureTask {
 public:
  static constexpr int FloorY = 315;  // in room units

  PlayingCharaTask(Ref<PartyGuest> guest, Ref<Chara> chara, int goalX,
                   Ref<PlayingPartyCharaState> state, PartyRoomScene& scene, int delay);
  ~PlayingCharaTask() override;

  /// Its future fails at once, and no further step begins. A count-up that has begun counts as
  /// seen.
  void terminate();
  bool isComplete() const { return isComplete_; }

 protected:
  void run(const Value& input) override;

 private:
  /// That step follows, unless the task was terminated meanwhile.
  void after(const AnyFuture& wait, void (PlayingCharaTask::*step)());
  void arrive();
  void lookAround();
  void fallInStep();
  void takePlace();
  void countUp();
  void giveNextGift();
  void finish();

  Ref<GuestLevelGuage> addGauge(const GuestProgress& progress);
  void sayImpression();
  void addSatisfiedMark();
  Ref<Guest> record() const;
  QPointF feet() const;  // in the scene

  Ref<PartyGuest> guest_;
  Ref<Chara> chara_;
  int goalX_;
  Ref<PlayingPartyCharaState> state_;
  PartyRoomScene& scene_;  // with which the task ends
  int delay_;
  size_t giftsGiven_ = 0;
  bool isCounting_ = false, isComplete_ = false;
};
