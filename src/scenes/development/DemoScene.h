#pragma once

#include "zel/core/Scene.h"

class Chara;
class DemoView;
class Loader;

/// For those who build the game: two meadows, by day and in the evening, that one pushes, pops and
/// replaces. The creature runs as long as its meadow is in front. Here one also sees what all
/// screens share: the looks of buttons, the busy screen, a banner, and what becomes of the game
/// after half an hour in the background. The day fills a wide screen, and the evening has its
/// picture beside it.
class DemoScene : public Scene {
 public:
  explicit DemoScene(bool isEvening = false) : isEvening_(isEvening) {}

  bool isSupportedWideScreen() const override { return !isEvening_; }

 protected:
  void initialize() override;
  void finalize() override;

 private:
  void addChara(const Ref<Loader>& loader);
  void run();
  void showTime();
  void listen();
  void callSlowly();

  const bool isEvening_;
  Ref<DemoView> view_;
  Ref<Chara> chara_;
};
