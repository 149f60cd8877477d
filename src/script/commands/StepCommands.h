#pragma once

#include <functional>

#include "script/Command.h"

// Things that take their time while the script goes on, and steps of code.

/// Starts something that `WaitFutureCommand` will wait for.
class FutureCommand : public Command {
 public:
  using ErrorHandler = std::function<void(const Error&)>;

  FutureCommand(std::function<AnyFuture()> func, bool showIcon, bool ignoreError,
                ErrorHandler handleErrorFunc = nullptr)
      : func_(std::move(func)),
        handleErrorFunc_(std::move(handleErrorFunc)),
        showIcon_(showIcon),
        ignoreError_(ignoreError) {}
  void execute() override;

 private:
  std::function<AnyFuture()> func_;
  ErrorHandler handleErrorFunc_;
  bool showIcon_, ignoreError_;
};

/// The script then waits for as many seconds as the function gives back.
class CallFunctionCommand : public Command {
 public:
  explicit CallFunctionCommand(std::function<double()> func) : func_(std::move(func)) {}
  void execute() override;

 private:
  std::function<double()> func_;
};

/// Waits for the step, and shows its error.
class WaitFutureCommand : public CommandWith<bool> {
  using CommandWith::CommandWith;
  void run(bool terminateAtError) override;
};

/// Sends the script's report to the server. The arguments mean nothing.
class UpdateValuesCommand : public CommandWith<QString, int> {
  using CommandWith::CommandWith;
  void run(QString unused, int alsoUnused) override;
};
