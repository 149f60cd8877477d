/*
 * Shows one view with a button that notes the explanation as done, saves that, and starts
 * BootLoadingScene from the beginning.
 */
#include "scenes/title/ExplainAdScene.h"

#include "model/player/ClientFlagId.h"
#include "model/player/ClientStatus.h"
#include "platform/art/View.h"
#include "scenes/title/BootLoadingScene.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmButton.h"

namespace {

class ExplainAdView : public ViewOf<ExplainAdView> {
 public:
  static constexpr auto File = "ui/explain_ad.svg";

  Part<TmButton> btnOk{this, "btnOk"};
};

}  // namespace

void ExplainAdScene::initialize() {
  // Once only, since a second touch during the change of scene would replace it again. The flag is
  // saved before the change.
  addChild(make<ExplainAdView>())->btnOk->sigTouch.addOnce(this, [] {
    auto& status = ClientStatus::instance();
    status.flags[ClientFlagId::DONE_EXPLAIN_AD] = true;
    status.save();
    Director::replaceScene(classOf<BootLoadingScene>());
  });
}
