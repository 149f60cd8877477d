/*
 * Puts the busy screen and the messages between a server call and its caller. Each way makes a
 * second future, result, and gives listen() one callback for success and one for failure. The busy
 * screen is hidden before result settles, so that a caller who reacts by starting another wait
 * doesn't have his new screen taken away. The callbacks belong to waiter() and not to the caller,
 * and so they outlive his screen.
 */
#include "util/HandleFutureUtil.h"

#include "ui/parts/Toast.h"
#include "util/DisplayErrorUtil.h"
#include "util/TransitSceneUtil.h"
#include "zel/display/LoadingIconWithDark.h"

namespace {

using Core = Ref<FutureCore>;
using OnValue = std::function<void(const std::any&)>;
using OnError = std::function<void(const Error&)>;

// Handed to the busy screen by noTimeout() and withTransitErrorScene(); it doesn't end the call
// itself.
constexpr double LongWait = 90;

/// In whose name all waits are held; it is never disposed of.
Object* waiter() {
  static auto* waiter = new Ref<Object>(make<Object>());
  return waiter->get();
}

/// A call that was cancelled, since whoever made it has gone, counts as failed.
void listen(const Core& call, OnValue onValue, OnError onError) {
  call->listen({.owner = Tie(waiter(), Tie::Holding),
                .valueKey = {},
                .errorKey = {},
                .onValue = std::move(onValue),
                .onError = std::move(onError),
                .onCancelled = nullptr});
}

}  // namespace

Core HandleFutureUtil::normal(const Core& call, double timeout) {
  LoadingIconWithDark::show();
  auto inTime = make<FutureCore>();  // others may wait longer for the call
  inTime->follow(*call);
  inTime->failAfter(timeout, "HandleFutureUtil");
  auto result = make<FutureCore>();
  listen(
      inTime,
      [result](const std::any& value) {
        LoadingIconWithDark::hide();
        result->complete(value);
      },
      [result](const Error& error) {
        LoadingIconWithDark::hide();
        // Nobody waits for this box: result fails while it may still be open, unlike in
        // noTimeout().
        DisplayErrorUtil::show(error);
        result->fail(error);
      });
  return result;
}

Core HandleFutureUtil::noTimeout(const Core& call, bool showLoadingIcon, bool showError) {
  if (showLoadingIcon) LoadingIconWithDark::show(LongWait);
  auto result = make<FutureCore>();
  listen(
      call,
      [=](const std::any& value) {
        if (showLoadingIcon) LoadingIconWithDark::hide();
        result->complete(value);
      },
      [=](const Error& error) {
        if (showLoadingIcon) LoadingIconWithDark::hide();
        if (!showError) return result->fail(error);
        // The failure is passed on only from the box's own future, so the caller's next step can't
        // cover the message.
        DisplayErrorUtil::show(error).then(waiter(), [=] { result->fail(error); });
      });
  return result;
}

Core HandleFutureUtil::withTransitErrorScene(const Core& call) {
  LoadingIconWithDark::show(LongWait);
  auto result = make<FutureCore>();
  listen(
      call,
      [result](const std::any& value) {
        LoadingIconWithDark::hide();
        result->complete(value);
      },
      [](const Error& error) {
        // The error callback doesn't capture result, so neither the success nor the error step of
        // the caller runs after this.
        LoadingIconWithDark::hide();
        TransitSceneUtil::transitErrorScene(error);
      });
  return result;
}

Core HandleFutureUtil::easy(const Core& call, const QString& successMessage,
                            const QString& errorMessage) {
  auto result = make<FutureCore>();
  listen(
      call,
      [=](const std::any& value) {
        if (!successMessage.isEmpty()) Toast::show(successMessage, 2);
        result->complete(value);
      },
      [=](const Error& error) {
        if (!errorMessage.isEmpty()) Toast::show(errorMessage, 2.5);
        result->fail(error);
      });
  return result;
}
