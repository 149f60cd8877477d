/*
 * Words every kind of history entry in two texts: a sentence that explains it and a text of what
 * it changed. Wordings maps the exact type of an entry to a pair of functions, and both public
 * methods look the entry up there and call one of them. The free functions above it build the
 * longer texts, mostly on top of baseText, which gets the numbers from HistoryHelper. Player names
 * come from UserDataCache, so they must have been loaded before; otherwise general words take
 * their place.
 */
#include "scenes/history/HistoryTexts.h"

#include <QStringList>
#include <typeindex>

#include "helper/item/ChangeValuesHelpler.h"
#include "model/Lookups.h"
#include "model/Master.h"
#include "model/guest/GuestInfo.h"
#include "model/history/HistoryKinds.h"
#include "model/itemInfo/ItemInfoExchange.h"
#include "model/itemInfo/ItemInfoInternal.h"
#include "model/itemInfo/equipment/ItemInfoEquipment.h"
#include "model/player/FlagId.h"
#include "scenes/history/HistoryHelper.h"
#include "scenes/shop/ShopHelper.h"
#include "service/social/UserDataCache.h"

namespace {

// Words that several kinds use.

const ChangeValues& changesOf(const History& history) {
  // One shared empty object stands in for missing changes, so callers can read fields without a
  // null check.
  static const Ref<ChangeValues> none = make<ChangeValues>();
  return history.changeValues ? *history.changeValues : *none;
}

QString digits(int number) {
  return QString::number(number);
}

QString itemName(int id) {
  return nameOrUnknown(Master::getItemInfoById(id), id);
}

// Names only the first of the changed items. The second argument is used when the entry records
// none.
QString changedItem(const History& history, const QString& otherwise = {}) {
  const auto& items = changesOf(history).items;
  return items.empty() ? otherwise : itemName(items.begin()->first);
}

// The product is named, not the recipe. If the recipe isn't found, its own id goes through the
// name lookup instead.
QString madeItem(const AbstractHistoryMakeItem& history) {
  Ref<ItemInfoRecipe> recipe = history.recipeInfo();
  return itemName(recipe ? recipe->makeItemId : history.recipeId);
}

QString destination(const AbstractHistoryTravel& history) {
  return nameOrUnknown(history.travelInfo(), history.travelInfoId);
}

QString ownPomul() {
  return UserData::viewer()->pomulName;
}

// A player who isn't in the cache becomes "誰か", with no name of his pomul.
QString pomulOf(const QString& userId) {
  Ref<UserData> user = UserDataCache::getUser(userId);
  return user ? user->userName + "の" + user->pomulName : QString("誰か");
}

// A companion without a cached record, which includes an empty id, is shown as a helper pomul.
QString companionName(const QString& userId) {
  Ref<UserData> user = UserDataCache::getUser(userId);
  return user ? user->userName : "お助けぽむる";
}

// No line break is put before the first line, so an otherwise empty text doesn't begin with a
// blank one.
QString withLine(const QString& text, const QString& line) {
  return text.isEmpty() ? line : text + '\n' + line;
}

// A template, because the work, travel and party entries each bring their own friend1 and friend2.
template <class Entry>
QString withCompanions(const QString& text, const Entry& history, const char* label = "同行者:") {
  return withLine(text,
                  label + companionName(history.friend1) + "、" + companionName(history.friend2));
}

// The usual change text: the numbers, and then on a line of their own the certificates gained. It
// is empty for an entry without changes, and the wordings that append to it have to cope with
// that.
QString baseText(const History& history) {
  if (!history.changeValues) return "";
  QString text = HistoryHelper::createText(history, *history.changeValues);
  QStringList certs;
  for (int id : history.changeValues->achievedCerts) {
    certs << nameOrUnknown(Master::getCertInfoById(id), id);
  }
  return certs.isEmpty() ? text : withLine(text, "入手賞状: " + certs.join("、") + "　");
}

QString receivedItem(const History& history, const Item& item) {
  const ItemChangeValue* change =
      ChangeValuesHelpler::getItemChangeValue(changesOf(history), item.itemInfoId);
  // The stock after receipt is added only when the entry recorded a change of this item. Internal
  // items go without it.
  if (!change || item.itemInfo().as<ItemInfoInternal>()) return item.displayName() + " ";
  return item.displayName() + "(所持数:" + digits(change->current) + "個) ";
}

QString stockOf(const Ref<Shop>& shop) {
  return "入荷アイテム: " + (shop ? ShopHelper::createItemNames(*shop) : QString());
}

// Kinds that have more to say than one line of code.

QString explainBuy(const HistoryBuyItem& history) {
  // The order matters: currency exchange and the removal of ads have sentences of their own, which
  // must win over the product name.
  if (const Ref<ShopItem>& slot = history.shopItem) {
    if (slot->itemInfo().as<ItemInfoExchange>()) return "Kマネーをトルミに両替しました";
    if (slot->itemInfoId == ItemInfoInternal::ID_HIDE_AD) return "広告非表示機能を購入しました";
    if (!slot->productName.isEmpty()) return slot->productName + "を買いました";
  }
  // Reached without a shop slot, or when the slot has no product name. Then the changed item is
  // named, and if there is none the explanation is empty.
  return changesOf(history).items.empty() ? QString("") : changedItem(history) + "を買いました";
}

QString explainSlot(const HistoryPlaySlot& history) {
  const ChangeValue& kmoney = changesOf(history).kmoney;
  // A change in K money decides that the prize was money: a gain of 50 reads "50Kマネー". Otherwise
  // the changed item is the prize.
  QString prize = kmoney.isChanged() ? digits(kmoney.add) + "Kマネー" : changedItem(history);
  return "スロットで" + prize + "を手に入れました";
}

QString explainWish(const HistoryWishItem& history) {
  QString name = itemName(history.wishItemId);
  // The number is the new wish count, not a difference, so zero means that the wish is gone.
  if (history.wishNum == 0) return name + "をほしいものから削除しました";
  // For equipment a count of one is told as an addition without a number. A material with the same
  // count is told as "1個".
  if (history.wishNum == 1 && Master::getItemInfoById(history.wishItemId).as<ItemInfoEquipment>()) {
    return name + "をほしいものに追加しました";
  }
  return name + "のほしい数を" + digits(history.wishNum) + "個にしました";
}

QString explainLoginStamp(const HistoryLoginStamp& history) {
  // Days are counted from zero, so day 0 reads "1日目". The long long literal widens the sum, so
  // that it can't overflow an int.
  return "「" + nameOrUnknown(Master::getLoginCampaign(history.campaignId), history.campaignId) +
         "」" + QString::number(history.day + 1LL) + "日目のスタンプを押しました\n" +
         ChangeValuesHelpler::createItemChangeValuesText(changesOf(history));
}

QString workChanges(const AbstractHistoryWork& history) {
  QString text = baseText(history);
  const auto* complete = dynamic_cast<const HistoryWorkComplete*>(&history);
  const Ref<WorkRank>& rank = changesOf(history).workRank;
  // The rank is told only for completed work that raised it, and only if the changes hold the new
  // rank.
  if (complete && complete->rankUp && rank) text += "ランク:" + digits(rank->getRank()) + "(+1)　";
  // Companions are named for cooperative work alone, matching the ids that relationUserId
  // collects.
  return history.coop ? withCompanions(text, history) : text;
}

QString departureChanges(const AbstractHistoryTravel& history) {
  return withCompanions(baseText(history), history);
}

QString returnChanges(const HistoryTravelComplete& history) {
  const Ref<V2018TravelResult>& visit = history.v2018;
  // Only a journey with a visit result gets the extra line about the guest.
  if (!visit) return baseText(history);
  return withLine(baseText(history),
                  "ゲスト:" + visit->guestName + " " + digits(visit->count) + "回目");
}

QString partyChanges(const AbstractHistoryParty& history) {
  return withCompanions(baseText(history), history, "パートナー:");
}

QString partyEndChanges(const HistoryPartyComplete& history) {
  QStringList guests;
  for (const GuestChangeValues& guest : history.guestChangeValues) {
    guests << nameOrUnknown(GuestInfo::getGuestById(guest.guestId), guest.guestId);
  }
  // The guests follow the partners on a line of their own, named by their ids where they aren't
  // known.
  return partyChanges(history) + "\nゲスト:" + guests.join("、");
}

QString roundChanges(const HistoryStrokeOthers& history) {
  // The explanation already names a single pomul, so the list begins with two.
  if (history.targetIds.size() <= 1) return baseText(history);
  QStringList pomuls;
  for (const QString& id : history.targetIds) pomuls << pomulOf(id);
  return baseText(history) + " なでたぽむる:" + pomuls.join("、");
}

QString sendChanges(const HistorySendPresent& history) {
  const auto& flags = changesOf(history).turnOnFlags;
  // The consent is read from the flags that this entry turned on, so it is mentioned only with the
  // present that brought it.
  bool hasAgreed = std::ranges::count(flags, int(FlagId::AGREE_MONITOR_MESSAGE)) > 0;
  return baseText(history) + (hasAgreed ? "(メッセージ送信規約に同意しました)" : "");
}

QString presentHeading(const PresentDetail& present) {
  // The cases go from the most specific on. A certificate's reward is headed by its name whoever
  // sent it, and the sender is looked up only once an empty id has been ruled out.
  if (int id = present.certInfoId) {
    return nameOrUnknown(Master::getCertInfoById(id), id) + "のごほうび：";
  }
  if (present.senderId.isEmpty()) return "運営からの送付：";
  QString sender = UserDataCache::getName(present.senderId);
  // Only the first item is looked at: if it is tolmi, the whole present counts as pay for helping
  // at work, even if it is a travel gift.
  if (!present.items.empty() && present.items.front()->itemInfoId == ItemInfoInternal::ID_TOLMI) {
    return sender + "の協力バイトのおだちん：";
  }
  return sender + (present.travelGift ? "からのおみやげ：" : "からのプレゼント：");
}

QString presentsChanges(const HistoryOpenPresents& history) {
  QString text = baseText(history);
  for (const PresentDetail& present : history.details) {
    // Each present starts a line with its heading, and its items follow on the same line.
    // createText has left them out for this kind.
    text += '\n' + presentHeading(present);
    for (const auto& item : present.items) text += receivedItem(history, *item);
  }
  return text;
}

QString codeChanges(const HistoryActivateCode& history) {
  using Id = ItemInfoInternal;
  // These are not listed as items. Tolmi, K money, friend points, medals and memory points have
  // labels in createText, which would tell them a second time.
  constexpr int Unlisted[] = {Id::ID_TOLMI,         Id::ID_KMONEY,           Id::ID_FRIEND_POINT,
                              Id::ID_HIDE_AD,       Id::ID_PURCHASED_KMONEY, Id::ID_MEDAL,
                              Id::ID_MEMORIES_POINT};
  QString text = baseText(history);
  for (const auto& item : history.code.items) {
    if (std::ranges::count(Unlisted, item->itemInfoId) == 0) text += receivedItem(history, *item);
  }
  return text;
}

QString wishesChanges(const HistoryWishItems& history) {
  QStringList wishes;
  for (auto [id, num] : history.wishItemIds) {
    // A single piece goes without a number; three of an item add "(3個)".
    wishes << itemName(id) + (num == 1 ? QString() : "(" + digits(num) + "個)");
  }
  return baseText(history) + "追加したほしいもの " + wishes.join(", ");
}

QString donationChanges(const HistoryMuseumDonate& history) {
  QString text = "総寄贈数";
  // An absent total is treated as an empty map. value_or returns it by value, and the loop keeps
  // that temporary alive to its end.
  for (auto [id, total] : history.donateTotal.value_or(std::map<int, int>())) {
    text += " " + itemName(id) + " " + digits(total) + "個";
  }
  return text + "\n\n" + baseText(history);
}

QString wonderChanges(const HistoryUseFushigi& history) {
  // Only an entry that carries a shop with items in it gets the line about new stock.
  bool hasRefilled = history.shop && !history.shop->items.empty();
  return hasRefilled ? baseText(history) + '\n' + stockOf(history.shop) : baseText(history);
}

QString holdChanges(const HistoryHoldItem& history) {
  // Nothing was on hold before, so there is no cancellation to tell.
  if (history.prevHoldItemId == HistoryHoldItem::NO_ITEM) return "";
  return itemName(history.prevHoldItemId) + "の取り置きをキャンセルしました";
}

/// For each kind its explanation, and its change text where that isn't the usual one.
class Wordings {
 public:
  using Text = std::function<QString(const History&)>;
  // Both functions take the base type, which lets entries of all kinds share one table.
  struct Wording {
    Text explain, changes;
  };

  static const Wording& of(const History& history) {
    // Built on the first call and constant from then on, so the table costs its many insertions
    // once.
    static const Wordings all;
    // typeid gives the entry's actual class, not its base. A new subclass therefore doesn't
    // inherit its parent's wording: without an add of its own it gets that of History.
    auto found = all.table_.find(typeid(history));
    return found == all.table_.end() ? all.table_.at(typeid(History)) : found->second;
  }

 private:
  Wordings() {
    // This entry must stay, since the lookup falls back to it and at() would throw without it.
    // Kinds that aren't listed thus have no explanation, but still their usual changes.
    add<History>("");
    add<HistoryGeneral>([](auto& h) { return h.comment; });
    add<HistoryHidden>([](auto& h) { return h.comment; });
    addCare();
    addActivities();
    addShopping();
    addPresents();
  }

  void addCare() {
    add<HistoryEatSelf>([](auto& h) {
      // A meal without a recorded item is called "うどん"; the bath below has "ただのお湯" in the same
      // way.
      return ownPomul() + "にごはんをあげました（" + changedItem(h, "うどん") + "）";
    });
    add<HistoryBathSelf>([](auto& h) {
      return ownPomul() + "をお風呂にいれました（" + changedItem(h, "ただのお湯") + "）";
    });
    add<HistoryStrokeSelf>([](auto&) { return ownPomul() + "をなでました"; });
    add<HistoryStrokeOther>([](auto& h) { return pomulOf(h.targetId) + "をなでました"; });
    add<HistoryStrokeOthers>(
        [](auto& h) -> QString {
          // The branches return a literal and a QString, so the lambda has to state its return
          // type. With no target or several, the general sentence is used, and roundChanges lists
          // the names from two on.
          if (h.targetIds.size() != 1) return "なでまわりしました";
          return pomulOf(h.targetIds.front()) + "をなでました";
        },
        roundChanges);
    add<HistoryTalk>("会話しました");
    add<HistoryFriendPointRecovery>("友情ポイントで回復しました");
    add<HistoryUseFushigi>([](auto& h) { return changedItem(h, "不思議グッズ") + "を使いました"; },
                           wonderChanges);
  }

  void addActivities() {
    add<HistoryMakeItemStart>([](auto& h) { return madeItem(h) + "の製造を開始しました。"; });
    add<HistoryMakeItemCancel>(
        [](auto& h) { return madeItem(h) + "の製造をキャンセルしました。"; });
    add<HistoryMakeItemComplete>([](auto& h) { return madeItem(h) + "の製造が完了しました"; });
    add<HistoryMakeItemShorten>([](auto& h) { return madeItem(h) + "の製造を短縮しました。"; });
    add<HistoryExpandMaxMaterialNum>("素材アイテムの所持数を拡張しました");
    add<HistoryDiscardMaterials>("素材アイテムを捨てました");
    add<HistoryMuseumDonate>(
        [](auto& h) {
          // An entry without totals is one where the bonus was received, not one where something
          // was donated.
          return h.donateTotal ? "そざい博物館に寄贈しました"
                               : "そざい博物館のボーナスを受け取りました";
        },
        donationChanges);

    add<HistoryWorkStart>([](auto& h) { return h.fullWorkName() + "に出かけました"; }, workChanges);
    add<HistoryWorkCancel>([](auto& h) { return h.fullWorkName() + "をキャンセルしました"; },
                           workChanges);
    add<HistoryWorkComplete>([](auto& h) { return h.fullWorkName() + "の給料を受けとりました"; },
                             workChanges);

    add<HistoryTravelStart>([](auto& h) { return destination(h) + "のおでかけに出かけました"; },
                            departureChanges);
    add<HistoryTravelCancel>(
        [](auto& h) { return destination(h) + "のおでかけをキャンセルしました"; },
        departureChanges);
    add<HistoryTravelComplete>(
        [](auto& h) { return destination(h) + "のおでかけから帰ってきました"; }, returnChanges);
    add<HistoryExpandGiftBagSize>([](auto& h) {
      return h.party ? "パーティーのおみやげの数を増やしました" : "おみやげ数を増やしました";
    });

    add<HistoryPartyStart>([](auto& h) { return h.partyName() + "を開催しました"; }, partyChanges);
    add<HistoryPartyComplete>([](auto& h) { return h.partyName() + "を終了しました"; },
                              partyEndChanges);
    // Unlike the other party kinds it keeps the usual change text, so no partners are named.
    add<HistoryGuestStroke>("ゲストをなでました");
  }

  void addShopping() {
    add<HistoryBuyItem>(explainBuy);
    add<HistoryRefreshShop>("ショップにアイテムが入荷されました",
                            [](auto& h) { return stockOf(h.shop); });
    add<HistoryHoldItem>([](auto& h) { return itemName(h.holdItemId) + "を取り置きしました"; },
                         holdChanges);
    add<HistoryPurchase>([](auto& h) {
      // Without its shop item the purchase is still told, as that of something unknown.
      return (h.shopItem ? h.shopItem->productName : "不明") + "を課金購入しました";
    });
    add<HistoryBotta>([](auto& h) {
      return "ぼったくりショップで" + itemName(h.bottaItem.itemInfoId) + "を買いました";
    });
    add<HistoryPlaySlot>(explainSlot);
    add<HistoryKmoneyExpired>("Kマネーの有効期限がきれました。");
    add<HistoryWishItem>(explainWish);
    add<HistoryWishItems>("ほしいものリストに追加しました", wishesChanges);
  }

  void addPresents() {
    add<HistorySendPresent>(
        [](auto& h) {
          // Only one item is named, the first that changed, with "不明" when the entry recorded
          // none.
          return UserDataCache::getName(h.targetId) + "に" + changedItem(h, "不明") +
                 "をプレゼントしました";
        },
        sendChanges);
    add<HistoryOpenPresents>("アイテムなどを受け取りました", presentsChanges);
    add<HistoryAgreeMonitoring>([](auto& h) {
      return h.agree ? "メッセージ送信規約に同意しました"
                     : "メッセージ送信規約の同意を取り消しました";
    });
    add<HistoryActivateCode>(
        [](auto& h) {
          return "「" + h.code.giftName + "」のプレゼントコードを使いました（" + h.code.code + ")";
        },
        codeChanges);
    // The items are already part of this explanation, and the usual change text comes in addition.
    add<HistoryLoginStamp>(explainLoginStamp);
    add<HistoryFourkomaBonus>("4コママンガのボーナスをゲットしました");
    add<HistoryFourkomaShare>("画像のシェアボーナスをゲットしました");
    add<HistoryReward>("リワードを獲得しました");
    add<HistoryContestBonus>("お部屋コンテストのボーナスを獲得しました");
  }

  /// Each is a text, or a function that makes one of the entry.
  template <class Kind, class Explain, class Changes = decltype(&baseText)>
  void add(Explain explain, Changes changes = baseText) {
    // The key is the static type given to add, which has to be the entry's exact class. Adding a
    // kind again replaces its earlier wording.
    table_[typeid(Kind)] = {textOf<Kind>(explain), textOf<Kind>(changes)};
  }
  template <class Kind, class Words>
  static Text textOf(Words words) {
    // The words are captured by value, because the stored function outlives the call that
    // registers it.
    return [words](const History& history) -> QString {
      // Passed by value, a literal arrives as const char* and is returned as it is. The branch is
      // chosen at compile time, since a literal couldn't be called.
      if constexpr (std::is_same_v<Words, const char*>) {
        return words;
      } else {
        // The cast needs no check: the function is found only by the exact type that it was
        // registered for, or serves as the fallback for History itself.
        return words(static_cast<const Kind&>(history));
      }
    };
  }

  std::map<std::type_index, Wording> table_;
};

}  // namespace

QString HistoryTexts::explain(const History& history) {
  return Wordings::of(history).explain(history);
}

QString HistoryTexts::changeValuesText(const History& history) {
  // The result may have blank lines at its ends, as donationChanges shows with empty changes.
  // createHistoryListData trims them.
  return Wordings::of(history).changes(history);
}
