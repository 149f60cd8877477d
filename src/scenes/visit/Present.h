#pragma once

#include "model/itemInfo/ItemInfo.h"
#include "model/social/StampInfo.h"
#include "zel/core/Director.h"

/// What the player has chosen to give, with his words.
struct Present {
  Ref<ItemInfo> item;
  QString message;  // null for a player who may not write
  Ref<StampInfo> stamp;
  bool agreeMonitoring = false;

  /// For pushing a present picker or the `PresentMessageScene`. `give` isn't called when the player
  /// closes it.
  static PopCallback whenChosen(Object* owner, std::function<void(const Present&)> give) {
    return {owner, [give = std::move(give)](const Value& item, const Value& message,
                                            const Value& stamp, const Value& agree) {
              if (!item) return;
              give({item.toObject<ItemInfo>(), message ? message.toText() : QString(),
                    stamp ? stamp.toObject<StampInfo>() : nullptr, agree && agree.toFlag()});
            }};
  }
};
