/*
 * Holds the steps shared by the modes that wait at the pot: begin locks the close button and shows
 * the loading icon, waitForBoth joins the call with the animation, and onFailure settles how a
 * failed call ends. After a success the deriving mode has to enable the close button itself.
 */
#include "scenes/atelier/modes/PotMode.h"

#include "async/Futures.h"
#include "async/Tween.h"
#include "model/player/UserData.h"
#include "quorbi/model/Errors.h"
#include "ui/image/LoaderWrapperPool.h"
#include "util/DisplayErrorUtil.h"
#include "util/TransitSceneUtil.h"

void PotMode::begin(const QString& line, double seconds) {
  view().closeBtn->setEnabled(false);
  view().showSerifu(line);
  wait(seconds).then(this, [this] { view().hideSerifu(); });
  loadingIcon_.set(true);
}

void PotMode::exitMode() {
  loadingIcon_.set(false);
}

// The returned future completes only on success. After a failure nothing chained to it runs, and
// onFailure alone leads on.
Future<> PotMode::waitForBoth(const AnyFuture& call, const AnyFuture& animation) {
  Completer<> done;
  Futures::parallel(std::vector{call, animation})
      .then(
          this,
          [this, done] {
            loadingIcon_.set(false);
            done.complete();
          },
          [this](const Error& error) {
            loadingIcon_.set(false);
            // The call's result is taken from the front, so the call must stay first in the vector
            // above.
            auto ofCall = DisplayErrorUtil::resultsOf(error).front();  // the animation can't fail
            onFailure(ofCall->error());
          });
  return done.future();
}

void PotMode::onFailure(const Error& ofCall) {
  if (ofCall.code != Errors::MAKING && ofCall.code != Errors::NOT_MAKING) {
    return TransitSceneUtil::transitErrorScene(ofCall);
  }
  DisplayErrorUtil::show(ofCall).then(this, [this] {
    view().closeBtn->setEnabled(true);
    scene_.showMaking();
  });
}

Ref<Node> PotMode::addPotIcon(const Ref<ItemInfo>& info, QPointF place) {
  auto icon = make<ItemIcon>(
      info, 30,
      ItemIconOptions{.noBg = true,
                      .wrapper = info ? scene_.itemIconLoaderPool()->iconOf(*info) : nullptr});
  icon->autoDispose = true;
  $(icon).name("potIcon").pos(place.x(), place.y()).addTo(view().itemContainer.ref());
  return icon;
}

Future<> PotMode::wait(double seconds) {
  // The step does nothing; only the end of the tween counts.
  return Tween::run(this, seconds, [](double) {})->done();
}
