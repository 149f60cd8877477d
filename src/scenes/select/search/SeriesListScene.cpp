/*
 * Lists the series of which the player owns something and pops the one he picks. The rows are
 * worked out once, when the scene is initialized, and the list that shows them is built when the
 * scene becomes active and built again if its tree has been destroyed meanwhile. With no rows, an
 * alert takes over and closing it pops the scene without a result.
 */
#include "scenes/select/search/SeriesListScene.h"

#include <set>

#include "async/Futures.h"
#include "lumcomponents/UI.h"
#include "lumcomponents/list/UIList.h"
#include "model/itemInfo/ItemSeriesHolder.h"
#include "model/player/UserData.h"
#include "platform/art/Art.h"
#include "platform/art/View.h"
#include "ui/dialog/TamveloDialog.h"
#include "util/DisplayStringUtil.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmButton.h"
#include "zel/ui/touch/TouchGuard.h"

namespace {

class SeriesListSceneView : public ViewOf<SeriesListSceneView> {
 public:
  static constexpr auto File = "select/series_list.svg";

  Part<TmButton> closeBtn{this, "closeBtn"};
};

constexpr auto SeriesLayout = R"(
  <list id="serires_list" gapV="24" gapH="28" background="#FFFFFF,#FFFFFF,#FFF3D8"
        colour="#E3C08C" seeThrough="true">
    <horizontal>
      <label id="name" alignV="centre"><font color="#663333" size="32"/></label>
      <label id="date" alignH="right" alignV="centre"><font color="#8A6333" size="24"/></label>
    </horizontal>
  </list>)";

}  // namespace

SeriesListScene::SeriesListScene(ItemInfoManager::Classes availableTypes)
    : availableTypes_(std::move(availableTypes)) {
  autoFinalize = false;
}

SeriesListScene::~SeriesListScene() = default;

void SeriesListScene::initialize() {
  addChild(Art::make("select/series_list.svg#ground"));
  listContainer_ = addChildWithMouseEnabled(make<Container>());
  listContainer_->setY(LayoutConst::SCENE_BAR_HEIGHT);
  addChild(make<SeriesListSceneView>())->closeBtn->sigTouch.add(this, [] { Director::popScene(); });
  rows_ = createRows();
  TouchGuard::enableMouseEventWhileActive(this);
  sigSceneActive.add(this, &SeriesListScene::showList);
}

// Collects the series names of what the player holds, then walks the catalogue of series, so the
// rows come in the catalogue's order and a series has one row however many of its items he has.
ValueList SeriesListScene::createRows() const {
  std::set<QString> owned;
  for (const auto& [id, item] : UserData::viewer()->items) {
    // An entry whose count is 0, or that has no catalogue info, does not make its series owned.
    if (Ref<ItemInfo> info = item->num > 0 ? item->itemInfo() : nullptr) owned.insert(info->series);
  }
  ValueList rows;
  for (const Ref<ItemSeries>& series : ItemSeriesHolder::instance().data()) {
    // One kind in common is enough.
    bool fits =
        std::ranges::find_first_of(series->hasTypes, availableTypes_) != series->hasTypes.end();
    if (!owned.contains(series->name) || !fits) continue;
    // The layout has labels for the name and the date only; the series itself rides along for the
    // click handler to pop.
    rows.emplace_back(ValueMap{{"name", series->name},
                               {"date", DisplayStringUtil::date_YYYYMD(series->releaseDate)},
                               {"series", series}});
  }
  return rows;
}

void SeriesListScene::showList() {
  if (!list_ || list_->isDestroyed()) {
    UI::create(listContainer_, SeriesLayout, LayoutConst::SCREEN_WIDTH,
               LayoutConst::SCREEN_HEIGHT - LayoutConst::SCENE_BAR_HEIGHT);
    // The id must be spelled exactly as in SeriesLayout.
    list_ = UI::findViewById<UIList>("serires_list");
    list_->setData(rows_);
    list_->sigClicked().add(this, [this] { Director::popScene(1, list_->row()["series"]); });
  }
  if (!rows_.empty()) return;
  // Put off until later, so that the alert is not raised from within the scene's own activation
  // signal.
  Futures::later().then(this, [this] {
    TamveloDialog::showAlert("アイテムがありません", "該当するアイテムを1つも所持していません。")
        .then(this, [] { Director::popScene(); });
  });
}

void SeriesListScene::finalize() {
  // Another screen may have built its own tree since.
  if (list_ && !list_->isDestroyed()) UI::clear();
}
