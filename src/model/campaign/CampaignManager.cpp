/*
 * Picks from the campaign tables what is on at this moment by GameClock. Most lookups go through
 * firstOf, so the order of a table decides between entries that overlap, and null means that none
 * passes. Login and Skyflag campaigns come back as lists instead, since several may count at once.
 * Nothing is cached: each call looks at the clock and the tables anew.
 */
#include "model/campaign/CampaignManager.h"

#include "model/player/UserData.h"
#include "zel/time/GameClock.h"

namespace {

/// The first of the list that passes, or null.
template <class T, class Test>
Ref<T> firstOf(const std::vector<Ref<T>>& list, Test test) {
  auto found = std::find_if(list.begin(), list.end(), test);
  return found == list.end() ? nullptr : *found;
}

// IsOn asks the record's own isDuring, which may look at the player's level too. RunsNow goes by
// the period alone.
constexpr auto IsOn = [](const auto& campaign) { return campaign->isDuring(GameClock::now()); };
constexpr auto RunsNow = [](const auto& campaign) {
  return campaign->period.isDuring(GameClock::now());
};

}  // namespace

Ref<Campaign> CampaignManager::getCurrentCampaign() const {
  return firstOf(campaignList, IsOn);
}

std::vector<Ref<LoginCampaign>> CampaignManager::getCurrentLoginCampaigns() const {
  std::vector<Ref<LoginCampaign>> current;
  for (const Ref<LoginCampaign>& campaign : loginCampaigns) {
    // One that follows up goes on for whoever has begun it, at any level.
    bool followsUp = campaign->needCampaignId > 0;
    // The stamp looked up is that of this campaign, not of the one in needCampaignId.
    if (followsUp && !UserData::viewer()->getOrNullLoginStamp(*campaign)) continue;
    // For a follow-up this lifts just the upper level limit. The dates, needLevel and the age of
    // the account still count.
    if (campaign->isDuring(GameClock::now(), followsUp)) current.push_back(campaign);
  }
  return current;
}

std::vector<Ref<SkyflagCampaign>> CampaignManager::getCurrentSkyflagCampaigns() const {
  std::vector<Ref<SkyflagCampaign>> current;
  std::copy_if(skyflagCampaigns.begin(), skyflagCampaigns.end(), std::back_inserter(current),
               RunsNow);
  return current;
}

Ref<CollabInfo> CampaignManager::getCurentCollabInfo() const {
  return firstOf(collabList, RunsNow);
}

Ref<RoomContest> CampaignManager::getCurrentRoomContest() const {
  return firstOf(roomContests, IsOn);
}

Ref<VideoRewardCampaign> CampaignManager::currentVideoRewardCampaign() const {
  return firstOf(videoRewardCampaigns, RunsNow);
}

Ref<StrokeMileCampaign> CampaignManager::currentStrokeMileCampaign() const {
  constexpr int StrokeMileLevel = 9;
  // StrokeMileCampaign has no level of its own and RunsNow doesn't test one, so it happens here:
  // level 8 gets null, level 9 the campaign.
  if (UserData::viewer()->level < StrokeMileLevel) return nullptr;
  return firstOf(strokeMileCampaigns, RunsNow);
}

Ref<ComebackCampaign> CampaignManager::currentComebackCampaign() const {
  return firstOf(comebackCampaigns, IsOn);
}

bool CampaignManager::isLevelupCampaign() const {
  // Taken once, so that all periods are measured against the same moment.
  QDateTime now = GameClock::now();
  return std::any_of(levelupCampaigns.begin(), levelupCampaigns.end(),
                     [&](const Duration& period) { return period.isDuring(now); });
}

Ref<CollabInfo> CampaignManager::getCollabInfoById(int id) const {
  // Found by id alone, so a collaboration that is over or yet to come is returned as well.
  return firstOf(collabList, [id](const auto& info) { return info->id == id; });
}

Ref<LoginCampaign> CampaignManager::getLoginCampaign(int id) const {
  return firstOf(loginCampaigns, [id](const auto& campaign) { return campaign->id == id; });
}
