#include "ui/parameter/ItemParameterDisplay.h"

#include "model/guest/PartyEventInfoLocator.h"
#include "ui/parameter/ItemParameter.h"
#include "zel/display/UiColor.h"

ItemParameterDisplay::Tag ItemParameterDisplay::create(const QString& key, int current, int add,
                                                       bool bgWhite) {
  auto tag = make<ItemParameterDisplay>(bgWhite);
  tag->refresh(key, current, add);
  return tag;
}

ItemParameterDisplay::Tag ItemParameterDisplay::createKeyOnly(const QString& key) {
  Tag tag = create(key, 0);
  tag->tfValue->setText("");
  return tag;
}

ItemParameterDisplay::Tag ItemParameterDisplay::createBonus(const QString& key, const QString& text,
                                                            bool bgWhite) {
  auto tag = make<ItemParameterDisplay>(bgWhite);
  tag->refreshText(key, text);
  return tag;
}

ItemParameterDisplay::Tag ItemParameterDisplay::createBlank(bool bgWhite) {
  auto tag = make<ItemParameterDisplay>(bgWhite);
  tag->setBlank();
  return tag;
}

void ItemParameterDisplay::refreshText(const QString& key, const QString& text) {
  auto event = PartyEventInfoLocator::targetEventInfo();
  bool isTheme = event && key == event->param;
  unsigned color = key.isEmpty() ? 0x666666 : isTheme ? 0xFF6699 : ItemParameter::getColor(key);
  if (!ground_) ground_ = addChildAt(make<Shape>(), 0);
  ground_->clear().fill(color).roundRect(0, 0, 105.2, 30.8, 16);
  tfKey->setText(key);
  tfKey->setColor(0xFFFFFF);
  tfValue->setText(text);
  tfValue->setColor(bgWhite ? UiColor::TEXT_BROWN : 0xFFFFFF);
  tfAddValue->setText("");
}

void ItemParameterDisplay::refresh(const QString& key, int current, int add) {
  refreshText(key, QString::number(current));
  if (key == u"お部屋ポイント") tfKey->setText("お部屋");
  if (add == 0) return;
  tfAddValue->setText("+" + QString::number(add));
  tfAddValue->setColor(bgWhite ? 0xFF3399 : 0xFFFF00);
  tfAddValue->setX(tfValue->x() + tfValue->textWidth() + 2);
}

void ItemParameterDisplay::setBlank() {
  refreshText({}, "−");
  tfKey->setText("−");
  tfKey->setColor(0x999999);
  tfValue->setColor(0x999999);
}
