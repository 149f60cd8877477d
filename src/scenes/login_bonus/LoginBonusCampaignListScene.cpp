/*
 * Lists the current login campaigns and opens the card of the one that is tapped. `initialize`
 * lays out the ground, the container and the close button; `showList` builds the list once the
 * scene is on the stage, and `finalize` clears it.
 */
#include "scenes/login_bonus/LoginBonusCampaignListScene.h"

#include "lumcomponents/UI.h"
#include "lumcomponents/list/UIList.h"
#include "model/Master.h"
#include "platform/art/View.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"
#include "zel/display/LayoutConst.h"
#include "zel/ui/component/TmButton.h"
#include "zel/ui/touch/TouchGuard.h"

namespace {

struct LoginBonusCampaignListSceneView : ViewOf<LoginBonusCampaignListSceneView> {
  static constexpr auto File = "login_bonus/list.svg";
  Part<TmButton> closeBtn{this, "closeBtn"};
};

}  // namespace

LoginBonusCampaignListScene::LoginBonusCampaignListScene() = default;
LoginBonusCampaignListScene::~LoginBonusCampaignListScene() = default;

void LoginBonusCampaignListScene::initialize() {
  addChild(Art::make("ui/list_page.svg#ground"));
  container_ = addChildWithMouseEnabled(make<Container>());
  container_->setY(LayoutConst::SCENE_BAR_HEIGHT);
  addChild(make<LoginBonusCampaignListSceneView>())->closeBtn->sigTouch.addOnce(this, [] {
    Director::popScene();
  });
  TouchGuard::enableMouseEventWhileActive(this);
  sigAddedToStage().add(this, &LoginBonusCampaignListScene::showList);
}

void LoginBonusCampaignListScene::showList() {
  // The listener stays on, so a later arrival on the stage comes here too: a living list is kept,
  // a destroyed one is built anew.
  if (list_ && !list_->isDestroyed()) return;
  UI::create(container_, R"(
    <list id="list" gapV="24" gapH="28" background="#FFFDF4,#FFFDF4,#FFF3D8" colour="#E3C08C"
          arrows="true" seeThrough="true">
      <horizontal><label id="label" alignV="centre"><font color="#524027" size="32"/></label></horizontal>
    </list>)",
             LayoutConst::MAIN_SCREEN_WIDTH,
             LayoutConst::SCREEN_HEIGHT - LayoutConst::SCENE_BAR_HEIGHT);
  ValueList rows;
  for (const Ref<LoginCampaign>& campaign : Master::getCurrentLoginCampaigns()) {
    // The row carries the campaign itself, so the click needs no lookup by index.
    rows.push_back(ValueMap{{"label", campaign->name}, {"campaign", campaign}});
  }
  list_ = UI::findViewById<UIList>("list");
  list_->setData(rows);
  list_->sigClicked().add(this, [this] {
    if (Value campaign = list_->row()["campaign"])
      TransitSceneUtil::transitWatchLoginBonusScene(campaign.toObject<LoginCampaign>());
  });
}

void LoginBonusCampaignListScene::finalize() {
  // `UI::clear` names no list, so it is called only while this scene's own still exists.
  if (list_ && !list_->isDestroyed()) UI::clear();
}
