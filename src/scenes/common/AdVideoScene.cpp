/*
 * Asks for one video and turns whatever happens into a single sigComplete or sigFail. start ties
 * the timeout and the answer to request_, and endWaiting disposes of it before an outcome is
 * dispatched. The timeout itself is no outcome: it only adds a button, and the video may still
 * come.
 */
#include "scenes/common/AdVideoScene.h"

#include "helper/ad/AdError.h"
#include "helper/ad/RewardAdManager.h"
#include "model/DebugConfig.h"
#include "platform/art/View.h"
#include "zel/display/LayoutConst.h"
#include "zel/display/LoadingIconWithDark.h"
#include "zel/ui/component/TmButton.h"
#include "zel/util/ShapeFactory.h"

namespace {

struct NoAdVideoView : ViewOf<NoAdVideoView> {
  static constexpr auto File = "ad/no_answer.svg";
  Part<TmButton> btnReturn{this, "btnReturn"};
};

}  // namespace

void AdVideoScene::initialize() {
  // Half the difference of the widths centres the black on the normal screen, so it reaches
  // equally far past both sides.
  addChild(ShapeFactory::createRect(0, LayoutConst::MAX_SCREEN_WIDTH, LayoutConst::SCREEN_HEIGHT))
      ->setX((LayoutConst::SCREEN_WIDTH - LayoutConst::MAX_SCREEN_WIDTH) / 2);
  request_ = keep(make<Object>());
  // Once only, as the scene may become active again, and that must not ask for a second video.
  sigSceneActive.addOnce(this, &AdVideoScene::start);
}

void AdVideoScene::start() {
  if (DebugConfig::skipAdMovie) {
    delay(this, 1, [this] { sigComplete.dispatch(PlayResult::closed(true)); });
    return;
  }
  LoadingIconWithDark::show(TIMEOUT_SEC);
  delay(request_.get(), TIMEOUT_SEC, [this] { offerReturn(); });
  RewardAdManager::playVideoOrInterstitial(request_.get())
      .then(
          request_.get(), [this](const PlayResult& result) { onResult(result); },
          [this](const Error& error) { onFailure(error); });
}

void AdVideoScene::offerReturn() {
  auto offer = addChild(make<NoAdVideoView>());
  offer->btnReturn->sigTouch.add(this,
                                 [this] { onFailure(AdError::of(false, Error("USER_CANCEL"))); });
  noAnswer_ = offer;
}

void AdVideoScene::onResult(const PlayResult& result) {
  // Clearing up comes first, since a listener may close this scene in answer to the signal.
  endWaiting();
  sigComplete.dispatch(result);
}

void AdVideoScene::onFailure(const Error& error) {
  endWaiting();
  sigFail.dispatch(error);
}

void AdVideoScene::endWaiting() {
  request_->dispose();
  // Null when the outcome came before the timeout.
  if (noAnswer_) noAnswer_->removeFromParent();
  LoadingIconWithDark::hide();
}
