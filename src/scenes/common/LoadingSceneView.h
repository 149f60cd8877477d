#pragma once

#include "platform/art/View.h"
#include "platform/clip/Clip.h"
#include "ui/component/Meter.h"

class Tween;

/// The pomul on its way: it walks as far as the gauge has come.
class LoadingSceneView : public ViewOf<LoadingSceneView> {
 public:
  static constexpr auto File = "ui/loading.svg";

  Part<Meter> meter{this, "meter"};

  void walkTo(int percent);

 protected:
  void setUp() override;

 private:
  Ref<Clip> pomul_;
  Ref<Tween> walk_;
};
