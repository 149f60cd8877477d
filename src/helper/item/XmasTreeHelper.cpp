/*
 * Dresses the Christmas tree's clip and lists its ornaments by what the room's owner holds. Both
 * go through the same ten ids and the same owner, so clip and list agree. An ornament's `icon` is
 * also the name of its node in the clip, which ties the catalogue to the drawing.
 */
#include "helper/item/XmasTreeHelper.h"

#include "helper/player/OwnerDataLocator.h"
#include "model/Master.h"
#include "model/itemInfo/ItemInfoEvent.h"
#include "zel/display/text/FTETextFieldBuilder.h"

const std::vector<int> XmasTreeHelper::TREE_DECO_ITEM_IDS{9000, 9001, 9002, 9003, 9004,
                                                          9005, 9006, 9007, 9008, 9009};

namespace {

// Outside anybody's room the player himself counts as the owner.
Ref<UserData> owner() {
  return OwnerDataLocator::get() ? OwnerDataLocator::get() : UserData::viewer();
}

bool has(int id) {
  Ref<UserData> user = owner();
  return user && user->countItem(id) > 0;
}

void dress(const Container& tree) {
  size_t worn = 0;
  for (int id : XmasTreeHelper::TREE_DECO_ITEM_IDS) {
    auto info = Master::getItemInfoById(id).as<ItemInfoEvent>();
    Ref<Node> ornament = info ? tree.find(info->icon) : nullptr;
    // An ornament missing from the catalogue or the clip isn't counted, so the sparkle then stays
    // hidden.
    if (!ornament) continue;
    ornament->setVisible(has(id));
    worn += has(id);
  }
  Ref<Node> sparkle = tree.find("kirakira");
  // All ten must be worn; nine leave it dark.
  if (sparkle) sparkle->setVisible(worn == XmasTreeHelper::TREE_DECO_ITEM_IDS.size());
}

}  // namespace

bool XmasTreeHelper::isTree(const Ref<ItemInfoEquipment>& equipment) {
  return equipment && equipment->swfPath().startsWith("app:/item/table/christmas_tree");
}

void XmasTreeHelper::refreshVisible(const Ref<Loader>& treeLoader) {
  // The handler goes into the loader's own signal, so it holds a plain pointer; a `Ref` there
  // could keep the loader alive.
  auto show = [loader = treeLoader.get()] {
    if (auto tree = loader->content().as<Container>()) dress(*tree);
  };
  // A loader that is already complete is dressed at once, since its signal may have passed.
  if (treeLoader->isComplete()) return show();
  treeLoader->sigComplete.addOnce(treeLoader.get(), show);
}

void XmasTreeHelper::addTreeDecoNames(const Ref<Container>& itemPreview, double y) {
  QString names = "■■■ かざりつけ ■■■\n";
  for (const Ref<Item>& item : treeDecoItems()) {
    if (item->num > 0) names += item->displayName() + "\n";
  }
  FTETextFieldBuilder::build(names)
      .width(300)
      .leading(12)
      .border(0x303044, 2)
      .size(22)
      .color(0xFFFFFF)
      .multiline()
      .pos(8, y)
      .addTo(itemPreview);
}

std::vector<Ref<Item>> XmasTreeHelper::treeDecoItems() {
  std::vector<Ref<Item>> items;
  for (int id : TREE_DECO_ITEM_IDS) items.push_back(owner()->getOrCreateItem(id));
  return items;
}
