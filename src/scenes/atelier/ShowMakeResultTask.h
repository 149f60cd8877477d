#pragma once

#include "async/Futures.h"
#include "model/itemInfo/ItemInfo.h"
#include "model/player/ChangeValues.h"
#include "task/FutureTask.h"

/// Shows what has been made, and then what the atelier has learnt by it. It waits for the meter
/// only when that reaches a new level.
class ShowMakeResultTask : public FutureTask {
 public:
  ShowMakeResultTask(Ref<ItemInfo> makeItemInfo, Ref<ChangeValues> cv)
      : makeItemInfo_(std::move(makeItemInfo)), cv_(std::move(cv)) {}

  Future<> onErrorByExecutor(const Error&) override { return Futures::success(); }

 private:
  void run(const Value& input) override;
  void fillMeter();

  Ref<ItemInfo> makeItemInfo_;
  Ref<ChangeValues> cv_;
};
