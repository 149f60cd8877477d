#pragma once

#include "async/Future.h"

/// One step of a sequence that the player sees: a window that waits to be sent away, an effect, a
/// call. Start it yourself, or give several to a `FutureTaskExecutor`. Each serves one run.
///
///     class ShowHelpTask : public FutureTask {
///       void run(const Value&) override {
///         auto dark = container_->addChild(…);
///         dark->sigTouch.addOnce(this, [this] { …; complete(); });
///       }
///     };
///     make<ShowHelpTask>(this)->start().then(this, &ShopScene::greet);
///
/// Nobody has to hold a running task. It belongs to the scene that starts it, also while another
/// covers that one, and is disposed of with it. Then it gives back what it holds by a `TouchGuard`,
/// and its future never settles.
class FutureTask : public Object {
 public:
  /// Completes when the step is over; with null, unless the task tells of a result.
  Future<Value> start(const Value& input = nullptr);
  /// For the executor, after the task has failed: tells the player, and completes when he knows. It
  /// must not fail itself.
  virtual Future<> onErrorByExecutor(const Error& error);

  void dropCallbacks() override;

 protected:
  /// The input is the result of the task before, where an executor runs them.
  virtual void run(const Value& input) = 0;
  /// For what the player must hear whatever screen comes.
  virtual bool outlivesScene() const { return false; }

  // The end. Touch switches that the task holds are given back before anybody hears of it.
  void complete(const Value& result = nullptr);
  void fail(const Error& error);
  /// As that step ends, without its value.
  void follow(const AnyFuture& step);

 private:
  void leave();

  Completer<Value> done_;
};
