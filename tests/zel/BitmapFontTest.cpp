#include <gtest/gtest.h>

#include "platform/display/Pixels.h"
#include "platform/driver/Driver.h"
#include "zel/font/BitmapFontTextField.h"

namespace {

/// Letters 10 wide in lines 12 high; a blank takes 5.
Ref<BitmapFont> plainFont() {
  return make<BitmapFont>(
      "<font><info size='10'/><common lineHeight='12'/><chars>"
      "<char id='97' x='0' y='0' width='10' height='10' xoffset='1' xadvance='10'/>"
      "<char id='32' x='0' y='0' width='0' height='0' xadvance='5'/></chars></font>",
      *make<Pixels>(10, 10, 0xFF000000));
}

TEST(BitmapFont, BreaksAndAlignsLines) {
  Driver driver;
  struct Case {
    const char* text;
    double width, height;
    HAlign hAlign;
    std::vector<QPointF> places;
  } cases[] = {
      {"aa a", 30, 24, HAlign::LEFT, {{0, 0}, {10, 0}, {0, 12}}},  // at the blank
      {"aaa", 25, 24, HAlign::LEFT, {{0, 0}, {10, 0}, {0, 12}}},   // between letters
      {"a\r\na", 25, 48, HAlign::LEFT, {{0, 0}, {0, 24}}},         // two breaks
      {"a\na", 25, 20, HAlign::LEFT, {{0, 0}}},                    // no room for a second line
      {"a?", 25, 12, HAlign::RIGHT, {{15, 0}}},                    // unknown letters are left out
      {"a", 25, 12, HAlign::CENTER, {{7, 0}}},                     // whole units
      {"a", 5, 12, HAlign::LEFT, {}},
      {"", 25, 12, HAlign::LEFT, {}},
  };
  auto font = plainFont();
  for (const Case& each : cases) {
    auto placed = font->layOut(each.text, each.width, each.height, 10, each.hAlign, VAlign::TOP);
    std::vector<QPointF> places;
    for (const auto& letter : placed) places.emplace_back(letter.x, letter.y);
    EXPECT_EQ(places, each.places) << each.text;
  }
  EXPECT_EQ(font->layOut("aa", 60, 24, -2, HAlign::LEFT, VAlign::TOP)[1].x, 20);
}

TEST(BitmapFont, ThePackagedOneHasDigits) {
  Driver driver;
  auto field = make<BitmapFontTextField>(80, 30, "+0", "guest_exp_up_text", 20, HAlign::RIGHT);
  field->setText("+120");
  EXPECT_EQ(field->numChildren(), 4);
  EXPECT_NEAR(field->contentBounds().right(), 80, 1);
  EXPECT_THROW(make<BitmapFontTextField>(80, 30, "+0", "no such font"), std::invalid_argument);
}

}  // namespace
