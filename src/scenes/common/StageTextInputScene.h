#pragma once

#include "scenes/common/StageTextInputPanel.h"
#include "zel/core/Scene.h"

/// Lets the player type a text on a screen of its own, and hands it back:
///
///     Director::pushScene(make<StageTextInputScene>(TextInputOptions{.text = name, .limit = 10}),
///                         {}, {this, [this](const Value& text) { rename(text.toText()); }});
class StageTextInputScene : public Scene {
 public:
  explicit StageTextInputScene(TextInputOptions options) : options_(std::move(options)) {}

  bool globalTabEnabled() const override { return false; }
  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  void initialize() override;
  void finalize() override;

 private:
  TextInputOptions options_;
  Ref<StageTextInputPanel> panel_;
};
