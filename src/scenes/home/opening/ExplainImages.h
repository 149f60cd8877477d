/*
 * Defines the tutorial's sheets, which differ only in drawing and pose. The template reads both
 * from the derived type, so a new sheet needs just File and Pose, and a container named pomul in
 * its drawing.
 */
#pragma once

#include "platform/art/View.h"
#include "scenes/etc/Mascot.h"

/// A sheet that a tutorial slides in until the player taps. The creature stands in it, in its pose.
template <class Self>
class ExplainImage : public ViewOf<Self> {
 protected:
  void setUp() override {
    ViewOf<Self>::setUp();
    // Comes after the base setup, which has to load the drawing before the creature can be placed
    // in its container.
    Mascot::standAt(*pomul, Self::Pose);
  }

 private:
  Part<Container> pomul{this, "pomul"};
};

struct ExplainImageLevelup : ExplainImage<ExplainImageLevelup> {
  static constexpr auto File = "tutorial/levelup.svg", Pose = "yorokobi";
};
struct ExplainImageWork : ExplainImage<ExplainImageWork> {
  static constexpr auto File = "tutorial/work.svg", Pose = "houki";
};
struct ExplainImageCompleteTutorial : ExplainImage<ExplainImageCompleteTutorial> {
  static constexpr auto File = "tutorial/complete.svg", Pose = "banzai";
};
struct ExplainImageDecoExample : ExplainImage<ExplainImageDecoExample> {
  static constexpr auto File = "tutorial/deco_example.svg", Pose = "ukiuki";
};
struct ExplainImageCompleteDecoTutorial : ExplainImage<ExplainImageCompleteDecoTutorial> {
  static constexpr auto File = "tutorial/complete_deco.svg", Pose = "banzai";
};
