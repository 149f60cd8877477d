#pragma once

#include "scenes/atelier/AtelierScene.h"

/// One state of the atelier's screen. All that a mode has registered in its own name ends when it
/// is left: its buttons, timers and touch guard, and the answers to its questions. It may be
/// entered again.
class AtelierMode : public Object {
 public:
  virtual void enterMode() = 0;
  void leave() {
    exitMode();
    if (panel_) {
      panel_->removeFromParent();
      std::exchange(panel_, nullptr)->dispose();
    }
    dropCallbacks();
  }

  /// The end of a making must not interrupt it.
  virtual bool isBusy() const { return false; }

 protected:
  explicit AtelierMode(AtelierScene& scene) : scene_(scene) {}
  virtual void exitMode() {}

  AtelierSceneView& view() const { return scene_.view(); }
  /// The mode's own view, which goes when the mode is left.
  template <class Panel>
  Ref<Panel> showPanel(const Ref<Panel>& panel) {
    panel_ = view().modeLayer->addChild(panel);
    return panel;
  }

  AtelierScene& scene_;

 private:
  Ref<Node> panel_;
};
