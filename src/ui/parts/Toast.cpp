#include "ui/parts/Toast.h"

#include <algorithm>

#include "helper/ad/AdBannerManager.h"
#include "model/DebugConfig.h"
#include "ui/parts/ToastSprite.h"
#include "zel/core/Console.h"
#include "zel/core/Director.h"
#include "zel/screen/ScreenResolutionUtil.h"

namespace {

/// Never disposed of.
class Stack : public Object {
 public:
  static Stack& get() {
    static auto* stack = new Ref<Stack>(make<Stack>());
    return **stack;
  }

  void put(const Ref<ToastSprite>& notice) {
    notice->setX(ScreenResolutionUtil::getStageScreenRect().x() + 12);
    Director::systemTopLayer()->addChild(notice);
    notice->sigRemovedFromStage().add(this, [this, notice = notice.get()] { drop(notice); });
    notices_.insert(notices_.begin(), notice);
    layOut();
  }
  void clear() {
    for (const auto& notice : std::exchange(notices_, {})) {
      notice->sigRemovedFromStage().removeOwner(this);
      notice->removeFromParent();
    }
  }

 protected:
  void setUp() override {
    AdBannerManager::instance().sigShowBottomBanner.add(this, &Stack::layOut);
    AdBannerManager::instance().sigHideBottomBanner.add(this, &Stack::layOut);
  }

 private:
  void drop(const ToastSprite* notice) {
    std::erase_if(notices_, [&](const auto& known) { return known == notice; });
    layOut();
  }
  void layOut() {
    double y = LayoutConst::SCREEN_HEIGHT - AdBannerManager::instance().bottomBannerOverlapHeight();
    for (const auto& notice : notices_) {
      y -= 6 + notice->slotHeight();
      notice->setY(y);
    }
  }

  std::vector<Ref<ToastSprite>> notices_;  // newest first
};

}  // namespace

void Toast::show(const QString& text, double life) {
  if (DebugConfig::isDevelopment) Console::log("******* Toast: " + text);
  Stack::get().put(make<ToastSprite>(text, life));
}

void Toast::allClear() {
  Stack::get().clear();
}
