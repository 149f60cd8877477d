/*
 * Ties the record types of shops, jobs and outings to the names under which device files hold
 * them. Each name is written out as a string, not derived from the type, so a type can be renamed
 * in the code while its string stays and old files remain readable.
 */
#include "model/activity/Travel.h"
#include "model/activity/Work.h"
#include "model/aliases/RecordAliases.h"
#include "model/shop/MedalShop.h"
#include "model/shop/Shop.h"
#include "model/shop/VipShop.h"
#include "platform/files/ObjectStore.h"

void RecordAliases::registerActivities(const QString& folder) {
  ObjectStore::registerAlias<Shop>(folder + "Shop");
  ObjectStore::registerAlias<ShopItem>(folder + "ShopItem");
  ObjectStore::registerAlias<VipShop>(folder + "VipShop");
  // The suffix here isn't the type's name. Files are matched by the string, so it has to stay
  // exactly as spelled.
  ObjectStore::registerAlias<MedalShop>(folder + "mnedalShop");
  ObjectStore::registerAlias<Work>(folder + "Work");
  ObjectStore::registerAlias<WorkInfo>(folder + "WorkInfo");
  ObjectStore::registerAlias<WorkRank>(folder + "WorkRank");
  ObjectStore::registerAlias<WorkInfoManager>(folder + "WorkInfoManager");
  ObjectStore::registerAlias<Travel>(folder + "Travel");
  ObjectStore::registerAlias<TravelInfo>(folder + "TravelInfo");
  ObjectStore::registerAlias<TravelInfoManager>(folder + "TravelInfoManager");
  // Souvenir entries and the durations below are parts of other records, yet have names of their
  // own.
  ObjectStore::registerAlias<ItemAndWeight>(folder + "ItemAndWeight");
  ObjectStore::registerAlias<Duration>(folder + "Duration");
  ObjectStore::registerAlias<Durations>(folder + "Durations");
}
