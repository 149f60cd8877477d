#pragma once

#include "platform/display/Container.h"

class Chara;
class V2018GuestInfo;

/// A valentine guest who stands in a window, with his feet at the origin. He appears when his clip
/// has come, and not at all when it doesn't or when this has been disposed of.
class GuestFigure : public Container {
 public:
  /// `inPose`: he does what he is known for.
  GuestFigure(const V2018GuestInfo& guest, double scale, bool inPose = false);
  ~GuestFigure() override;

  void dispose() override;

 protected:
  void setUp() override;

 private:
  QString charaSwf_;
  double scale_;
  bool inPose_;
  Ref<Chara> chara_;
};
