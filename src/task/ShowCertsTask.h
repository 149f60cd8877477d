#pragma once

#include "async/Futures.h"
#include "model/CertInfo.h"
#include "task/FutureTask.h"

/// Awards certificates, one after the other. It never fails.
class ShowCertsTask : public FutureTask {
 public:
  /// Takes them out of the caller's list.
  explicit ShowCertsTask(std::vector<Ref<CertInfo>>& certs, int offsetX = -50)
      : certs_(std::exchange(certs, {})), offsetX_(offsetX) {}

 private:
  void run(const Value&) override { follow(Futures::success()); }  // To come.

  std::vector<Ref<CertInfo>> certs_;
  [[maybe_unused]] int offsetX_;
};
