#pragma once

#include "async/Future.h"
#include "model/campaign/Campaign.h"
#include "platform/clip/Loader.h"
#include "zel/display/MSprite.h"

class ItemIconButton;

/// A login card: each day's present, and a stamp on the days that the player has had.
class StampSheet : public MSprite {
 public:
  /// Both pictures are loaded. The stamp is only copied.
  StampSheet(Ref<Loader> bg, Ref<Loader> stamp, std::vector<LoginBonusItem> bonusItems,
             int stampedDay);
  ~StampSheet() override;

  /// Call it once the card stands in its place.
  void setEnableTouch(bool enable);
  Signal<const LoginBonusItem&> sigTouchItemIcon;

  /// The next one bounces in. Completes when it has landed.
  Future<> stamp();

 protected:
  void setUp() override;

 private:
  /// Its origin is the middle of the box.
  Ref<Node> addStamp(const LoginBonusItem& day);

  Ref<Loader> bg_, stamp_;
  std::vector<LoginBonusItem> bonusItems_;
  int stampedDay_;
  std::vector<Ref<ItemIconButton>> itemIconButtons_;
};
