#pragma once

#include "helper/party/GuestHelper.h"
#include "helper/party/PartyEventUtil.h"
#include "model/guest/GuestRoomStatus.h"
#include "platform/text/Text.h"

/// What the displays of a party room's worth read of its status. That may be null: an empty room.
class RoomScore {
 public:
  RoomScore() = delete;
  static constexpr int TopNum = 4;  // on a panel

  static void showTheme(const Ref<GuestRoomStatus>& status, Text& label, Text& score) {
    QString theme = PartyEventUtil::targetEventParam();
    label.setText(theme);
    score.setText(QString::number(status ? status->getParamValue(theme) : 0));
  }

  /// Those that count beside the theme, the highest first.
  static std::vector<ItemParameter> guestParameters(const Ref<GuestRoomStatus>& status,
                                                    int most = std::numeric_limits<int>::max()) {
    if (!status) return {};
    std::vector<ItemParameter> all = GuestHelper::toKeyAndValues(status->paramValues);
    return GuestHelper::extractHigherParameter(most, all);
  }
};
