#pragma once

#include <QDateTime>

#include "async/Future.h"

class ClassInfo;
class PartyEventInfo;

/// An event that is over and in which the player took part.
struct PastEvent {
  /// The parties, latest first, and then the valentine event. Fails when either can't be looked up.
  static Future<std::vector<PastEvent>> getPastEvents();

  QString name;
  QDateTime startDate, endDate;             // the end lies within its last day
  const ClassInfo* topPageClass = nullptr;  // none for a party
  Ref<PartyEventInfo> info;                 // for a party alone

  bool isOutOfDate() const;
  bool isPartyEvent() const { return static_cast<bool>(info); }
};
