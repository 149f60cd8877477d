#pragma once

#include "scenes/room/deco/BottomAreaItem.h"

/// A small object with all that the player has put on it, such as a cup on a stool. The creature
/// passes before or behind the whole of it, never in between.
class DecoItemGroup : public Object {
 public:
  /// From now on they all belong to it.
  explicit DecoItemGroup(Ref<BottomAreaItem> parent, BottomAreaItems children = {});

  const Ref<BottomAreaItem> parentItem;
  const BottomAreaItems childItems;  // each followed by what stands on it in turn
  const int bottomY;                 // the parent's
  const QString groupId;             // for logs

  /// The children, then the parent.
  BottomAreaItems getAllItems() const;

 protected:
  void setUp() override;
};

using DecoItemGroups = std::vector<Ref<DecoItemGroup>>;
