#include "ui/party/EventLevelupTask.h"

#include "async/Futures.h"
#include "model/guest/PartyEventInfoLocator.h"
#include "platform/clip/Clip.h"
#include "platform/clip/Loader.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/party/EventLevelupUi.h"
#include "util/UiLoader.h"
#include "zel/core/Director.h"
#include "zel/display/Layouter.h"
#include "zel/display/MovieClipObserver.h"
#include "zel/sound/SeAssets.h"
#include "zel/sound/XSoundManager.h"

namespace {

Future<> tellNewEventLevel() {
  return TamveloDialog::showAlert("", "レベルがアップしました").withoutValue();
}

}  // namespace

void EventLevelupTask::run(const Value&) {
  endWith(scene_);
  Ref<PartyEventInfo> event = PartyEventInfoLocator::targetEventInfo();
  if (!event) return celebrate(nullptr);
  UiLoader::loadEventLevelup(event->filename).then(this, &EventLevelupTask::celebrate, [this] {
    celebrate(nullptr);
  });
}

void EventLevelupTask::celebrate(const Ref<Loader>& clip) {
  if (!clip) return follow(tellNewEventLevel());
  clip_ = $(clip).pos(offsetX_, 0).addTo(Director::topLayerSprite());
  if (auto film = clip->content().as<Clip>()) {
    auto observer = make<MovieClipObserver>();
    observer_ = observer;
    scene_.addActor(observer);
    observer->startObserve(film);
    observer->sigChangeLabel.add(this, [film](const QString& label) {
      if (label == "stop") film->stopAll();
    });
  }
  Futures::delayed(0.4).then(this, [] { XSoundManager::playSe(SeAssets::getXSound("sys_lvup")); });
  Futures::delayed(1.8).then(this, &EventLevelupTask::showBonuses);
}

void EventLevelupTask::showBonuses() {
  auto window = Director::topLayerSprite()->addChild(make<EventLevelupUi>(level_, true));
  window_ = window;
  window->sigComplete.addOnce(this, [this] {
    takeAway();
    complete();
  });
}

void EventLevelupTask::takeAway() {
  if (observer_) std::exchange(observer_, nullptr)->dispose();
  for (const Ref<Node>& shown : {std::exchange(window_, nullptr), std::exchange(clip_, nullptr)}) {
    if (!shown) continue;
    shown->removeFromParent();
    shown->dispose();
  }
}

void EventLevelupTask::dropCallbacks() {
  takeAway();
  FutureTask::dropCallbacks();
}

Future<> EventLevelupTask::onErrorByExecutor(const Error&) {
  return tellNewEventLevel();
}
