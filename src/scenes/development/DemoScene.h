#pragma once

#include "zel/core/Scene.h"

class Clip;
class DemoView;

/// For those who build the game: two meadows, by day and in the evening, that one pushes, pops and
/// replaces. The creature runs as long as its meadow is in front. Here one also sees what all
/// screens share: the looks of buttons, the busy screen, a banner, and what becomes of the game
/// after half an hour in the background.
class DemoScene : public Scene {
 public:
  explicit DemoScene(bool isEvening = false) : isEvening_(isEvening) {}

 protected:
  void initialize() override;

 private:
  void addRunner();
  void run();
  void listen();
  void callSlowly();

  const bool isEvening_;
  Ref<DemoView> view_;
  Ref<Container> runner_;
};
