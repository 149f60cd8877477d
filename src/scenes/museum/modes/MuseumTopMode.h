#pragma once

#include "scenes/museum/modes/MuseumMode.h"
#include "zel/core/Director.h"

/// The curator greets, beside the museum's six buttons.
class MuseumTopMode : public MuseumMode {
 public:
  using MuseumMode::MuseumMode;

  void enterMode() override;
  void exitMode() override;

 protected:
  void setUp() override;

 private:
  void greet();
  void showCerts();
  /// He is silent behind the other screen, and greets anew after it.
  void visit(SceneEgg scene, Value data = {});
};
