#pragma once

#include "task/FutureTask.h"

class BeginnerBoard;

/// Shows the beginners' board above everything, stamps the challenges that are newly done, and
/// tells the server without waiting for it. With nothing to stamp it shows nothing.
class StampBeginnerBoardTask2 : public FutureTask {
 public:
  /// `noHideAd`: the caller sees to the banner himself.
  explicit StampBeginnerBoardTask2(bool noHideAd = false) : noHideAd_(noHideAd) {}

  std::vector<int> stampIndex;  // known from the start on

 protected:
  void run(const Value& input) override;

 private:
  void noteStamps();
  void finish();

  bool noHideAd_;
  Ref<BeginnerBoard> board_;
};
