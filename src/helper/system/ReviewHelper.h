#pragma once

#include "async/Futures.h"
#include "helper/system/RateUtil.h"
#include "model/player/ClientStatus.h"
#include "ui/window/RateWindow.h"
#include "zel/core/Director.h"

/// Asks the player what he thinks of the game.
class ReviewHelper {
 public:
  ReviewHelper() = delete;

  /// Lets the store ask, unless he has rated the game before. Completes on the next turn.
  static Future<> induceReview() {
    if (ClientStatus::instance().lastReviewAppVersion <= 0) RateUtil::requestReview();
    return Futures::success();
  }

  /// The game's own window. Completes when he has answered or sent the window away.
  static Future<> showInduceDialog() {
    Completer<> gone;
    auto window = make<RateWindow>();
    window->sigRemovedFromStage().add(window.get(), [gone] { gone.complete(); });
    Director::topLayerSprite()->addChild(window);
    return gone.future();
  }
};
