/*
 * Turns what happens in the game into named events with parameters and hands them to
 * `AnalyticsSink`. All of them pass through `tell`, which drops them until `init` has run; they
 * aren't kept for later. So `init` must come before the first event that matters.
 */
#include "service/analytics/Analytics.h"

#include "model/player/UserData.h"
#include "model/reward/CertInfo.h"
#include "model/shop/Shop.h"
#include "service/analytics/AnalyticsSink.h"

namespace {

constexpr const char* Currency = "Kマネー";
bool isSetUp = false;

void tell(const QString& name, const ValueMap& parameters) {
  if (isSetUp) AnalyticsSink::record(name, parameters);
}

}  // namespace

void Analytics::init() {
  isSetUp = true;
}

void Analytics::setBasicUserProperty(const UserData& userData) {
  tell("user_properties", {{"user_id", userData.id},
                           {"level", QString::number(userData.level)},
                           {"atelierLevel", QString::number(userData.atelierLevel)},
                           {"shopLevel", QString::number(userData.shopLevel)},
                           {"travelLevel", QString::number(userData.travelLevel)}});
}

// An empty reason is left out of the event altogether, whereas `logSpendKmoney` sends its reason
// even when empty.
void Analytics::logGetKmoney(int value, const QString& reason) {
  ValueMap parameters{{"value", value}, {"virtual_currency_name", Currency}};
  if (!reason.isEmpty()) parameters["reason"] = reason;
  tell("earn_virtual_currency", parameters);
}

void Analytics::logSpendKmoney(int value, const QString& reason) {
  tell("spend_virtual_currency",
       {{"value", value}, {"virtual_currency_name", Currency}, {"item_name", reason}});
}

void Analytics::logBuyKmoneyItem(const ShopItem& shopItem) {
  if (shopItem.priceKmoney <= 0) return;
  // The item is created with a count of 1 just to ask for its name; the player doesn't get it.
  logSpendKmoney(shopItem.priceKmoney, Item::create(shopItem.itemInfoId, 1)->name());
}

void Analytics::logGetCert(const CertInfo& certInfo) {
  tell("unlock_achievement",
       {{"achievement_id", certInfo.id}, {"achievement_name", certInfo.name}});
}

void Analytics::logLevelup(int level) {
  // Zero and negative levels are no level-up and are dropped.
  if (level > 0) tell("level_up", {{"level", level}});
}

// The underscore tells both kinds apart: "FREE_TRAVEL" after a video, "_FREE_TRAVEL" for a player
// who has hidden the ads.
void Analytics::logAdReward(const QString& rewardName) {
  // Who has paid to see no ads is rewarded without one.
  QString mark = UserData::viewer()->isEnableHideAd() ? "_" : "";
  tell("af_reward", {{"reward", QString(mark + rewardName)}});
}
