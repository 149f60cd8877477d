/*
 * Shows the player's equipment by kind under tabs, with a search beside them, and hands the chosen
 * piece back to the scene below. setUp picks the first list from the page record, and initialize
 * then builds the grid, the panel, the tabs and, in the tutorial, a pointing finger. A tab change
 * swaps the list through changeItems, while refreshInfoView fills the panel for an entry. The
 * change button runs onSelect, which asks refusalOf before it pops anything. The page record is
 * shared by all these steps: it holds the active tab, a page for each tab and whether the list
 * goes unsorted, so it must exist before a list is made.
 */
#include "scenes/select/SelectItemScene.h"

#include <algorithm>

#include "helper/item/EquipmentHelper.h"
#include "helper/item/ItemInfoUtil.h"
#include "helper/item/XmasTreeHelper.h"
#include "helper/player/TutorialStatus.h"
#include "helper/valentine/ValentineUtil.h"
#include "model/itemInfo/equipment/ItemInfoCd.h"
#include "model/itemInfo/equipment/ItemInfoClothes.h"
#include "model/itemInfo/equipment/ItemInfoFloor.h"
#include "model/itemInfo/equipment/ItemInfoObj.h"
#include "model/itemInfo/equipment/ItemInfoTable.h"
#include "model/itemInfo/equipment/ItemInfoWall.h"
#include "model/reward/KingBonus.h"
#include "scenes/select/ChoicePlaceTableOrObjectWin.h"
#include "scenes/select/CommonShowItemScene.h"
#include "scenes/select/ItemPanelUtil.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/guide/TutorialFingerLeft.h"
#include "zel/core/Director.h"
#include "zel/core/ZELSetting.h"

namespace {

struct EquipmentTab {
  const char* name;
  const ClassInfo& kind;
};

/// From the left.
std::array<EquipmentTab, 6> equipmentTabs() {
  // The order counts beyond the lookup by name: pointIntoList works out the finger's position from
  // an entry's index here, so it must match the order on the screen.
  return {{{"tabWall", classOf<ItemInfoWall>()},
           {"tabFloor", classOf<ItemInfoFloor>()},
           {"tabTable", classOf<ItemInfoTable>()},
           {"tabObj", classOf<ItemInfoObj>()},
           {"tabClothes", classOf<ItemInfoClothes>()},
           {"tabCd", classOf<ItemInfoCd>()}}};
}

/// Null for the search.
const ClassInfo* kindOfEquipmentTab(const QString& name) {
  for (const EquipmentTab& tab : equipmentTabs()) {
    if (name == tab.name) return &tab.kind;
  }
  return nullptr;
}

// Without a bonus nothing may. The two permissions are separate: one lets a table stand as an
// object, the other an object as a table.
bool mayTakeEitherPlace(const ItemInfo& info) {
  Ref<KingBonus> bonus = UserData::viewer()->kingBonus();
  return bonus && ((ItemInfoUtil::isTable(info) && bonus->placeTableAsObj) ||
                   (ItemInfoUtil::isObj(info) && bonus->placeObjAsTable));
}

}  // namespace

void SelectItemScene::setUp() {
  // Must come first, since itemsOfTab and the first page depend on the record. "tabWall" is the
  // tab for a player with no record yet.
  pageRecord_ = PageRecordHolder::get(sceneKey(), "tabWall");
  setFirstItems(itemsOfTab(pageRecord_->activeTab), pageRecord_->curretPage());
  SelectItemBaseScene::setUp();
}

void SelectItemScene::initialize() {
  view_ = initializeGrid(make<SelectItemSceneView>());
  // Has to precede refreshInfoView, which resets this display even when there is no entry to show.
  itemParameterDisplaySet_.emplace(*view_->parameters, 0, 0);
  refreshInfoView(nullptr, {});
  initializeSortButton(view_->btnSort);
  view_->btnSort->setVisible(TutorialStatus::completeAll());
  view_->tabSearch->setVisible(TutorialStatus::completeAll());
  initializeTabs();

  view_->closeBtn->sigTouch.add(this, [] { Director::popScene(1, nullptr, false); });
  view_->btnChange->sigTouch.add(this, &SelectItemScene::onSelect);
  view_->sigTouchItemIcon().add(this, &SelectItemScene::onPreview);
  view_->btnTreeDeco->sigTouch.add(this, [] {
    Director::pushScene(make<CommonShowItemScene>(XmasTreeHelper::treeDecoItems(),
                                                  "ツリーかざりつけアイテム",
                                                  ShowItemOptions{.changeColorHasItem = true}));
  });

  if (TutorialStatus::wantFirstEquip()) {
    finger_ = addChild(make<TutorialFingerLeft>());
    finger_->setName("finger");
    pointIntoList();
  }
  // The record keeps the opposite sense, so a list last left sorted asks for sorting here too.
  setupSearchMode(!pageRecord_->ignoreSort);
}

// Tabs and lists.

void SelectItemScene::initializeTabs() {
  tabGroup_ = keep(make<TabButtonGroup>());
  for (const Ref<TabButton>& tab : view_->allTabs()) {
    // The remembered tab is activated before the listener for sigChange is attached, so
    // onChangeTab can't load the list a second time during the build.
    if (tab->name() == pageRecord_->activeTab) tab->activate();
    tabGroup_->addTabButton(tab);
  }
  // For the same reason the search has to be opened by hand when it was the tab last left.
  if (view_->tabSearch->isActive()) addSearchTabContent();
  tabGroup_->sigChange.add(this, &SelectItemScene::onChangeTab);
  sigChangePage.add(this, [this](int page) { pageRecord_->setPage(pageRecord_->activeTab, page); });
  // Pages remembered under the old order would lead to other items under the new one.
  sigSorted.add(this, [this] { pageRecord_->reset(); });
}

void SelectItemScene::onChangeTab(const QString& name) {
  // Set before changeItems, because the sigChangePage it sends stores the page under the active
  // tab; set later, the new tab's page would overwrite that of the tab just left.
  pageRecord_->activeTab = name;
  const ClassInfo* kind = kindOfEquipmentTab(name);
  if (!kind) return addSearchTabContent();
  removeSearchTabContent();
  changeItems(itemsOfTab(name), pageRecord_->getPage(name));
  if (finger_) pointIntoList();
}

ValueList SelectItemScene::itemsOfTab(const QString& name) const {
  const ClassInfo* kind = kindOfEquipmentTab(name);
  // The search tab has no kind and starts from an empty list.
  return kind ? toDatas(getItems(*kind)) : ValueList();
}

void SelectItemScene::setDatas(ValueList items, bool withSort) {
  SelectItemBaseScene::setDatas(std::move(items), withSort);
  // An empty list, such as the one the search tab starts from, tells nothing about sorting and
  // leaves the remembered setting alone.
  if (!datas().empty()) pageRecord_->ignoreSort = !isItemSorted();
}

ItemInfoManager::Classes SelectItemScene::itemTypes() const {
  ItemInfoManager::Classes kinds;
  for (const EquipmentTab& tab : equipmentTabs()) {
    if (view_->find(tab.name)) kinds.push_back(&tab.kind);  // the editors have none for clothes
  }
  return kinds;
}

Sort::List SelectItemScene::availableSorts() const {
  return {Sort::ITM_ID_ASCENT,  Sort::ITM_ID_DESCENT,  Sort::RANK_ASCENT,  Sort::RANK_DESCENT,
          Sort::HAS_NUM_ASCENT, Sort::HAS_NUM_DESCENT, Sort::LEVEL_ASCENT, Sort::LEVEL_DESCENT,
          Sort::GOT_NEW,        Sort::GOT_OLD};
}

const Equipments& SelectItemScene::equipments() const {
  return UserData::viewer()->equipments;
}

bool SelectItemScene::isChangeColor(const Value& data) const {
  return EquipmentHelper::isEquipped(equipments(), data.toObject<Item>()->itemInfoId);
}

void SelectItemScene::pointIntoList() {
  auto isNew = [](const Ref<Item>& item) { return EquipmentHelper::awaitsUse(*item->itemInfo()); };
  finger_->setVisible(true);
  // Looks at no more than one page of cells: with 7 items slots 0 to 6, with 40 items slots 0 to
  // 14.
  for (int slot = 0; slot < std::min<int>(std::ssize(datas()), BUTTON_NUM); ++slot) {
    if (isNew(datas()[slot].toObject<Item>())) {
      return finger_->pointAt(*childByName("cell" + QString::number(slot)));
    }
  }
  auto tabs = equipmentTabs();
  for (int i = 0; i < std::ssize(tabs); ++i) {
    if (std::ranges::any_of(getItems(tabs[i].kind), isNew)) {
      // Tabs are 83.6 apart from 296 on, so the third, index 2, gives x = 463.2.
      return finger_->setPosition(296 + 83.6 * i, 36);
    }
  }
  finger_->setVisible(false);  // anything will do
}

// The panel.

void SelectItemScene::refreshInfoView(const Ref<ItemInfo>& info, const Value&) {
  auto equipment = info.as<ItemInfoEquipment>();
  view_->showItem(equipment);
  // onSelect dereferences the selection at once and relies on this button being hidden while no
  // equipment is shown.
  view_->btnChange->setVisible(bool(equipment));
  view_->btnTreeDeco->setVisible(false);
  itemParameterDisplaySet_->reset();
  if (!equipment) return;
  showDetails(equipment);
  // Once a piece is shown, the finger moves on from the list to the button that confirms it.
  if (finger_) {
    finger_->pointAt(*view_->btnChange);
    finger_->setVisible(view_->btnChange->isEnabled());
  }
}

void SelectItemScene::showDetails(const Ref<ItemInfoEquipment>& info) {
  int level = UserData::viewer()->level;
  view_->tfNeedLv->setText(QString::number(info->needLv));
  view_->tfNum->setText(getHaveItemNumAsString(*info));
  view_->tfRarity->setText(info->itemRank());
  view_->tfType->setText(ItemInfoUtil::getJapaneseTypeName(*info));
  view_->tfUserLevel->setText("あなたのレベル " + QString::number(level));
  // Grey marks a level still too low: need 12 at level 10 is grey, need 10 at level 10 is brown.
  view_->tfUserLevel->setColor(info->needLv > level ? 0x808080 : 0x534128);

  bool namesFile = ZELSetting::isDevelopment && !info.as<ItemInfoCd>();
  view_->ftfExplain->setText(namesFile ? info->explain + "\n" + info->getFileNameWithoutExtension()
                                       : info->explain);
  // Parameters, tree button and explanation exclude one another, in this order of preference; the
  // explanation shows only when neither of the others does.
  bool showsParameters = ItemPanelUtil::showsParameters(*info);
  if (showsParameters) itemParameterDisplaySet_->setParameters(*info);
  view_->btnTreeDeco->setVisible(!showsParameters && XmasTreeHelper::isTree(info));
  view_->ftfExplain->setVisible(!showsParameters && !view_->btnTreeDeco->visible());
}

void SelectItemScene::onPreview() {
  ItemPanelUtil::showPreview(*this, selectedInfo());
}

// The choice.

void SelectItemScene::onSelect() {
  auto info = selectedInfo().as<ItemInfoEquipment>();
  if (QString refusal = refusalOf(*info); !refusal.isEmpty()) {
    TamveloDialog::showAlert("", refusal);
    return;
  }
  if (!mayTakeEitherPlace(*info)) return Director::popScene(1, info, false);

  using Response = ChoicePlaceTableOrObjectWin::Response;
  ChoicePlaceTableOrObjectWin::show(*info.as<ItemInfoFurniture>(), this)
      .then(this, [info](Response place) {
        if (place == Response::CANCEL) return;
        // True only when the chosen place differs from the piece's own kind: a table put in the
        // table place gives false, a table put in the object place true, an object put in the
        // table place true.
        Director::popScene(1, info, ItemInfoUtil::isTable(*info) != (place == Response::TABLE));
      });
}

// The first reason that applies wins, so the order of the checks decides which text the player
// reads.
QString SelectItemScene::refusalOf(const ItemInfoEquipment& info) const {
  const UserData& user = *UserData::viewer();
  bool isForParties = info.id == ItemInfoUtil::ITEM_ID_SIMPLE_PARTY_FLOOR ||
                      info.id == ItemInfoUtil::ITEM_ID_SIMPLE_PARTY_WALL;
  if (isForParties && !usablePartyWallAndFloor()) {
    return info.name + "は自分の部屋には配置できません。パーティールームにのみ配置できます。";
  }
  if (disableClothes_ && ItemInfoUtil::isClothes(info)) {
    return user.pomulName + (user.work.isKobitoWork() ? "がねている時は" : "が部屋にいない時は") +
           "、きせかえをすることができません。";
  }
  if (info.needLv > user.level) return "レベルがたりません";
  if (checkDisableEquipItemNum(info)) return itemNumErrorText();
  if (mayTakeEitherPlace(info)) {
    // Counts the two places that already hold this id. With one taken, a single owned copy is
    // refused, but two copies allow the second place as well.
    int placed = (equipments().tableId == info.id) + (equipments().objId == info.id);
    if (placed == 2) return "既に配置済みです。";
    if (placed == 1 && ItemInfoUtil::getHaveItemNum(info) <= 1) return "所持数が足りません。";
  }
  return {};
}

bool SelectItemScene::checkDisableEquipItemNum(const ItemInfoEquipment& info) const {
  const Ref<V2018>& valentine = $v2018().data();
  // Clothes are exempt, and outside the event period or without its data nothing is held back. The
  // null check must stand before the equipments are read.
  return !ItemInfoUtil::isClothes(info) && ValentineUtil::isInperiod() && valentine &&
         EquipmentHelper::isOnlyOneIn(valentine->equipments, info);
}

QString SelectItemScene::itemNumErrorText() const {
  return "アイテムはパーティールームに配置されているので、部屋に配置できません。";
}
