#pragma once

#include "model/player/PerPlayer.h"
#include "platform/base/Value.h"
#include "service/RecruitService.h"

class UserData;

/// The notice that a player is writing. It begins with the usual wishes.
struct RecruitDraft {
  int period = 7;  // days
  int level = 10;  // so many above and below the player's; 0 for all
  int strokeFrequency = Recruit::OnceADay;
  int num = Recruit::NO_LIMIT;
  QString message = "";
};

/// What the pages of the board share: the notice that the player is writing, and the words for it.
class RecruitHelper {
 public:
  RecruitHelper() = delete;

  /// It outlives its pages, until it has been posted.
  static inline PerPlayer<RecruitDraft> draft;

  // What he can choose from: rows of "label" and "value".

  static ValueList levelItems();
  static ValueList nademawariTimes();
  static ValueList periodTimes();
  /// As many as he has room for.
  static ValueList createNumLabels();
  static int roomForFriends();

  static QString createLevelText(int level);
  static QString createPeriodText(int day) { return QString::number(day) + "日間"; }
  static QString createStrokeFrequencyText(int value);
  static QString createNumText(int value);
  /// A poster's level and friends, with the `colon` after each caption.
  static QString createPosterText(const UserData& poster, const QString& colon);
  /// Without the carriage returns after the second.
  static QString trimLineBreaks(const QString& text);
};
