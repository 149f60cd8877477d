#pragma once

#include "task/FutureTask.h"
#include "ui/dialog/TamveloDialog.h"

/// Anything that gives back a future, as a step. Its value is the task's result, where a `Value`
/// can hold it.
///
///     make<FutureFunctionTask>([] { return $shop().getShop(); }, "商品の取得")
class FutureFunctionTask : public FutureTask {
 public:
  /// The name tells the player what has failed.
  template <class F>
  explicit FutureFunctionTask(F func, QString name = {})
      : call_([this, func = std::move(func)]() mutable { await(func()); }),
        name_(std::move(name)) {}

  Future<> onErrorByExecutor(const Error&) override {
    return TamveloDialog::showAlert(
        "", name_.isEmpty() ? "不明なエラーが発生しました" : name_ + "に失敗しました");
  }

 protected:
  void run(const Value&) override { call_(); }

 private:
  template <class T>
  void await(const Future<T>& step) {
    if constexpr (std::is_convertible_v<T, Value>) {
      step.then(this, [this](const T& value) { complete(value); }, &FutureFunctionTask::fail);
    } else {
      follow(step);
    }
  }

  std::function<void()> call_;
  QString name_;
};
