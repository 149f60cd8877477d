#pragma once

#include "model/guest/Guest.h"
#include "platform/files/Files.h"

/// When something fits a guest, and how likely it then is to be drawn.
struct AbstractGuestItemCandidate {
  static constexpr int ANY = -1;

  int eventId = ANY;
  int weight = 0;
  int levelMoreThan = 0, levelLessThan = 0;  // both included
  int clearWishId = 0, notClearWishId = 0;   // not looked at
  int otherGuestId = ANY, otherGuestLevel = 0;
  int clothesId = ANY;
  FIELDS(eventId, weight, levelMoreThan, levelLessThan, clearWishId, notClearWishId, otherGuestId,
         otherGuestLevel, clothesId)

  bool testCondition(const Guest& guest) const;
};

/// A talk in the guest's own room; its path without the ending.
struct GuestScriptCandidate : AbstractGuestItemCandidate {
  QString script;
  MORE_FIELDS(AbstractGuestItemCandidate, script)
};

/// A line that takes the place of a variable.
struct GuestSerifCandidate : AbstractGuestItemCandidate {
  QString text;
  MORE_FIELDS(AbstractGuestItemCandidate, text)
};

/// What one guest may say and do. All guests' are in one file that came from the content server;
/// only the asked one's part of it is read.
struct GuestScriptInfo {
  int guestId = 0;
  std::vector<GuestScriptCandidate> scriptCandidates;
  std::map<QString, std::vector<GuestSerifCandidate>> serifCandidates;  // by variable
  FIELDS(guestId, scriptCandidates, serifCandidates)

  static File file() { return Files::caches("testGuestScript"); }
  /// `positions` as `GuestInfo` has them.
  static std::optional<GuestScriptInfo> read(const std::vector<int>& positions);
};
