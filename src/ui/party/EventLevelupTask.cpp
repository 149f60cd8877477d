#include "ui/party/EventLevelupTask.h"

#include "model/guest/PartyEventInfoLocator.h"
#include "platform/clip/Clip.h"
#include "platform/clip/Loader.h"
#include "ui/party/EventLevelupUi.h"
#include "util/UiLoader.h"
#include "zel/display/Layouter.h"
#include "zel/display/MovieClipObserver.h"

void EventLevelupTask::run(const Value&) {
  Ref<PartyEventInfo> event = PartyEventInfoLocator::targetEventInfo();
  if (!event) return playClip(nullptr);
  UiLoader::loadEventLevelup(event->filename).then(this, &EventLevelupTask::playClip, [this] {
    playClip(nullptr);
  });
}

void EventLevelupTask::playClip(const Ref<Loader>& clip) {
  if (!clip) return follow(tellInWords());
  celebrate(clip, offsetX_);
  if (auto film = clip->content().as<Clip>()) {
    auto observer = layer_->keep(make<MovieClipObserver>());
    scene_.addActor(observer);
    observer->startObserve(film);
    observer->sigChangeLabel.add(this, [film](const QString& label) {
      if (label == "stop") film->stopAll();
    });
  }
}

void EventLevelupTask::afterEffect() {
  auto window = layer_->addChild(make<EventLevelupUi>(level_, true));
  window->setX(window->x() - offsetX_);  // only the clip is moved
  window->sigComplete.addOnce(this, [this] { close(); });
}
