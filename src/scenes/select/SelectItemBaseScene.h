#pragma once

#include "scenes/select/GridView.h"
#include "scenes/select/ItemSelectableScene.h"
#include "scenes/select/search/SearchRecord.h"
#include "scenes/select/sort/Sort.h"

class ItemSearch;
class LoaderWrapperPool;
class SlidingPanel;

/// Every list of items: pages of 5 × 3 cells, two arrows that wrap around, the player's choice, and
/// if wanted a sort button and a search. The rest of the screen is the subclass's:
///
///     BagScene::BagScene() : SelectItemBaseScene(toDatas(getHaveItems(classOf<ItemInfoFood>())))
///     {}
///
///     void BagScene::initialize() {
///       view_ = initializeGrid(make<BagView>());
///       initializeSortButton(view_->btnSort);   // with `availableSorts`
///       view_->closeBtn->sigTouch.add(this, [] { Director::popScene(); });
///       refreshInfoView(nullptr, {});
///     }
///
/// An element of the list is an `Item`, a recipe (shown as what it makes), a `ShopItem`, a
/// `VipShopItem` (shown as the first thing in it), a `GuestReward`, an item's id, or null for an
/// empty cell. Anything else throws. `SelectEventItemScene` is the least of these screens.
class SelectItemBaseScene : public ItemSelectableScene {
 public:
  static constexpr int BUTTON_NUM = 15;

  ~SelectItemBaseScene() override;

  /// Records that are no objects, such as an `ItemAndWeight`, become their items' ids.
  template <class Element>
  static ValueList toDatas(const std::vector<Element>& elements) {
    ValueList datas;
    datas.reserve(elements.size());
    for (const Element& element : elements) {
      if constexpr (requires { element.itemInfoId; }) {
        datas.emplace_back(element.itemInfoId);
      } else {
        datas.emplace_back(element);
      }
    }
    return datas;
  }

  /// Items of count 0 show as they are, not as question marks.
  bool allowNumZero = false;
  /// The items of a running event don't come first.
  bool ignoreSortEventItemHead = false;

  /// In the order in which they show.
  const ValueList& datas() const { return datas_; }
  /// Sorts and keeps a list. Pages and cells stay as they are.
  virtual void setDatas(ValueList datas, bool withSort = true);
  /// Shows another list; at its last page, when it hasn't that many.
  void changeItems(ValueList datas, int page = 0, bool withSort = true);
  /// Fills the cells anew.
  virtual void refreshButtons();
  /// Of the cells that hold an element.
  void setAllButtonVisible(bool visible);

  const std::vector<Ref<ItemIconButton>>& buttons() const { return buttons_; }
  int curPage() const { return curPage_; }  // from 0
  int maxPage() const { return maxPage_; }  // how many there are

  /// The one that the player chose for this class of screen, else the first on offer, else null.
  virtual Ref<Sort> currentSort();
  /// For this one screen, from its next list on.
  void setCurrentSort(Ref<Sort> sort) { currentSort_ = std::move(sort); }

  /// While it is any, the sorts by item id go by the date of release.
  SearchMode searchMode() const;

  /// Null without `isEnablePool`.
  const Ref<LoaderWrapperPool>& itemIconLoaderPool() const { return pool_; }

  Signal<int> sigChangePage;  // also for another list
  Signal<ItemIconButton*> sigTouchItemIconButton;
  Signal<const Ref<Sort>&> sigSorted;  // the player picked it; the list follows
  /// Each cell that a refresh shows, with its entry and element, which an empty one lacks.
  Signal<ItemIconButton*, const Ref<ItemInfo>&, const Value&> sigRefreshItemIconButton;

  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  explicit SelectItemBaseScene(ValueList datas = {}, int firstPage = 0);
  /// For a `setUp` that finds out its list itself, before it calls this class's.
  void setFirstItems(ValueList datas, int firstPage);
  void setUp() override;

  /// Adds the view, builds the cells above it and takes over its pager.
  template <class V>
  Ref<V> initializeGrid(const Ref<V>& view) {
    addChild(view);
    SelectItemBaseScene::initialize();
    initializePageElement(view->cursorLeft, view->cursorRight, view->tfPage);
    return view;
  }
  void initialize() override;
  /// A part of the view that tells why no cell shows.
  void showWhenEmpty(const Ref<Node>& notice);
  void initializePageElement(Ref<TmButton> prev, Ref<TmButton> next, Ref<Text> pageText = {});
  void initializeSortButton(Ref<TmButton> button);
  void finalize() override;

  // Cells.
  /// The first build. It doesn't call `onRefreshItemIconButton`, so who decorates does it in both.
  virtual Ref<ItemIconButton> createItemIconButton(int slot);
  virtual void onRefreshItemIconButton(ItemIconButton&, const Ref<ItemInfo>&, const Value&) {}
  virtual bool iconButtonNoAttachNum() const { return true; }
  /// On the pale blue ground.
  virtual bool isChangeColor(const Value& /*data*/) const { return false; }
  /// Pictures stay loaded for as long as the screen lives.
  virtual bool isEnablePool() const { return false; }
  Ref<LoaderWrapper> getItemIconLoaderWrapperFromPool(const ItemInfo& info);

  // Elements, by their place in the whole list.
  /// Null for an empty cell.
  virtual Ref<ItemInfo> getItemInfoFromData(int index) const;
  int getItemInfoIdFromData(int index) const;
  virtual bool isHatenaIcon(const Item& item) const { return item.num == 0 && !allowNumZero; }
  virtual Ref<ItemInfo> createItemInfoHatena(const ItemInfo& info) const;

  // The choice.
  void onTouchButton(ItemIconButton& button);
  /// Fills the panel; without an entry, empties it.
  virtual void refreshInfoView(const Ref<ItemInfo>& /*info*/, const Value& /*data*/) {}
  /// While the panel is open, it follows what another device does.
  void keepUpToDate(const SlidingPanel& panel);
  const Ref<ItemIconButton>& lastTouchButton() const { return lastTouchButton_; }

  // Pages.
  /// Counts them anew, after `setDatas`, and shows their number.
  void recountPages();

  // Sorts.
  /// At most 15; the first is the default.
  virtual Sort::List availableSorts() const { return {}; }
  virtual QString sortTitle() const { return "ならびかえ"; }
  /// The chooser offers to put the items of a running event first.
  virtual bool enableSortEventItem() const { return false; }
  /// It pops the chosen `Sort`, or null.
  virtual Ref<Scene> createSelectSortScene();
  void refreshDisplaySortText();
  bool isItemSorted() const { return isItemSorted_; }

  // The search, of a grid that is `ItemSearchable`.
  /// In place of cells, pager and sort button.
  virtual void addSearchTabContent();
  /// `changeItems` must follow.
  void removeSearchTabContent();
  /// Takes up the search in which the player left. Without `withSort` what a keyword finds stands
  /// in the order of matching.
  void setupSearchMode(bool withSort = false);

  /// Under this a screen's sort, pages and search are remembered. A subclass has its own.
  QString sceneKey() const { return "[object " + className() + "]"; }

  /// The player's items of a kind, by id. Food and baths begin with the one that never runs out.
  static std::vector<Ref<Item>> getHaveItems(const ClassInfo& kind);
  static QString getHaveItemNumAsString(const ItemInfo& info);

 private:
  friend class ItemSearch;

  /// How many cells show, after the first build and after each refresh.
  Signal<int> sigRefreshButtons;

  ItemIconOptions cellOptions(const ItemInfo& info, const Value& data);
  void turnPage(int by);
  void onChangePage();
  void refreshPager();
  QString createPageText() const;
  void onSortChosen(const Value& chosen);
  void setSortText(const QString& text);

  ValueList datas_;
  int curPage_, maxPage_ = 0;
  std::vector<Ref<ItemIconButton>> buttons_;
  Ref<ItemIconButton> lastTouchButton_;
  Ref<TmButton> btnPrev_, btnNext_, btnSort_;
  Ref<Text> pageText_;
  Ref<LoaderWrapperPool> pool_;
  Ref<ItemSearch> search_;
  std::vector<Ref<Node>> hiddenBySearchTab_;
  Ref<Sort> currentSort_;
  bool isItemSorted_ = false;
  bool sortedEventItemsFirst_ = false;  // the setting when the list was last sorted
};
