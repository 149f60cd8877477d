#pragma once

#include "scenes/select/search/ItemSearchable.h"
#include "scenes/select/search/SearchRecord.h"

class Node;
class SearchBox;
class SearchListbox;
class SearchTabContent;
class SearchTextbox;
class SelectItemBaseScene;
class SeriesListScene;
class Tween;

/// The search of a grid that is `ItemSearchable`: by a keyword, a series or a colour. When the
/// catalogue has something for it, the grid is in that mode and shows what the player has of it,
/// until he closes the box that has taken the place of the tabs. The grid keeps this.
class ItemSearch : public Object {
 public:
  ItemSearch(SelectItemBaseScene& scene, ItemSearchable& searchable, Ref<SearchRecord> record);
  ~ItemSearch() override;

  SearchMode mode() const { return mode_; }

  void showContent();
  void hideContent();
  /// Runs the search in which the player left this class of picker, if he did.
  void restore(bool withSort);
  /// Without `withSort` the best match comes first.
  void searchKeyword(const QString& keyword, int page = 0, bool withSort = false);

  void dispose() override;

 protected:
  void setUp() override;

 private:
  using Infos = ItemInfoManager::Infos;

  void onKeywordSearch();
  void searchSeries(const Ref<ItemSeries>& series, int page = 0);
  void searchColor(const ColorInfo& color, int page = 0);
  void transitSeriesListScene();
  void transitColorListScene();
  /// For what goes through the whole catalogue: the player is told so first, and can touch nothing.
  void behindOverlay(std::function<void()> work);
  void removeOverlay();
  /// False, and the player is told, when there is nothing.
  bool showFound(SearchMode mode, const QString& name, const Infos& found, int page, bool withSort);

  void startMode(SearchMode mode, const QString& name);
  void exitMode();
  SearchBox& boxOf(SearchMode mode);
  void showTabs(bool show);

  SelectItemBaseScene& scene_;
  ItemSearchable& searchable_;
  Ref<SearchRecord> record_;
  SearchMode mode_ = SearchMode::NONE;
  // Each from when it is first needed.
  Ref<SearchTabContent> content_;
  Ref<SearchTextbox> textbox_;
  Ref<SearchListbox> listbox_;
  Ref<SeriesListScene> seriesList_;
  Ref<Node> overlay_;
  std::vector<Ref<Tween>> tabFades_;
};
