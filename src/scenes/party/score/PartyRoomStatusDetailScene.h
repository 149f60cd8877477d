#pragma once

#include "model/guest/GuestRoomStatus.h"
#include "zel/core/Scene.h"

/// All that counts in a party room, and the way to the list of what stands in the saved one.
class PartyRoomStatusDetailScene : public Scene {
 public:
  /// Without a status it shows 0.
  explicit PartyRoomStatusDetailScene(Ref<GuestRoomStatus> status)
      : roomStatus_(std::move(status)) {}

  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  void initialize() override;

 private:
  Ref<GuestRoomStatus> roomStatus_;
};
