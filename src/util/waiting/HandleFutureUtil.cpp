#include "util/waiting/HandleFutureUtil.h"

#include "model/PerRun.h"
#include "ui/toast/Toast.h"
#include "util/DisplayErrorUtil.h"
#include "util/TransitSceneUtil.h"
#include "zel/display/LoadingIconWithDark.h"

namespace {

using Core = Ref<FutureCore>;
using OnValue = std::function<void(const std::any&)>;
using OnError = std::function<void(const Error&)>;

constexpr double LongWait = 90;

/// In whose name all waits are held; it is never disposed of.
Object* waiter() {
  static auto* waiter = new Ref<Object>(make<Object>());  // for the whole program
  return waiter->get();
}

/// What the player sees of one call. When the game has begun anew meanwhile, the screen belongs to
/// others: the call still gets its end, but without a word.
class Display {
 public:
  bool isOver() const { return run_ != runNumber(); }
  void showIcon(const Core& call) const {
    call->isBinding() ? LoadingIconWithDark::showUntilHidden()
                      : LoadingIconWithDark::show(LongWait);
  }
  void hideIcon() const {
    if (!isOver()) LoadingIconWithDark::hide();
  }

 private:
  int run_ = runNumber();
};

/// A call that was cancelled, since whoever made it has gone, counts as failed.
void listen(const Core& call, const Core& result, OnValue onValue, OnError onError) {
  call->listen({.owner = Tie(waiter(), Tie::Holding),
                .valueKey = {},
                .errorKey = {},
                .onValue = std::move(onValue),
                .onError = std::move(onError),
                .onCancelled = nullptr,
                .result = result});
}

}  // namespace

Core HandleFutureUtil::normal(const Core& call, double timeout) {
  Display display;
  display.showIcon(call);
  auto inTime = make<FutureCore>();  // others may wait longer for the call
  inTime->follow(*call);
  inTime->failAfter(timeout, "HandleFutureUtil");
  auto result = make<FutureCore>();
  listen(
      inTime, result,
      [=](const std::any& value) {
        display.hideIcon();
        result->complete(value);
      },
      [=](const Error& error) {
        display.hideIcon();
        if (!display.isOver()) {
          error.kind == Error::Kind::Timeout ? DisplayErrorUtil::timeout()
                                             : DisplayErrorUtil::show(error);
        }
        result->fail(error);
      });
  return result;
}

Core HandleFutureUtil::noTimeout(const Core& call, bool showLoadingIcon, bool showError) {
  Display display;
  if (showLoadingIcon) display.showIcon(call);
  auto result = make<FutureCore>();
  listen(
      call, result,
      [=](const std::any& value) {
        if (showLoadingIcon) display.hideIcon();
        result->complete(value);
      },
      [=](const Error& error) {
        if (showLoadingIcon) display.hideIcon();
        if (!showError || display.isOver()) return result->fail(error);
        DisplayErrorUtil::show(error).then(waiter(), [=] { result->fail(error); });
      });
  return result;
}

Core HandleFutureUtil::withTransitErrorScene(const Core& call) {
  Display display;
  display.showIcon(call);
  auto result = make<FutureCore>();
  listen(
      call, result,
      [=](const std::any& value) {
        display.hideIcon();
        result->complete(value);
      },
      [=](const Error& error) {
        display.hideIcon();
        if (!display.isOver()) TransitSceneUtil::transitErrorScene(error);
      });
  return result;
}

Core HandleFutureUtil::easy(const Core& call, const QString& successMessage,
                            const QString& errorMessage) {
  Display display;
  auto result = make<FutureCore>();
  listen(
      call, result,
      [=](const std::any& value) {
        if (!successMessage.isEmpty() && !display.isOver()) Toast::show(successMessage, 2);
        result->complete(value);
      },
      [=](const Error& error) {
        if (!errorMessage.isEmpty() && !display.isOver()) Toast::show(errorMessage, 2.5);
        result->fail(error);
      });
  return result;
}
