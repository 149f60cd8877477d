/*
 * Registers the records of assorted tables with ObjectStore, all directly under the one folder.
 * The records that NoticeInfoManager holds in its lists, namely NoticeInfo, MuseumScript,
 * StampInfo and MyRoomBanner, get aliases of their own beside it. As each alias is the folder
 * followed at once by a literal, the folder must end with its separator, and a literal can't
 * change without changing the alias.
 */
#include "model/MiniMaster.h"
#include "model/Versions.h"
#include "model/aliases/RecordAliases.h"
#include "model/campaign/LimitedSale.h"
#include "model/campaign/NoticeInfo.h"
#include "model/reward/CertInfo.h"
#include "platform/files/ObjectStore.h"

void RecordAliases::registerTables(const QString& folder) {
  ObjectStore::registerAlias<MiniMaster>(folder + "MiniMaster");
  ObjectStore::registerAlias<KingBonus>(folder + "KingBonus");
  ObjectStore::registerAlias<ReduceMakeTime>(folder + "ReduceMakeTime");
  ObjectStore::registerAlias<BottaItem>(folder + "BottaItem");
  ObjectStore::registerAlias<BottaItems>(folder + "BottaItems");
  ObjectStore::registerAlias<Versions>(folder + "Versions");
  ObjectStore::registerAlias<UIInfo>(folder + "UIInfo");
  ObjectStore::registerAlias<CertInfo>(folder + "CertInfo");
  ObjectStore::registerAlias<CertInfoManager>(folder + "CertInfoManager");
  ObjectStore::registerAlias<NoticeInfo>(folder + "NoticeInfo");
  ObjectStore::registerAlias<MyRoomBanner>(folder + "MyRoomBanner");
  ObjectStore::registerAlias<MuseumScript>(folder + "MuseumScript");
  ObjectStore::registerAlias<MuseumBonus>(folder + "MuseumBonus");
  ObjectStore::registerAlias<StampInfo>(folder + "StampInfo");
  ObjectStore::registerAlias<NoticeInfoManager>(folder + "NoticeInfoManager");
  ObjectStore::registerAlias<LimitedSale>(folder + "LimitedSale");
}
