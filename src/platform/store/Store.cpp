/*
 * Names store events by their type and picks the store to use.
 */
#include "platform/store/Store.h"

#include <array>

#include "platform/store/TestStore.h"

QString StoreEvent::typeName() const {
  static constexpr std::array names{"setUp",          "setUpFailed",      "productsLoaded",
                                    "productsFailed", "purchasesUpdated", "purchaseFailed",
                                    "consumed",       "consumeFailed",    "finished",
                                    "finishFailed",   "purchasesLoaded",  "purchasesFailed"};
  // Twelve names for the types 0 to 11. This checks the number alone; the order has to follow
  // `Type` by hand.
  static_assert(names.size() == static_cast<size_t>(Type::PurchasesFailed) + 1);
  return names.at(static_cast<size_t>(type));
}

Ref<Store> Store::open() {
  return system ? system : Ref<Store>(make<TestStore>());
}
