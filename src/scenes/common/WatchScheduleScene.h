#pragma once

#include "model/Duration.h"
#include "zel/core/Scene.h"

class WatchScheduleSceneView;

/// All times to come at which a job or an outing is open, day by day.
class WatchScheduleScene : public Scene {
 public:
  static constexpr int DAY_PER_PAGE = 4;

  WatchScheduleScene(QString title, Durations durations);
  ~WatchScheduleScene() override;

  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  void initialize() override;

 private:
  void showPage(int page);

  QString title_;
  Durations durations_;
  std::vector<std::vector<Duration>> days_;
  Ref<WatchScheduleSceneView> view_;
  int page_ = 0;
};
