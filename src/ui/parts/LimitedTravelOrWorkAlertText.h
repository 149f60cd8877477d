#pragma once

#include "model/activity/Travel.h"
#include "model/activity/Work.h"
#include "zel/display/MSprite.h"

/// Says until when, or from when, a job or an outing is open that isn't always.
class LimitedTravelOrWorkAlertText : public MSprite {
 public:
  /// The texts stand at its right end. Longer ones shrink: the title's logo is beside them.
  static constexpr double FIELD_WIDTH = 160;

  explicit LimitedTravelOrWorkAlertText(const TravelInfo& info)
      : name_(info.name), durations_(info.durations) {}
  explicit LimitedTravelOrWorkAlertText(const WorkInfo& info)
      : name_(info.name), durations_(info.durations), workId_(info.id) {}

  /// On the stage, with its icon in place.
  Signal<> sigReady;

 protected:
  void setUp() override;
  void onAddedToStage() override;

 private:
  void addIcon();

  QString name_;
  Durations durations_;
  int workId_ = WorkInfo::ID_NO_WORK;
  double textWidth_ = 0;
  bool begun_ = false;
};
