#pragma once

#include <deque>

#include "model/PerRun.h"
#include "scenes/party/room/PartyRoomMode.h"

/// The party is over: its result shows, and over that, one after the other, what the guests' new
/// levels bring. The choice of presents follows.
class SimpleGuestResultMode : public Object, public PartyRoomMode {
 public:
  /// The party has ended before the player's eyes; the next entry has a fanfare.
  static inline PerRun<bool> first;

  void enterMode() override;
  void exitMode() override;

 private:
  struct Levelup {
    Ref<Guest> guest;
    int level;
  };

  void announceNext();
  AnyFuture announce(const Levelup& levelup);
  void endAnnouncements();
  void darken();
  void removeDark();
  void onOk();

  std::deque<Levelup> levelups_;
  bool unlockGuestRoom_ = false;
  Ref<Container> dark_;  // above all screens; unlock windows stand in it
};
