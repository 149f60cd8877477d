/*
 * Sets the window at its starting point, slides it to restY and, once it stands, waits for one tap
 * to slide it out and dispose of it.
 */
#include "ui/window/SlideIn.h"

#include "async/Futures.h"
#include "zel/sound/SeAssets.h"
#include "zel/sound/XSoundManager.h"
#include "zel/ui/touch/TouchManager.h"

SlideIn::Steps SlideIn::play(const Ref<Container>& container, const Ref<Container>& shown) const {
  Container* window = shown.get();
  window->setMouseEnabled(false);
  window->setMouseChildren(false);
  window->setPosition(from.x(), from.y());
  container->addChild(shown);
  if (auto sound = SeAssets::getXSound("sys_money")) XSoundManager::playSe(sound);

  // The step runs later, so it copies the struct; a captured `this` could dangle by then.
  Future<> arrived = Futures::later().chain(window, [window, *this] {
    return Tween::to(window, inSeconds, {.y = restY}, Ease::QuartOut)->done();
  });
  Completer<> left;
  auto leave = [window, left, ease = outEase] {
    Tween::to(window, 0.3, {.y = 650}, ease)->done().then(window, [window, left] {
      window->removeFromParent();
      left.complete();
      window->dispose();
    });
  };
  // Listening begins on arrival, so a tap during the slide in doesn't send the window away.
  arrived.then(window, [=] { TouchManager::sigUp.addOnce(window, leave); });
  return {arrived, left.future()};
}
