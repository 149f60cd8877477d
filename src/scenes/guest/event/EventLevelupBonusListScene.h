#pragma once

#include "zel/core/Scene.h"

class UIList;

/// The levels of the party event from 2 on. A tap on one shows what it brings.
class EventLevelupBonusListScene : public Scene {
 public:
  EventLevelupBonusListScene();
  ~EventLevelupBonusListScene() override;

  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  void initialize() override;
  void finalize() override;

 private:
  void showLevels();
  void showBonuses();
  void closeBonuses();

  Ref<Container> listContainer_;
  Ref<UIList> list_;
  Ref<Node> window_;
};
