#pragma once

#include "model/itemInfo/ItemInfoMaterial.h"

/// Stands in a list for an item that the player hasn't got, and shows a question mark. Whoever
/// makes it copies the real entry's id, name, rarity, price and shop level. No catalogue holds one.
class ItemInfoHatena : public ItemInfo {};

/// The same for a material that the museum hasn't seen: its icon shows dark and blurred.
class ItemInfoHatenaMaterial : public ItemInfoMaterial {};
