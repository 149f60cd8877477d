/*
 * Lays the text of an answer over the button's picture and keeps the answer for whoever handles
 * the touch.
 */
#include "ui/talk/SelectButton.h"

#include "platform/art/View.h"
#include "zel/display/text/FTETextFieldBuilder.h"

class SelectButtonView : public ViewOf<SelectButtonView> {
 public:
  static constexpr auto File = "ui/select_button.svg";
};

SelectButton::SelectButton(SelectItem offered)
    : TouchButton(make<SelectButtonView>()), item(std::move(offered)) {
  // Reads the member, since `offered` has been moved from.
  FTETextFieldBuilder::build(item.text)
      .width(342)
      .size(24)
      .bold()
      .autoSize()
      .color(0x352302)
      .pos(42, 19)
      .addTo(spriteNormal()->asContainer());
}
