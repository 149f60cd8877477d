/*
 * Lists the player's decorations by tab and lets him hand one to the room editor. `setUp` takes
 * the tab and page from `pageRecord_` and loads the first items; `initialize` builds the view and
 * tabs from the same record, so the record must exist by then. Changing the tab swaps the list.
 * Choosing a cell leads to `refreshInfoView`, which keeps the owned and placed counts that
 * `onAddItem` tests later. What passes those tests leaves through `choose`, a material only after
 * its case has been picked.
 */
#include "scenes/deco/lists/SelectDecoItemScene.h"

#include "helper/item/ItemInfoUtil.h"
#include "helper/museum/MuseumHelper.h"
#include "helper/player/DecoTutorialStatus.h"
#include "helper/valentine/ValentineUtil.h"
#include "model/itemInfo/ItemInfoMaterial.h"
#include "model/itemInfo/equipment/ItemInfoCeiling.h"
#include "model/itemInfo/equipment/ItemInfoOverWall.h"
#include "model/itemInfo/equipment/ItemInfoSmallObj.h"
#include "scenes/deco/DecoLayoutRoomContainer.h"
#include "scenes/room/deco/DecoPlaceLimit.h"
#include "scenes/room/deco/MaterialDecoItemHolder.h"
#include "scenes/select/ItemPanelUtil.h"
#include "task/ShowSelectCaseTask.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/guide/TutorialFingerRight.h"
#include "zel/core/Director.h"
#include "zel/core/ZELSetting.h"

namespace {

// These are compared with the names of the tab buttons and kept in the page record, so they must
// stay equal to the buttons' names.
const QString FirstDecoTab = "tabSmallObj", MaterialTab = "tabMaterial", SearchTab = "tabSearch";
const QString MaterialTypeName = "そざい";

QString getTypeName(const ClassInfo& kind) {
  if (kind == classOf<ItemInfoOverWall>()) return "かべはり";
  if (kind == classOf<ItemInfoCeiling>()) return "てんじょう";
  return kind == classOf<ItemInfoMaterial>() ? MaterialTypeName : "こもの";
}

// Gives 0 outside the event period or while its data is missing, so pieces standing in that room
// then no longer count as used.
int placedInValentineRoom(const ItemInfo& info) {
  const Ref<V2018>& valentine = $v2018().data();
  return ValentineUtil::isInperiod() && valentine ? valentine->decoLayout.getPlacedNum(info) : 0;
}

}  // namespace

SelectDecoItemScene::SelectDecoItemScene(Ref<DecoLayoutRoomContainer> roomContainer)
    : roomContainer_(std::move(roomContainer)) {}

SelectDecoItemScene::~SelectDecoItemScene() = default;

void SelectDecoItemScene::setUp() {
  // A scene that does not keep its position gets a record of its own, so the rest of the code can
  // use `pageRecord_` without asking which case it is.
  pageRecord_ = enableRecPosition() ? PageRecordHolder::get(sceneKey(), FirstDecoTab)
                                    : make<PageRecord>(FirstDecoTab);
  setFirstItems(itemsOfTab(pageRecord_->activeTab), pageRecord_->curretPage());
  SelectItemBaseScene::setUp();
}

void SelectDecoItemScene::initialize() {
  view_ = initializeGrid(make<SelectDecoItemSceneView>());
  itemParameterDisplaySet_.emplace(*view_->parameters, 0, 0);
  initializeSortButton(view_->btnSort);
  view_->tabSearch->setVisible(DecoTutorialStatus::completeAll());
  view_->btnRemove->setVisible(false);
  initializeTabs();
  refreshHeader(getDecoClassByTab(pageRecord_->activeTab));
  // Empties the panel. This resets `itemParameterDisplaySet_`, which therefore has to be emplaced
  // before, and it returns before touching the header set just above.
  refreshInfoView(nullptr, {});
  refreshExplainMaterial();

  view_->closeBtn->sigTouch.add(this, &SelectDecoItemScene::close);
  view_->btnChange->sigTouch.add(this, &SelectDecoItemScene::onAddItem);
  view_->sigTouchItemIcon().add(this, &SelectDecoItemScene::onPreview);

  // The finger is made only for an editor, while that tutorial step is open and nothing has been
  // chosen yet. Everywhere else `finger_` stays null and has to be tested.
  if (!*selected && roomContainer_ && DecoTutorialStatus::notDoneLayoutDeco()) {
    finger_ = addChild(make<TutorialFingerRight>());
    finger_->setName("finger");
    pointAtFirstCell();
  }
  setupSearchMode(!pageRecord_->ignoreSort);
}

// Tabs and lists.

void SelectDecoItemScene::initializeTabs() {
  std::vector<Ref<TabButton>> all{view_->tabSmallObj, view_->tabOverWall, view_->tabCeiling};
  if (MuseumHelper::isUnlockMuseum()) {
    all.push_back(view_->tabMaterial);
  } else {
    view_->tabMaterial->setVisible(false);
    // The search tab closes the gap that the hidden material tab leaves, and its accessory has to
    // be moved separately.
    view_->tabSearch->setX(view_->tabMaterial->x());
    view_->tabSearch->accessory()->setX(view_->tabMaterial->accessory()->x());
  }
  all.push_back(view_->tabSearch);

  tabGroup_ = keep(make<TabButtonGroup>());
  for (const Ref<TabButton>& tab : all) {
    if (tab->name() == pageRecord_->activeTab) tab->activate();
    tabGroup_->addTabButton(tab);
  }
  // The remembered tab is activated before `sigChange` is connected, so `onChangeTab` does not run
  // for it and the search content has to be added here.
  if (view_->tabSearch->isActive()) addSearchTabContent();
  tabGroup_->sigChange.add(this, &SelectDecoItemScene::onChangeTab);
  sigChangePage.add(this, [this](int page) {
    refreshExplainMaterial();
    if (enableRecPosition()) pageRecord_->setPage(pageRecord_->activeTab, page);
  });
  // After sorting, the same page number shows other items, so the remembered position is dropped.
  sigSorted.add(this, [this] { pageRecord_->reset(); });
}

void SelectDecoItemScene::onChangeTab(const QString& name) {
  // Recorded first, because `refreshExplainMaterial` reads the active tab from the record.
  pageRecord_->activeTab = name;
  if (name == SearchTab) {
    refreshExplainMaterial();
    return addSearchTabContent();
  }
  removeSearchTabContent();
  refreshHeader(getDecoClassByTab(name));
  changeItems(itemsOfTab(name), pageRecord_->getPage(name));
  // Comes after `changeItems`, since the finger is hidden when the new list is empty.
  if (name != MaterialTab) pointAtFirstCell();
}

ValueList SelectDecoItemScene::itemsOfTab(const QString& name) {
  // Not a mere query: each call also sets this flag of the base for the tab that is about to be
  // shown. The search tab starts with no items.
  ignoreSortEventItemHead = name == MaterialTab;
  return name == SearchTab ? ValueList() : toDatas(getItems(getDecoClassByTab(name)));
}

std::vector<Ref<Item>> SelectDecoItemScene::getItems(const ClassInfo& kind) const {
  return kind == classOf<ItemInfoMaterial>() ? MaterialDecoItemHolder::items() : getHaveItems(kind);
}

void SelectDecoItemScene::setDatas(ValueList items, bool withSort) {
  SelectItemBaseScene::setDatas(std::move(items), withSort);
  // Judged after the base has taken the list. An empty list says nothing about order, so the
  // earlier value is kept.
  if (!datas().empty()) pageRecord_->ignoreSort = !isItemSorted();
}

ItemInfoManager::Classes SelectDecoItemScene::itemTypes() const {
  ItemInfoManager::Classes kinds{&classOf<ItemInfoSmallObj>(), &classOf<ItemInfoOverWall>(),
                                 &classOf<ItemInfoCeiling>()};
  if (MuseumHelper::isUnlockMuseum()) kinds.push_back(&classOf<ItemInfoMaterial>());
  return kinds;
}

Sort::List SelectDecoItemScene::availableSorts() const {
  return {Sort::ITM_ID_ASCENT,   Sort::ITM_ID_DESCENT, Sort::HAS_NUM_ASCENT,
          Sort::HAS_NUM_DESCENT, Sort::GOT_NEW,        Sort::GOT_OLD};
}

void SelectDecoItemScene::refreshExplainMaterial() {
  view_->tf_explain_material->setVisible(datas().empty() && pageRecord_->activeTab == MaterialTab);
}

void SelectDecoItemScene::pointAtFirstCell() {
  if (!finger_) return;
  // Undoes the half turn that `refreshInfoView` gives the finger once a piece is chosen.
  finger_->setRotation(0);
  finger_->setPosition(188, 170);
  finger_->setVisible(!datas().empty());
}

// Kinds and counts.

const ClassInfo& SelectDecoItemScene::getDecoClassByTab(const QString& tab) {
  if (tab == "tabOverWall") return classOf<ItemInfoOverWall>();
  if (tab == "tabCeiling") return classOf<ItemInfoCeiling>();
  // The search tab also ends up as small objects, so a scene opened there starts with their
  // header.
  return tab == MaterialTab ? classOf<ItemInfoMaterial>() : classOf<ItemInfoSmallObj>();
}

const ClassInfo& SelectDecoItemScene::getDecoClassByItemInfo(const ItemInfo& info) {
  if (ItemInfoUtil::isOverwall(info)) return classOf<ItemInfoOverWall>();
  if (ItemInfoUtil::isCeiling(info)) return classOf<ItemInfoCeiling>();
  return ItemInfoUtil::isMaterial(info) ? classOf<ItemInfoMaterial>() : classOf<ItemInfoSmallObj>();
}

int SelectDecoItemScene::getPlaceLimit(const ClassInfo& kind) const {
  // Materials fall through to the limit of small objects, because both share one allowance.
  if (kind == classOf<ItemInfoOverWall>()) return DecoPlaceLimit::OVER_WALL();
  return kind == classOf<ItemInfoCeiling>() ? DecoPlaceLimit::CEILING()
                                            : DecoPlaceLimit::SMALL_OBJ();
}

int SelectDecoItemScene::placedInRoom(const ItemInfo& info) const {
  return roomContainer_ ? roomContainer_->getPlacedNum(info)
                        : UserData::viewer()->decoLayout.getPlacedNum(info);
}

int SelectDecoItemScene::getPlacedNum(const ItemInfo& info) const {
  // Owned items are shared between the rooms, so both are counted here. The limit per kind
  // concerns one room, and `getPlacedSum` leaves the party room out.
  return placedInRoom(info) + placedInValentineRoom(info);
}

int SelectDecoItemScene::getPlacedSum(const ClassInfo& kind) const {
  return roomContainer_ ? roomContainer_->getPlacedSum(kind)
                        : UserData::viewer()->decoLayout.getPlacedSum(kind);
}

void SelectDecoItemScene::refreshHeader(const ClassInfo& kind) {
  // Materials get the label and the sum of small objects, to match the limit they share.
  const ClassInfo& counted =
      kind == classOf<ItemInfoMaterial>() ? classOf<ItemInfoSmallObj>() : kind;
  view_->labelPlacedNum->setText(getTypeName(counted) + "配置数");
  view_->tfPlacedSum->setText(
      QString("%1 / %2個").arg(getPlacedSum(counted)).arg(getPlaceLimit(kind)));
}

// Cells.

Ref<ItemIconButton> SelectDecoItemScene::createItemIconButton(int slot) {
  Ref<ItemIconButton> cell = SelectItemBaseScene::createItemIconButton(slot);
  showCounts(*cell);
  return cell;
}

void SelectDecoItemScene::onRefreshItemIconButton(ItemIconButton& cell, const Ref<ItemInfo>&,
                                                  const Value&) {
  // Pooled cells are reused for other items, so the counts must be written again at each refresh.
  showCounts(cell);
}

void SelectDecoItemScene::showCounts(ItemIconButton& cell) const {
  Ref<Item> item = elementAs<Item>(cell.itemData);
  Ref<ItemInfo> info = item ? item->itemInfo() : nullptr;
  if (!info) return;
  // Placed in all rooms, then owned: `2/5` means that three are still free.
  cell.icon()->setText(QString("%1/%2").arg(getPlacedNum(*info)).arg(item->num), 0xFFFFFF);
  if (ItemInfoUtil::isMaterial(*info)) cell.icon()->attachBorderTextDeco();
}

bool SelectDecoItemScene::isChangeColor(const Value& data) const {
  auto deco = data.toObject<Item>()->itemInfo().as<ItemInfoDeco>();
  // Looks at this room alone. A piece that stands only in the party room reads `1/3` and still
  // does not count as placed here.
  return deco && placedInRoom(*deco) > 0;
}

// The panel.

void SelectDecoItemScene::refreshInfoView(const Ref<ItemInfo>&, const Value& data) {
  // The item comes from `data`, and the first parameter is ignored. No item means an empty panel.
  Ref<Item> item = elementAs<Item>(data);
  Ref<ItemInfo> info = item ? item->itemInfo() : nullptr;
  view_->showItem(info);
  view_->btnChange->setVisible(info && roomContainer_);
  itemParameterDisplaySet_->reset();
  if (!info) return;

  // `onAddItem` relies on these two numbers, so they must be refreshed whenever the chosen item
  // changes.
  hasNum_ = item->num;
  placedNum_ = getPlacedNum(*info);
  view_->tfNum->setText(QString::number(hasNum_));
  view_->tfPlacedNum->setText(QString::number(placedNum_));
  view_->tfType->setText(ItemInfoUtil::getJapaneseTypeName(*info));
  // Cleared for the branches below that write no explanation, or the text of the previous item
  // would remain.
  view_->ftfExplain->setText({});
  // The header follows the chosen item rather than the tab, which matters in search results, where
  // kinds are mixed.
  refreshHeader(getDecoClassByItemInfo(*info));

  if (ItemInfoUtil::isMaterial(*info)) {
    view_->ftfName->setText("DECO" + info->name);
    view_->itemIcon().icon()->attachBorderTextDeco();
    // Leaves before the finger is moved, so choosing a material does not advance the tutorial's
    // pointer.
    return;
  }
  if (ItemPanelUtil::showsParameters(*info)) {
    itemParameterDisplaySet_->setParameters(*info);
  } else {
    QString file = ZELSetting::isDevelopment ? "\n" + info->getFileNameWithoutExtension() : "";
    view_->ftfExplain->setText(info->explain + file);
  }
  if (finger_) {
    finger_->setRotation(180);
    finger_->setPosition(304, 564);
    finger_->setVisible(true);
  }
}

void SelectDecoItemScene::onPreview() {
  ItemPanelUtil::showPreview(*this, selectedInfo());
}

// The choice.

void SelectDecoItemScene::onAddItem() {
  // Used unchecked below: the button that leads here is shown only while an item is chosen and
  // there is a room to edit.
  Ref<ItemInfo> info = selectedInfo();
  const ClassInfo& kind = getDecoClassByItemInfo(*info);
  // Ownership is tested first, over all rooms: with 3 owned, 2 here and 1 in the party room, 3 >=
  // 3 refuses the piece even if this room has space.
  if (placedNum_ >= hasNum_) {
    TamveloDialog::showAlert("", itemNumErrorText(*info));
  } else if (int limit = getPlaceLimit(kind); getPlacedSum(kind) >= limit) {
    TamveloDialog::showAlert("", createPlacedLimitMessage(getTypeName(kind), limit));
  } else if (auto material = info.as<ItemInfoMaterial>()) {
    make<ShowSelectCaseTask>(this, material)->start().then(this, [=, this](const Value& chosen) {
      // An empty answer means that no case was picked, and the list stays open.
      if (chosen) choose(info, chosen);
    });
  } else {
    choose(info, {});
  }
}

QString SelectDecoItemScene::itemNumErrorText(const ItemInfo& info) const {
  QString text = "持っているアイテムは、すべて部屋に配置しています。";
  if (!ValentineUtil::isInperiod()) return text;
  // The two numbers add up to the count that caused the refusal, such as 2 here and 1 there.
  return text + QString("\n\n自分の部屋の配置数: %1個\nパーティールームの配置数: %2個")
                    .arg(placedInRoom(info))
                    .arg(placedInValentineRoom(info));
}

QString SelectDecoItemScene::createPlacedLimitMessage(const QString& typeName, int limit) const {
  QString what =
      typeName == MaterialTypeName ? "「そざい」と「こもの」は合わせて" : typeName + "は";
  return what + QString::number(limit) + "個までしか配置できません。";
}

// Sets `selected` before leaving, so a list opened later in the same run makes no finger.
// `displayCase` is empty for all but materials.
void SelectDecoItemScene::choose(const Ref<ItemInfo>& info, const Value& displayCase) {
  *selected = true;
  Director::popScene(1, info, displayCase);
}

void SelectDecoItemScene::close() {
  // `selected` is left as it was, so closing without a choice does not end the finger's guidance.
  Director::popScene();
}
