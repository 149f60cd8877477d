#pragma once

#include "ui/component/LevelComponent.h"
#include "zel/display/MSprite.h"

class ChangeValues;
class ShopLevelComponent;

/// The shop's level as a gauge over the mailbox, which fills when the mail has brought kinds of
/// items that the player never had. Nothing can be touched while it shows.
class ShopLevelHelper : public MSprite {
 public:
  /// Where the gauge stands. Take it before the items are received.
  struct Mark {
    int level, value, span, collectedItems;
    static Mark now();
    /// The player has collected more since, and there was a level left to reach.
    bool hasRisen() const;
  };

  static Ref<ShopLevelHelper> show(Scene& scene, const Mark& start);
  // These begin after a moment, and complete when all has played, new levels too.
  /// From the mark to where the player stands now, level by level.
  Future<> add();
  Future<> addWithChangeValues(const Ref<ChangeValues>& change);
  void hide();

  ShopLevelHelper(Scene& scene, const Mark& start);
  ~ShopLevelHelper() override;

 protected:
  void setUp() override;

 private:
  Future<> pause(double seconds);

  Scene& scene_;
  Mark start_;
  Ref<ShopLevelComponent> component_;
};
