/*
 * Shows the past and current collaborations as banner buttons, up to six at a time. The scene
 * takes the list from Master once and gives SixSlots its size and a function that builds the
 * button for an index, so a banner is asked for only when its page is shown. Touching one leads on
 * through TransitSceneUtil to that collaboration's top scene.
 */
#include "scenes/collab/CollabCampaignListScene.h"

#include "model/Master.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "scenes/collab/CollabLoader.h"
#include "scenes/collab/SixSlots.h"
#include "ui/image/LoaderWrapper.h"
#include "util/DisplayStringUtil.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"

namespace {

struct CollabCampaignListSceneView : ViewOf<CollabCampaignListSceneView> {
  static constexpr auto File = "collab/list.svg";
  Part<TmButton> closeBtn{this, "closeBtn"};
};

struct CollabBannerButton : ViewOf<CollabBannerButton> {
  static constexpr auto File = "collab/banner_button.svg";

  Part<TmButton> button{this, "btnBanner"};
  Part<Container> bannerPlace{this, "bannerPlace"};
  Part<Text> textPeriod{this, "textPeriod"};
};

constexpr QSizeF SmallBanner{450, 110};

Ref<Node> makeBannerButton(const Ref<CollabInfo>& info) {
  auto entry = make<CollabBannerButton>();
  entry->bannerPlace->addChild(make<LoaderWrapper>(
      CollabLoader::createBannerLoader(*info), LoaderWrapper::createLoadingMark(),
      SmallBanner.width(), SmallBanner.height(), false));
  entry->textPeriod->setText(
      DisplayStringUtil::duringYYYYMDHMM(info->period.start, info->period.end));
  // The listener belongs to the entry and goes with it when the page is turned; the closure holds
  // its own Ref to the collaboration.
  entry->button->sigTouch.add(entry.get(),
                              [info] { TransitSceneUtil::transitCollabTopScene(info); });
  return entry;
}

}  // namespace

void CollabCampaignListScene::initialize() {
  auto view = addChild(make<CollabCampaignListSceneView>());
  view->closeBtn->sigTouch.add(this, [] { Director::popScene(); });
  // The closure keeps a copy of the list, so index and count stay matched whenever a page is built
  // later.
  auto all = Master::getPastAndCurrentCollabList();
  keep(
      make<SixSlots>(*view, all.size(), [all](int index) { return makeBannerButton(all[index]); }));
}
