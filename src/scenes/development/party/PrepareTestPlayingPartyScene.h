#pragma once

#include "scenes/development/DevelopmentListScene.h"

class PartyEventInfo;
class PartyEventNameInfo;
class PartyGuest;

/// Sets up a party of the event that the player looked at last, or else of the newest one, to see
/// its script: the party's name, how many guests come, and how they like it. The party room is
/// dressed for it on this device alone, and is as before when the test is closed.
class PrepareTestPlayingPartyScene : public DevelopmentListScene {
 public:
  PrepareTestPlayingPartyScene()
      : DevelopmentListScene(
            MainArea, {"root_list", "party_name_list", "guest_num_list", "satisfied_list"}) {}

  /// Loads the party data first.
  static void open();
  /// For the first three, each with 1000 K-money as his present.
  static std::vector<Ref<PartyGuest>> createPartyGuests(const std::vector<int>& guestIds,
                                                        int satisfied);

 protected:
  void fillLists() override;

 private:
  void fillRoot();
  Row choice(const QString& label, int& setting, int value);
  void fillNumbers(int page, int& setting, int most);
  void startTest();
};
