/*
 * Checks small helpers for strings, weighted choice, the display tree and scaling. Most tests feed
 * fixed input and compare exact results. The random ones draw many times and check shares or the
 * set of values reached. The choicer's test depends on its order, since removing and shuffling
 * change what is left to draw.
 */
#include <gtest/gtest.h>

#include "platform/display/Shape.h"
#include "zel/util/DisplayObjectContainerUtil.h"
#include "zel/util/ScaleUtil.h"
#include "zel/util/StringTypeUtil.h"
#include "zel/util/StringUtil.h"
#include "zel/util/random/WeightedRandomChoicer.h"

namespace {

TEST(StringUtil, SplitsByColumns) {
  // The size is in columns, with full-width letters taking two: in four columns fit two of them,
  // and in two "a" can't share with "あ". Empty lines yield no piece, and without breakLines the
  // line feeds vanish and the lines join.
  struct Case {
    const char* text;
    int size;
    QStringList pieces;
    bool breakLines = true;
  } cases[] = {
      {"あいう", 4, {"あい", "う"}},  {"abc", 2, {"ab", "c"}},         {"aあ", 2, {"a", "あ"}},
      {"ab\n\ncd", 10, {"ab", "cd"}}, {"ab\n\n", 10, {"ab"}},          {"\nab", 10, {"ab"}},
      {"ab\ncd", 2, {"ab", "cd"}},    {"ab\ncd", 10, {"abcd"}, false}, {"", 10, {}},
      {"a𠮷b", 3, {"a", "𠮷", "b"}},  // two units that only together are a character
  };
  for (const Case& c : cases) {
    EXPECT_EQ(StringUtil::splitBySize(QString(c.text), c.size, c.breakLines), c.pieces) << c.text;
  }
  EXPECT_EQ(StringUtil::getMultiByteLength(u"Aあ"), 3);
}

TEST(StringUtil, TidiesTexts) {
  EXPECT_EQ(StringUtil::unifyLineFeedCode("a\r\nb\rc"), "a\nb\nc");
  // The first two line feeds stay and the third is dropped, joining c and d.
  EXPECT_EQ(StringUtil::restrictTwoBreaklineAndLimitSize(u"a\nb\nc\nd", 100), "a\nb\ncd");
  // A limit of 3 lets four units through. When the fourth is half of a pair, as in the next case,
  // the half is dropped as well.
  EXPECT_EQ(StringUtil::restrictTwoBreaklineAndLimitSize(u"abcdef", 3), "abcd");
  EXPECT_EQ(StringUtil::restrictTwoBreaklineAndLimitSize(u"abc𠮷", 3), "abc");
  // Pads in front with full-width spaces up to three letters; longer text stays uncut.
  EXPECT_EQ(StringUtil::fillSpacePrefix("高", 3), "　　高");
  EXPECT_EQ(StringUtil::fillSpacePrefix("とても高い", 3), "とても高い");
}

TEST(StringTypeUtil, TellsNumbers) {
  struct Case {
    // No text is both: a decimal needs a single point, and digits on either side of it are
    // optional, so "." passes. The empty text counts as digits, a full-width one doesn't.
    const char* text;
    bool digit, decimal;
  } cases[] = {{"", true, false},   {"15", true, false}, {"-1", false, false},
               {".5", false, true}, {"1.", false, true}, {"1.2.3", false, false},
               {".", false, true},  {"１", false, false}};
  for (const Case& c : cases) {
    EXPECT_EQ(StringTypeUtil::isDigit(QString(c.text)), c.digit) << c.text;
    EXPECT_EQ(StringTypeUtil::isDecimal(QString(c.text)), c.decimal) << c.text;
  }
}

TEST(WeightedRandomChoicer, DrawsByWeight) {
  // A fixed seed makes the counts below repeatable.
  RandomUtil::setSeed(1);
  WeightedRandomChoicer<QString> choicer;
  EXPECT_THROW(choicer.choice(), std::logic_error);
  try {
    choicer.add("x", 0);
    FAIL();
  } catch (const std::invalid_argument& error) {
    EXPECT_STREQ(error.what(), "weightに0が指定されています。1以上の値を指定してください");
  }
  choicer.add("light", 1);
  choicer.add("heavy", 3);
  int heavy = 0, first = 0;
  for (int i = 0; i < 10'000; ++i) {
    heavy += choicer.choice() == "heavy";
    // With false the entries stay in the choicer, so the loop can go on drawing. The call without
    // an argument further down leaves it empty.
    auto order = choicer.shuffle(false);
    ASSERT_EQ(order.size(), 2u);
    ASSERT_NE(order[0], order[1]);
    first += order[0] == "heavy";
  }
  // Weight 3 out of 4 gives 7500 of 10,000 draws, and the same share of first places when
  // shuffling.
  EXPECT_NEAR(heavy, 7500, 250);
  EXPECT_NEAR(first, 7500, 250);

  EXPECT_EQ(choicer.remove("nobody"), std::nullopt);
  EXPECT_EQ(choicer.remove("heavy"), "heavy");
  EXPECT_EQ(choicer.choice(), "light");
  choicer.shuffle();
  EXPECT_EQ(choicer.length(), 0);
}

TEST(RandomUtil, BothEndsAreInReach) {
  std::map<int, int> count;
  std::set<QString> words;
  for (int i = 0; i < 1000; ++i) {
    ++count[RandomUtil::generateInt(5, 7)];
    words.insert(RandomUtil::oneOf({"あ", "い", "う"}));
  }
  EXPECT_EQ(words.size(), 3u);
  // Three different values starting at 5 mean that 5, 6 and 7 all came up. The map is sorted, so
  // its first key is the smallest.
  EXPECT_EQ(count.size(), 3u);
  EXPECT_EQ(count.begin()->first, 5);
  QString id = RandomUtil::generateAsciiString(8);
  EXPECT_EQ(id.size(), 8);
  for (QChar letter : id) EXPECT_TRUE(letter >= 'A' && letter <= 'Z');
}

TEST(DisplayObjectContainerUtil, FindsByClassInOrder) {
  using Util = DisplayObjectContainerUtil;
  auto top = make<Container>();
  auto a = top->addChild(make<Container>()), b = top->addChild(make<Container>());
  auto inner = a->addChild(make<Shape>());
  auto last = top->addChild(make<Shape>());
  // A child is followed by its own descendants before the next sibling, so inner comes between a
  // and b.
  EXPECT_EQ(Util::getAllChildrenRecursive(*top), (std::vector<Ref<Node>>{a, inner, b, last}));
  EXPECT_EQ(Util::getAllChildrenRecursive<Shape>(*top), (std::vector{inner, last}));
  EXPECT_TRUE(Util::removeChildByClass<Shape>(*top));
  EXPECT_FALSE(Util::containsByClass<Shape>(*top));
  EXPECT_FALSE(Util::removeChildByName(*top, "nobody"));
}

TEST(ScaleUtil, FitsAndStaysInPlace) {
  // The smaller ratio decides: 104 / 200 = 0.52 gives 104 by 52, and the corner stays at 5, 6.
  // Below, 104 / 40 = 2.6 enlarges the rect to 26 by 104.
  EXPECT_EQ(ScaleUtil::getFitRect({5, 6, 200, 100}, {104, 104}), QRectF(5, 6, 104, 52));
  EXPECT_EQ(ScaleUtil::getFitRect({0, 0, 10, 40}, {104, 104}), QRectF(0, 0, 26, 104));
}

}  // namespace
