/*
 * Wraps a running call in a new future and tells the player how it went. Each entry differs in
 * whether it shows the busy screen, how it reports an error and when it passes that on; `follow`
 * does the common part.
 */
#include "util/waiting/HandleFutureUtil.h"

#include "model/PerRun.h"
#include "platform/base/App.h"
#include "ui/toast/Toast.h"
#include "util/DisplayErrorUtil.h"
#include "util/TransitSceneUtil.h"
#include "util/waiting/BusyWait.h"

namespace {

using Core = Ref<FutureCore>;

void showBusyScreen(const Core& call) {
  constexpr double LongWait = 90;
  BusyWait::during(AnyFuture(call), LongWait);
}

/// The future that the caller gets. It settles whatever becomes of his screen; `onError` tells the
/// player, and has it fail. When the game has begun anew meanwhile, the screen belongs to others,
/// and nothing is said.
Core follow(
    const Core& call, std::function<void(FutureCore& result, const Error&)> onError,
    std::function<void()> onValue = [] {}) {
  auto result = make<FutureCore>();
  // The run number is taken now and compared when the call settles; a difference means that the
  // game has started anew meanwhile.
  auto isOver = [run = runNumber()] { return run != runNumber(); };
  // The app is the owner, not a screen, so a screen that closes doesn't cut off the result.
  call->listen(
      {.owner = Tie(app(), Tie::Holding),
       .valueKey = {},
       .errorKey = {},
       .onValue =
           [=](const std::any& value) {
             if (!isOver()) onValue();
             result->complete(value);
           },
       .onError =
           [=](const Error& error) { isOver() ? result->fail(error) : onError(*result, error); },
       .onCancelled = nullptr,
       .result = result});
  return result;
}

}  // namespace

// The result fails at once, while the message may still be showing.
Core HandleFutureUtil::normal(const Core& call) {
  showBusyScreen(call);
  return follow(call, [](FutureCore& result, const Error& error) {
    error.kind == Error::Kind::Timeout ? DisplayErrorUtil::timeout()
                                       : DisplayErrorUtil::show(error);
    result.fail(error);
  });
}

Core HandleFutureUtil::noTimeout(const Core& call, bool showLoadingIcon, bool showError) {
  if (showLoadingIcon) showBusyScreen(call);
  return follow(call, [showError](FutureCore& result, const Error& error) {
    if (!showError) return result.fail(error);
    // Here the failure is passed on only after the future of `show` completes. The `Ref` keeps the
    // result alive until then.
    DisplayErrorUtil::show(error).then(app(),
                                       [error, result = Ref(&result)] { result->fail(error); });
  });
}

// The handler only opens the error scene and doesn't fail the result itself, so callers shouldn't
// rely on their own error callback here.
Core HandleFutureUtil::withTransitErrorScene(const Core& call) {
  showBusyScreen(call);
  return follow(
      call, [](FutureCore&, const Error& error) { TransitSceneUtil::transitErrorScene(error); });
}

// Without a busy screen, the player can go on meanwhile. An empty message means no toast for that
// outcome.
Core HandleFutureUtil::easy(const Core& call, const QString& successMessage,
                            const QString& errorMessage) {
  auto tell = [](const QString& message, double seconds) {
    if (!message.isEmpty()) Toast::show(message, seconds);
  };
  return follow(
      call,
      [=](FutureCore& result, const Error& error) {
        tell(errorMessage, 2.5);
        result.fail(error);
      },
      [=] { tell(successMessage, 2); });
}
