/*
 * Shows the creature in a cheerful pose, with two buttons that open web pages outside the game and
 * one that closes the scene.
 */
#include "scenes/etc/about/AboutPomulScene.h"

#include "scenes/etc/Mascot.h"
#include "util/WebAddresses.h"
#include "util/WebViewUtil.h"
#include "zel/core/Director.h"

namespace {

struct AboutPomulSceneView : ViewOf<AboutPomulSceneView> {
  static constexpr auto File = "etc/about_pomul.svg";
  Part<Container> pomul{this, "pomul"};
  Part<TmButton> btnLine{this, "btnLine"}, btnMore{this, "btnMore"}, closeBtn{this, "closeBtn"};
};

}  // namespace

void AboutPomulScene::initialize() {
  auto view = addChild(make<AboutPomulSceneView>());
  Mascot::standAt(*view->pomul, "ukiuki");
  view->btnLine->sigTouch.add(this,
                              [] { WebViewUtil::openOutside(WebAddresses::ofMakers("stickers")); });
  view->btnMore->sigTouch.add(this, [] { WebViewUtil::openOutside(WebAddresses::introduction()); });
  // Taken only once, so a quick second touch can't pop the scene underneath too, while the links
  // above answer every touch.
  view->closeBtn->sigTouch.addOnce(this, [] { Director::popScene(); });
}
