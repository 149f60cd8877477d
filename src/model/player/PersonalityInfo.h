#pragma once

#include "platform/base/Record.h"

/// A character that a creature may have.
class PersonalityInfo : public Object {
 public:
  int id = 0;
  QString name;    // what `UserData::personality` holds
  QString nameJp;  // what the player reads
  FIELDS(id, name, nameJp)
};

/// Talk scripts name characters by number.
class PersonalityIds {
 public:
  PersonalityIds() = delete;

  /// No text for an unknown number.
  static QString getName(int id);
};
