/*
 * Opens a collaboration's top scene and leads on from there. transitCollabTopScene fetches the
 * banner first and hands the finished loader to the scene, which puts it straight into its view.
 * The two player buttons go through openByPeriod, which picks the running or the ended page.
 */
#include "scenes/collab/CollabTopScene.h"

#include "platform/art/View.h"
#include "scenes/collab/CollabLoader.h"
#include "scenes/collab/CollabPlayerScenes.h"
#include "util/DisplayStringUtil.h"
#include "util/TransitSceneUtil.h"
#include "zel/time/GameClock.h"

namespace {

struct CollabTopSceneView : ViewOf<CollabTopSceneView> {
  static constexpr auto File = "collab/top.svg";

  Part<Container> bannerPlace{this, "bannerPlace"};
  Part<Text> textPeriod{this, "textPeriod"}, tfCollabApp{this, "collabAppButton.tfLabel"};
  Part<TmButton> pomulUserButton{this, "pomulUserButton"}, collabAppButton{this, "collabAppButton"},
      helpButton{this, "helpButton"};
};

}  // namespace

void TransitSceneUtil::transitCollabTopScene(const Ref<CollabInfo>& collab) {
  // The scene is pushed only from the callback that receives the banner, so it needs no loading
  // state of its own.
  fetchAndOpen(CollabLoader::loadBanner(*collab), "バナー画像の取得に失敗しました",
               [collab](const Ref<Loader>& banner) {
                 Director::pushScene(make<CollabTopScene>(collab, banner));
               });
}

void CollabTopScene::initialize() {
  auto view = addView<CollabTopSceneView>();
  view->bannerPlace->addChild(banner_);
  view->tfCollabApp->setText(info_->gameName + "から来たお客様はコチラ");
  view->textPeriod->setText(
      "開催期間: " + DisplayStringUtil::duringYYYYMDHMM(info_->period.start, info_->period.end));
  view->pomulUserButton->sigTouch.add(
      this, [this] { openByPeriod<CollabPomulAppScene, CollabExpirePomulAppScene>(); });
  view->collabAppButton->sigTouch.add(
      this, [this] { openByPeriod<CollabCollabAppScene, CollabExpireCollabAppScene>(); });
  view->helpButton->sigTouch.add(this, [this] { showHelp(); });
}

// The period is compared with the game clock at the touch. A collaboration that ends while this
// scene is open thus leads to the ended page without the scene being rebuilt.
template <class Running, class Ended>
void CollabTopScene::openByPeriod() {
  if (info_->period.isDuring(GameClock::now())) return Director::pushScene(make<Running>(info_));
  Director::pushScene(make<Ended>(info_));
}
