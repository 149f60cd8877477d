/*
 * Keeps one process-wide pointer to the owner whose belongings count, and turns null into an owner
 * who has nothing, so viewer() can always be dereferenced. The bare pointer is stored, so an owner
 * must be replaced before it is destroyed.
 */
#include "model/ItemOwner.h"

#include <limits>

namespace {

constexpr int DefaultFood = 0;
constexpr int DefaultBath = 7000;

class Nobody : public ItemOwner {
 public:
  int countItem(int) const override { return 0; }
  int atelierLevel() const override { return 0; }
  std::optional<int> countRecipeUse(int) const override { return {}; }
  int minutesToMake(int, int usual) const override { return usual; }
};

const Nobody nobody;
const ItemOwner* viewing = &nobody;

}  // namespace

int ItemOwner::getHaveItemNum(int itemInfoId) const {
  // Both ids answer with the largest int, so adding to the result would overflow.
  if (itemInfoId == DefaultFood || itemInfoId == DefaultBath) {
    return std::numeric_limits<int>::max();
  }
  return countItem(itemInfoId);
}

const ItemOwner& ItemOwner::viewer() {
  return *viewing;
}

void ItemOwner::setViewer(const ItemOwner* owner) {
  viewing = owner ? owner : &nobody;
}
