/*
 * Leads to the offerwall or to a web page that opens outside the game, and advertises a raised
 * rate while a campaign runs. The close button and the end of the offerwall both arrive at close,
 * which pops the scene once.
 */
#include "scenes/common/AboutTapjoyScene.h"

#include "helper/ad/SkyflagUtil.h"
#include "model/Master.h"
#include "model/campaign/Campaign.h"
#include "platform/art/View.h"
#include "platform/net/Servers.h"
#include "platform/text/Text.h"
#include "util/WebViewUtil.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmButton.h"

namespace {

class AboutTapjoySceneView : public ViewOf<AboutTapjoySceneView> {
 public:
  static constexpr auto File = "ad/about_offerwall.svg";

  Part<TmButton> closeBtn{this, "closeBtn"}, btnGetKmoney{this, "btnGetKmoney"},
      btnNotGetKmoney{this, "btnNotGetKmoney"};
  Part<Text> ctfAppeal{this, "ctfAppeal"};
};

}  // namespace

void AboutTapjoyScene::initialize() {
  auto view = addChild(make<AboutTapjoySceneView>());
  view->closeBtn->sigTouch.add(this, &AboutTapjoyScene::close);
  view->btnGetKmoney->sigTouch.add(
      this, [this] { SkyflagUtil::showOfferwall().then(this, &AboutTapjoyScene::close); });
  view->btnNotGetKmoney->sigTouch.add(
      this, [] { WebViewUtil::openOutside(Servers::content() + "/tamvelo/free_kmoney.html"); });

  auto campaigns = Master::getCurrentSkyflagCampaigns();
  // The ratio is a percentage, and only the first campaign counts. 150 gives 1.5 in the text; 100,
  // also the value without a campaign, hides it.
  int ratio = campaigns.empty() ? 100 : campaigns.front()->ratio;
  view->ctfAppeal->setText(QStringLiteral("【期間限定】Kマネーを%1倍に増量中！").arg(ratio / 100.));
  view->ctfAppeal->setVisible(ratio > 100);
}

void AboutTapjoyScene::close() {
  // The player's return from the browser may have ended all screens, or brought an ad over them.
  if (!isActive() || Director::numStackScenes() == 0) return;
  // The exchange sets the flag and tells whether it was set before, so a second call can't pop the
  // scene beneath.
  if (!std::exchange(isClosed_, true)) Director::popScene();
}
