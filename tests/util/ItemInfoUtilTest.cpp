/*
 * Looks up the icon name for one item of each listed type, then checks that a type without a
 * picture is an error in a development build.
 */
#include <gtest/gtest.h>

#include "helper/item/ItemInfoUtil.h"
#include "model/AppVersion.h"
#include "support/World.h"

namespace {

TEST(ItemInfoUtilTest, EachKindOfItemHasItsPicture) {
  World world;
  World::items(R"({
    '1': {'type':'ItemInfoFood'}, '2': {'type':'ItemInfoBath', 'script':'awa'},
    '3': {'type':'ItemInfoClothes', 'swfName':'kuma'},
    '4': {'type':'ItemInfoClothes', 'swfName':'app:/item/chara/kurage.svg'},
    '5': {'type':'ItemInfoWall', 'swfName':'hoshi'}, '6': {'type':'ItemInfoFushigi'},
    '7': {'type':'ItemInfoSmallObj', 'swfName':'cup'},
    '8': {'type':'ItemInfoMaterial', 'icon':'ito'}, '9': {'type':'ItemInfoCase'},
    '10': {'type':'ItemInfoGift', 'giftItemId':8}, '11': {'type':'ItemInfoGuestCard', 'guestId':5},
    '16001': {'type':'ItemInfoRecipe', 'makeItemId':5}, '12': {'type':'ItemInfoOverFloor'}
  })");
  // Some items borrow a picture: gift 10 shows its content, item 8, and recipe 16001 shows what it
  // makes, item 5. For item 4 the folder and the ending are cut from the path, which leaves
  // kurage.
  const std::pair<int, const char*> cases[] = {
      {1, "icon_food_1"},         {2, "icon_bath_awa"},     {3, "icon_clothes_kuma"},
      {4, "icon_clothes_kurage"}, {5, "icon_wall_hoshi"},   {6, "icon_fushigi_6"},
      {7, "icon_smallobj_cup"},   {8, "icon_material_ito"}, {9, "icon_case"},
      {10, "icon_material_ito"},  {11, "icon_hatena"},      {16001, "icon_wall_hoshi"},
      {12, "icon_hatena"}};
  for (const auto& [id, name] : cases) {
    EXPECT_EQ(ItemInfoUtil::getIconClassName(*ItemInfoManager::current()->getItemInfo(id)), name);
  }
  // From here on item 12 throws where the table expects icon_hatena, so the build may change only
  // after the loop.
  AppVersion::build = AppVersion::Build::Development;
  EXPECT_THROW(ItemInfoUtil::getIconClassName(*ItemInfoManager::current()->getItemInfo(12)),
               std::invalid_argument);
}

}  // namespace
