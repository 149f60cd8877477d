#pragma once

#include "async/Future.h"
#include "zel/display/MSprite.h"

class TmButton;
class TransparentTouchButton;

struct DropOptions {
  double offsetX = 0;  // from the middle
  double fromY = -320;
  std::optional<double> restY = {};  // else in the middle
};

/// How the windows about king points come and go: over a dark pane they drop in from above, take
/// touches once they stand, and drop out below.
class DropLayer : public MSprite {
 public:
  static Ref<DropLayer> open(const Ref<Container>& container, const Ref<Container>& window,
                             const DropOptions& options);
  ~DropLayer() override;

  const Future<>& arrived() const { return arrived_; }
  /// Completes once the window has gone and is disposed of.
  Future<> closeOn(TmButton& button);

  /// For as long as another screen is in front.
  void hide();
  void showAgain() { setShown(true); }

 private:
  void setShown(bool shown);

  Ref<TransparentTouchButton> pane_;
  Ref<Container> window_;
  Future<> arrived_;
};
