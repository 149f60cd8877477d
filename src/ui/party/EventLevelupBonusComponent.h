#pragma once

#include "model/Item.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"

/// A card that tells of one thing that a level of an event brings. `isGot`: the player has reached
/// the level; otherwise he looks ahead.
class EventLevelupBonusComponent : public ViewOf<EventLevelupBonusComponent> {
 public:
  static constexpr auto File = "party/level_bonus.svg";
  static constexpr double Width = 260;

  void show(const Ref<Node>& picture, QPointF place, const QString& name, const QString& explain);
  /// Side by side, around the middle of the screen.
  static void putInRow(Container& window,
                       const std::vector<Ref<EventLevelupBonusComponent>>& cards);

  Part<Text> tfName{this, "tfName"}, tfExplain{this, "tfExplain"};
};

namespace party {

/// An item as a present.
class GetItemBonusComponent : public EventLevelupBonusComponent {
 public:
  GetItemBonusComponent(Ref<Item> item, bool isGot) : item_(std::move(item)), isGot_(isGot) {}

 protected:
  void setUp() override;

 private:
  Ref<Item> item_;
  bool isGot_;
};

}  // namespace party

/// Things with one more parameter may stand in the party room.
class AvailableParameterComponent : public EventLevelupBonusComponent {
 public:
  AvailableParameterComponent(QString key, bool isGot) : key_(std::move(key)), isGot_(isGot) {}

 protected:
  void setUp() override;

 private:
  QString key_;
  bool isGot_;
};
