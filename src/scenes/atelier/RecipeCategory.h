#pragma once

#include "scenes/atelier/RecipeKind.h"

/// The big buttons of the atelier, behind each of which lies a row of tabs.
enum class RecipeCategory { NORMAL, DECO_SOZAI, OSUSUME, KIKAN_GENTEI, CHARA_ITEMS, MUSEUM_BONUS };

/// At most five, in the order of their tabs.
std::vector<Ref<RecipeKind>> getKinds(RecipeCategory category);
