/*
 * Checks how text is measured, shrunk, styled and drawn, and how the chained builders place
 * display objects. Most expected numbers follow from full-width letters being as wide as the font
 * size. A Driver comes first in each test, before fields are built. Font choice and default format
 * are shared settings, read when a field is made.
 */
#include <gtest/gtest.h>

#include "platform/display/Pixels.h"
#include "platform/display/Shape.h"
#include "platform/driver/Driver.h"
#include "platform/stage/Stage.h"
#include "platform/text/Text.h"
#include "ui/component/BorderedTextField.h"
#include "zel/display/Layouter.h"
#include "zel/display/text/FTETextFieldBuilder.h"
#include "zel/display/text/FontNames.h"
#include "zel/display/text/TextFieldBuilder.h"

namespace {

TEST(TextField, LaysOutLines) {
  Driver driver;
  auto field = FTETextFieldBuilder::build("一行目\n二行目\n三行目")
                   .width(300.7)
                   .size(24)
                   .leading(8)
                   .multiline()
                   .asFTETextField();
  // Three lines of 24 and two gaps of 8 make 88. With a single line no gap counts, so the height
  // falls to 24 below.
  EXPECT_EQ(field->height(), 88);
  EXPECT_EQ(field->width(), 300);
  EXPECT_NEAR(field->maxWidth(), 72, 2);
  double threeLines = field->textHeight();
  field->setMultiline(false);
  EXPECT_GT(field->textHeight(), 24);
  EXPECT_NEAR(threeLines, 3 * field->textHeight() + 2 * 8, 0.01);
  EXPECT_EQ(field->height(), 24);
  // A size of 0 comes from markup without a number.
  field->setSize(0);
  EXPECT_EQ(field->size(), 24);
}

TEST(TextField, ShrinksLongLinesAndGrowsBack) {
  Driver driver;
  // Thirteen letters at 24 need 312, more than the width of 200. At 200 / 13 = 15.4 they fit,
  // hence a size of about 15.
  auto field = FTETextFieldBuilder::build("とてもながいなまえのぽむる")
                   .width(200)
                   .size(24)
                   .autoSize()
                   .addTo(&Stage::get());
  EXPECT_NEAR(field->size(), 15, 1);
  EXPECT_LE(field->textWidth(), 200);
  field->setText("ぽむる");
  EXPECT_EQ(field->size(), 24);
  // A hundred letters would need a size of 2, but shrinking ends at 6 and the text is still drawn.
  field->setText(QString(100, u'長'));
  EXPECT_EQ(field->size(), 6);
  EXPECT_TRUE(driver.shows("長長"));
  // A second line, which a single-line field doesn't show, is no reason to get smaller.
  field->setText("ぽむる\nきなこ");
  EXPECT_EQ(field->size(), 24);
}

TEST(TextField, LinesStayInTheirBox) {
  Driver driver;
  const BorderedTextField::Look look{.width = 600, .height = 180, .multiline = true};
  auto box = Stage::get().addChild(make<BorderedTextField>("", look));
  // The phrase has ten letters. Up to 100 letters the look's font size holds; at 400 and 4000 it
  // has to shrink to stay within the height of 180.
  for (int letters : {10, 100, 400, 4000}) {
    box->setText(QString("きのうはありがとう。").repeated(letters / 10));
    EXPECT_LE(box->children().back()->bounds().bottom(), look.height) << letters;
    EXPECT_EQ(box->children().back().as<FTETextField>()->size() < look.fontSize, letters > 100);
  }
}

TEST(TextField, TakesOverWhatAFormatHas) {
  Driver driver;
  auto field = FTETextFieldBuilder::build("文").color(0x524027).bold().asFTETextField();
  // What the format leaves out, colour and bold here, stays as it was. The font name it gives
  // isn't taken over.
  field->setTextFormat({.font = "Arial", .size = 16, .align = TextStyle::Align::Right});
  EXPECT_EQ(field->fontName(), FontNames::defaultFont());
  EXPECT_EQ(field->size(), 16);
  EXPECT_EQ(field->align(), TextStyle::Align::Right);
  EXPECT_EQ(field->textColor(), 0x524027u);
  EXPECT_TRUE(field->bold());
}

TEST(TextField, NewFieldsHaveThePlayersFont) {
  Driver driver;
  int choice = 2;
  auto before = FTETextFieldBuilder::build("文").asFTETextField();
  // The function is kept and asked again for each default font, so changing choice later is
  // enough. Fields already built keep their font, and an index outside the list falls back to the
  // first.
  FontNames::setFontIndex([&] { return choice; });
  EXPECT_EQ(FTETextFieldBuilder::build("文").asFTETextField()->fontName(), "Noto Serif CJK JP");
  EXPECT_EQ(before->fontName(), FontNames::DEFAULT_FONT_LIST[0]);
  for (int outside : {-1, 6}) {
    choice = outside;
    EXPECT_EQ(FontNames::defaultFont(), FontNames::DEFAULT_FONT_LIST[0]);
  }
}

TEST(TextField, APlainOneStandsInItsBox) {
  Driver driver;
  ZELSetting::defaultTextFormat.size = 20;
  // Margins of 30 and 25 leave 45 of the 100, room for two letters of 20. The six letters
  // therefore wrap into three lines, the first covering x from 30 to 70, which is why 40 is red
  // and 80 shows the background.
  auto text = $text("■■■■■■", {.color = 0xFF0000, .underline = true})
                  .rect(0, 0, 100, 30)
                  .leftMargin(30)
                  .rightMargin(25)
                  .multiline()
                  .background(0x00FF00)
                  .border(0x0000FF)
                  .asTextField();
  EXPECT_TRUE(text->style().underline);
  auto pixelAt = [&](int x, int y) {
    // Larger than the box of 100 by 30, so that a pixel below its edge can be read too.
    auto picture = make<Pixels>(120, 60);
    picture->draw(*text);
    return picture->pixel(x, y);
  };
  struct {
    int x, y;
    unsigned colour;
  } cases[] = {{0, 12, 0xFF0000FF},  {99, 12, 0xFF0000FF}, {10, 12, 0xFF00FF00},
               {40, 12, 0xFFFF0000}, {80, 12, 0xFF00FF00}, {40, 33, 0}};  // the second line is cut
  for (auto& it : cases) EXPECT_EQ(pixelAt(it.x, it.y), it.colour) << it.x << " " << it.y;
  text->setText("");
  EXPECT_EQ(pixelAt(40, 12), 0xFF00FF00);
  EXPECT_NEAR($text("■■").leftMargin(30).asTextField()->width(), 70, 1);
}

TEST(Layouter, PlacesInOrderAndNests) {
  Driver driver;
  auto box = [](double width) {
    auto shape = make<Shape>();
    shape->fill(0).rect(0, 0, width, 40);
    return shape;
  };
  auto parent = make<Container>();
  // Scaling must come before centring, which uses the scaled width: (960 - 200) / 2 = 380.
  // Unscaled in a width of 854, it is (854 - 100) / 2 = 377.
  auto scaled = $(box(100)).scale(2).centerX().addTo(parent);
  EXPECT_EQ(scaled->x(), 380);
  EXPECT_EQ($(box(100)).centerX(854).asDisplayObject()->x(), 377);
  // The inner chain works out y first: (100 - 40) / 2 + 5 = 35.
  auto below = $(box(10)).y($(box(10)).centerY(100, 5).asDisplayObject()->y()).addToAt(parent, 0);
  EXPECT_EQ(below->y(), 35);
  EXPECT_EQ(parent->indexOf(below.get()), 0);
  auto label = $text("OK", {.color = 0xFFFFFF}).size(40).bold().pos(5, 6).addTo(parent);
  EXPECT_EQ(label->style().size, 40);
  EXPECT_EQ(label->style().color, 0xFFFFFFu);
  EXPECT_EQ($text("OK").asTextField()->style().size, 28);
}

}  // namespace
