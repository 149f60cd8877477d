#pragma once

#include "platform/base/Record.h"

/// Bounds on a number, both included.
struct ConditionRange {
  static constexpr int OPEN = -1;

  int lessThan = OPEN, moreThan = OPEN;
  FIELDS(lessThan, moreThan)

  bool isValid() const { return lessThan != OPEN || moreThan != OPEN; }
};

/// On the room's total of the event's theme.
struct RoomPointRange : ConditionRange {};
/// On its total of another parameter.
struct ParameterRange : ConditionRange {
  QString key;
  MORE_FIELDS(ConditionRange, key)
};
/// On how many things with that tag it holds.
struct TagRange : ConditionRange {
  QString tag;
  MORE_FIELDS(ConditionRange, tag)
};
/// On how many of that item it holds.
struct ItemRange : ConditionRange {
  int itemInfoId = 0;
  MORE_FIELDS(ConditionRange, itemInfoId)
};

/// What a room must be like for its party to earn a name. The server judges; the game only shows
/// it.
struct Condition {
  RoomPointRange roomPoint;
  std::vector<ParameterRange> parameters;
  std::vector<TagRange> tags;
  std::vector<ItemRange> items;
  FIELDS(roomPoint, parameters, tags, items)
};
