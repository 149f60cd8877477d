/*
 * Maps ids of money and points to icon names, and tells from that which are points.
 */
#include "model/itemInfo/ItemInfoInternal.h"

QString ItemInfoInternal::iconClassName() const {
  switch (id) {
    case ID_TOLMI:
      return "icon_internal_tolmi";
    case ID_KMONEY:
    case ID_PURCHASED_KMONEY:
    case ID_PREMIUM_KMONEY:
      return "icon_internal_kmoney";
    case ID_FRIEND_POINT:
      return "icon_internal_friendpoint";
    case ID_HIDE_AD:
      return "icon_internal_hide_ad";
    case ID_MEDAL:
      return "icon_internal_medal";
    case ID_STROKE_POWER:
    case ID_STROKE_POWER_EX:
      return "icon_internal_nadepower";
    case ID_MILE:
      return "icon_internal_mile";
    case ID_STAMP:
      return "icon_internal_stamp";
    case ID_MEMORIES_POINT:
      return "icon_internal_omoide_point";
    default:
      return {};
  }
}

// Having an icon makes an id a point, the stamp excepted. A new case above therefore changes this
// answer too; `ID_SLOT_TICKET` has none and is no point.
bool ItemInfoInternal::isPoint() const {
  return id != ID_STAMP && !iconClassName().isEmpty();
}
