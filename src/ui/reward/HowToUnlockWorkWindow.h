#pragma once

#include "helper/reward/CertConditionUtil.h"
#include "model/activity/Work.h"
#include "ui/reward/HowToWindow.h"

class HowToUnlockWorkWindowView;

/// Lists what has to be done to open a job, page by page, with a mark on what is done.
class HowToUnlockWorkWindow : public HowToWindow {
 public:
  static constexpr int NUM_PER_PAGE = 8;

  /// Completes when it has been closed.
  static Future<> show(const Ref<Container>& container, const Ref<WorkInfo>& work,
                       std::vector<ConditionDisplayInfo> conditions);

  HowToUnlockWorkWindow(Ref<WorkInfo> work, std::vector<ConditionDisplayInfo> conditions);
  ~HowToUnlockWorkWindow() override;

  /// The row of each, counted through all pages. A button takes the next row, on the same page.
  static std::vector<int> placeRows(const std::vector<ConditionDisplayInfo>& conditions);

 protected:
  void setUp() override;

 private:
  /// It's as high as its rows need; a few leave room for a creature that dreams of the job.
  void fitHeight();
  void showPage(int page);
  void addCondition(int row, const ConditionDisplayInfo& condition);

  Ref<WorkInfo> work_;
  std::vector<ConditionDisplayInfo> conditions_;
  Ref<HowToUnlockWorkWindowView> view_;
  int curPage_ = 0;
};
