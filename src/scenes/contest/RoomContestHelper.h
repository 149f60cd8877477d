#pragma once

#include "async/Future.h"
#include "model/Master.h"

class Pixels;
class RoomPhoto;

/// The rules of the contest of photos of rooms. Days are those of Japan, by the game's clock.
class RoomContestHelper {
 public:
  RoomContestHelper() = delete;

  static constexpr auto HAS_ENDED = "既にこのコンテストは終了しました";
  /// The photo that a link into the game asked for; empty for none.
  static inline PerProgram<QString> showPhotoKeyString;

  static bool isInPeriod() { return Master::getCurrentRoomContest() != nullptr; }
  /// There are too few photos yet for a ranking or an appraisal.
  static bool isFirstDayOrSecondDay();
  /// The player should be reminded of the present for looking at photos.
  static bool isNeedShowPopup();
  /// He hasn't had that present in this contest.
  static bool isNeedBonusExplain();
  /// Those of the running contest.
  static std::vector<Ref<CertInfo>> getCerts();

  static QString getUserName(const RoomPhoto& photo);
  static QString getDateText(const RoomPhoto& photo);
  static QString createDuringText(const RoomContest& contest);
  /// The title, for a place that has one line.
  static QString titleLine(const RoomPhoto& photo);

  /// Completes when the player is back. Without a picture he is told that it can't be done.
  static Future<> pushShareScene(const Ref<RoomPhoto>& photo, const Ref<Pixels>& picture,
                                 bool isOwn);
};
