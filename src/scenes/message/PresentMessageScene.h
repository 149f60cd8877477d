#pragma once

#include "zel/core/Scene.h"

/// The words that go with a present, whose `ItemInfo` is the "item" of its data. It sends nothing
/// itself, but hands back four values: the item, the text (null for a player who may not write),
/// the `StampInfo` or null, and whether he has just agreed to the monitoring.
///
/// Sending goes back by `popSceneNum` scenes: by two, past the picker that pushed it, to whoever
/// pushed the picker. Closing goes back by one, with four nulls.
class PresentMessageScene : public Scene {
 public:
  explicit PresentMessageScene(int popSceneNum = 2) : popSceneNum_(popSceneNum) {}

  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  void initialize() override;

 private:
  int popSceneNum_;
};
