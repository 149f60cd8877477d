#pragma once

#include "model/campaign/GiftCode.h"
#include "model/guest/GuestChangeValues.h"
#include "model/history/History.h"
#include "model/shop/BottaItems.h"
#include "model/shop/Shop.h"
#include "model/v2018/V2018TravelResult.h"

class ItemInfoRecipe;
class TravelInfo;

// The kinds of entries in the action history. The name of a class is its "type" on the wire. What
// is looked up in a master table is null when that lacks it.

// Care.

struct HistoryEatSelf : History {};
struct HistoryBathSelf : History {};
struct HistoryStrokeSelf : History {};
struct HistoryTalk : History {};
struct HistoryStrokeOther : History {
  QString targetId;
  MORE_FIELDS(History, targetId)
};
struct HistoryStrokeOthers : History {
  std::vector<QString> targetIds;
  MORE_FIELDS(History, targetIds)
};

// The atelier and the museum.

struct AbstractHistoryMakeItem : History {
  int recipeId = 0;
  MORE_FIELDS(History, recipeId)

  Ref<ItemInfoRecipe> recipeInfo() const;
};
struct HistoryMakeItemStart : AbstractHistoryMakeItem {
  QDateTime endDate;
  MORE_FIELDS(AbstractHistoryMakeItem, endDate)
};
struct HistoryMakeItemCancel : AbstractHistoryMakeItem {};
struct HistoryMakeItemComplete : AbstractHistoryMakeItem {};
struct HistoryMakeItemShorten : AbstractHistoryMakeItem {};
struct HistoryExpandMaxMaterialNum : History {};
struct HistoryDiscardMaterials : History {};
struct HistoryMuseumDonate : History {
  std::optional<std::map<int, int>> donateTotal;  // by material; none when he took a bonus
  MORE_FIELDS(History, donateTotal)
};

// Jobs.

struct AbstractHistoryWork : History {
  int workInfoId = 0;
  bool coop = false, petitCoop = false;
  QString friend1, friend2;
  MORE_FIELDS(History, workInfoId, coop, petitCoop, friend1, friend2)

  Ref<WorkInfo> workInfo() const;
  /// With the way in which it was done together.
  QString fullWorkName() const;
};
struct HistoryWorkStart : AbstractHistoryWork {
  QDateTime endDate;
  MORE_FIELDS(AbstractHistoryWork, endDate)
};
struct HistoryWorkCancel : AbstractHistoryWork {};
struct HistoryWorkComplete : AbstractHistoryWork {
  bool rankUp = false;
  MORE_FIELDS(AbstractHistoryWork, rankUp)
};

// Outings.

struct AbstractHistoryTravel : History {
  int travelInfoId = 0;
  bool coop = false;
  QString friend1, friend2;
  MORE_FIELDS(History, travelInfoId, coop, friend1, friend2)

  Ref<TravelInfo> travelInfo() const;
};
struct HistoryTravelStart : AbstractHistoryTravel {
  QDateTime endDate;
  MORE_FIELDS(AbstractHistoryTravel, endDate)
};
struct HistoryTravelCancel : AbstractHistoryTravel {};
struct HistoryTravelComplete : AbstractHistoryTravel {
  Ref<V2018TravelResult> v2018;
  MORE_FIELDS(AbstractHistoryTravel, v2018)
};
struct HistoryExpandGiftBagSize : History {
  int size = 0;
  bool party = false;
  MORE_FIELDS(History, size, party)
};

// Parties.

struct AbstractHistoryParty : History {
  int eventId = 0;
  QString friend1, friend2;
  int partyNameId = 0;
  std::vector<GuestChangeValues> guestChangeValues;
  Ref<ShopItem> shopItem;
  MORE_FIELDS(History, eventId, friend1, friend2, partyNameId, guestChangeValues, shopItem)

  QString partyName() const;
};
struct HistoryPartyStart : AbstractHistoryParty {};
struct HistoryPartyComplete : AbstractHistoryParty {};
struct HistoryGuestStroke : AbstractHistoryParty {};

// Shops and money.

struct HistoryBuyItem : History {
  Ref<ShopItem> shopItem;
  MORE_FIELDS(History, shopItem)
};
struct HistoryRefreshShop : History {
  Ref<Shop> shop;
  MORE_FIELDS(History, shop)
};
struct HistoryUseFushigi : History {
  Ref<Shop> shop;
  MORE_FIELDS(History, shop)
};
struct HistoryHoldItem : History {
  static constexpr int NO_ITEM = -1;

  int prevHoldItemId = NO_ITEM, holdItemId = NO_ITEM;
  MORE_FIELDS(History, prevHoldItemId, holdItemId)
};
struct HistoryPurchase : History {
  Ref<ShopItem> shopItem;
  QDateTime startDate;
  bool restore = false;
  MORE_FIELDS(History, shopItem, startDate, restore)
};
struct HistoryFriendPointRecovery : History {
  Ref<ShopItem> shopItem;
  MORE_FIELDS(History, shopItem)
};
struct HistoryBotta : History {
  BottaItem bottaItem;
  MORE_FIELDS(History, bottaItem)
};
struct HistoryPlaySlot : History {};
struct HistoryKmoneyExpired : History {};

// Mail and wishes.

/// One present that the player has received.
struct PresentDetail {
  QString senderId;  // nobody's for the operators' and for a certificate's
  std::vector<Ref<Item>> items;
  int certInfoId = 0;       // whose reward it is
  bool travelGift = false;  // a souvenir from an outing
  FIELDS(senderId, items, certInfoId, travelGift)
};
struct HistoryOpenPresents : History {
  std::vector<PresentDetail> details;
  MORE_FIELDS(History, details)
};
struct HistorySendPresent : History {
  QString targetId;
  MORE_FIELDS(History, targetId)
};
struct HistoryAgreeMonitoring : History {
  bool agree = false;
  MORE_FIELDS(History, agree)
};
struct HistoryWishItem : History {
  int wishItemId = 0, wishNum = 0;
  MORE_FIELDS(History, wishItemId, wishNum)
};
struct HistoryWishItems : History {
  std::map<int, int> wishItemIds;  // how many of each
  MORE_FIELDS(History, wishItemIds)
};

// Bonuses.

struct HistoryLoginStamp : History {
  int campaignId = 0;
  int day = 0;  // from 0
  MORE_FIELDS(History, campaignId, day)
};
struct HistoryActivateCode : History {
  GiftCode code;
  MORE_FIELDS(History, code)
};
struct HistoryFourkomaBonus : History {};
struct HistoryFourkomaShare : History {};
struct HistoryReward : History {};
struct HistoryContestBonus : History {};

// In the server's own words.

struct HistoryGeneral : History {
  QString comment;
  MORE_FIELDS(History, comment)
};
/// Not for the player's eyes.
struct HistoryHidden : HistoryGeneral {};
