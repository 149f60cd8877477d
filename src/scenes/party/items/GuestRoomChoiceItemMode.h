#pragma once

#include "scenes/deco/modes/ChoiceItemMode.h"

/// The party room's editor at rest, with the steps of the party tutorial.
class GuestRoomChoiceItemMode : public ChoiceItemMode {
 public:
  // Since the game was started.
  static inline bool placeEventItemWhenTutorial = false, alreadyShowMessage = false;

  void enterMode() override;

 protected:
  void onTouchDecoItemSprite(const Ref<DecoItemSprite>& sprite) override;
  const ClassInfo& layoutDecoItemModeClass() const override;
};
