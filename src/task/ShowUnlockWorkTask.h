#pragma once

#include "platform/display/Container.h"
#include "task/FutureTask.h"

/// Shows the job that a certificate has opened, until the player closes it. Its button works also
/// where the caller has switched buttons off. A job that the tables lack shows nothing.
class ShowUnlockWorkTask : public FutureTask {
 public:
  ShowUnlockWorkTask(int unlockWorkId, Ref<Container> container)
      : workId_(unlockWorkId), container_(std::move(container)) {}

 protected:
  void run(const Value& input) override;

 private:
  int workId_;
  Ref<Container> container_;
};
