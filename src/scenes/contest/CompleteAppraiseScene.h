#pragma once

#include "model/Item.h"
#include "service/RoomContestService.h"
#include "zel/core/Scene.h"

/// The end of an appraisal: the present, and all its photos in small, the skipped ones grey.
class CompleteAppraiseScene : public Scene {
 public:
  /// The bonus is null when he had had it today.
  CompleteAppraiseScene(RoomContestService::Photos photos, RoomContestService::Photos liked,
                        Ref<Item> bonus)
      : photos_(std::move(photos)), liked_(std::move(liked)), bonus_(std::move(bonus)) {}

  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  void initialize() override;

 private:
  void addThumbnail(Container& grid, int index, const Ref<Pixels>& thumbnail);

  RoomContestService::Photos photos_, liked_;
  Ref<Item> bonus_;
};
