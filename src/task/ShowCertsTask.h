#pragma once

#include "async/Futures.h"
#include "model/reward/CertInfo.h"
#include "task/FutureTask.h"

/// Awards the certificates that wait (`AchiveCertSignal::waiting`) above all screens, one after the
/// other, and then counts up the king points that have come with them. No button works meanwhile
/// but its own. It never fails, and is over at once when nothing waits.
class ShowCertsTask : public FutureTask {
 public:
  explicit ShowCertsTask(int offsetX = -50) : offsetX_(offsetX) {}

  Future<> onErrorByExecutor(const Error&) override { return Futures::success(); }

 private:
  void run(const Value& input) override;
  void countKingPoints();
  void finish();

  std::vector<Ref<CertInfo>> certs_;
  int offsetX_;
};
