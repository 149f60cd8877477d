#pragma once

#include <QString>
#include <vector>

/// The rules of party events that items and guests ask about.
class PartyEventUtil {
 public:
  PartyEventUtil() = delete;

  /// The names of the parameters that count in the present event; none without one.
  static std::vector<QString> getValidParameters() { return {}; }  // To come.
  /// The own parameter of the event at which the player looks; empty without one.
  static QString targetEventParam() { return {}; }  // To come.
};
