#pragma once

#include "async/Futures.h"
#include "model/reward/CertInfo.h"
#include "task/FutureTask.h"

/// Awards certificates above all screens, one after the other, and then counts up the king points
/// that have come with them. No button works meanwhile but its own. It never fails.
class ShowCertsTask : public FutureTask {
 public:
  /// Takes them out of the caller's list.
  explicit ShowCertsTask(std::vector<Ref<CertInfo>>& certs, int offsetX = -50)
      : certs_(std::exchange(certs, {})), offsetX_(offsetX) {}

  Future<> onErrorByExecutor(const Error&) override { return Futures::success(); }

 private:
  void run(const Value& input) override;
  void countKingPoints();
  void finish();

  std::vector<Ref<CertInfo>> certs_;
  int offsetX_;
};
