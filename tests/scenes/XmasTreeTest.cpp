/*
 * Checks that the Christmas tree in a room wears the decorations of the room's owner, not those of
 * the viewer. A catalogue names ten decorations, the owner holds nine, and the loaded tree is
 * asked which of its parts are visible.
 */
#include <gtest/gtest.h>

#include "helper/item/XmasTreeHelper.h"
#include "helper/player/OwnerDataLocator.h"
#include "model/ItemInfoManager.h"
#include "model/itemInfo/ItemInfoEvent.h"
#include "platform/driver/Driver.h"

namespace {

TEST(XmasTree, WearsWhatTheOwnerOfTheRoomHas) {
  Driver driver;
  auto catalogue = make<ItemInfoManager>();
  const char* icons[] = {"star", "ball", "sock",   "cane",   "bell",
                         "cone", "snow", "ginger", "ribbon", "pomul"};
  auto owner = make<UserData>();
  for (int i = 0; i < 10; ++i) {
    auto info = make<ItemInfoEvent>();
    info->id = XmasTreeHelper::TREE_DECO_ITEM_IDS[i];
    info->icon = icons[i];
    catalogue->itemInfoMap[info->id] = info;
    // Item 0, the star, is left out, so one part must stay hidden and the set is incomplete.
    if (i > 0) owner->getOrCreateItem(info->id)->num = 1;
  }
  ItemInfoManager::setCurrent(catalogue);
  UserData::setViewer(make<UserData>());
  OwnerDataLocator::set(owner);

  auto tree = make<Loader>();
  // This runs before the tree is loaded, so the visibility has to take hold once its parts exist.
  XmasTreeHelper::refreshVisible(tree);
  tree->load("app:/item/table/christmas_tree");
  ASSERT_TRUE(driver.until([&] { return tree->isComplete(); }));
  auto shows = [&](const QString& name) { return tree->find(name)->visible(); };
  EXPECT_FALSE(shows("star"));
  EXPECT_TRUE(shows("pomul"));
  EXPECT_FALSE(shows("kirakira"));

  // The owner now has all ten, which also brings out kirakira. The change shows after another
  // refresh.
  XmasTreeHelper::treeDecoItems()[0]->num = 1;
  XmasTreeHelper::refreshVisible(tree);
  EXPECT_TRUE(shows("star"));
  EXPECT_TRUE(shows("kirakira"));
  OwnerDataLocator::set(nullptr);  // at home, where the player has none
  XmasTreeHelper::refreshVisible(tree);
  EXPECT_FALSE(shows("ball"));
}

}  // namespace
