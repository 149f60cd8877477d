/*
 * Draws each item as an icon 55 further right than the last, and slides later ones in from the
 * right.
 */
#include "scenes/party/room/GotItemComponent.h"

#include "async/Tween.h"
#include "ui/item/ItemIcon.h"

void GotItemComponent::setUp() {
  for (const Ref<Item>& item : items_) addIcon(item);
  TouchButton::setUp();
}

Ref<Node> GotItemComponent::addIcon(const Ref<Item>& item) {
  auto row = spriteNormal().as<Container>();
  return $(ItemIcon::create(item, 50)).x(55 * row->numChildren()).addTo(row);
}

// Call it after setUp, which draws the whole list and would show the item a second time.
Future<> GotItemComponent::addItem(const Ref<Item>& item) {
  items_.push_back(item);
  Ref<Node> icon = addIcon(item);
  double place = icon->x();
  icon->setX(place + 50);
  icon->setAlpha(0);
  return Tween::to(icon.get(), 0.8, {.x = place, .alpha = 1}, Ease::BackOut)
      ->done()
      .then(this, [this] { refreshTouchArea(/*recreateInputRect=*/true); });
}
