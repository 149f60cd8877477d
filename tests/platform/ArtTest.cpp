/*
 * Checks how SVG bytes become display nodes. Art::parse gives back an art or, for bad input, a
 * null result with the reason in the error string; build() then makes the nodes, which the tests
 * look up by id and measure, or draw into Pixels. A View goes one step further and binds named
 * parts of its file to members when it is created. Each test makes its Driver before it touches
 * any art and keeps it until the end.
 */
#include <gtest/gtest.h>

#include <ctime>

#include "platform/art/View.h"
#include "platform/display/Pixels.h"
#include "platform/driver/Driver.h"
#include "platform/text/Text.h"

namespace {

QByteArray svg(const QByteArray& inside) {
  return "<svg xmlns='http://www.w3.org/2000/svg' xmlns:xlink='http://www.w3.org/1999/xlink'>" +
         inside + "</svg>";
}

TEST(Art, EveryViewHasItsParts) {
  Driver driver;
  EXPECT_FALSE(View::all().empty());
  for (const ClassInfo* view : View::all()) {
    // Creating a view binds its parts, and a missing or mistyped part throws, so this one call
    // checks the names in the class against those in its file.
    EXPECT_NO_THROW(view->create()) << view->name().toStdString();
  }
}

class BrokenView : public View {
 public:
  BrokenView() : View("title/terms.svg") {}
  // The first part is there with the right type, the second is absent and the third exists as
  // another type. Both kinds of failure must end up in the same message.
  Part<Container> btnShow{this, "btnShow"};
  Part<Container> btnMissing{this, "btnMissing"};
  Part<Text> btnDeny{this, "btnDeny"};
};

TEST(Art, AViewNamesWhatIsMissing) {
  Driver driver;
  try {
    make<BrokenView>();
    FAIL();
  } catch (const ArtError& error) {
    // The faults are gathered before anything is thrown, in the order of the members.
    EXPECT_STREQ(error.what(), "title/terms.svg lacks btnMissing, btnDeny (it is a TmButton)");
  }
}

TEST(Art, PartsStandWhereTheFileSays) {
  Driver driver;
  QString error;
  auto art = Art::parse(
      svg("<g transform='translate(10,20)'><g id='part' transform='rotate(90) scale(2)'>"
          "<rect width='10' height='5'/></g></g>"
          "<text id='end' x='300' y='50' width='100' text-anchor='end' font-size='20'>あ</text>"
          "<text id='small' y='80' width='60' font-size='20'>ちいさくなる</text>"
          "<use id='wide' href='common.svg#buttonOrange' x='5' width='300' height='64'/>"
          "<path id='arc' d='M0 0a5 5 0 0 1 10 0z'/>"),
      &error);
  ASSERT_TRUE(art) << error.toStdString();
  auto root = art->build().as<Container>();
  // Scaled by 2 the rect is 20 by 10. Turned by 90 degrees it covers x -10 to 0 and y 0 to 20, and
  // the move by (10, 20) brings it to (0, 20) with a size of 10 by 20.
  EXPECT_EQ(root->find("part")->boundsIn(*root), QRectF(0, 20, 10, 20));
  auto text = root->find<Text>("end");
  // The anchor is the right end, so x is 300 - 100. SVG gives the baseline while a node's y is its
  // top, hence 50 - 20.
  EXPECT_EQ(QPointF(text->x(), text->y()), QPointF(200, 30));
  EXPECT_NEAR(text->boundsIn(*root).right(), 300, 0.5);
  // Half as large, it stands in the middle of where it would have been.
  auto small = root->find<Text>("small");
  EXPECT_NEAR(small->y() + small->textHeight(), 76, 0.5);
  EXPECT_NEAR(root->find("wide")->width(), 302, 0.5);
  // A half circle of radius 5 is 5 high; taking the whole circle or the control points of its
  // curves would give more.
  EXPECT_NEAR(root->find("arc")->height(), 5, 0.01);
  // The stretched button keeps the round form of its corners.
  auto pixels = make<Pixels>(320, 70);
  pixels->draw(*root->find("wide"));
  EXPECT_EQ(pixels->pixel(2, 2), 0u);
  EXPECT_EQ(pixels->pixel(297, 2), 0u);
  // If the corners had been stretched along with the width, the curve would still leave this place
  // clear.
  EXPECT_NE(pixels->pixel(24, 2), 0u);
}

TEST(Art, WhatDrawingProgramsWriteIsRead) {
  Driver driver;
  QString error;
  auto art = Art::parse("\xEF\xBB\xBF<?xml version='1.0'?>\r\n<!DOCTYPE svg PUBLIC 'a' 'b'>\r\n" +
                            svg("<!-- <g> --><desc>a<b>c</b></desc>\r\n"
                                "<style><![CDATA[.ink { font-size: 31px }]]></style>"
                                "<text id = \"t\" class='ink' data-note='a\r\nb&#10;&quot;>'\r\n>"
                                "&lt;&#x3042;&#128049;<tspan dy='40'>&amp;lt;</tspan></text >"
                                "<metadata>a\r\nb</metadata>"),
                        &error);
  ASSERT_TRUE(art) << error.toStdString();
  ASSERT_EQ(art->children.size(), 1u);
  const ArtNode& text = *art->children[0];
  EXPECT_EQ(text.name, "t");
  // Named, hexadecimal and decimal references are each decoded once, so &amp;lt; stays as &lt; and
  // doesn't become a bracket. The line break comes from the tspan with its dy.
  EXPECT_EQ(text.text, "<あ🐱\n&lt;");
  // A raw line break in an attribute becomes one space, even as \r\n, but one written as &#10;
  // stays a line break.
  EXPECT_EQ(text.data["note"], "a b\n\">");
  EXPECT_EQ(text.textStyle->size, 31);
  EXPECT_EQ(art->timeLine, "a\nb");
  // Each \r\n counts as one line, also inside an attribute: the declaration, the doctype, the
  // comment's line and the two breaks within the text tag come before the metadata.
  EXPECT_EQ(art->timeLineNumber, 6);

  // A rule adds to a common style for its own file alone.
  auto plain = Art::parse(svg("<text class='ink'>a</text>"), nullptr);
  EXPECT_NE(plain->children[0]->textStyle->size, 31);
  EXPECT_EQ(plain->children[0]->textStyle->color, text.textStyle->color);
}

TEST(Art, BadFilesEndSoonInAnError) {
  Driver driver;
  // Each group uses the one before it twice, so a29 stands for 2^29 rects, over 500 million, from
  // a file of a few kilobytes.
  QByteArray bomb = "<defs><g id='a0'><rect width='1' height='1' id='r'/></g>";
  for (int i = 1; i < 30; ++i) {
    QByteArray before = "<use href='#a" + QByteArray::number(i - 1) + "'/>";
    bomb += "<g id='a" + QByteArray::number(i) + "'>" + before + before + "</g>";
  }
  // The cases cover broken syntax, characters that don't exist (D800 is half of a surrogate pair,
  // and 82 can't begin a UTF-8 sequence), growth through references or depth, and content that an
  // art may not refer to.
  struct Case {
    const char* name;
    QByteArray bytes;
  } cases[] = {
      {"nothing", ""},
      {"cut off", svg("<g id='x'><rect width='10'").chopped(6)},
      {"cut off in a value", "<svg><g id='x"},
      {"half a comment's mark", "<svg><!-[CDATA[x]]></svg>"},
      {"cut off in a comment", "<svg><!-- x"},
      {"cut off between tags", "<svg><g/>"},
      {"crossed tags", svg("<g><defs></g></defs>")},
      {"no quotes", svg("<g id=x/>")},
      {"an attribute twice", svg("<g id='' id='y'/>")},
      {"unknown entity", svg("<text>&nbsp;</text>")},
      {"no character", svg("<text>&#xD800;</text>")},
      {"no UTF-8", svg("<text>\x82\xA0</text>")},
      {"itself", svg("<g id='x'><use href='#x'/></g>")},
      {"doubling", svg(bomb + "</defs><use href='#a29'/>")},
      {"entities", "<!DOCTYPE svg [<!ENTITY a 'aaaaaaaaaa'><!ENTITY b '&a;&a;&a;&a;'>]>" +
                       svg("<text>&b;</text>")},
      {"deep", svg(QByteArray("<g>").repeated(100'000))},
      {"local file", svg("<image href='file:///etc/passwd'/>")},
      {"other art", svg("<use href='title/terms.svg#btnShow'/>")},
      {"script", svg("<script>alert(1)</script>")},
      {"broken picture", svg("<image href='data:image/png;base64,AAAA'/>")},
      {"unknown class", svg("<g class='Driver'/>")},
      {"broken path", svg("<path d='M 0 0 L'/>")},
  };
  std::clock_t began = std::clock();  // the processor's time, whatever else the machine does
  for (const Case& bad : cases) {
    QString error;
    EXPECT_FALSE(Art::parse(bad.bytes, &error)) << bad.name;
    EXPECT_FALSE(error.isEmpty()) << bad.name;
  }
  // The limit is for the whole loop, which the doubling groups would exceed if they were expanded
  // before being counted.
  EXPECT_LT(std::clock() - began, 5 * CLOCKS_PER_SEC);
}

TEST(Art, TheNearestNamesakeWinsAndAPathReachesTheOthers) {
  Driver driver;
  auto root =
      Art::parse(svg("<g id='info'><g id='row'><rect id='btn' width='1' height='1'/></g></g>"
                     "<rect id='btn' width='2' height='1'/>"),
                 nullptr)
          ->build()
          .as<Container>();
  // The nested btn comes first in the file, yet the one directly below the root is nearer. The
  // dotted path names the way down, so its order matters.
  EXPECT_EQ(root->find("btn")->width(), 2);
  EXPECT_EQ(root->find("info.btn")->width(), 1);
  EXPECT_FALSE(root->find("btn.info"));
}

TEST(Art, ABackgroundKeepsItsCornersWhenItsSizeIsSetLater) {
  Driver driver;
  auto wanted = Art::make("common.svg#buttonOrange", {500, 120});
  auto used = Art::parse(svg("<use id='bg' href='common.svg#buttonOrange' width='90'/>"), nullptr);
  // One background has had no size given and the other only a width, in its file. Both must end up
  // like the one that was made at 500 by 120 from the start.
  for (Ref<Node> background :
       {Art::make<Node>("common.svg#buttonOrange"), used->build().as<Container>()->find("bg")}) {
    // Going below the corners first shows that the squeezed state leaves no trace in the sizes set
    // afterwards.
    background->setWidth(10);  // less than its corners
    EXPECT_NEAR(background->width(), 10, 0.01);
    background->setWidth(wanted->width());
    background->setHeight(wanted->height());
    auto a = make<Pixels>(510, 130), b = make<Pixels>(510, 130);
    a->draw(*wanted);
    b->draw(*background);
    // Row 5 runs through the upper corners, where a wrong stretch would show.
    for (int x = 0; x < 510; x += 3) ASSERT_EQ(a->pixel(x, 5), b->pixel(x, 5)) << x;
    EXPECT_NEAR(background->height(), wanted->height(), 0.01);
  }
}

}  // namespace
