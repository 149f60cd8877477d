/*
 * Shows a guest's square, 65 in size and revealed even while his count is still 0, with a label
 * beside it that bears his name.
 */
#include "scenes/valentine/guests/NewCharaDisplay.h"

#include "platform/art/Art.h"
#include "platform/text/Text.h"
#include "scenes/valentine/guests/ValentineGuestButton.h"

void NewCharaDisplay::setUp() {
  Container::setUp();
  // Only the button's picture: it takes no touches.
  auto button = keep(make<ValentineGuestButton>(*guest_, /*forceFound=*/true, 65));
  addChild(button->spriteNormal());
  auto label = addChild(Art::make("valentine/parts.svg#NewAndTextField"));
  label->setPosition(68, 5);
  label->find<Text>("tfName")->setText(guest_->name);
}
