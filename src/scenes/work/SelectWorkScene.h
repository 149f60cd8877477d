#pragma once

#include "zel/core/Scene.h"

class CareMeters;
class ScheduleWindow;
class SelectWorkSceneView;
class WorkButton;
class WorkInfo;
class WorkInfoPanel;

/// The jobs that are open or open within a day, the untried and the latest first. It pops all
/// screens down to the home, with a `ChoicedWork` or null; with a badge the choice of companions
/// comes in between.
class SelectWorkScene : public Scene {
 public:
  static constexpr int BUTTON_NUM = 15;

  SelectWorkScene();
  ~SelectWorkScene() override;

  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  void initialize() override;

 private:
  void addButtons();
  void addCampaignBanner();
  void showPage(int page);
  void refreshInfoView(const Ref<WorkInfo>& job);
  void showSchedule();
  void showMaterials();
  void recoverFatigue();
  void onGoWork();

  std::vector<Ref<WorkInfo>> jobs_;
  Ref<WorkInfo> selected_;
  int page_ = 0;
  Ref<SelectWorkSceneView> view_;
  Ref<CareMeters> meters_;
  Ref<WorkInfoPanel> info_;
  std::vector<Ref<WorkButton>> buttons_;
  Ref<ScheduleWindow> schedule_;
  Ref<Node> finger_;  // of the tutorial
};
