/*
 * Runs a picker that shows one kind of item per tab, with a search tab at the end. `setUp` chooses
 * the page record and the first items, and must come before `initializeTabs`, which reads that
 * record. From then on the tab, the pages and the sorting are written to the record through
 * signals, and the next opening starts from it.
 */
#include "scenes/select/present/TabbedPresentPickerScene.h"

#include "helper/item/ItemInfoUtil.h"
#include "helper/wish/PresentItemHelper.h"
#include "scenes/select/ItemPanelUtil.h"
#include "zel/ui/component/TabButton.h"
#include "zel/ui/component/TabButtonGroup.h"

TabbedPresentPickerScene::TabbedPresentPickerScene(std::vector<Tab> kinds)
    : kinds_(std::move(kinds)) {}

TabbedPresentPickerScene::~TabbedPresentPickerScene() = default;

void TabbedPresentPickerScene::setUp() {
  QString first = "tab" + kinds_.front().name;
  // A record from the holder is found again under the scene's key; a new one is forgotten together
  // with the scene.
  pageRecord_ =
      enableRecPosition() ? PageRecordHolder::get(sceneKey(), first) : make<PageRecord>(first);
  setFirstItems(itemsOfTab(pageRecord_->activeTab), pageRecord_->curretPage());
  PresentPickerScene::setUp();
}

void TabbedPresentPickerScene::initializeTabs(View& view, TabbedPresentParts& parts) {
  parts_ = &parts;
  initializePicker(parts);
  initializeSortButton(parts.btnSort);
  parts.sigTouchItemIcon().add(this, [this] { ItemPanelUtil::showPreview(*this, selectedInfo()); });

  tabGroup_ = keep(make<TabButtonGroup>());
  auto addTab = [&](const QString& name) {
    auto tab = view.find("tab" + name).as<TabButton>();
    tab->setAccessory(view.find("tabOverText" + name));
    // Activated before `sigChange` is connected below, so opening on a remembered tab doesn't run
    // `onChangeTab`.
    if (tab->name() == pageRecord_->activeTab) tab->activate();
    tabGroup_->addTabButton(tab);
  };
  for (const Tab& tab : kinds_) addTab(tab.name);
  addTab("Search");
  tabGroup_->sigChange.add(this, &TabbedPresentPickerScene::onChangeTab);
  sigChangePage.add(this, [this](int page) { pageRecord_->setPage(pageRecord_->activeTab, page); });
  // After a sort the same page number holds other items, so the remembered pages are dropped.
  sigSorted.add(this, [this] { pageRecord_->reset(); });

  // Done by hand, because `onChangeTab` hasn't run for the tab opened at the start.
  if (pageRecord_->activeTab == "tabSearch") addSearchTabContent();
  setupSearchMode(!pageRecord_->ignoreSort);
}

void TabbedPresentPickerScene::onChangeTab(const QString& tabName) {
  pageRecord_->activeTab = tabName;
  // The search tab has no list of its own, so the items aren't changed and `sigShowTab` isn't
  // sent.
  if (tabName == "tabSearch") return addSearchTabContent();
  removeSearchTabContent();
  changeItems(itemsOfTab(tabName), enableRecPosition() ? pageRecord_->getPage(tabName) : 0);
  sigShowTab.dispatch();
}

void TabbedPresentPickerScene::addSearchTabContent() {
  PresentPickerScene::addSearchTabContent();
  // The search tab has no cells of its own, and the notice would lie over the search fields.
  parts_->text_present_blank->setVisible(false);
}

ValueList TabbedPresentPickerScene::itemsOfTab(const QString& tabName) const {
  // Cuts off "tab": "tabWall" becomes "Wall". "Search" is not among the kinds and gives an empty
  // list.
  auto tab = std::ranges::find(kinds_, tabName.mid(3), &Tab::name);
  return tab == kinds_.end() ? ValueList() : toDatas(getItems(*tab->kind));
}

std::vector<Ref<Item>> TabbedPresentPickerScene::getItems(const ClassInfo& kind) const {
  auto items = itemsToGive(kind, 1);
  std::erase_if(items, [this](const Ref<Item>& item) { return !offers(*item); });
  return items;
}

// Used for the tabs and by `ItemSearch` for its results, so both leave out the same items.
bool TabbedPresentPickerScene::offers(const Item& item) const {
  return PresentItemHelper::isEnablePresent(*item.itemInfo());
}

void TabbedPresentPickerScene::setDatas(ValueList items, bool withSort) {
  PresentPickerScene::setDatas(std::move(items), withSort);
  // An empty list says nothing about the order, so the flag keeps its last value. `initializeTabs`
  // hands it to `setupSearchMode`.
  if (!datas().empty()) pageRecord_->ignoreSort = !isItemSorted();
}

ItemInfoManager::Classes TabbedPresentPickerScene::itemTypes() const {
  ItemInfoManager::Classes classes;
  for (const Tab& tab : kinds_) classes.push_back(tab.kind);
  return classes;
}

void TabbedPresentPickerScene::refreshInfoView(const Ref<ItemInfo>& info, const Value&) {
  parts_->showItem(info);
  parts_->btnPresent->setVisible(bool(info));
  if (!info) return;
  parts_->tfType->setText(ItemInfoUtil::getJapaneseTypeName(*info));
  parts_->tfMyNum->setText(getHaveItemNumAsString(*info));
  parts_->tfHisNum->setText(receiverNum(*info));
}

void TabbedPresentPickerScene::onPresent() {
  // The event check comes before the base class's check for the receiver's room.
  if (PresentItemHelper::checkEnablePresentWhenEvent(*selectedInfo())) {
    PresentPickerScene::onPresent();
  }
}
