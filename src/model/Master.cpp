/*
 * Holds the master tables in one process-wide store and answers questions about them, often by
 * passing the player and the game clock's time on to the table in force. Recipe questions filter
 * the list that findAllRecipe keeps for the current catalogue. Guest questions go through
 * scriptsOf, which keeps the scripts of one guest, and draw, which picks by weight. The two caches
 * are renewed differently: the recipes notice a new catalogue at their next use, while the scripts
 * are dropped when new parties are set.
 */
#include "model/Master.h"

#include "model/ContentPath.h"
#include "model/guest/GuestScriptInfo.h"
#include "model/guest/PartyManager.h"
#include "model/player/UserData.h"
#include "zel/time/GameClock.h"
#include "zel/util/random/WeightedRandomChoicer.h"

namespace {

// Each table starts as an empty object rather than null, because the queries dereference the
// tables without a check. For the same reason the setters must not be given null.
struct Tables {
  Ref<Versions> versions = make<Versions>();
  // Set together with the first versions and never cleared again.
  bool isKnown = false;
  Ref<MiniMaster> miniMaster = make<MiniMaster>();
  Ref<WorkInfoManager> works = make<WorkInfoManager>();
  Ref<TravelInfoManager> travels = make<TravelInfoManager>();
  Ref<CertInfoManager> certs = make<CertInfoManager>();
  Ref<NoticeInfoManager> notices = make<NoticeInfoManager>();
  Ref<CampaignManager> campaigns = make<CampaignManager>();
  Ref<PartyManager> parties = make<PartyManager>();

  // Holding the catalogue here also keeps it alive, so the comparison in findAllRecipe is always
  // with an object that still exists. Null until the first recipe question.
  Ref<ItemInfoManager> recipesOf;  // the catalogue in which the recipes were found
  Master::Recipes recipes;

  // Belongs together with guestScripts: the two must change as a pair, or one guest would play
  // another's scripts.
  int scriptsOf = GuestInfo::ID_NO_GUEST;  // the guest whose scripts were read last
  GuestScriptInfo guestScripts;
};

Tables& tables() {
  // Built at the first call, so it doesn't matter in which order the static objects of other files
  // are set up.
  static Tables all;
  return all;
}

// Keeps the order of the list. Elements must not be null, since the test gets them dereferenced.
template <class T, class Test>
std::vector<Ref<T>> select(const std::vector<Ref<T>>& list, Test test) {
  std::vector<Ref<T>> found;
  for (const Ref<T>& element : list) {
    if (test(*element)) found.push_back(element);
  }
  return found;
}

// The time is taken once, so that one list is judged by a single moment. The caller's test comes
// after isUnlocked and therefore never sees a locked recipe.
template <class Test>
Master::Recipes selectAvailable(Test test) {
  QDateTime now = GameClock::now();
  return select(Master::findAllRecipe(), [&](const ItemInfoRecipe& recipe) {
    return recipe.isUnlocked() && test(recipe) && recipe.isDuring(now);
  });
}

/// Null when the guest has none, or when they can't be read.
const GuestScriptInfo* scriptsOf(const Guest& guest) {
  // The result points into the shared cache and holds only until another guest's scripts are read,
  // so use it at once and don't store it.
  Tables& all = tables();
  if (all.scriptsOf == guest.id) return &all.guestScripts;
  Ref<GuestInfo> info = guest.guestInfo();
  auto read = info ? GuestScriptInfo::read(info->scriptInfoPositions) : std::nullopt;
  if (!read) return nullptr;
  // Reached only after a successful read. A failure leaves the previous guest's entry intact and
  // isn't remembered, so the next call for this guest tries to read again.
  all.scriptsOf = guest.id;
  all.guestScripts = std::move(*read);
  return &all.guestScripts;
}

// Picks one text among the candidates that fit the guest, with the weight as its share. With
// weights 3, 1 and 0 the last is never drawn; if the first one's condition fails, the second is
// the sole choice.
template <class Candidate>
QString draw(const std::vector<Candidate>& candidates, QString Candidate::* what,
             const Guest& guest) {
  WeightedRandomChoicer<QString> choicer;
  for (const Candidate& candidate : candidates) {
    if (candidate.weight < 1 || !candidate.testCondition(guest)) continue;
    choicer.add(candidate.*what, candidate.weight);
  }
  // With nothing to choose from, the choicer isn't asked and the caller gets no text.
  return choicer.length() > 0 ? choicer.choice() : QString();
}

// Compares ids alone; how many of the material the recipe takes plays no part.
bool needs(const ItemInfoRecipe& recipe, int materialId) {
  return std::any_of(recipe.needItems.begin(), recipe.needItems.end(),
                     [&](const Ref<Item>& item) { return item->itemInfoId == materialId; });
}

}  // namespace

const Ref<Versions>& Master::versions() {
  return tables().versions;
}
bool Master::isKnown() {
  return tables().isKnown;
}
const Ref<MiniMaster>& Master::miniMaster() {
  return tables().miniMaster;
}
const Ref<WorkInfoManager>& Master::workInfoManager() {
  return tables().works;
}
const Ref<TravelInfoManager>& Master::travelInfoManager() {
  return tables().travels;
}
const Ref<CertInfoManager>& Master::certInfoManager() {
  return tables().certs;
}
const Ref<NoticeInfoManager>& Master::noticeInfoManager() {
  return tables().notices;
}
const Ref<CampaignManager>& Master::campaignManager() {
  return tables().campaigns;
}
const Ref<PartyManager>& Master::partyManager() {
  return tables().parties;
}

// Only the versions mark the tables as known; setting any other table leaves isKnown as it was.
void Master::set(const Ref<Versions>& versions) {
  tables().versions = versions;
  tables().isKnown = true;
}
void Master::set(const Ref<MiniMaster>& table) {
  tables().miniMaster = table;
}
void Master::set(const Ref<WorkInfoManager>& table) {
  tables().works = table;
}
void Master::set(const Ref<TravelInfoManager>& table) {
  tables().travels = table;
}
void Master::set(const Ref<CertInfoManager>& table) {
  tables().certs = table;
}
void Master::set(const Ref<NoticeInfoManager>& table) {
  tables().notices = table;
}
void Master::set(const Ref<CampaignManager>& table) {
  tables().campaigns = table;
}
void Master::set(const Ref<PartyManager>& table) {
  tables().parties = table;
  // Without this, the guest asked about last would keep its earlier scripts until another guest's
  // were read.
  tables().scriptsOf = GuestInfo::ID_NO_GUEST;
}

Ref<PersonalityInfo> Master::getPersonalityInfoByName(const QString& name) {
  return miniMaster()->getByName(name);
}

// Returns the cached list itself. A later call may refill it after a new catalogue is set, so a
// loop over it must not do both; copy it to keep it longer.
const Master::Recipes& Master::findAllRecipe() {
  // Looking through the whole catalogue takes longer than the question for which it's done.
  Tables& all = tables();
  if (all.recipesOf != itemInfoManager()) {
    all.recipesOf = itemInfoManager();
    all.recipes = all.recipesOf->findItemInfoByType<ItemInfoRecipe>();
  }
  return all.recipes;
}

Master::Recipes Master::findAvailableRecipe(bool limitedOnly) {
  return selectAvailable([&](const ItemInfoRecipe& recipe) {
    // Limited means that both dates are set. A recipe with a beginning but no end doesn't count.
    return !limitedOnly || (recipe.startDate.isValid() && recipe.endDate.isValid());
  });
}

Master::Recipes Master::findMakableRecipe() {
  const Ref<UserData>& player = UserData::viewer();
  return selectAvailable([&](const ItemInfoRecipe& recipe) { return player->isMakable(recipe); });
}

Master::Recipes Master::findMuseumUnlockdRecipe() {
  QDateTime now = GameClock::now();
  Recipes found;
  // Goes by the donation list and not by the catalogue, so the recipes keep that list's order and
  // one that stands there twice is returned twice. Ids that lead to no recipe are passed over.
  for (int id : itemInfoManager()->recipeIdsByMuseumDonation) {
    auto recipe = itemInfoManager()->getItemInfo<ItemInfoRecipe>(id);
    if (recipe && recipe->isUnlocked() && recipe->isDuring(now)) found.push_back(recipe);
  }
  return found;
}

Master::Recipes Master::findAvailableRecipeByItemInfo(const ClassInfo& kind) {
  // The kind is tested on the item that the recipe makes, not on the recipe itself.
  return selectAvailable(
      [&](const ItemInfoRecipe& recipe) { return kind.isInstance(recipe.makeItemInfo()); });
}

Master::Recipes Master::findAvailableRecipeByItemInfoMaterial(const ItemInfo& material,
                                                              bool ignoreDuring) {
  QDateTime now = GameClock::now();
  return select(findAllRecipe(), [&](const ItemInfoRecipe& recipe) {
    // ignoreDuring lifts the season only; a locked recipe stays out either way. The material is
    // compared first, so the other tests run just for recipes that use it.
    return needs(recipe, material.id) && recipe.isUnlocked() &&
           (ignoreDuring || recipe.isDuring(now));
  });
}

Master::Recipes Master::findAvailableRecipeByItemInfoMaterialIds(
    const std::vector<int>& materialIds) {
  return selectAvailable([&](const ItemInfoRecipe& recipe) {
    // One matching material is enough, and a recipe that uses several of them still appears once.
    // An empty list of ids finds nothing.
    return std::any_of(materialIds.begin(), materialIds.end(),
                       [&](int id) { return needs(recipe, id); });
  });
}

Master::Recipes Master::getRecipesByItemInfo(const ItemInfo& itemInfo, bool allowLocked,
                                             bool allowNotDuring) {
  QDateTime now = GameClock::now();
  return select(findAllRecipe(), [&](const ItemInfoRecipe& recipe) {
    return recipe.makeItemId == itemInfo.id && (allowLocked || recipe.isUnlocked()) &&
           (allowNotDuring || recipe.isDuring(now));
  });
}

Ref<ItemInfoRecipe> Master::getRecipeByItemInfo(const ItemInfo& itemInfo, bool allowLocked,
                                                bool allowNotDuring) {
  Recipes found = getRecipesByItemInfo(itemInfo, allowLocked, allowNotDuring);
  // The list follows the ids of the catalogue, so the lowest id wins. If recipes 210 and 305 make
  // the same item, the answer is 210, or 305 when 210 is locked and allowLocked is false.
  return found.empty() ? nullptr : found.front();
}

std::vector<Ref<WorkInfo>> Master::findAvailableWorkInfo() {
  return workInfoManager()->findAvailableWorkInfo(*UserData::viewer(), GameClock::now());
}

std::vector<Ref<WorkInfo>> Master::findAvailableOrSoonWorkInfo() {
  return workInfoManager()->findAvailableOrSoonWorkInfo(*UserData::viewer(), GameClock::now());
}

std::vector<Ref<WorkInfo>> Master::findWorkByItemInfoMaterial(const ItemInfo& material) {
  return workInfoManager()->findWorkByItemInfoMaterial(material);
}

std::vector<Ref<TravelInfo>> Master::findAvailableTravelInfo() {
  return travelInfoManager()->findAvailableTravelInfo(*UserData::viewer(), GameClock::now());
}

std::vector<Ref<TravelInfo>> Master::findAvailableOrSoonTravelInfo() {
  return travelInfoManager()->findAvailableOrSoonTravelInfo(*UserData::viewer(), GameClock::now());
}

std::vector<Ref<TravelInfo>> Master::findTravelByItemInfoMaterial(const ItemInfo& material) {
  return travelInfoManager()->findTravelByItemInfoMaterial(material);
}

std::vector<Ref<TravelInfo>> Master::getAllTravelInfos() {
  return travelInfoManager()->getAllTravelInfos();
}

std::vector<Ref<CertInfo>> Master::findAppearedCertInfo(const UserData& userData,
                                                        bool ignoreIsAppear) {
  // Differs from findNotAchievedCertInfo in the third argument alone, false here and true there.
  // Both judge the record they are given, not the viewer's.
  return certInfoManager()->findAppearCertInfo(userData, GameClock::now(), false, ignoreIsAppear);
}

std::vector<Ref<CertInfo>> Master::findNotAchievedCertInfo(const UserData& userData,
                                                           bool ignoreIsAppear) {
  return certInfoManager()->findAppearCertInfo(userData, GameClock::now(), true, ignoreIsAppear);
}

std::vector<Ref<CertInfo>> Master::getCertInfoByRoomContestId(int roomContestId) {
  return certInfoManager()->findRoomContestCertInfo(roomContestId);
}

std::vector<Ref<SkyflagCampaign>> Master::getCurrentSkyflagCampaigns() {
  return campaignManager()->getCurrentSkyflagCampaigns();
}

Ref<StrokeMileCampaign> Master::currentStrokeMileCampaign() {
  return campaignManager()->currentStrokeMileCampaign();
}

int Master::getCurrentVideoRewardKmoneyAmount() {
  Ref<VideoRewardCampaign> campaign = campaignManager()->currentVideoRewardCampaign();
  // Without a campaign the amount is 1, not 0.
  return campaign ? campaign->kmoney : 1;
}

std::vector<Ref<LoginCampaign>> Master::getCurrentLoginCampaigns() {
  return campaignManager()->getCurrentLoginCampaigns();
}

Ref<LoginCampaign> Master::getLoginCampaign(int id) {
  return campaignManager()->getLoginCampaign(id);
}

Ref<CollabInfo> Master::getCollabInfoById(int id) {
  return campaignManager()->getCollabInfoById(id);
}

std::vector<Ref<CollabInfo>> Master::getPastAndCurrentCollabList() {
  QDateTime now = GameClock::now();
  return select(campaignManager()->collabList, [&](const CollabInfo& info) {
    // Leaves out a collaboration that is neither running nor over.
    return info.period.isDuring(now) || info.period.isPast(now);
  });
}

Ref<RoomContest> Master::getCurrentRoomContest() {
  return campaignManager()->getCurrentRoomContest();
}

std::vector<Ref<RoomContest>> Master::getPastContests() {
  QDateTime now = GameClock::now();
  // A contest that ends at this very moment isn't past yet.
  return select(campaignManager()->roomContests,
                [&](const RoomContest& contest) { return contest.endDate < now; });
}

Ref<MuseumScript> Master::getMuseumScriptById(int id) {
  for (const Ref<MuseumScript>& script : noticeInfoManager()->museumScripts) {
    if (script->id == id) return script;
  }
  return nullptr;
}

Ref<StampInfo> Master::getStampInfoById(int id) {
  const auto& stamps = noticeInfoManager()->stampInfoList;
  auto found = std::ranges::find_if(stamps, [id](const auto& stamp) { return stamp->id == id; });
  return found == stamps.end() ? nullptr : *found;
}

const std::vector<Ref<KingBonus>>& Master::getAllKingBonuses() {
  return miniMaster()->kingBonusList;
}

Ref<KingBonus> Master::getKingBonus(int kingPoint) {
  const auto& tiers = getAllKingBonuses();
  // Searches from the back for the first tier within reach, which needs tiers in ascending order
  // of points. With tiers at 10, 50 and 100, 60 points give the tier of 50, and 9 points give
  // null.
  auto found = std::find_if(tiers.rbegin(), tiers.rend(),
                            [&](const auto& tier) { return tier->point <= kingPoint; });
  return found == tiers.rend() ? nullptr : *found;
}

Ref<KingBonus> Master::getNextKingBonus(int kingPoint) {
  const auto& tiers = getAllKingBonuses();
  // The counterpart from the front, with the same need for order. Exactly 50 points already hold
  // the tier of 50, so the next is 100; from 100 on there is none.
  auto found = std::find_if(tiers.begin(), tiers.end(),
                            [&](const auto& tier) { return tier->point > kingPoint; });
  return found == tiers.end() ? nullptr : *found;
}

Ref<KingBonus> Master::getNextKingBonusByBonus(const Ref<KingBonus>& bonus) {
  const auto& tiers = getAllKingBonuses();
  auto found = std::find(tiers.begin(), tiers.end(), bonus);
  // The step forward happens inside the condition, and only if the bonus was found. Null therefore
  // means either an unknown bonus or the last one.
  return found == tiers.end() || ++found == tiers.end() ? nullptr : *found;
}

QString Master::getGuestRoomScript(const Guest& guest) {
  const GuestScriptInfo* scripts = scriptsOf(guest);
  if (!scripts) return {};
  QString path = draw(scripts->scriptCandidates, &GuestScriptCandidate::script, guest);
  // The path comes from table data, so one that fails the folder check is dropped. No second draw
  // is made in its place.
  return staysInFolder(path, "/script/") ? path : QString();
}

QString Master::getGuestSerifReplacement(const Guest& guest, const QString& variableName) {
  const GuestScriptInfo* scripts = scriptsOf(guest);
  if (!scripts) return {};
  // A variable without lines gives no text, just like one whose lines don't fit the guest.
  auto lines = scripts->serifCandidates.find(variableName);
  if (lines == scripts->serifCandidates.end()) return {};
  return draw(lines->second, &GuestSerifCandidate::text, guest);
}
