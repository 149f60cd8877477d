#pragma once

#include "model/v2018/V2018RoomStatus.h"
#include "zel/core/Scene.h"

/// How a party room comes by its points: every parameter, and the first eight bonuses, each of
/// which opens a window with its items.
class ValentinePartyRoomScoreDetailScene : public Scene {
 public:
  explicit ValentinePartyRoomScoreDetailScene(Ref<V2018RoomStatus> roomStatus)
      : roomStatus_(std::move(roomStatus)) {}

  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  void initialize() override;

 private:
  void addParameters();
  void addBonusLines();
  void showBonus(const V2018LayoutBonus& bonus);

  Ref<V2018RoomStatus> roomStatus_;
};
