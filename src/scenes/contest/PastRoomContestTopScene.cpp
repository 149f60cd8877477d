/*
 * Shows a contest that was handed in and opens its lists. The texts and both lists use contest_
 * and never ask for the current contest, so the page works the same while another one runs. It
 * leaves by popping, so it must have been pushed.
 */
#include "scenes/contest/PastRoomContestTopScene.h"

#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "scenes/contest/RoomContestHelper.h"
#include "scenes/contest/SinglePhotoListScenes.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmButton.h"

namespace {

struct PastRoomContestTopSceneView : ViewOf<PastRoomContestTopSceneView> {
  static constexpr auto File = "contest/past_top.svg";

  Part<Container> background{this, "background"};
  Part<Text> tfName{this, "tfName"}, tfTheme{this, "tfTheme"}, tfPeriod{this, "tfPeriod"};
  Part<TmButton> btnClose{this, "btnClose"}, btnRanking{this, "btnRanking"},
      btnSelf{this, "btnSelf"};
};

}  // namespace

void PastRoomContestTopScene::initialize() {
  auto view = addChild(make<PastRoomContestTopSceneView>());
  // Without a background its place in the drawing just stays as it is.
  if (background_) view->background->addChild(background_);
  view->tfName->setText(contest_->name);
  view->tfTheme->setText("テーマ: " + contest_->theme);
  view->tfPeriod->setText(RoomContestHelper::createDuringText(*contest_));
  view->btnClose->sigTouch.add(this, [] { Director::popScene(); });
  // Both lists get the contest itself, since they can't find an ended one through
  // Master::getCurrentRoomContest().
  view->btnRanking->sigTouch.add(
      this, [this] { Director::pushScene(make<PastContestRankingScene>(contest_)); });
  view->btnSelf->sigTouch.add(
      this, [this] { Director::pushScene(make<PastSelfPhotoListScene>(contest_)); });
}
