/*
 * Checks two rules of the message screens: how a long title is shortened and which pictures of a
 * scrolled column stay visible.
 */
#include <gtest/gtest.h>

#include "platform/display/Container.h"
#include "scenes/message/MessageHelper.h"
#include "scenes/message/VisibleRefresher.h"

TEST(MessageRulesTest, ATitleIsCutBetweenCharacters) {
  // Length counts in UTF-16 units, of which the emoji takes two, and the dots use one of the 5. In
  // the last case four units would end in the middle of the emoji, so it is dropped whole.
  const std::pair<QString, QString> cases[] = {{"あいうえお", "あいうえお"},
                                               {"あいうえおか", "あいうえ…"},
                                               {"あい😀おか", "あい😀…"},
                                               {"あいう😀か", "あいう…"}};
  for (const auto& [title, shown] : cases) EXPECT_EQ(MessageHelper::getMessage(title, 5), shown);
}

TEST(MessageRulesTest, OnlyThePicturesOnTheScreenStayVisible) {
  auto column = make<Container>();
  VisibleRefresher refresher(100);
  for (int row = 0; row < 12; ++row) {
    column->addChild(make<Container>())->setY(200 * row);
    refresher.addTarget(column->childAt(row));
  }
  // Rows are 200 apart: scrolled by 600, rows 3 to 6 lie at 0 to 600, while row 2 at -200 and row
  // 7 at 800 are hidden. Moving back and forth shows that hidden pictures return.
  const std::pair<double, QString> steps[] = {{600, "...####....."},
                                              {800, "....####...."},
                                              {400, "..####......"},
                                              {2000, "..........##"},
                                              {0, "####........"}};
  for (const auto& [scrolled, expected] : steps) {
    column->setY(-scrolled);
    refresher.refresh();
    QString seen;
    for (const Ref<Node>& picture : column->children()) seen += picture->visible() ? '#' : '.';
    EXPECT_EQ(seen, expected) << scrolled;
  }
}
