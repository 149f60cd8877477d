/*
 * Shows the picture for a cleared event, or a dialog when there is no event or the picture fails
 * to load. The ways out meet in goOn, which clears up and completes the task. A still picture
 * stays for 10 seconds, while a clip can end sooner through its "stop" label.
 */
#include "scenes/party/result/ShowClearImageTask.h"

#include "async/Futures.h"
#include "model/guest/PartyEventInfoLocator.h"
#include "platform/clip/Clip.h"
#include "platform/clip/Loader.h"
#include "ui/dialog/TamveloDialog.h"
#include "util/UiLoader.h"
#include "util/waiting/LoadingIcon.h"
#include "zel/core/Director.h"
#include "zel/core/Scene.h"
#include "zel/display/MovieClipObserver.h"
#include "zel/display/TransparentTouchButton.h"

ShowClearImageTask::ShowClearImageTask(Container* container) : container_(container) {}
ShowClearImageTask::~ShowClearImageTask() = default;

void ShowClearImageTask::run(const Value&) {
  // The invisible pane covers the container from before the loading until clear, so that taps
  // don't reach what lies beneath.
  blocker_ = container_->addChild(TransparentTouchButton::createPane(0));
  Ref<PartyEventInfo> event = PartyEventInfoLocator::targetEventInfo();
  if (!event) return play(nullptr);
  auto picture = UiLoader::loadEventClearImage(event->filename);
  LoadingIcon::showDuring(picture);
  picture.then(this, &ShowClearImageTask::play, [this] { play(nullptr); });
}

void ShowClearImageTask::play(const Ref<Loader>& picture) {
  if (!picture) {
    TamveloDialog::showAlert("イベントクリア", "イベントクリアおめでとうございます！")
        .then(this, [this] { goOn(); });
    return;
  }
  // The picture owns both waits, so the first one ends the other.
  picture_ = Director::topLayerSprite()->addChild(picture);
  Futures::delayed(10).then(picture.get(), [this] { goOn(); });
  auto clip = picture->content().as<Clip>();
  // A picture that isn't a clip has no labels to watch, so the 10 seconds above end it.
  if (!clip) return;
  observer_ = make<MovieClipObserver>();
  observer_->startObserve(clip);
  observer_->sigChangeLabel.add(this, [this](const QString& label) {
    if (label != "stop") return;
    picture_->content().as<Clip>()->stopAll();
    Director::removeActor(observer_);
    // The clip's last frame stays for one more second, unless the 10 seconds run out first.
    Futures::delayed(1).then(picture_.get(), [this] { goOn(); });
  });
  Director::addActor(observer_);
}

void ShowClearImageTask::goOn() {
  // Clearing first disposes of the picture and with it the other wait, so the task isn't completed
  // twice.
  clear();
  complete();
}

void ShowClearImageTask::clear() {
  // Each field is emptied as it is read, so a second clear finds nothing to do. That matters
  // because both goOn and dropCallbacks call it.
  if (observer_) Director::removeActor(std::exchange(observer_, nullptr));
  if (blocker_) std::exchange(blocker_, nullptr)->removeFromParent();
  if (Ref<Loader> picture = std::exchange(picture_, nullptr)) {
    picture->removeFromParent();
    picture->unload();
    picture->dispose();
  }
}

void ShowClearImageTask::dropCallbacks() {
  // A task that is cut short goes through the same clearing, or the picture and the pane would
  // stay on the screen.
  clear();
  FutureTask::dropCallbacks();
}
