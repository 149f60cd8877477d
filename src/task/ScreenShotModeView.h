#pragma once

#include "platform/art/View.h"
#include "platform/display/Bitmap.h"
#include "zel/ui/component/TmButton.h"

/// A photo that was just taken, with what the player can do with it. It makes room for a banner at
/// the top, also for one that comes later, and fits a window that has become narrower.
class ScreenShotModeView : public ViewOf<ScreenShotModeView> {
 public:
  static constexpr auto File = "ui/screen_shot.svg";

  /// With the contest there are three short buttons in place of two long ones.
  explicit ScreenShotModeView(Ref<Pixels> photo = nullptr, bool withContest = false)
      : preview_(make<Bitmap>(std::move(photo))), withContest_(withContest) {}

  Part<TmButton> btnSave{this, "btnSave"}, btnShare{this, "btnShare"};
  Part<TmButton> btnSaveShort{this, "btnSaveShort"}, btnShareShort{this, "btnShareShort"};
  Part<TmButton> btnContest{this, "btnContest"}, closeBtn{this, "closeBtn"};

 protected:
  void setUp() override;

 private:
  void layOut();
  void framePreview();

  Part<Node> paper_{this, "paper"};
  Ref<Bitmap> preview_;
  bool withContest_;
  double banner_ = 0;  // for which there is room
};
