#pragma once

#include "model/activity/Work.h"
#include "zel/display/TouchButton.h"

class CachedTextField;
class LoaderWrapper;

/// The square in which every list and window shows a job. Under one that isn't on now stands when
/// it begins. Without a job it is an empty square. Its `data` is the job.
class WorkButton : public TouchButton {
 public:
  explicit WorkButton(Ref<WorkInfo> workInfo, int size = 100, double paddingWidth = 10,
                      double paddingHeight = 10, bool noShowLimited = false);
  ~WorkButton() override;
  /// Only to be looked at: it has no caption and takes no touches.
  static Ref<Node> createPicture(const Ref<WorkInfo>& workInfo, int size);

  const Ref<WorkInfo>& workInfo() const { return work_; }
  void replaceItem(const Ref<WorkInfo>& workInfo);

  /// A job that isn't on now never shows the mark.
  bool isNew() const { return isNew_; }
  void setIsNew(bool isNew);

  const bool noShowCTFLimited;
  /// When it begins; empty for one that is on.
  static QString limitedCaption(const WorkInfo& work);

  void addTouchArea() override;
  void dispose() override;

 protected:
  void setUp() override;

 private:
  void refreshCaption();

  Ref<WorkInfo> work_;
  int size_;
  Ref<Container> cell_;
  Ref<LoaderWrapper> icon_;
  Ref<CachedTextField> caption_;
  Ref<Node> newMark_;
  bool isNew_ = false, noNew_ = false, isPicture_ = false;
};
