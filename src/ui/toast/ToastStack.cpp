/*
 * Keeps the notices that show in a list and piles them upwards from the bottom of the screen, the
 * banner or a button, whichever is highest. A change to the list, the banner or the button ends in
 * layOut, which places all of them anew.
 */
#include "ui/toast/ToastStack.h"

#include <algorithm>

#include "helper/ad/AdBannerManager.h"
#include "ui/toast/ToastSprite.h"
#include "zel/core/Director.h"
#include "zel/screen/ScreenResolutionUtil.h"

ToastStack& ToastStack::get() {
  static auto* stack = new PerProgram<Ref<ToastStack>>(make<ToastStack>());
  return **stack;
}

void ToastStack::setUp() {
  AdBannerManager::instance().sigShowBottomBanner.add(this, &ToastStack::layOut);
  AdBannerManager::instance().sigHideBottomBanner.add(this, &ToastStack::layOut);
}

void ToastStack::put(const Ref<ToastSprite>& notice) {
  notice->setX(12);
  ScreenResolutionUtil::keepToEdge(*notice, -1);
  Director::systemTopLayer()->addChild(notice);
  // The callback holds a bare pointer, since a Ref inside the notice's own signal would keep the
  // notice alive.
  notice->sigRemovedFromStage().add(this, [this, notice = notice.get()] { drop(notice); });
  notices_.insert(notices_.begin(), notice);
  layOut();
}

void ToastStack::clear() {
  // The list is emptied and the listener taken off before each removal, so that drop doesn't run
  // and lay out the rest again for every notice.
  for (const auto& notice : std::exchange(notices_, {})) {
    notice->sigRemovedFromStage().removeOwner(this);
    notice->removeFromParent();
  }
}

void ToastStack::keepAbove(Container& button) {
  // The top is read once, so a button that moves later isn't followed.
  buttonTop_ = button.y();
  button.sigRemovedFromStage().addOnce(this, &ToastStack::settle);
  layOut();
}

void ToastStack::settle() {
  buttonTop_.reset();
  layOut();
}

void ToastStack::drop(const ToastSprite* notice) {
  std::erase_if(notices_, [&](const auto& known) { return known == notice; });
  layOut();
}

void ToastStack::layOut() {
  double y = LayoutConst::SCREEN_HEIGHT - AdBannerManager::instance().bottomBannerOverlapHeight();
  // The smaller y is the higher edge. From an edge at 600, two notices with slots of 48 come to
  // stand at 546 and 492.
  y = std::min(y, buttonTop_.value_or(y));
  for (const auto& notice : notices_) {
    y -= 6 + notice->slotHeight();
    notice->setY(y);
  }
}
