/*
 * Builds an icon with "+" and the amount beside it, limits its life, and moves it up by 28 times
 * delta at each update.
 */
#include "ui/gain/AddValue.h"

#include "platform/art/Art.h"
#include "ui/component/CachedTextField.h"

void AbstractAddValue::setUp() {
  ActorSprite::setUp();
  auto icon = addChild(Art::make(QStringLiteral("common.svg#") + look_.icon, {48, 48}));
  auto text = addChild(Art::make<CachedTextField>(QStringLiteral("ui/gain.svg#") + look_.text));
  // Centred on the icon's height, then shifted: an offsetY of -5 puts it 7 higher.
  text->setPosition(icon->width() + 1 + look_.gapBetweenIconAndCTF,
                    (icon->height() - text->height()) / 2 + look_.offsetY - 2);
  text->setValue("+" + QString::number(amount_));
  setLife(look_.life);
  setUpdateFunc([this](double delta) { setY(y() - 28 * delta); });
}
