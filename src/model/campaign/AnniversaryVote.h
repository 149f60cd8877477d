#pragma once

#include "platform/base/Record.h"

/// A player's answers to the questions at the game's tenth anniversary.
class AnniversaryVote : public Object {
 public:
  ValueList favoriteItems;
  QString favoriteItemReason;
  ValueList memorableEvents;
  QString memorableEventReason;
  QString desiredItem, revivalEvent, messageToDev;
  FIELDS(favoriteItems, favoriteItemReason, memorableEvents, memorableEventReason, desiredItem,
         revivalEvent, messageToDev)
};
