#pragma once

#include <optional>

/// What the item catalogue asks about a player. His record answers.
class ItemOwner {
 public:
  virtual ~ItemOwner() = default;

  /// How many he has, 0 when he never got one.
  virtual int countItem(int itemInfoId) const = 0;
  virtual int atelierLevel() const = 0;
  /// How often he has used a recipe that has a limit; nothing without a record of his making.
  virtual std::optional<int> countRecipeUse(int recipeId) const = 0;
  /// The first of the times (in minutes) for making that item that his king points have earned him,
  /// in the order of the master, and that is shorter than the usual one; else the usual one.
  virtual int minutesToMake(int itemInfoId, int usual) const = 0;

  /// The same, but the simplest food and bath never run out.
  int getHaveItemNum(int itemInfoId) const;

  /// The player himself. Somebody who has nothing, until his record is there.
  static const ItemOwner& viewer();
  /// The owner stays the caller's; null for nobody.
  static void setViewer(const ItemOwner* owner);
};
