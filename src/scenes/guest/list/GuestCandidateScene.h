#pragma once

#include "scenes/guest/list/LongButtonGuestListScene.h"

/// Who might come to the party room as it is laid out. Without a status nobody does.
class GuestCandidateScene : public LongButtonGuestListScene {
 public:
  explicit GuestCandidateScene(const Ref<GuestRoomStatus>& status);

 protected:
  Heading heading() const override;
  double getVisitRate(const Guest& guest) const override;
};
