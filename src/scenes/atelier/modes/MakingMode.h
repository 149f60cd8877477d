#pragma once

#include "model/activity/MakeItem.h"
#include "scenes/atelier/modes/AtelierMode.h"
#include "util/waiting/WaitSwitch.h"
#include "zel/display/LoadingIconWithDark.h"

class InvisibleActor;
class MakingView;
class OpenBox;
struct PlayResult;

/// What is being made, and when it will be ready. The player may pay to have it now, watch a video
/// to have it sooner, cancel it, or look at recipes meanwhile.
class MakingMode : public AtelierMode {
 public:
  explicit MakingMode(AtelierScene& scene);
  ~MakingMode() override;

  void enterMode() override;
  bool isBusy() const override { return isCancelling_; }

 private:
  void exitMode() override;
  void showEndDate();
  void showPrice();
  void setButtonsEnabled(bool enabled);
  void refreshShortenButton();
  void countDown();

  /// The making may end by itself or on another device, and the question goes with it.
  Future<bool> ask(const QString& question);
  void onCompleteSoon();
  void onCancel();
  /// Leads on when the making has ended or gone. It may also go by a call whose answer was lost.
  void goOn();

  void onShorten();
  void onVideoPlayed(const PlayResult& result);
  void tellShortening(const Future<MakeItem>& call);
  void endShortening();

  Ref<MakingView> panel_;
  Ref<InvisibleActor> restTimeUpdater_;
  Ref<OpenBox> question_;
  QDateTime shownEnd_;
  WaitSwitch<LoadingIconWithDark> busyScreen_;
  bool isCancelling_ = false;
};
