/*
 * Lists past contests and opens the one that is tapped. The list lives in a UI layout shared with
 * other scenes, so it is built on activation and not in initialize. contests_ keeps the data from
 * which it can be built again.
 */
#include "scenes/contest/ContestListScene.h"

#include "lumcomponents/UI.h"
#include "lumcomponents/list/UIList.h"
#include "platform/art/Art.h"
#include "platform/art/View.h"
#include "scenes/contest/RoomContestHelper.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmButton.h"
#include "zel/ui/touch/TouchGuard.h"

namespace {

struct ContestListSceneView : ViewOf<ContestListSceneView> {
  static constexpr auto File = "contest/past_list.svg";
  Part<TmButton> closeBtn{this, "closeBtn"};
};

constexpr auto ContestRows = R"(
  <list gapV="28" gapH="24" background="#FFF6E0,#FFFFFF" colour="#E3C08C" arrows="true"
        seeThrough="true">
    <frame>
      <label id="name" width="500" autosize="true"><font color="#524027" size="30"/></label>
      <label id="during" x="530" y="5" width="250" autosize="true"><font color="#8A6333" size="22"/></label>
    </frame>
  </list>)";

}  // namespace

ContestListScene::ContestListScene(std::vector<Ref<RoomContest>> contests)
    : contests_(std::move(contests)) {}

ContestListScene::~ContestListScene() = default;

void ContestListScene::initialize() {
  addChild(Art::make("ui/list_page.svg#ground"));
  // Added before the view with the close button, so the list lies underneath it.
  listArea_ = addChildWithMouseEnabled(make<Container>());
  listArea_->setY(LayoutConst::SCENE_BAR_HEIGHT);
  addChild(make<ContestListSceneView>())->closeBtn->sigTouch.add(this, [] {
    Director::popScene();
  });
  TouchGuard::enableMouseEventWhileActive(this);
  // Connected for every activation, not just the first, because a scene opened from here may have
  // destroyed the list by the time the player returns.
  sigSceneActive.add(this, &ContestListScene::showList);
}

// Does nothing while the list is alive, so coming back from a scene that left it alone keeps it as
// it was.
void ContestListScene::showList() {
  // The lists of photos take the one layout away.
  if (list_ && !list_->isDestroyed()) return;
  list_ = UI::create(listArea_, ContestRows, LayoutConst::MAIN_SCREEN_WIDTH,
                     LayoutConst::SCREEN_HEIGHT - LayoutConst::SCENE_BAR_HEIGHT)
              .as<UIList>();
  ValueList rows;
  for (const auto& contest : contests_) {
    rows.push_back(ValueMap{{"name", contest->name},
                            {"during", RoomContestHelper::createDuringText(*contest)}});
  }
  list_->setData(std::move(rows));
  list_->sigClicked().add(
      this, [this] { TransitSceneUtil::transitPastContestTopScene(contests_[list_->index()]); });
}

void ContestListScene::finalize() {
  // If the list is already destroyed, the layout may belong to another scene, and clearing it
  // would take that one down.
  if (list_ && !list_->isDestroyed()) UI::clear();
}
