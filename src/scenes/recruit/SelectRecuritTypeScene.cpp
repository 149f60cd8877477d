/*
 * Offers either posting a notice or looking at one's own, depending on whether the service knows
 * of one, and leads to the list of the others. The buttons are first set from the last known
 * notice and then corrected by a fresh request.
 */
#include "scenes/recruit/SelectRecuritTypeScene.h"

#include "model/player/UserData.h"
#include "platform/art/View.h"
#include "scenes/recruit/InputRecruitDataScene.h"
#include "scenes/recruit/WatchPostedRecruitScene.h"
#include "scenes/recruit/WatchRecruitListScene.h"
#include "service/RecruitService.h"
#include "service/Services.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmButton.h"

namespace {

struct SelectRecuritTypeSceneView : ViewOf<SelectRecuritTypeSceneView> {
  static constexpr auto File = "recruit/top.svg";
  Part<TmButton> btnPostRecruit{this, "btnPostRecruit"},
      btnSelfPostedRecruit{this, "btnSelfPostedRecruit"}, btnWatchRecruit{this, "btnWatchRecruit"},
      closeBtn{this, "closeBtn"};

  // Exactly one of the two buttons is visible at a time.
  void showPosted(const Ref<Recruit>& own) const {
    btnPostRecruit->setVisible(!own);
    btnSelfPostedRecruit->setVisible(bool(own));
  }
};

}  // namespace

void SelectRecuritTypeScene::initialize() {
  auto view = addChild(make<SelectRecuritTypeSceneView>());
  view->showPosted($recruit().lastRecruit());
  // Asks each time the scene becomes active, not just once: the player may come back from posting
  // or deleting, and the buttons must change over.
  sigSceneActive.add(this, [this, view] {
    HandleFutureUtil::syncNormal($recruit().getRecruit())
        .then(this, [view](const Ref<Recruit>& own) { view->showPosted(own); });
  });

  view->btnPostRecruit->sigTouch.add(this,
                                     [] { Director::pushScene(classOf<InputRecruitDataScene>()); });
  view->btnSelfPostedRecruit->sigTouch.add(this, [] {
    // The notice is fetched at the touch, so it is the latest one known. The page it goes to
    // dereferences it, so it mustn't be null.
    Director::pushScene(
        make<WatchPostedRecruitScene>($recruit().lastRecruit(), UserData::viewer()));
  });
  view->btnWatchRecruit->sigTouch.add(
      this, [] { Director::pushScene(classOf<WatchRecruitListScene>()); });
  view->closeBtn->sigTouch.addOnce(this, [] { Director::popScene(); });
}
