#pragma once

#include "zel/display/MSprite.h"

/// Shows one item over the darkened screen. Its opener adds it to the scene, and a tap anywhere
/// takes it away; buttons of a priority above 100 keep working.
class Preview : public MSprite {
 public:
  void close();

 protected:
  explicit Preview(double darkness) : darkness_(darkness) {}
  void setUp() override;

  void endLoading() { loadingIcon_->removeFromParent(); }
  void showFailure();

 private:
  double darkness_;
  Ref<Node> loadingIcon_;
};
