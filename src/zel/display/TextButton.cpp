/*
 * Builds a label and a background sized to its text, then turns pointer events into the button's
 * look and a click into sigTouch.
 */
#include "zel/display/TextButton.h"

#include "platform/art/Art.h"
#include "zel/core/ZELSetting.h"
#include "zel/display/text/TextFieldBuilder.h"
#include "zel/ui/touch/TouchLook.h"

void TextButton::setUp() {
  Container::setUp();
  // Pointer events go to the button itself, not to the picture or label inside.
  setMouseChildren(false);
  auto label = $text(text_).size(fontSize_).color(fontColor_).mouseEnabled(false).asTextField();
  constexpr double LineHeight = 1.25, MiddleOfLetters = 0.63, Edge = 4;
  // At font size 36 the height is 36 * 1.25 * 1.5 = 67.5, and the label's y is 63.5 / 2 - 22.68 =
  // 9.07.
  QSizeF size(label->textWidth() * 1.2, fontSize_ * LineHeight * 1.5);
  if (background_) {
    background_->setWidth(size.width());
    background_->setHeight(size.height());
  } else {
    background_ = Art::make(art_.isEmpty() ? ZELSetting::defaultButtonBgClass : art_, size);
  }
  addChild(background_);
  label->setPosition((size.width() - label->textWidth()) / 2,
                     (size.height() - Edge) / 2 - fontSize_ * MiddleOfLetters);
  addChild(label);
  sigPointerDown().add(this, [this] { TouchLook::showTouched(*this, 0.7); });
  sigPointerUp().add(this, [this] { TouchLook::showUntouched(*this); });
  sigPointerOut().add(this, [this] { TouchLook::showUntouched(*this); });
  sigClick().add(this, [this] { sigTouch.dispatch(); });
}
