#pragma once

#include "async/Future.h"
#include "ui/parts/RateWindow.h"
#include "zel/core/Director.h"

/// Asks the player what he thinks of the game.
class ReviewHelper {
 public:
  ReviewHelper() = delete;

  /// Completes when he has answered or sent the window away.
  static Future<> showInduceDialog() {
    Completer<> gone;
    auto window = make<RateWindow>();
    window->sigRemovedFromStage().add(window.get(), [gone] { gone.complete(); });
    Director::topLayerSprite()->addChild(window);
    return gone.future();
  }
};
