#include "service/social/MessageChecker.h"

#include "platform/base/Guard.h"
#include "service/social/UnopendMessageHelper.h"
#include "zel/time/Intervals.h"

namespace {

constexpr const char* CheckInterval = "MessageCheck";

}  // namespace

MessageChecker& MessageChecker::instance() {
  static auto* checker = new Ref<MessageChecker>(make<MessageChecker>());
  return **checker;
}

void MessageChecker::start() {
  bool isFresh =
      *hasChecked_ && Intervals::has(CheckInterval) && !Intervals::isElapsed(CheckInterval);
  if (!isFresh) check(false);
}

Future<SharedMessages> MessageChecker::check(bool noCache) {
  return UnopendMessageHelper::instance().getMessages(noCache).chain(
      this, [this](const SharedMessages& inbox) {
        Guard::run("signal", [&] { sigNewArrival.dispatch(*inbox); });
        Intervals::add(CheckInterval, 10 * 60 * 1000);
        *hasChecked_ = true;
        return inbox;
      });
}
