/*
 * Animates a gain on the meter and shows the amount beside it for a moment. play hands the values
 * to the base class, while sigAddValue leads to showGain 0.3 seconds later. The text is a child of
 * the scene, so it has to be removed separately from the meter.
 */
#include "ui/party/PartyLevelComponent.h"

#include "ui/gain/GainClip.h"
#include "zel/core/Scene.h"
#include "zel/display/Layouter.h"

void PartyLevelComponent::setUp() {
  LevelComponent::setUp();
  sigAddValue.add(
      this, [this](int amount) { scene_.delay(this, 0.3, [this, amount] { showGain(amount); }); });
}

Future<> PartyLevelComponent::play(const GuestChangeValues& change) {
  return addWithLevelupAnime({.fromLevel = change.level.before(initialLevel()),
                              .toLevel = change.level.after(initialLevel()),
                              .fromValue = int(change.exp.prev),
                              .toValue = int(change.exp.current),
                              .added = int(change.exp.add)});
}

void PartyLevelComponent::showGain(int amount) {
  // A new gain replaces a text that still shows.
  removeAddValueText();
  addValueText_ = scene_.addChild(GainClip::createExp(amount));
  addValueText_->setPosition(252 + origin.x(), 62 + origin.y());
  // The timer holds this very text, so it can't remove a later one that has taken its place in
  // addValueText_.
  scene_.delay(this, 1.7, [text = addValueText_] { text->removeFromParent(); });
}

void PartyLevelComponent::removeAddValueText() {
  if (addValueText_) std::exchange(addValueText_, nullptr)->removeFromParent();
}

void PartyLevelComponent::dropCallbacks() {
  removeAddValueText();
  LevelComponent::dropCallbacks();
}
