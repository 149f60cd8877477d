/*
 * Ties a parent and its children together and lets each item find the group again.
 */
#include "scenes/room/deco/DecoItemGroup.h"

#include "platform/time/Clock.h"

// `bottomY` and `groupId` read the member, as `parent` has been moved from; so `parentItem` must
// stay declared before them.
DecoItemGroup::DecoItemGroup(Ref<BottomAreaItem> parent, BottomAreaItems children)
    : parentItem(std::move(parent)),
      childItems(std::move(children)),
      bottomY(parentItem->bottomY),
      groupId(QStringLiteral("group_%1_%2")
                  .arg(parentItem->decoPlacement.itemInfoId)
                  .arg(Clock::date().toMSecsSinceEpoch())) {}

void DecoItemGroup::setUp() {
  Object::setUp();
  for (const auto& item : getAllItems()) item->belongsToGroup = this;
}

BottomAreaItems DecoItemGroup::getAllItems() const {
  BottomAreaItems all = childItems;
  all.push_back(parentItem);
  return all;
}
