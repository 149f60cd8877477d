#pragma once

#include "scenes/home/MiniKurageManager.h"
#include "scenes/home/ViewerInfoHeader.h"
#include "scenes/room/CharaRoomScene.h"
#include "ui/guide/TutorialFingerRight.h"

class IdleLoop;

/// The player's own room. It plays what its loading screen has queued, and then rests in
/// `FreeMode`, from which a tap leads to the care menu.
class MyRoomScene : public CharaRoomScene {
 public:
  MyRoomScene();
  ~MyRoomScene() override;

  // Each change of mode shows or hides these two, as the mode says. A script may do so in between.
  Ref<ViewerInfoHeader> header;
  Ref<MiniKurageManager> kurageManager;
  Ref<IdleLoop> idleLoop;

  void changeMode(const Ref<RoomMode>& mode) override;

  // Each moves a meter to the value that it has noted, and shows the amount.
  void refreshHungry(int add);
  void refreshClean(int add);
  void refreshFatigue(int add);
  void refreshHappy(int add);
  void refreshTolmi(int add);

  // The header alone.
  void refreshFatigueWithCurValue(int current);
  void refreshTolmiCounter();  // what it was told last
  void refreshMile();          // these two as the player's record has them
  void refreshFriendPoint();

  /// Once in each room, unless it's forced.
  void showBeginnerNavi(bool forced = false);
  /// The room is at rest. When the record has shown that it's out of date, it's entered anew; and on
  /// another day, the game.
  void catchUp();

 protected:
  void initialize() override;
  void finalize() override;
  void onActive(const ClassInfo* previous) override;
  void onDeactive(const ClassInfo* next) override;
  Ref<RoomMode> choiceFirstHomeMode() override { return choiceWaitingOrIdleMode(); }
  Ref<RoomMode> idleMode() override;

 private:
  void avoidBanner();
  void removeFingers();
  void addDevelopersAids();
  void listenForFilmingKeys();

  Ref<TutorialFingerRight>
      finger_;  // points at the friends, while the operator's creature waits for a visit
  bool alreadyShowBeginnerNavi_ = false;
  bool isOutdated_ = false;  // by what the server did without an answer
};
