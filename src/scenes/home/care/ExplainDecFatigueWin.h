#pragma once

#include "zel/display/MSprite.h"

class ExplainDecFatigueWinView;
class MyRoomScene;
class Script;
class Value;
struct PlayResult;

/// Lists the four ways to be rid of fatigue, and plays the one that the player chooses. When that
/// is over, or he closes it, it ends the room's mode, which is to dispose of it.
class ExplainDecFatigueWin : public MSprite {
 public:
  /// The room outlives it.
  explicit ExplainDecFatigueWin(MyRoomScene* home);
  ~ExplainDecFatigueWin() override;

  void refreshIntervalTime();
  void refreshFrinedPoint();

 protected:
  void setUp() override;

 private:
  void addIcons();
  template <class Picker>
  void pick(void (ExplainDecFatigueWin::*use)(const Value&));
  void useFushigi(const Value& choice);
  void bathe(const Value& choice);
  void useFriendPoints();
  void playVideo();
  void onVideo(const PlayResult& result);
  void run(const Ref<Script>& script, bool withHeader);

  MyRoomScene* home_;
  Ref<ExplainDecFatigueWinView> view_;
};
