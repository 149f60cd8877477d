/*
 * Times the texts that accompany a gain: 0.3 seconds after the signal the old ones go and the
 * subclass shows its own. Texts added through `addText` are held in one list, so that they can be
 * removed together whichever container they stand in.
 */
#include "ui/level/PlayerLevelComponent.h"

#include "service/UserDataService.h"
#include "ui/gain/GainClip.h"
#include "zel/core/Scene.h"

void PlayerLevelComponent::setUp() {
  LevelComponent::setUp();
  $userData().sigCatchUp.add(this, [this] { showPresent(); });
  sigAddValue.add(this, [this](int amount) {
    scene_.delay(this, 0.3, [this, amount] {
      removeAddCollectedItemsText();
      showGain(amount);
    });
  });
}

void PlayerLevelComponent::addText(Container& container, const Ref<Node>& text, QPointF place) {
  text->setPosition(origin.x() + place.x(), origin.y() + place.y());
  texts_.push_back(container.addChild(text));
}

void PlayerLevelComponent::showExpGain(int amount, double seconds) {
  addText(scene_, GainClip::createExp(amount), {252, 62});
  scene_.delay(this, seconds, &PlayerLevelComponent::removeAddCollectedItemsText);
}

void PlayerLevelComponent::removeAddCollectedItemsText() {
  // The list is emptied before the loop, so a repeated call finds nothing left to remove.
  for (const Ref<Node>& text : std::exchange(texts_, {})) text->removeFromParent();
}

/// They stand in the scene, which may outlive this display.
void PlayerLevelComponent::dropCallbacks() {
  removeAddCollectedItemsText();
  LevelComponent::dropCallbacks();
}
