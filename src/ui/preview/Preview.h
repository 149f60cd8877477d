#pragma once

#include "zel/display/MSprite.h"

/// Shows one item over the darkened screen. Its opener adds it to the scene, and a tap anywhere but
/// on a button of its own takes it away.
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
