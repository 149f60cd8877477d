/*
 * Runs a paged grid of cells over a list whose elements may be of several classes. `setUp` has to
 * sort the list before `initialize` creates the cells from it. Later changes of items, sort or
 * page end in `sigChangePage`, which has the cells and the pager refreshed. A touch on a visible
 * cell stores the selection and passes it to `refreshInfoView`.
 */
#include "scenes/select/SelectItemBaseScene.h"

#include "helper/item/EventUtil.h"
#include "helper/item/ItemUtil.h"
#include "model/ClientConfig.h"
#include "model/Master.h"
#include "model/guest/GuestInfo.h"
#include "model/itemInfo/ItemInfoBath.h"
#include "model/itemInfo/ItemInfoFood.h"
#include "model/itemInfo/ItemInfoHatena.h"
#include "model/shop/VipShop.h"
#include "scenes/select/IconsAhead.h"
#include "scenes/select/search/ItemSearch.h"
#include "scenes/select/sort/SelectSortScene.h"
#include "service/UserDataService.h"
#include "ui/image/LoaderWrapperPool.h"
#include "ui/list/PagePosition.h"
#include "ui/parts/PaleButton.h"
#include "ui/window/SlidingPanel.h"
#include "util/TextFieldHelper.h"
#include "zel/core/Director.h"

namespace {

QPointF cellPlace(int slot) {
  // Five cells make a row: slot 7 is row 1, column 2, at x 558 and y 274.
  auto [row, column] = std::div(slot, 5);
  return {282. + 138 * column, 124. + 150 * row};
}

bool wantsEventItemsFirst() {
  return !ClientConfig::instance().disableItemSortEventItem;
}

void putEventItemsFirst(ValueList& datas) {
  std::vector<int> ids = EventUtil::eventItems();
  // Sorted for the binary search below. The partition is stable, so both groups keep their order:
  // with event ids 3 and 8, the list 5, 8, 1, 3 becomes 8, 3, 5, 1.
  std::ranges::sort(ids);
  std::ranges::stable_partition(datas, [&](const Value& data) {
    auto item = elementAs<Item>(data);
    return item && std::ranges::binary_search(ids, item->itemInfoId);
  });
}

}  // namespace

SelectItemBaseScene::SelectItemBaseScene(ValueList datas, int firstPage)
    : datas_(std::move(datas)), curPage_(firstPage) {}

SelectItemBaseScene::~SelectItemBaseScene() = default;

void SelectItemBaseScene::setFirstItems(ValueList datas, int firstPage) {
  datas_ = std::move(datas);
  curPage_ = firstPage;
}

void SelectItemBaseScene::setUp() {
  ItemSelectableScene::setUp();
  setDatas(std::exchange(datas_, {}));
  // In a scene that isn't `ItemSearchable`, `search_` stays null and `searchMode` answers NONE.
  if (auto* searchable = dynamic_cast<ItemSearchable*>(this)) {
    search_ = keep(make<ItemSearch>(*this, *searchable, SearchRecordHolder::get(sceneKey())));
  }
}

void SelectItemBaseScene::initialize() {
  // Brings `curPage_` into range before the cells are created from it. The pool has to exist by
  // then too, since the cells take their pictures from it.
  recountPages();
  if (isEnablePool()) pool_ = make<LoaderWrapperPool>();
  int shown = 0;
  for (int slot = 0; slot < BUTTON_NUM; ++slot) {
    Ref<ItemIconButton> cell = createItemIconButton(slot);
    cell->index = slot;
    cell->setName("cell" + QString::number(slot));
    cell->setPosition(cellPlace(slot).x(), cellPlace(slot).y());
    // Captures the slot and not the cell, so that the cell's own signal holds no reference to it.
    cell->sigTouch.add(this, [this, slot] { onTouchButton(*buttons_[slot]); });
    buttons_.push_back(addChild(cell));
    shown += cell->visible();
  }
  sigRefreshButtons.dispatch(shown);
  sigChangePage.add(this, &SelectItemBaseScene::onChangePage);
  if (!pool_) return;
  auto ahead = make<IconsAhead>(*this, [this](int at) { return getItemInfoFromData(at); });
  addActor(ahead);
  sigChangePage.add(ahead.get(), &IconsAhead::start);
  // The first page comes without a page change, so the work ahead is started by hand.
  ahead->start();
}

void SelectItemBaseScene::showWhenEmpty(const Ref<Node>& notice) {
  // The list decides for now, and later each refresh does by the number of cells that it shows.
  notice->setVisible(datas_.empty());
  sigRefreshButtons.add(this, [notice](int shown) { notice->setVisible(shown == 0); });
}

void SelectItemBaseScene::finalize() {
  ItemSelectableScene::finalize();
  // The cells go before the pool, whose pictures they may still be showing.
  for (const Ref<ItemIconButton>& cell : buttons_) cell->dispose();
  if (pool_) pool_->dispose();
  if (search_) search_->dispose();
}

// Elements.

int SelectItemBaseScene::getItemInfoIdFromData(int index) const {
  const Value& data = datas_.at(index);
  // A number is the id itself. Packs and recipes are dealt with in `getItemInfoFromData` before it
  // calls this, and a class that neither method knows ends in the exception.
  if (data.isNumber()) return data.toInt();
  if (auto item = elementAs<Item>(data)) return item->itemInfoId;
  if (auto offer = elementAs<ShopItem>(data)) return offer->itemInfoId;
  if (auto reward = elementAs<GuestReward>(data)) return reward->itemInfoId;
  throw std::invalid_argument((data.toString() + "はサポートしていないクラスです").toStdString());
}

Ref<ItemInfo> SelectItemBaseScene::getItemInfoFromData(int index) const {
  const Value& data = datas_.at(index);
  if (!data) return nullptr;
  if (auto item = elementAs<Item>(data)) {
    Ref<ItemInfo> info = item->itemInfo();
    // An item whose number is to stay hidden behind a question mark keeps its element, and only
    // the info shown for it is exchanged.
    return info && isHatenaIcon(*item) ? createItemInfoHatena(*info) : info;
  }
  if (auto pack = elementAs<VipShopItem>(data)) {
    return pack->items.empty() ? nullptr : pack->items.front()->itemInfo();
  }
  if (auto recipe = elementAs<ItemInfoRecipe>(data)) return recipe->makeItemInfo();
  int id = getItemInfoIdFromData(index);
  // In a shop 0 marks an empty slot; everywhere else it is the simplest food.
  return id == 0 && elementAs<ShopItem>(data) ? nullptr : Master::getItemInfoById(id);
}

Ref<ItemInfo> SelectItemBaseScene::createItemInfoHatena(const ItemInfo& info) const {
  auto hatena = make<ItemInfoHatena>();
  // Only these values are carried over, and the class is what marks the info as a question mark.
  hatena->name = info.name;
  hatena->id = info.id;
  hatena->rare = info.rare;
  hatena->priceTolmi = info.priceTolmi;
  hatena->unlockShopLevel = info.unlockShopLevel;
  return hatena;
}

std::vector<Ref<Item>> SelectItemBaseScene::getHaveItems(const ClassInfo& kind) {
  auto items = ItemUtil::getHaveItemsAsArray(Master::itemInfoManager()->findItemInfoByType(kind));
  Ref<Item> endless = kind == classOf<ItemInfoFood>()   ? ItemUtil::defaultFoodItem()
                      : kind == classOf<ItemInfoBath>() ? ItemUtil::defaultBathItem()
                                                        : nullptr;
  if (endless) {
    // The default food or bath item goes to the front, and is removed from the rest first so that
    // it isn't listed twice.
    std::erase_if(items, [&](const auto& item) { return item->itemInfoId == endless->itemInfoId; });
    items.insert(items.begin(), endless);
  }
  return items;
}

QString SelectItemBaseScene::getHaveItemNumAsString(const ItemInfo& info) {
  int num = ItemInfoUtil::getHaveItemNum(info);
  // The largest int stands for a supply without end, which has no number to show.
  return num == std::numeric_limits<int>::max() ? "ー" : QString::number(num);
}

// Cells.

Ref<LoaderWrapper> SelectItemBaseScene::getItemIconLoaderWrapperFromPool(const ItemInfo& info) {
  return pool_ ? pool_->iconOf(info) : nullptr;
}

ItemIconOptions SelectItemBaseScene::cellOptions(const ItemInfo& info, const Value& data) {
  return {.equipped = isChangeColor(data),
          .wrapper = getItemIconLoaderWrapperFromPool(info),
          .hatena = classOf<ItemInfoHatena>().isInstance(info)};
}

Ref<ItemIconButton> SelectItemBaseScene::createItemIconButton(int slot) {
  int index = curPage_ * BUTTON_NUM + slot;
  // A slot past the end of the list still gets a cell, though a hidden one, so that `buttons_` has
  // one for each slot and a fuller page can use it later.
  bool isListed = index < std::ssize(datas_);
  Ref<ItemInfo> info = isListed ? getItemInfoFromData(index) : nullptr;
  Value data = isListed ? datas_[index] : Value();
  ItemIconOptions options = info ? cellOptions(*info, data) : ItemIconOptions();
  options.noNum = iconButtonNoAttachNum();

  Ref<Item> item = info ? elementAs<Item>(data) : nullptr;
  auto cell =
      item ? ItemIconButton::create(item, 100, options) : make<ItemIconButton>(info, 100, options);
  cell->data = info;
  cell->itemData = data;
  cell->setVisible(isListed);
  return cell;
}

void SelectItemBaseScene::refreshButtons() {
  // All pictures go back to the pool first: one that only moves to another cell isn't loaded twice.
  for (const Ref<ItemIconButton>& cell : buttons_) cell->replaceItem(nullptr);
  int shown = 0;
  for (const Ref<ItemIconButton>& cell : buttons_) {
    int index = curPage_ * BUTTON_NUM + cell->index;
    // Cells past the end are hidden without being counted, and neither the hook nor the signal
    // below runs for them.
    if (index >= std::ssize(datas_)) {
      cell->setVisible(false);
      continue;
    }
    Ref<ItemInfo> info = getItemInfoFromData(index);
    Value data = info ? datas_[index] : Value();
    cell->setEnabledNoRefresh(true);
    // Without an info the cell stays as empty as the first loop left it, but it is still counted
    // and announced.
    if (info) cell->replaceItem(info, data, cellOptions(*info, data));
    cell->refreshInputRect();
    cell->setVisible(true);
    cell->setAlpha(datas_[index] ? 1 : 0);  // what was taken off a list leaves its place free
    ++shown;
    onRefreshItemIconButton(*cell, info, data);
    sigRefreshItemIconButton.dispatch(cell.get(), info, data);
  }
  sigRefreshButtons.dispatch(shown);
}

void SelectItemBaseScene::setAllButtonVisible(bool visible) {
  for (const Ref<ItemIconButton>& cell : buttons_) {
    // Cells without an element are left alone, so that showing the grid again doesn't bring up
    // empty ones.
    if (cell->itemData) cell->setVisible(visible);
  }
}

void SelectItemBaseScene::onTouchButton(ItemIconButton& button) {
  if (button.visible()) {
    lastTouchButton_ = &button;
    // The selection is stored before `refreshInfoView` runs, because an override may read it from
    // there instead of from its arguments.
    selectedInfo_ = button.itemInfo();
    selectedData_ = button.itemData;
    selectedIndex_ = curPage_ * BUTTON_NUM + button.index;
    refreshInfoView(selectedInfo_, selectedData_);
  }
  sigTouchItemIconButton.dispatch(&button);
}

void SelectItemBaseScene::keepUpToDate(const SlidingPanel& panel) {
  // The panel is captured by reference, so it must live as long as this connection. While it is
  // closed nothing is refreshed.
  $userData().sigCatchUp.add(this, [this, &panel] {
    if (panel.isOpen()) refreshInfoView(selectedInfo_, selectedData_);
  });
}

// Pages.

void SelectItemBaseScene::initializePageElement(Ref<TmButton> prev, Ref<TmButton> next,
                                                Ref<Text> pageText) {
  btnPrev_ = std::move(prev);
  btnNext_ = std::move(next);
  pageText_ = std::move(pageText);
  btnPrev_->sigTouch.add(this, [this] { turnPage(-1); });
  btnNext_->sigTouch.add(this, [this] { turnPage(1); });
  refreshPager();
}

void SelectItemBaseScene::changeItems(ValueList datas, int page, bool withSort) {
  // The new list is in place before the pages are counted, and the count brings `page` into range
  // before listeners hear of it. The selection isn't touched.
  setDatas(std::move(datas), withSort);
  curPage_ = page;
  recountPages();
  sigChangePage.dispatch(curPage_);
}

void SelectItemBaseScene::recountPages() {
  maxPage_ = PagePosition::pagesFor(datas_.size(), BUTTON_NUM);
  // A page past the end becomes the last one: of 3 pages, 4 becomes 2. An empty list has no last
  // page, so the number is left as it is.
  if (maxPage_ > 0) curPage_ = std::min(curPage_, maxPage_ - 1);
  refreshPager();
}

void SelectItemBaseScene::turnPage(int by) {
  if (maxPage_ == 0) return;
  // Wraps at both ends: of 3 pages, -1 from page 0 gives 2 and +1 from page 2 gives 0. The check
  // above keeps the divisor from being 0.
  curPage_ = (curPage_ + by + maxPage_) % maxPage_;
  sigChangePage.dispatch(curPage_);
}

void SelectItemBaseScene::onChangePage() {
  refreshButtons();
  refreshPager();
}

void SelectItemBaseScene::refreshPager() {
  // `initialize` counts the pages, and so gets here, perhaps before `initializePageElement` has
  // supplied the pager.
  if (!btnPrev_) return;
  for (const Ref<TmButton>& arrow : {btnPrev_, btnNext_}) {
    enableOrPale(*arrow, maxPage_ > 1);
    // With a single page the arrows stay in sight though there is nothing to turn to, and with
    // none they vanish.
    if (maxPage_ == 0) arrow->setAlpha(0);
  }
  if (pageText_) PagePosition::write(*pageText_, createPageText());
}

QString SelectItemBaseScene::createPageText() const {
  return PagePosition{curPage_, maxPage_}.text();
}

// Sorts.

Ref<Sort> SelectItemBaseScene::currentSort() {
  // Looked up once and then kept. The stored id is sought among the scene's own sorts, then among
  // all of them, and the first one offered is the last resort. The result is null if that fails
  // too.
  if (currentSort_) return currentSort_;
  // Its own come first: each party event has a sort of the same id.
  Sort::List offered = availableSorts();
  QString stored = ClientConfig::instance().getSort(sceneKey());
  auto own = std::ranges::find(offered, stored, [](const Ref<Sort>& sort) { return sort->id; });
  currentSort_ = own != offered.end() ? *own : Sort::get(stored);
  if (!currentSort_ && !offered.empty()) currentSort_ = offered.front();
  return currentSort_;
}

void SelectItemBaseScene::setDatas(ValueList datas, bool withSort) {
  datas_ = std::move(datas);
  isItemSorted_ = false;
  Ref<Sort> sort = currentSort();
  // Without a sort, or when `doSort` declines, the list keeps the order in which it came and
  // `isItemSorted_` stays false.
  if (!sort || !withSort || !sort->doSort(datas_, searchMode() != SearchMode::NONE)) return;
  // Remembers the setting that this order was made with, so that `onSortChosen` can tell whether
  // it has changed since.
  sortedEventItemsFirst_ = wantsEventItemsFirst();
  if (sortedEventItemsFirst_ && !ignoreSortEventItemHead) putEventItemsFirst(datas_);
  refreshDisplaySortText();
  isItemSorted_ = true;
}

void SelectItemBaseScene::initializeSortButton(Ref<TmButton> button) {
  btnSort_ = std::move(button);
  btnSort_->sigTouch.add(this, [this] {
    Director::pushScene(createSelectSortScene(), {}, {this, &SelectItemBaseScene::onSortChosen});
  });
  refreshDisplaySortText();
}

Ref<Scene> SelectItemBaseScene::createSelectSortScene() {
  return make<SelectSortScene>(sortTitle(), availableSorts(), enableSortEventItem());
}

void SelectItemBaseScene::onSortChosen(const Value& chosen) {
  Ref<Sort> sort = elementAs<Sort>(chosen);
  // The player may have changed only the setting for event items. The current sort is then applied
  // again, since the list still stands in the old order. If that is unchanged too, nothing
  // happens.
  if (!sort && wantsEventItemsFirst() != sortedEventItemsFirst_) sort = currentSort();
  if (!sort) return;
  setCurrentSort(sort);
  // Stored under the scene's key, where `currentSort` looks when the scene is next opened.
  ClientConfig::instance().setSort(sceneKey(), sort->id);
  ClientConfig::instance().save();
  refreshDisplaySortText();
  sigSorted.dispatch(sort);
  changeItems(datas_);
}

void SelectItemBaseScene::refreshDisplaySortText() {
  if (Ref<Sort> sort = currentSort()) setSortText(sort->displayText);
}

void SelectItemBaseScene::setSortText(const QString& text) {
  // `setDatas` gets here from `setUp`, when there may be no button yet. `initializeSortButton`
  // writes the text once it has one.
  if (btnSort_) TextFieldHelper::setTextInContainer(*btnSort_, text);
}

// The search.

SearchMode SelectItemBaseScene::searchMode() const {
  return search_ ? search_->mode() : SearchMode::NONE;
}

void SelectItemBaseScene::setupSearchMode(bool withSort) {
  if (search_) search_->restore(withSort);
}

void SelectItemBaseScene::addSearchTabContent() {
  std::vector<Ref<Node>> grid{btnPrev_, btnNext_, btnSort_, pageText_};
  grid.insert(grid.end(), buttons_.begin(), buttons_.end());
  for (const Ref<Node>& part : grid) {
    // Parts that the scene doesn't have are null. Those already hidden aren't noted, or
    // `removeSearchTabContent` would bring up cells that the page has no items for. `search_` must
    // exist here.
    if (!part || !part->visible()) continue;
    part->setVisible(false);
    hiddenBySearchTab_.push_back(part);
  }
  search_->showContent();
}

void SelectItemBaseScene::removeSearchTabContent() {
  // The exchange empties the record, so a second call can't show parts that have been hidden for
  // another reason since.
  for (const Ref<Node>& part : std::exchange(hiddenBySearchTab_, {})) part->setVisible(true);
  search_->hideContent();
}
