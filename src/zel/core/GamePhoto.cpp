/*
 * Hides the toast and message box layers, draws the root sprite through `view`, then makes both
 * layers visible again.
 */
#include "zel/core/GamePhoto.h"

#include "platform/display/Pixels.h"
#include "zel/core/Director.h"
#include "zel/core/ZelRootSprite.h"

void GamePhoto::draw(Pixels& picture, const Matrix& view) {
  auto showNotices = [](bool shown) {
    Director::systemTopLayer()->setVisible(shown);
    Director::dialogLayerSprite()->setVisible(shown);
  };
  showNotices(false);
  picture.draw(Director::rootSprite(), view);
  showNotices(true);
}
