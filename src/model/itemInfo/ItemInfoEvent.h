#pragma once

#include "model/itemInfo/ItemInfo.h"

/// An item that belongs to an event.
class ItemInfoEvent : public ItemInfo {
 public:
  QString icon, swfName;
  QString eventName;  // the same for all items of the event
  QString itemType;
  MORE_FIELDS(ItemInfo, icon, swfName, eventName, itemType)
};
