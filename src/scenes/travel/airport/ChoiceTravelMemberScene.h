#pragma once

#include "scenes/travel/ChoicedTravel.h"
#include "zel/core/Scene.h"

class ChoiceTravelMemberSceneView;
class CompanionChoice;

/// Who comes along: two slots that are filled by chance, friends first, and that the player may
/// fill otherwise. Its data are a `ChoicedTravel`, which it pops when he is content; else null.
class ChoiceTravelMemberScene : public Scene {
 public:
  ChoiceTravelMemberScene();
  ~ChoiceTravelMemberScene() override;

  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  void initialize() override;

 private:
  void drawSlot(int slot);
  void openPicker(int slot);
  void leave(const Value& result);

  Ref<ChoicedTravel> record_;
  Ref<CompanionChoice> choice_;
  Ref<ChoiceTravelMemberSceneView> view_;
  bool isLeaving_ = false;
};
