#pragma once

#include "scenes/common/StageTextInputPanel.h"
#include "zel/display/MSprite.h"

/// Lets the player type a text over the running scene, which stays as it is. Add it to a layer; it
/// leaves by itself.
class StageTextInpuComponent : public MSprite {
 public:
  explicit StageTextInpuComponent(TextInputOptions options) : options_(std::move(options)) {}

  Signal<QString> sigComplete;  // once, just before it leaves

 protected:
  void setUp() override;
  void onAddedToStage() override;
  void onRemovedFromStage() override;

 private:
  TextInputOptions options_;
  Ref<StageTextInputPanel> panel_;
};
