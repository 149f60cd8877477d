/*
 * Keeps what a visitor did as a list of words, which the two tests search. One visit can pass both
 * tests or neither, and a repeated word changes nothing.
 */
#pragma once

#include <algorithm>

#include "platform/base/Record.h"

/// One visit to the player's room.
class VisitorHistory : public Object {
 public:
  static constexpr auto ACTION_STROKE = "STROKE";
  static constexpr auto ACTION_PRESENT = "PRESENT";

  QString visitorId;
  QDateTime created;
  std::vector<QString> actions;
  QString keyString;
  FIELDS(visitorId, created, actions, keyString)

  bool isStroke() const { return std::ranges::count(actions, QString(ACTION_STROKE)) > 0; }
  bool isPresent() const { return std::ranges::count(actions, QString(ACTION_PRESENT)) > 0; }
};
