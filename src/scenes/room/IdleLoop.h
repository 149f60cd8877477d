#pragma once

#include <functional>

#include "async/Future.h"

class CharaRoomScene;
class Script;

/// Keeps a room's creature busy, with one idle script after the other. Any other script may cut in;
/// when that has ended the loop goes on by itself. Whoever clears the runtime's listeners ends it
/// until the next `start`. The room keeps it.
class IdleLoop : public Object {
 public:
  using Load = std::function<Future<Ref<Script>>()>;

  IdleLoop(CharaRoomScene* room, Load load) : room_(room), load_(std::move(load)) {}

  /// With the script that was paused, or else with a new one.
  void start();
  void pause();

 private:
  void loadNext();
  void play(const Ref<Script>& script);
  void awaitEnd();
  void sendOthersAway();

  CharaRoomScene* room_;
  Load load_;
  bool isOn_ = false;
  bool isLoading_ = false;
};
