/*
 * Shows the encyclopedia as four lists on sliding pages, from which the player goes on to screens
 * with the items themselves. When the scene becomes active, `buildLists` creates the tree from the
 * layout, fills the lists with rows and connects their clicks. A row is a map that carries both
 * the texts shown and the values its handler needs, such as a page or a level. The handlers ask
 * `ZukanCatalogue` for the items afresh and push the next scene. The tree can be replaced while
 * another screen is in front, so it is checked before it is reused or cleared.
 */
#include "scenes/zukan/ZukanScene.h"

#include "async/Futures.h"
#include "lumcomponents/UI.h"
#include "lumcomponents/container/UIPages.h"
#include "lumcomponents/list/UIList.h"
#include "model/Master.h"
#include "model/itemInfo/ItemSeriesHolder.h"
#include "model/player/UserData.h"
#include "platform/art/Art.h"
#include "platform/base/App.h"
#include "scenes/select/CommonShowItemScene.h"
#include "scenes/select/MakeItemScene.h"
#include "scenes/zukan/ZukanCatalogue.h"
#include "util/DisplayStringUtil.h"
#include "util/TransitSceneUtil.h"
#include "util/waiting/BusyWait.h"
#include "zel/core/Director.h"
#include "zel/ui/touch/TouchGuard.h"

namespace {

class ZukanSceneView : public ViewOf<ZukanSceneView> {
 public:
  static constexpr auto File = "zukan/zukan.svg";

  Part<TmButton> closeBtn{this, "closeBtn"};
};

// The ids tie this to the code: those of the lists are looked up in `buildLists`, and those of the
// labels are the keys of the row maps. A key without a label, such as "level", isn't shown and
// just serves the handler.
constexpr auto ZukanLayout = R"(
  <pages id="pages">
    <list id="category_list" gapV="24" background="#D2F4FF,#FFFFFF" colour="#CCCCCC"
          arrows="true" seeThrough="true">
      <horizontal><label id="label"><font color="#663333" size="32"/></label></horizontal>
    </list>
    <list id="shoplevel_list" gapV="24" background="#D2F4FF,#FFFFFF" colour="#CCCCCC"
          seeThrough="true">
      <horizontal>
        <label id="label"><font color="#663333" size="32"/></label>
        <label id="progress" alignH="right" right="true"><font color="#663333" size="32"/></label>
      </horizontal>
    </list>
    <list id="make_list" gapV="24" background="#D2F4FF,#FFFFFF" colour="#CCCCCC"
          seeThrough="true">
      <horizontal><label id="label"><font color="#663333" size="32"/></label></horizontal>
    </list>
    <list id="serires_list" gapV="24" background="#D2F4FF,#FFFFFF" colour="#CCCCCC"
          seeThrough="true">
      <horizontal>
        <label id="name"><font color="#663333" size="32"/></label>
        <label id="date" alignH="right" alignV="bottom" right="true">
          <font color="#999999" size="20"/>
        </label>
      </horizontal>
    </list>
  </pages>)";

// The values are page numbers, so their order has to be that of the lists in the layout.
enum ZukanPage : std::uint8_t { CategoryPage, ShopRankPage, AtelierPage, SeriesPage };
constexpr auto NonSeriesTitle = "シリーズアイテム以外";

ValueList categoryRows() {
  auto row = [](const char* label, int page) { return ValueMap{{"label", label}, {"page", page}}; };
  // The last row has no page, by which `onCategory` knows that it opens items directly.
  ValueList rows{row("ショップ販売アイテム", ShopRankPage), row("シリーズ別", SeriesPage),
                 ValueMap{{"label", NonSeriesTitle}}};
  if (UserData::viewer()->enableAtelier()) {
    // Second place, straight after the shop's row.
    rows.insert(rows.begin() + 1, row("製造できるアイテム", AtelierPage));
  }
  return rows;
}

ValueList shopRankRows() {
  ValueList rows;
  for (int rank = 1; rank <= ZukanCatalogue::shopRanks(); ++rank) {
    auto items = ZukanCatalogue::ofShopRank(rank);
    // A space stands in for the missing digit, so that " 7 / 120" lines up with "12 / 120".
    QString indent = ZukanCatalogue::countOwned(items) < 10 ? " " : "";
    rows.emplace_back(ValueMap{{"label", "アイテムランク" + QString::number(rank)},
                               {"level", rank},
                               {"progress", indent + ZukanCatalogue::progress(items)}});
  }
  return rows;
}

ValueList atelierRows() {
  const UserData& player = *UserData::viewer();
  ValueList rows;
  // Level 0 has a row too: a player at level 3 gets four rows, and the outlook below them.
  for (int level = 0; level <= player.atelierLevel; ++level) {
    QString label = level == 0 ? "特殊" : "工房レベル" + QString::number(level);
    rows.emplace_back(ValueMap{{"label", label}, {"level", level}});
  }
  // Below the highest level this tells the experience still missing: 500 needed and 320 gained
  // give 180. The row has no level, so `onAtelierLevel` ignores a tap on it.
  QString outlook = player.atelierLevel >= static_cast<int>(Master::versions()->maxAtelierLevel)
                        ? "次のレベルのアイテムは随時リリース予定です"
                        : QString("あと%1の工房経験値で次レベルが登場")
                              .arg(player.atelierNeedExp - player.atelierExp);
  rows.emplace_back(ValueMap{{"label", outlook}});
  return rows;
}

ValueList seriesRows() {
  // The holder is set up before its data is read.
  ItemSeriesHolder::instance().setUp();
  ValueList rows;
  for (const Ref<ItemSeries>& series : ItemSeriesHolder::instance().data()) {
    rows.emplace_back(ValueMap{{"name", series->name},
                               {"date", DisplayStringUtil::date_YYYYMD(series->releaseDate)}});
  }
  return rows;
}

void pushCollection(const ZukanCatalogue::Items& items, const QString& title, bool tellsHowToGet,
                    const QString& subText = {}) {
  auto list = make<CommonShowItemScene>(
      items, title,
      ShowItemOptions{.changeColorHasItem = true, .visibleHowToGetButton = tellsHowToGet});
  // Items the player lacks come with a count of 0 and are meant to be listed as well.
  list->allowNumZero = true;
  list->setSubText(subText);
  Director::pushScene(list);
}

}  // namespace

void TransitSceneUtil::pushZukanScene() {
  Director::pushScene(make<ZukanScene>());
}

ZukanScene::ZukanScene() = default;
ZukanScene::~ZukanScene() = default;

void ZukanScene::initialize() {
  addChild(Art::make("ui/list_page.svg#sky"));
  listContainer_ = addChildWithMouseEnabled(make<Container>());
  // The lists begin below the bar, and the view with the close button is added after them, so it
  // lies on top.
  listContainer_->setY(LayoutConst::SCENE_BAR_HEIGHT);
  addChild(make<ZukanSceneView>())->closeBtn->sigTouch.add(this, &ZukanScene::onClose);
  TouchGuard::enableMouseEventWhileActive(this);
  // The lists are built on becoming active and not here, because this also happens on the return
  // from a pushed scene, when the tree may be gone.
  sigSceneActive.add(this, &ZukanScene::buildLists);
}

void ZukanScene::buildLists() {
  // A screen that has covered this one may have built its own tree.
  if (pages_ && !pages_->isDestroyed()) return;
  // The reference outlives the destroyed tree, so the player comes back to the page he left. The
  // first time it is the categories.
  int page = pages_ ? pages_->pageNumber() : CategoryPage;
  UI::create(listContainer_, ZukanLayout, 854,
             LayoutConst::SCREEN_HEIGHT - LayoutConst::SCENE_BAR_HEIGHT);
  pages_ = UI::findViewById<UIPages>("pages");
  // Fills one list and connects its clicks. The tree has to exist by now, since the list is looked
  // up by id. The row is read at the moment of the click.
  auto fill = [this](const char* id, ValueList rows, void (ZukanScene::*onRow)(const Value&)) {
    UIList* list = UI::findViewById<UIList>(id).get();
    list->setData(std::move(rows));
    list->sigClicked().add(this, [this, list, onRow] { (this->*onRow)(list->row()); });
  };
  fill("category_list", categoryRows(), &ZukanScene::onCategory);
  fill("shoplevel_list", shopRankRows(), &ZukanScene::onShopRank);
  fill("make_list", atelierRows(), &ZukanScene::onAtelierLevel);
  fill("serires_list", seriesRows(), &ZukanScene::onSeries);
  pages_->goToPage(page);
}

void ZukanScene::onCategory(const Value& row) {
  if (row["page"].isNumber()) return pages_->goToPage(row["page"].toInt(), UIPages::SLIDE_LEFT);
  // The catalogue is gone through in one go, so the short delay lets the waiting display appear
  // first.
  BusyWait::during(Futures::delayed(0.1).then(this, [this] { showNonSeries(); }));
}

void ZukanScene::showNonSeries() {
  auto items = ZukanCatalogue::withoutSeries();
  pushCollection(items, NonSeriesTitle, true, ZukanCatalogue::progress(items));
}

void ZukanScene::onShopRank(const Value& row) {
  // Fetched anew, so the progress on the next screen is current even if the row still shows an
  // older count.
  auto items = ZukanCatalogue::ofShopRank(row["level"].toInt());
  pushCollection(items, row["label"].toString(), false, ZukanCatalogue::progress(items));
}

void ZukanScene::onAtelierLevel(const Value& row) {
  // The outlook row ends here.
  if (!row["level"].isNumber()) return;
  auto list = make<MakeItemScene>(ZukanCatalogue::ofAtelierLevel(row["level"].toInt()),
                                  row["label"].toString(), /*changeColorHasItem=*/true);
  list->allowNumZero = true;
  Director::pushScene(list);
}

void ZukanScene::onSeries(const Value& row) {
  QString name = row["name"].toString();
  // The name is the key of the search as well as the title, so a row has to carry it unchanged.
  pushCollection(ZukanCatalogue::ofSeries(name), name, true);
}

void ZukanScene::onClose() {
  // The button leaves the scene from the categories alone; from the other pages it slides back to
  // them.
  if (pages_->pageNumber() == CategoryPage) return Director::popScene();
  pages_->goToPage(CategoryPage, UIPages::SLIDE_RIGHT);
}

void ZukanScene::finalize() {
  // If the tree is no longer this scene's, clearing would take away that of another screen.
  if (pages_ && !pages_->isDestroyed()) UI::clear();
}
