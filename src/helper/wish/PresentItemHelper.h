#pragma once

#include "helper/wish/WishlistUtil.h"

/// What the player may give away, and what would please somebody. That one's record has to be a
/// whole one, with his items.
class PresentItemHelper {
 public:
  PresentItemHelper() = delete;

  /// What the target wishes for or needs and the player can spare, of one kind that is drawn by
  /// chance: things from the shop, materials or, less often, decorations. Empty when none has any.
  static WishlistUtil::Wishes getWishItems(const Ref<UserData>& target);
  /// The player's own furniture, clothes and CDs that he has twice and the target has never had.
  static std::vector<Ref<Item>> getNoHaveItems(const Ref<UserData>& target);

  /// He keeps one of each thing, and what stands in his room; materials may all go.
  static bool isEnablePresent(const ItemInfo& info);
  /// During the valentine event also what stands in its room has to stay.
  static bool checkEnablePresentWhenEvent(const ItemInfo& info, bool showAlert = true);
};
