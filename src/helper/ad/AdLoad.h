#pragma once

#include <optional>

#include "async/Future.h"
#include "platform/ads/AdService.h"

/// The loading of one of the network's objects, as futures. Those who ask while a load runs share
/// it, whatever unit they ask for; an ad that is loaded serves whoever asks next.
class AdLoad : public Object {
 public:
  /// Outcomes are reported under that `AdType`.
  AdLoad(Ref<AdSlot> slot, const char* adType) : slot_(std::move(slot)), adType_(adType) {}

  /// With a time-out above 0 it fails with "timeout" after so many seconds. The network's load goes
  /// on then, and its ad is there for the next one who asks.
  Future<> start(const QString& unitId, double timeout = 0, const QStringList& testDevices = {});

  /// With the network's object. A load that runs fails.
  void dispose() override;

 protected:
  void setUp() override;

 private:
  void settle(const std::optional<Error>& error);

  Ref<AdSlot> slot_;
  const char* adType_;
  std::optional<Completer<>> running_;
  std::uint64_t timer_ = 0;
};
