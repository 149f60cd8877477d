#pragma once

#include <QString>

class Guest;

/// Fills in the variables of what characters say.
class TalkTextConverter {
 public:
  TalkTextConverter() = delete;

  /// "$user_name" and "$pomul_name" are those of the room's owner, "$viewer_name" and
  /// "$viewer_pomul_name" the player's own. Players have typed them, so nothing may read markup in
  /// the result. The balloons call it themselves: give them the text as the script has it.
  static QString convert(const QString& text);

  /// Each "%key%" becomes one of the guest's lines for that key. A lone "%" is dropped.
  static QString expandGuestVariables(const QString& text, const Guest& guest);
};
