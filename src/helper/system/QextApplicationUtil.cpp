/*
 * Turns the Stage's deactivation and activation into a flag and two signals, and starts or
 * finishes the AppTerminater before each signal goes out. Nothing is followed until initialize()
 * has made the Follower.
 */
#include "helper/system/QextApplicationUtil.h"

#include "helper/system/AppTerminater.h"
#include "platform/stage/Stage.h"

namespace {

class Follower : public Object {
 public:
  bool inBackground = false;

 protected:
  void setUp() override {
    Stage::get().sigDeactivate.add(this, [this] {
      inBackground = true;
      AppTerminater::instance().start();
      QextApplicationUtil::sigBackground.dispatch();
    });
    Stage::get().sigActivate.add(this, [this] {
      // An activation without a deactivation before it is dropped, so sigForeground comes only
      // after a sigBackground.
      if (!std::exchange(inBackground, false)) return;
      AppTerminater::instance().finish();
      QextApplicationUtil::sigForeground.dispatch();
    });
  }
};

Ref<Follower>& follower() {
  static auto* follower = new PerProgram<Ref<Follower>>;
  return *follower;
}

}  // namespace

void QextApplicationUtil::initialize() {
  if (!follower()) follower() = make<Follower>();
}

bool QextApplicationUtil::isBackGround() {
  return follower() && follower()->inBackground;
}
