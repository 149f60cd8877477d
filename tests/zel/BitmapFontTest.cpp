/*
 * Lays out text in a tiny font built in place and compares the position of each letter, then draws
 * it and reads back pixels. The layout tests go through placesOf, which keeps only the
 * coordinates. The field tests look the font up by its registered name, so it must be registered
 * before a field is made.
 */
#include <gtest/gtest.h>

#include "platform/display/Pixels.h"
#include "platform/driver/Driver.h"
#include "zel/font/BitmapFontTextField.h"

namespace {

/// Letters 10 wide in lines 12 high; a blank takes 5. They move together by 2 when kerned.
Ref<BitmapFont> plainFont() {
  // The second kerning pair names letter 63, the question mark, for which the font has no picture.
  // It must have no effect on the texts below.
  return make<BitmapFont>(
      "<font><info size='10'/><common lineHeight='12'/>"
      "<kernings><kerning first='97' second='97' amount='-2'/>"
      "<kerning first='97' second='63' amount='9'/></kernings><chars>"
      "<char id='97' x='0' y='0' width='10' height='10' xoffset='1' xadvance='10'/>"
      "<char id='32' x='0' y='0' width='0' height='0' xadvance='5'/></chars></font>",
      *make<Pixels>(10, 10, 0xFF000000));
}

std::vector<QPointF> placesOf(const BitmapFont& font, const QString& text,
                              const BitmapFont::Layout& layout) {
  std::vector<QPointF> places;
  for (const auto& letter : font.layOut(text, layout)) places.emplace_back(letter.x, letter.y);
  return places;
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
    // The two false values turn off what the next test leaves at its defaults: here the second
    // letter of "aaa" stands at 10, there at 8. The centred letter has 15 units to spare, and half
    // of that, 7.5, becomes 7.
    BitmapFont::Layout layout{each.width, each.height, 10, each.hAlign, VAlign::TOP, false, false};
    EXPECT_EQ(placesOf(*font, each.text, layout), each.places) << each.text;
  }
}

TEST(BitmapFont, KernsAndShrinks) {
  Driver driver;
  struct Case {
    const char* text;
    double width, height, size;
    std::vector<QPointF> places;
  } cases[] = {
      {"a?a", 30, 12, 10, {{0, 0}, {8, 0}}},             // an unknown letter doesn't part them
      {"aaa", 20, 24, 10, {{0, 0}, {8, 0}, {0, 12}}},    // a break does
      {"aa", 60, 24, -2, {{0, 0}, {16, 0}}},             // twice the font's size
      {"aaa", 13.5, 6.5, 10, {{0, 0}, {4, 0}, {8, 0}}},  // half of it
      {"a", 0, 0, 9.5, {}},                              // no size fits
      {"a", 30, 12, 0, {}},
  };
  auto font = plainFont();
  for (const Case& each : cases) {
    // A negative size is a multiple of the font's own size: -2 doubles the step from 8 to 16. Text
    // that doesn't fit is made smaller: "aaa" needs 26 by 12 when kerned, so half of it, 13 by 6,
    // fits into 13.5 by 6.5.
    BitmapFont::Layout layout{each.width, each.height, each.size, HAlign::LEFT, VAlign::TOP};
    EXPECT_EQ(placesOf(*font, each.text, layout), each.places) << each.text << " " << each.size;
  }
}

TEST(BitmapFont, DrawsIntoTheMiddleOfAPicture) {
  Driver driver;
  auto picture = make<Pixels>(30, 32);
  plainFont()->drawTo(*picture, "a", {30, 32}, ColorMatrix::silhouette(0xFF0000));
  EXPECT_EQ(picture->usedArea(), QRect(10, 10, 10, 10));
  EXPECT_EQ(picture->pixel(15, 15), 0xFFFF0000);
  // The width would be enough for this text, so it's the number of letters that is refused.
  EXPECT_THROW(plainFont()->drawTo(*picture, QString(8193, 'a'), {1e6, 12}), std::invalid_argument);
}

TEST(BitmapFont, AFieldShowsItsChangesWhenItIsRefreshed) {
  Driver driver;
  BitmapFont::registerFont("plain", plainFont());
  auto field = make<BitmapFontTextField>(40, 22, "a", "plain");
  field->setAutoRefresh(false);
  field->setHAlign(HAlign::RIGHT);
  field->setVAlign(VAlign::BOTTOM);
  // Neither alignment has taken effect yet. Turning the refresh on applies both at once: 40 - 10 =
  // 30 across and 22 - 12 = 10 down, measured by the line and not by the letter.
  EXPECT_EQ(field->contentBounds(), QRectF(0, 0, 10, 10));
  field->setAutoRefresh(true);
  EXPECT_EQ(field->contentBounds(), QRectF(30, 10, 10, 10));

  field->setBorder(0xFF0000FF);
  field->setColorTransform(ColorMatrix::silhouette(0xFF0000));
  auto picture = make<Pixels>(40, 22);
  picture->draw(*field);
  // The colour transform reaches the letter at 35 but not the border at 0, which keeps its blue.
  for (auto [x, colour] : {std::pair(0, 0xFF0000FF), {1, 0}, {35, 0xFFFF0000}}) {
    EXPECT_EQ(picture->pixel(x, 15), colour) << x;
  }
  // The field looks its font up again when the text changes, so it can't take a new text once the
  // name is gone.
  BitmapFont::unregisterFont("plain");
  EXPECT_THROW(field->setText("aa"), std::invalid_argument);
}

TEST(BitmapFont, ThePackagedOneHasDigits) {
  Driver driver;
  auto field = make<BitmapFontTextField>(80, 30, "+0", "guest_exp_up_text", 20, HAlign::RIGHT);
  field->setText("+120");
  // One child for each letter of the new text; those of "+0" are gone.
  EXPECT_EQ(field->numChildren(), 4);
  EXPECT_NEAR(field->contentBounds().right(), 80, 1);
  EXPECT_THROW(make<BitmapFontTextField>(80, 30, "+0", "no such font"), std::invalid_argument);
}

}  // namespace
