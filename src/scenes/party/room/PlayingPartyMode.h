#pragma once

#include "platform/art/View.h"
#include "scenes/party/room/PartyRoomMode.h"
#include "zel/ui/component/TmButton.h"

class PlayingCharaTask;

/// The minute of a party: the hosts stand at the left, and three guests come in one by one. A room
/// that is opened meanwhile goes on where the clock stands.
class PlayingPartyMode : public ViewOf<PlayingPartyMode>, public PartyRoomMode {
 public:
  static constexpr auto File = "party/room/playing.svg";
  static constexpr int PartySeconds = 60;

  PlayingPartyMode();
  ~PlayingPartyMode() override;

  void enterMode() override;
  void exitMode() override;

  struct Arrival {
    bool appeared;  // he stands there without walking in
    int delay;      // in seconds from now
    bool operator==(const Arrival&) const = default;
  };
  /// Of the guest at that place, so many seconds into the party.
  static Arrival arrivalOf(int index, double elapsed);

 protected:
  void setUp() override;

 private:
  void setUpParty();
  void onStageTap();
  void onCamera();

  Part<TmButton> btnCamera{this, "btnCamera"};
  bool isFirstEntry_ = true;
  std::vector<Ref<PlayingCharaTask>> tasks_;
};
