#pragma once

#include "model/PerRun.h"
#include "scenes/deco/modes/ChoiceItemMode.h"

/// The party room's editor at rest, with the steps of the party tutorial.
class GuestRoomChoiceItemMode : public ChoiceItemMode {
 public:
  // Since the game was started.
  static inline PerRun<bool> placeEventItemWhenTutorial, alreadyShowMessage;

  void enterMode() override;

 protected:
  void onTouchDecoItemSprite(const Ref<DecoItemSprite>& sprite) override;
  const ClassInfo& layoutDecoItemModeClass() const override;
};
