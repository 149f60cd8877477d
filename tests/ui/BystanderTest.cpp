/*
 * Puts a decoration beside a list and changes the number of rows, checking that it hides when rows
 * would run into it and comes back when they no longer do.
 */
#include "ui/list/Bystander.h"

#include "lumcomponents/container/UIPages.h"
#include "lumcomponents/list/UIList.h"
#include "support/Layouts.h"
#include "zel/util/ShapeFactory.h"

namespace {

using BystanderTest = LayoutTest;

TEST_F(BystanderTest, GoesWhileRowsWouldCutItOff) {
  auto tree = Director::runningScene()->addChild(make<Bystander>());
  tree->addChild(ShapeFactory::createRect(0, 40, 100))->setPosition(100, 300);
  auto pages = create<UIPages>(R"(<pages><list id="changing"/><list id="empty"/></pages>)");
  auto rows = [](int count) { return ValueList(count, Value("row")); };
  auto list = UI::findViewById<UIList>("changing");
  for (auto [count, stays] : {std::pair(2, true), {6, false}, {20, false}, {0, true}, {6, false}}) {
    list->setData(rows(count));
    settle();
    EXPECT_EQ(tree->visible(), stays) << count << " rows";
  }
  // The first page's list still holds the 6 rows that hid it, so only the page change can bring it
  // back.
  pages->goToPage(1);
  settle();
  EXPECT_TRUE(tree->visible()) << "of a page that doesn't show";
}

}  // namespace
