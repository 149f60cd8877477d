#pragma once

#include "zel/core/Scene.h"

class Chara;
class Loader;
class WatchClothesSceneView;

/// Shows a clip of the package as the creature, pose by pose, and tells which poses it lacks.
class WatchClothesScene : public Scene {
 public:
  explicit WatchClothesScene(QString file);
  ~WatchClothesScene() override;

  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  void initialize() override;
  void finalize() override;

 private:
  void show(const Ref<Loader>& loader);
  void checkPoses();

  const QString file_;
  Ref<WatchClothesSceneView> view_;
  Ref<Chara> chara_;
  bool isDark_ = false;
};
