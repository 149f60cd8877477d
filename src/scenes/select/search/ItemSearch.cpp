/*
 * Searches the player's items by keyword, series or colour and shows the result in the picker's
 * own grid. A search runs behind an overlay and ends in `showFound`, which on the first success
 * switches from the tabs to a search mode with a box for the search's name. `exitMode` leads back
 * to the search tab. What was searched and the page reached are kept in `record_`, from which
 * `restore` repeats the search.
 */
#include "scenes/select/search/ItemSearch.h"

#include "async/Futures.h"
#include "async/Tween.h"
#include "helper/item/ItemUtil.h"
#include "model/ClientConfig.h"
#include "model/Master.h"
#include "model/itemInfo/ItemSeriesHolder.h"
#include "scenes/select/SelectItemBaseScene.h"
#include "scenes/select/search/ColorListScene.h"
#include "scenes/select/search/SearchBox.h"
#include "scenes/select/search/SearchTabContent.h"
#include "scenes/select/search/SeriesListScene.h"
#include "ui/dialog/TamveloDialog.h"
#include "zel/core/Director.h"
#include "zel/display/TransparentTouchButton.h"
#include "zel/screen/ScreenResolutionUtil.h"
#include "zel/ui/component/TabButtonGroup.h"

namespace {

class SearchingView : public ViewOf<SearchingView> {
 public:
  static constexpr auto File = "select/searching.svg";
};

}  // namespace

ItemSearch::ItemSearch(SelectItemBaseScene& scene, ItemSearchable& searchable,
                       Ref<SearchRecord> record)
    : scene_(scene), searchable_(searchable), record_(std::move(record)) {}

ItemSearch::~ItemSearch() = default;

void ItemSearch::setUp() {
  Object::setUp();
  scene_.sigChangePage.add(this, [this](int page) {
    // Outside a search mode the pages belong to the tabs and must not overwrite the page of the
    // search.
    if (mode_ != SearchMode::NONE) record_->lastPage = page;
  });
}

// The overlay hangs in the top layer and not under the picker, so it has to be taken away here.
void ItemSearch::dispose() {
  removeOverlay();
  if (seriesList_) seriesList_->finalizeWhenUnused();
  // These may be outside the picker's tree just now.
  for (const auto& part : std::initializer_list<Ref<Node>>{content_, textbox_, listbox_}) {
    if (part) part->dispose();
  }
  Object::dispose();
}

// The tab.

void ItemSearch::showContent() {
  // Built only once. `hideContent` merely detaches it, so its fields are still there the next
  // time, and only the histories need refreshing.
  if (content_) {
    content_->refreshHistories();
  } else {
    content_ = make<SearchTabContent>();
    content_->btnKeywordSearch->sigTouch.add(this, &ItemSearch::onKeywordSearch);
    content_->inputText->sigChanged.add(this, [this](const QString& text) { searchKeyword(text); });
    content_->btnSeriesSearch->sigTouch.add(this, &ItemSearch::transitSeriesListScene);
    content_->btnColorSearch->sigTouch.add(this, &ItemSearch::transitColorListScene);
  }
  scene_.addChild(content_);
}

void ItemSearch::hideContent() {
  if (content_) content_->removeFromParent();
}

void ItemSearch::onKeywordSearch() {
  if (content_->inputText->text().isEmpty()) {
    TamveloDialog::showAlert("", "検索ワードを入力してください。");
  } else {
    searchKeyword(content_->inputText->text());
  }
}

void ItemSearch::transitSeriesListScene() {
  if (!ItemSeriesHolder::instance().isReady()) {
    // Building the index takes place behind the overlay, after which the method starts over. This
    // relies on `isReady` being true after `setUp`.
    return behindOverlay([this] {
      ItemSeriesHolder::instance().setUp();
      transitSeriesListScene();
    });
  }
  // The same list scene is pushed each time, so it is kept in a member and not made anew.
  if (!seriesList_) seriesList_ = make<SeriesListScene>(searchable_.itemTypes());
  auto search = [this](const Value& series) {
    // The value is null when the player leaves the list without a choice.
    if (series) searchSeries(series.toObject<ItemSeries>());
  };
  Director::pushScene(seriesList_, {}, {this, search});
}

void ItemSearch::transitColorListScene() {
  auto search = [this](const Value& id) {
    if (!id) return;
    const std::vector<ColorInfo>& colors = Master::itemInfoManager()->colors;
    // The scene returns an id, not a position in the list, so the colour is looked up by it.
    auto color = std::ranges::find(colors, id.toInt(), &ColorInfo::id);
    if (color != colors.end()) searchColor(*color);
  };
  Director::pushScene(make<ColorListScene>(), {}, {this, search});
}

// The searches.

void ItemSearch::restore(bool withSort) {
  switch (record_->lastSearchMode) {
    case SearchMode::NONE:
      return;
    case SearchMode::KEY_WORD:
      // The copy keeps the parameter from referring to the very field that `searchKeyword`
      // assigns. Only this search takes `withSort`; the other two always sort.
      return searchKeyword(QString(record_->lastSearchWord), record_->lastPage, withSort);
    case SearchMode::SERIES:
      return searchSeries(record_->lastSearchSeries, record_->lastPage);
    case SearchMode::COLOR:
      return searchColor(record_->lastSearchColor, record_->lastPage);
  }
}

void ItemSearch::searchKeyword(const QString& keyword, int page, bool withSort) {
  if (keyword.isEmpty()) return;
  record_->lastSearchWord = keyword;
  behindOverlay([this, keyword, page, withSort] {
    Infos found =
        Master::itemInfoManager()->findItemInfoByKeyword(keyword, searchable_.itemTypes());
    // The word enters the history whether or not anything is found.
    ClientConfig::instance().addSearchHistory(keyword);
    ClientConfig::instance().save();
    if (content_) {
      content_->inputText->setText(keyword);
      content_->refreshHistories();
    }
    // Without sorting, the items keep the order in which they match, and the sort button's text
    // has to say so. After a failed search the old list stays, and so does its text.
    if (showFound(SearchMode::KEY_WORD, keyword, found, page, withSort) && !withSort) {
      scene_.setSortText("検索マッチ順");
    }
  });
}

void ItemSearch::searchSeries(const Ref<ItemSeries>& series, int page) {
  behindOverlay([this, series, page] {
    Infos found =
        Master::itemInfoManager()->findItemInfoBySeries(series->name, searchable_.itemTypes());
    // The index may have been built anew since, with another entry for this series.
    auto& index = ItemSeriesHolder::instance().data();
    // Moves the searched series to the front of the shared index and leaves the others in their
    // order: A, B, C becomes C, A, B after a search for C. Names are compared, as the objects may
    // differ.
    std::ranges::stable_partition(index,
                                  [&](const auto& each) { return each->name == series->name; });
    if (showFound(SearchMode::SERIES, series->name, found, page, true))
      record_->lastSearchSeries = series;
  });
}

void ItemSearch::searchColor(const ColorInfo& color, int page) {
  // The colour is captured by value, because the work runs later, when the caller's reference may
  // no longer hold.
  behindOverlay([this, color, page] {
    Infos found = Master::itemInfoManager()->findItemInfoByColor(color, searchable_.itemTypes());
    if (showFound(SearchMode::COLOR, color.name, found, page, true))
      record_->lastSearchColor = color;
  });
}

// Shows the searching picture and does the work a moment later, so that the picture can be drawn
// before the work holds up the frame. While an overlay stands, further requests are dropped, so
// two searches never wait at once.
void ItemSearch::behindOverlay(std::function<void()> work) {
  if (overlay_) return;
  auto overlay = make<Container>();
  overlay->addChild(TransparentTouchButton::createPane(0));
  overlay->addChild(make<SearchingView>())->setX(ScreenResolutionUtil::getSceneX(scene_));
  overlay_ = Director::topLayerSprite()->addChild(overlay);
  Futures::delayed(0.1).then(this, [this, work = std::move(work)] {
    removeOverlay();  // it stays on the screen until the next frame, which waits for the work
    work();
  });
}

void ItemSearch::removeOverlay() {
  // The member is emptied first, so a second call does nothing.
  if (Ref<Node> overlay = std::exchange(overlay_, nullptr)) {
    overlay->removeFromParent();
    overlay->dispose();
  }
}

// Returns true when the catalogue has matches, even if the player owns none of them; the grid is
// then empty and no alert comes up. False leaves the present list and mode as they are.
bool ItemSearch::showFound(SearchMode mode, const QString& name, const Infos& found, int page,
                           bool withSort) {
  if (found.empty()) {
    record_->lastSearchMode = mode_;  // a remembered search isn't tried a second time
    TamveloDialog::showAlert("『" + name + "』の検索結果",
                             "該当するアイテムが見つかりませんでした。");
    return false;
  }
  // A further search from within a mode, such as a changed keyword, stays in that mode. The mode
  // is set before the items change, so that page changes from here on are recorded.
  if (mode_ == SearchMode::NONE) startMode(mode, name);
  auto owned = ItemUtil::getHaveItemsAndPlacableDecosAsArray(found);
  std::erase_if(owned, [this](const Ref<Item>& item) { return !searchable_.offers(*item); });
  scene_.changeItems(SelectItemBaseScene::toDatas(owned), page, withSort);
  return true;
}

// The modes.

void ItemSearch::startMode(SearchMode mode, const QString& name) {
  scene_.removeSearchTabContent();
  showTabs(false);
  boxOf(mode).show(scene_, name);
  record_->lastSearchMode = mode_ = mode;
}

// Leaves the search for good: the record is cleared too, so the next opening doesn't repeat it.
// Series and colour searches go straight back to their list for another choice. `mode_` is reset
// first, and a second call ends at the check.
void ItemSearch::exitMode() {
  SearchMode left = std::exchange(mode_, SearchMode::NONE);
  if (left == SearchMode::NONE) return;
  record_->lastSearchMode = SearchMode::NONE;
  showTabs(true);
  boxOf(left).hide();
  scene_.addSearchTabContent();
  if (left == SearchMode::SERIES) transitSeriesListScene();
  if (left == SearchMode::COLOR) transitColorListScene();
}

// A keyword gets a box that can be edited and starts a new search on a change; series and colour
// share a box that only shows the name. Each is built at its first use and kept.
SearchBox& ItemSearch::boxOf(SearchMode mode) {
  if (mode == SearchMode::KEY_WORD) {
    if (!textbox_) {
      textbox_ = make<SearchTextbox>();
      textbox_->textField->sigChanged.add(this,
                                          [this](const QString& text) { searchKeyword(text); });
      textbox_->closeButton->sigTouch.add(this, &ItemSearch::exitMode);
    }
    return *textbox_;
  }
  if (!listbox_) {
    listbox_ = make<SearchListbox>();
    listbox_->closeButton->sigTouch.add(this, &ItemSearch::exitMode);
  }
  return *listbox_;
}

void ItemSearch::showTabs(bool show) {
  // Fades still running are stopped, or an old one and a new one would pull the same tab's alpha
  // in opposite directions.
  for (const Ref<Tween>& fade : std::exchange(tabFades_, {})) fade->stop();
  for (const Ref<TabButton>& tab : searchable_.tabs()->buttons()) {
    tab->isEnable = show;
    // A faded tab is only transparent, so its touch area has to go as well, and it goes at once
    // without waiting for the fade.
    show ? tab->addTouchArea() : tab->removeTouchArea();
    tabFades_.push_back(Tween::to(tab.get(), show ? 0.15 : 0.2, {.alpha = show ? 1. : 0.}));
  }
}
