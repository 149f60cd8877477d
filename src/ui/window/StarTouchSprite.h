#pragma once

#include "zel/ui/component/TouchSprite.h"

/// One star of a rating. It answers as soon as the finger touches it.
class StarTouchSprite : public TouchSprite {
 public:
  explicit StarTouchSprite(int score) : score_(score) {}

  int score() const { return score_; }
  /// Lit, or dim.
  void refreshView(bool undark);

  Signal<StarTouchSprite*> sigDown;

 protected:
  void setUp() override;
  void onDown(QPointF place) override;

 private:
  int score_;
  Ref<Node> star_;
};
