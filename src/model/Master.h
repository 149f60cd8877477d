#pragma once

#include "model/ItemInfoManager.h"
#include "model/MiniMaster.h"
#include "model/Versions.h"
#include "model/activity/Travel.h"
#include "model/activity/Work.h"
#include "model/campaign/CampaignManager.h"
#include "model/campaign/NoticeInfo.h"
#include "model/itemInfo/ItemInfoRecipe.h"
#include "model/reward/CertInfo.h"

class Guest;
class PartyManager;

/// The master tables that are in force, and what the game asks them: what exists in the world, and
/// what of it is there for the player now. The service that fetches the tables puts them here.
/// Until then they are empty, so that every question has an answer.
class Master {
 public:
  using Recipes = std::vector<Ref<ItemInfoRecipe>>;

  static const Ref<Versions>& versions();
  /// The server has told its versions at least once.
  static bool isKnown();
  static const Ref<ItemInfoManager>& itemInfoManager() { return ItemInfoManager::current(); }
  static const Ref<MiniMaster>& miniMaster();
  static const Ref<WorkInfoManager>& workInfoManager();
  static const Ref<TravelInfoManager>& travelInfoManager();
  static const Ref<CertInfoManager>& certInfoManager();
  static const Ref<NoticeInfoManager>& noticeInfoManager();
  static const Ref<CampaignManager>& campaignManager();
  static const Ref<PartyManager>& partyManager();

  // The new one takes the old one's place; what was found in that stays valid.
  static void set(const Ref<Versions>& versions);
  static void set(const Ref<ItemInfoManager>& table) { ItemInfoManager::setCurrent(table); }
  static void set(const Ref<MiniMaster>& table);
  static void set(const Ref<WorkInfoManager>& table);
  static void set(const Ref<TravelInfoManager>& table);
  static void set(const Ref<CertInfoManager>& table);
  static void set(const Ref<NoticeInfoManager>& table);
  static void set(const Ref<CampaignManager>& table);
  static void set(const Ref<PartyManager>& table);

  static int maxShopLevel() { return static_cast<int>(versions()->maxShopRank); }
  static const std::vector<int>& shopLvlUpNeedNum() { return itemInfoManager()->shopLvlUpNeedNum; }

  // Whatever is looked up by id, name or points is null when there is none.

  static Ref<ItemInfo> getItemInfoById(int id) { return itemInfoManager()->getItemInfo(id); }
  static Ref<PersonalityInfo> getPersonalityInfoByName(const QString& name);
  /// Finds nothing, whatever the tag. Lists of items go by `ItemInfoManager::searchItemInfo`.
  static ItemInfoManager::Infos findItemInfoByTag(const QString&, const ClassInfo* = nullptr) {
    return {};
  }

  // Recipes that the player has, by his atelier's level or as an item, and that are in season.
  static const Recipes& findAllRecipe();
  static Recipes findAvailableRecipe(bool limitedOnly = false);
  /// Those for which he has all that it takes.
  static Recipes findMakableRecipe();
  /// Those that the museum gives.
  static Recipes findMuseumUnlockdRecipe();
  static Recipes findAvailableRecipeByItemInfo(const ClassInfo& kind);
  static Recipes findAvailableRecipeByItemInfoMaterial(const ItemInfo& material,
                                                       bool ignoreDuring = false);
  static Recipes findAvailableRecipeByItemInfoMaterialIds(const std::vector<int>& materialIds);
  static Recipes getRecipesByItemInfo(const ItemInfo& itemInfo, bool allowLocked = false,
                                      bool allowNotDuring = false);
  static Ref<ItemInfoRecipe> getRecipeByItemInfo(const ItemInfo& itemInfo, bool allowLocked = false,
                                                 bool allowNotDuring = false);

  static Ref<WorkInfo> getWorkInfoById(int id) { return workInfoManager()->getById(id); }
  static std::vector<Ref<WorkInfo>> findAvailableWorkInfo();
  static std::vector<Ref<WorkInfo>> findAvailableOrSoonWorkInfo();
  static std::vector<Ref<WorkInfo>> findWorkByItemInfoMaterial(const ItemInfo& material);

  static Ref<TravelInfo> getTravelInfoById(int id) { return travelInfoManager()->getById(id); }
  static std::vector<Ref<TravelInfo>> findAvailableTravelInfo();
  static std::vector<Ref<TravelInfo>> findAvailableOrSoonTravelInfo();
  static std::vector<Ref<TravelInfo>> findTravelByItemInfoMaterial(const ItemInfo& material);
  static std::vector<Ref<TravelInfo>> getAllTravelInfos();

  static Ref<CertInfo> getCertInfoById(int id) { return certInfoManager()->getById(id); }
  static std::vector<Ref<CertInfo>> findAppearedCertInfo(const UserData& userData,
                                                         bool ignoreIsAppear = false);
  static std::vector<Ref<CertInfo>> findNotAchievedCertInfo(const UserData& userData,
                                                            bool ignoreIsAppear = false);
  static std::vector<Ref<CertInfo>> getCertInfoByRoomContestId(int roomContestId);

  static const Duration& getCampaignManagerInterval() {
    return campaignManager()->campaignInterval;
  }
  static Ref<Campaign> getCurrentCampaign() { return campaignManager()->getCurrentCampaign(); }
  static std::vector<Ref<SkyflagCampaign>> getCurrentSkyflagCampaigns();
  static Ref<StrokeMileCampaign> currentStrokeMileCampaign();
  static int getCurrentVideoRewardKmoneyAmount();
  static bool isLevelupCampaign() { return campaignManager()->isLevelupCampaign(); }
  static std::vector<Ref<LoginCampaign>> getCurrentLoginCampaigns();
  static Ref<LoginCampaign> getLoginCampaign(int id);
  static Ref<CollabInfo> getCollabInfoById(int id);
  static std::vector<Ref<CollabInfo>> getPastAndCurrentCollabList();
  static Ref<RoomContest> getCurrentRoomContest();
  static std::vector<Ref<RoomContest>> getPastContests();

  static Ref<MuseumScript> getMuseumScriptById(int id);
  static Ref<StampInfo> getStampInfoById(int id);

  static const std::vector<Ref<KingBonus>>& getAllKingBonuses();
  static Ref<KingBonus> getKingBonus(int kingPoint);
  static Ref<KingBonus> getNextKingBonus(int kingPoint);
  static Ref<KingBonus> getNextKingBonusByBonus(const Ref<KingBonus>& bonus);

  // Drawn anew each time among what fits the guest now; no text when nothing does.

  /// The script, without its ending, that a guest plays in its own room.
  static QString getGuestRoomScript(const Guest& guest);
  /// What a guest says in place of a variable of its talks.
  static QString getGuestSerifReplacement(const Guest& guest, const QString& variableName);
};
