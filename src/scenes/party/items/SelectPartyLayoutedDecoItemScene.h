#pragma once

#include "scenes/deco/lists/SelectLayoutedDecoItemScene.h"

/// What stands in the party room. Its counts include the pieces in the player's own room.
class SelectPartyLayoutedDecoItemScene : public SelectLayoutedDecoItemScene {
 public:
  using SelectLayoutedDecoItemScene::SelectLayoutedDecoItemScene;

 protected:
  Sort::List availableSorts() const override;
  int getPlacedNum(const ItemInfo& info) const override;
};
