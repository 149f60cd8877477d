#pragma once

#include "zel/core/Scene.h"

/// Asks whether the player wants to keep the room that he is editing, or bring a kept one back.
class LayoutSavingTopScene : public Scene {
 public:
  explicit LayoutSavingTopScene(bool isPartyRoom = false) : isPartyRoom_(isPartyRoom) {}
  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  void initialize() override;

 private:
  bool isPartyRoom_;
};
