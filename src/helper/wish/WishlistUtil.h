#pragma once

#include "model/player/UserData.h"

/// A player's wishes by their kind. The entries are new ones; what his atelier is making counts one
/// less, and what the catalogue lacks is left out.
class WishlistUtil {
 public:
  WishlistUtil() = delete;

  using Wishes = std::vector<Ref<WishItem>>;

  /// What the shop sells.
  static Wishes getSellItems(const UserData& user);
  static Wishes getDecoItems(const UserData& user);
  /// With `includeNeeds` also what it takes to make all that he wishes for. An entry that is there
  /// only for that isn't `isAcuallyWished`.
  static Wishes getMaterialItems(const Ref<UserData>& user, bool includeNeeds);
  /// The same, but of such entries only what he still lacks.
  static Wishes getMaterialItemsWithoutHasItem(const Ref<UserData>& user, bool includeNeeds);

  /// -1 when it isn't there.
  static int indexOf(const Wishes& wishes, int itemId);
};
