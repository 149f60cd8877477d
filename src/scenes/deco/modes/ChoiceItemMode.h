#pragma once

#include "model/PerRun.h"
#include "scenes/deco/modes/EditorMode.h"

/// The editor at rest. A touch on a piece selects it for placing; a tap beside all pieces puts the
/// top buttons out of the way, or brings them back.
class ChoiceItemMode : public Object, public EditorMode {
 public:
  /// The tutorial's first guide was read, on this visit to the editor.
  static inline PerRun<bool> alreadyShowMessage;

  void enterMode() override;
  /// Drops all callbacks of the mode.
  void exitMode() override;

 protected:
  virtual void onTouchDecoItemSprite(const Ref<DecoItemSprite>& sprite);
  virtual const ClassInfo& layoutDecoItemModeClass() const;

  // The tutorial's guides, for an editor that has a finger.
  Future<> guideToStock(double delay);
  Future<> guideToComplete();

  bool restrictTouchScreen = false;  // taps on the stage are meant for a guide

 private:
  void onTouchScreen();
  void guide();

  bool workingSwitchButtons = false;  // the top buttons are sliding
};
