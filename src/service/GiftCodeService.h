#pragma once

#include "service/AbstractService.h"

/// Codes that bring a present.
class GiftCodeService : public AbstractService {
 public:
  QString name() const override { return "giftCode"; }

  Changes activate(const QString& code) {
    auto hasBrought = [](const ChangeValues& changes) {
      auto isMore = [](const auto& item) { return item.second.add > 0; };
      return changes.tolmi.add > 0 || changes.kmoney.add > 0 || changes.medal.add > 0 ||
             changes.friendPoint.add > 0 || changes.hideAdExpire.isValid() ||
             std::ranges::any_of(changes.items, isMore);
    };
    return changeOnce(hasBrought, "activate", orEmpty(code));
  }

 protected:
  bool isSecret(const JsonRpcRequest&) const override { return true; }
};
