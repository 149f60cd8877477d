/*
 * Loads the player's record, keeps it level with the server and carries the calls about him, his
 * lists, names, care and things. `getSelf` puts a new record in place through `takeOver`, while
 * `catchUp` merges a later one into the present record through `takeIn`, at a moment between
 * deeds. Calls such as `wish` write to `player()` in `apply`, after the answer, so a failure
 * leaves the record as it was. First names are the exception: they show at once and are written
 * over loaded records until the server accepts or refuses them.
 */
#include "service/UserDataService.h"

#include <QJsonArray>
#include <set>

#include "async/Futures.h"
#include "model/ClientConfig.h"
#include "model/Master.h"
#include "model/itemInfo/ItemInfoBath.h"
#include "model/itemInfo/ItemInfoFood.h"
#include "model/itemInfo/ItemInfoFushigi.h"
#include "model/itemInfo/equipment/ItemInfoObj.h"
#include "model/itemInfo/equipment/ItemInfoTable.h"
#include "model/player/ClientStatus.h"
#include "model/player/FlagId.h"
#include "model/player/UpdateValues.h"
#include "model/shop/Shop.h"
#include "platform/base/Guard.h"
#include "platform/device/PushService.h"
#include "platform/time/Clock.h"
#include "quorbi/Quorbi.h"
#include "quorbi/model/Errors.h"
#include "quorbi/rpc/PushNotificationsRpc.h"
#include "service/Services.h"
#include "service/StrokePowerRecovery.h"
#include "service/Valentine2018Service.h"
#include "service/analytics/Analytics.h"
#include "service/social/FriendHelper.h"
#include "service/social/UserDataCache.h"
#include "zel/time/GameClock.h"
#include "zel/time/RetryPause.h"
#include "zel/util/DeviceUtil.h"

namespace {

constexpr const char* LIGHT_DATA_HEADER = "X-LIGHT-DATA";

using Numbers = std::vector<int>;
using Wishes = std::tuple<Numbers, Numbers>;  // the items, and how many of each

// Keeps both lists equally long, as they are matched by position. Missing numbers become 1 and
// surplus ones are cut: ids {7, 8, 9} with nums {2} give {2, 1, 1}.
void setWishes(UserData& user, const Numbers& ids, const Numbers& nums) {
  user.wishItemIds = ids;
  user.wishItemNum = nums;
  user.wishItemNum.resize(ids.size(), 1);
}

}  // namespace

void UserDataService::setUp() {
  AbstractService::setUp();
  recovery_ = keep(make<StrokePowerRecovery>(this));
}

bool UserDataService::isSecret(const JsonRpcRequest& request) const {
  // The arguments of this request hold the device's push token.
  return request.method() == "updateNotificationConfig";
}

template <class Shape, class... Args>
RemoteCall<ReplyOf<Shape>> UserDataService::callLight(bool light, const QString& method,
                                                      const Args&... args) {
  // Whether the answer should be light travels as a header, so the method's own arguments stay the
  // same either way.
  auto request = JsonRpcRequest::reading(method, args...);
  request->addRequestHeader(LIGHT_DATA_HEADER, light ? "true" : "false");
  return postWithAuth<Shape>(request);
}

// The player's record.

RemoteCall<Ref<UserData>> UserDataService::loadSelf(bool light) {
  // The time is taken when the call is made, not when the answer arrives. `takeIn` is reached only
  // after `loadBetweenDeeds` has compared these times to tell the later of two records.
  return callLight<Ref<UserData>>(light, "getSelf")
      .apply([asked = Clock::now()](const Ref<UserData>& self) { self->asked = asked; });
}

Future<Ref<UserData>> UserDataService::getSelf(bool light) {
  // A completer of its own decides when callers hear of the record: after `takeOver`, so that they
  // find it in place as the viewer, and not as soon as the call answers.
  Completer<Ref<UserData>> loaded;
  Future<Ref<UserData>> call = upToDate([=, this] { return loadSelf(light); });
  call.onProgress(this, [loaded](double ratio) { loaded.setProgress(ratio); })
      .then(
          this,
          [=, this](const Ref<UserData>& self) {
            takeOver(self);
            loaded.complete(self);
            if (self->changeValues) self->applyChangeValues(self->changeValues);
            // Listeners have run by now and may have brought in another record. Recovery follows
            // this one only if it is still the viewer.
            if (self == viewerData()) recovery_->follow(self);
          },
          [loaded](const Error& error) { loaded.completeError(error); });
  return loaded.future();
}

void UserDataService::takeOver(const Ref<UserData>& self) {
  // Counted before the viewer is replaced, so that the comparison below shows whether the player
  // changed on the way.
  int changesBefore = playerChanges();
  UserData::setViewer(self);
  // Has to follow `setViewer`, as it writes into the new record, and to precede the signals, so
  // that listeners see the names he gave.
  keepFirstNames();
  ClientStatus::instance().playFor(*self);
  ClientConfig::instance().registerHideAppOpenAdExpireUpdater(self);
  Analytics::setBasicUserProperty(*self);
  Guard::run("signal", [&] {
    if (playerChanges() != changesBefore) sigChangePlayer.dispatch();
  });
  Guard::run("signal", [&] { sigLoadSelf.dispatch(self); });
  deeds->missedAnswer = false;
  deeds->endCrossing();
  if (deeds->areUnderWay()) catchUp();  // it may lack what they change, or have it already
  if (self->notificationConfig.isEnableNotification()) {
    // With `true` the settings go out only if this device's current token isn't in `tokenMap` yet,
    // which spares a call on later loads.
    updateNotificationConfig(self->notificationConfig, true);
  }
}

// Brings the record up to date, with one load shared by those who ask at the same time. Who asks
// waits for `patience` seconds at most, and gets null changes, not an error, when the load is late
// or fails.
UserDataService::Changes UserDataService::catchUp() {
  // A deed that is silent may stay so for long.
  const double patience = deeds->areUnderWay() ? 1 : CatchUpSeconds;
  if (catchUp_->isPending()) {
    deeds->step();        // it may be too old
    missedCatchUps_ = 0;  // and if it fails, somebody needs the next one soon
  } else {
    // The load that starts now takes the place of a retry that was planned.
    Clock::stop(nextCatchUp_);
    *catchUp_ = loadBetweenDeeds();
    // The count of failures in a row sets the pause, with 10 and 320 seconds as its bounds. One
    // success puts it back to 0, so the next failure starts again from the short pause.
    auto tryAgain = [this] {
      double pause = RetryPause::seconds(++missedCatchUps_, /*first=*/10, /*most=*/320);
      nextCatchUp_ = Clock::after(this, pause, &UserDataService::catchUp);
    };
    catchUp_->then(this, [this] { missedCatchUps_ = 0; }, tryAgain);
  }
  return catchUp_->within(patience).recover(this, [] { return Ref<ChangeValues>(); });
}

// Loads a record that no deed has touched on the way. It waits for a pause between deeds,
// remembers the step count, and starts over if that count has moved by the time the answer is
// there.
UserDataService::Changes UserDataService::loadBetweenDeeds() {
  return deeds->pause().chain(this, [this]() -> Changes {
    if (deeds->areUnderWay()) return loadBetweenDeeds();  // another has begun by now
    auto take = [this, steps = deeds->steps()](const Ref<UserData>& now) -> Changes {
      // A deed moved on while the record was loading, so nobody can say whether the record
      // includes it.
      if (deeds->steps() != steps) return loadBetweenDeeds();
      *catchUp_ = {};  // who asks while the rest is still coming wants a later record
      // The record is taken in if it belongs to the same player and was asked for no earlier than
      // the one held. One asked for at 10:05 replaces one from 10:02, but not one from 10:07.
      bool isNews = now->id == player().id && now->asked >= player().asked;
      // `takeIn` runs right here, while the capture is filled, and not when `tell` is called. The
      // lambda just hands out the changes later.
      auto tell = [changes = isNews ? takeIn(*now) : nullptr] { return changes; };
      std::vector<AnyFuture> rest;
      // Listeners add their own loads to `rest`, and the caller's answer waits for these.
      sigCatchUpToo.dispatch(rest);
      // `tell` serves both outcomes: a failure among the other loads doesn't withhold the player's
      // changes.
      return Futures::parallel(rest).chain(this, tell).recover(this, tell);
    };
    return loadSelf(/*light=*/false).chain(this, take);
  });
}

// Merges a later record into the viewer's own, which stays the same object, so that those who hold
// it see the new values.
Ref<ChangeValues> UserDataService::takeIn(const UserData& now) {
  UserData& self = player();
  auto whatTheRoomShows = [&self] {
    return QJsonArray{Json::write(self.equipments), Json::write(self.decoLayout), self.isWorking(),
                      self.isTraveling()};
  };
  // The record is changed in place, so its state before has to be kept as a copy. Comparing the
  // two arrays tells `sigCatchUp` whether equipment, decoration, work or travel differ.
  const QJsonArray before = whatTheRoomShows();
  // Otherwise his other device has told him.
  Ref<ChangeValues> changes =
      self.catchUpWith(now, /*tellsOfAwards=*/std::exchange(deeds->missedAnswer, false));
  // The merged record may bring the server's older names; those still on their way are written
  // back before anyone is told.
  keepFirstNames();
  // For the same record this comes down to `update` with the new recovery date.
  recovery_->follow(viewerData());
  Guard::run("signal", [&] { sigCatchUp.dispatch(whatTheRoomShows() != before); });
  return changes;
}

void UserDataService::updateRecoveryTimer(const QDateTime& nextRecovery) {
  recovery_->update(nextRecovery);
}

// Other players.

RemoteCall<UserDataService::Users> UserDataService::seePeople(const RemoteCall<Users>& found) {
  return found.apply([this](const Users& users) {
    std::vector<QString> personIds;
    // Starting with the empty string leaves out players without a person id, and the set drops
    // repeats: a, empty, a, b are passed on as a, b.
    std::set<QString> known{QString(), ""};
    for (const auto& user : users) {
      if (known.insert(user->personId).second) personIds.push_back(user->personId);
    }
    Guard::run("signal", [&] { sigSeePeople.dispatch(personIds); });
  });
}

Future<Ref<UserData>> UserDataService::getOther(const QString& userDataId, bool light) {
  // The answer may be null, so callers have to check it.
  return callLight<OrNull<Ref<UserData>>>(light, "getOther", userDataId);
}

Future<UserDataService::Users> UserDataService::getOthers(const std::vector<QString>& userDataIds,
                                                          bool light) {
  return seePeople(callLight<Users>(light, "getOthers", userDataIds));
}

Future<UserDataService::Users> UserDataService::getFriends(bool light) {
  auto ask = [=, this] { return callLight<Users>(light, "getFriends"); };
  return seePeople(upToDate(ask)).apply([](const Users& friends) {
    // The ids are rebuilt from the answer, so friends who are gone on the server disappear here
    // too.
    player().friendIds.clear();
    for (const auto& one : friends) player().friendIds.push_back(one->id);
  });
}

Future<UserDataService::Users> UserDataService::getBlacklistUsers(bool light) {
  return seePeople(callLight<Users>(light, "getBlacklistUsers"));
}

Future<UserDataService::Users> UserDataService::getStrokeableFriends(bool light) {
  return seePeople(callLight<Users>(light, "getStrokeableFriends"));
}

Future<UserDataService::Users> UserDataService::getStrokeable(int limit, bool light) {
  return seePeople(callLight<Users>(light, "getStrokeable", limit));
}

Future<std::vector<QString>> UserDataService::getFriendIds() {
  return ask<std::vector<QString>>("getFriendIds");
}

// Unlike `getFriendIds`, which just returns the answer, this also replaces the ids in the player's
// record.
Future<std::vector<QString>> UserDataService::refreshFriendIds() {
  return upToDate([this] { return getFriendIds(); }).apply([](const std::vector<QString>& ids) {
    player().friendIds = ids;
  });
}

Future<UserDataService::Users> UserDataService::getNearLevelUsers(int limit) {
  // This search and the three after it return the answer directly, without `seePeople`, so they
  // don't send `sigSeePeople`.
  return ask<Users>("getNearLevelUsers", limit);
}

Future<UserDataService::Users> UserDataService::findByUserName(const QString& userName, int limit) {
  return ask<Users>("findByUserName", orEmpty(userName), limit);
}

Future<UserDataService::Users> UserDataService::getSocialFriendUsers() {
  return ask<Users>("getSocialFriendUsers");
}

Future<UserDataService::Users> UserDataService::getWorkTravelCandidates() {
  return ask<Users>("getWorkTravelCandidates");
}

Future<Counter> UserDataService::getCounter(const QString& userId) {
  // An empty id stands for the player himself.
  return ask<Counter>("getCounter", userId.isEmpty() ? viewerData()->id : userId);
}

// Fills the given record in place with its items and wishes and hands the same record back.
Future<Ref<UserData>> UserDataService::syncUserItems(const Ref<UserData>& userData) {
  using Items = std::unordered_map<int, Ref<Item>>;
  using Answer = std::tuple<Items, Numbers, Numbers>;
  return upToDate([=, this] { return ask<Answer>("getUserItems", userData->id); })
      .apply([userData](const Items& items, const Numbers& ids, const Numbers& nums) {
        userData->setItems(items);
        setWishes(*userData, ids, nums);
        if (userData != UserData::viewer()) userData->getDate = GameClock::now();
        return userData;
      });
}

Future<Ref<UserData>> UserDataService::syncWishItems(const Ref<UserData>& userData) {
  return upToDate([=, this] { return ask<Wishes>("getWishItems", userData->id); })
      .apply([userData](const Numbers& ids, const Numbers& nums) {
        setWishes(*userData, ids, nums);
        userData->getDate = GameClock::now();
        return userData;
      });
}

// Shared by the black list, the favourites and the friends: `ids` is a pointer to the member that
// holds the list. The list changes only after the server has agreed.
Future<> UserDataService::changeList(const QString& method, const Ref<UserData>& user,
                                     std::vector<QString> UserData::* ids, bool isListed) {
  return call(method, user->id).apply([=, id = user->id] {
    std::vector<QString>& listed = player().*ids;
    // Erasing first keeps an id from being listed twice. Adding a to {a, b} gives {b, a}, so it
    // also moves to the end.
    std::erase(listed, id);
    if (isListed) listed.push_back(id);
  });
}

Future<> UserDataService::addBlacklist(const Ref<UserData>& targetUser) {
  return changeList("addBlacklist", targetUser, &UserData::blacklistIds, true);
}

Future<> UserDataService::removeBlacklist(const Ref<UserData>& targetUser) {
  return changeList("removeBlacklist", targetUser, &UserData::blacklistIds, false);
}

Future<> UserDataService::addFavoUser(const Ref<UserData>& targetUser) {
  return changeList("addFavoUser", targetUser, &UserData::favoUserIds, true);
}

Future<> UserDataService::removeFavoUser(const Ref<UserData>& targetUser) {
  return changeList("removeFavoUser", targetUser, &UserData::favoUserIds, false);
}

Future<> UserDataService::removeFriend(const Ref<UserData>& userData) {
  // The helper is told after the server has agreed and the id has left the list.
  return changeList("removeFriend", userData, &UserData::friendIds, false)
      .chain(this, [id = userData->id] { FriendHelper::removeUser(id); });
}

Future<> UserDataService::setInviteUserId(const QString& inviteUserId) {
  return call("setInviteUserId", orEmpty(inviteUserId));
}

Future<> UserDataService::updateCollabUserId(const Ref<CollabInfo>& collabInfo,
                                             const QString& userId) {
  return call("updateCollabUserId", collabInfo->id, orEmpty(userId)).apply([=] {
    // The server is given the collab's `id`, but the record files the user id under `gameId`.
    player().collabUserIds[collabInfo->gameId] = userId;
  });
}

// Names, messages, settings.

Future<QString> UserDataService::updateUserName(const QString& userName) {
  return call<QString>("updateUserName", orEmpty(userName)).apply([=, this] {
    player().userName = userName;
    // A first name still waiting is dropped, or the next load would write it over this newer one.
    forgetFirstName(&UserData::userName);
  });
}

Future<QString> UserDataService::updatePomulName(const QString& pomulName) {
  return call<QString>("updatePomulName", orEmpty(pomulName)).apply([=, this] {
    player().pomulName = pomulName;
    forgetFirstName(&UserData::pomulName);
  });
}

// Shows the name at once and sends it afterwards. Forgetting the earlier entry first leaves at
// most one waiting name for each field, and `keepFirstNames` then puts it into the record.
Future<QString> UserDataService::giveFirstName(Name whose, const QString& name) {
  forgetFirstName(whose);
  firstNames_->push_back({whose, name});
  keepFirstNames();
  return sendFirstName(whose, name);
}

// Sends the name and tries again after failures, with a pause that depends on how many there were.
Future<QString> UserDataService::sendFirstName(Name whose, const QString& name, int failures) {
  auto call = whose == &UserData::pomulName ? updatePomulName(name) : updateUserName(name);
  call.onError(this, [=, this](const Error& error) {
    // A refused word would be refused again, so there is no retry. The record keeps showing the
    // name until something else overwrites it.
    if (error.code == Errors::NG_WORD) return forgetFirstName(whose);
    Clock::after(this, RetryPause::seconds(failures, /*first=*/20, /*most=*/320), [=, this] {
      // During the pause the name may have been accepted or replaced. Only if this very pair is
      // still waiting is it sent again.
      bool isMissing = std::ranges::count(*firstNames_, std::pair(whose, name)) > 0;
      if (isMissing) sendFirstName(whose, name, failures + 1);
    });
  });
  // This is the first attempt's future; the outcome of later ones isn't reported through it.
  return call;
}

void UserDataService::keepFirstNames() {
  // `whose` points to a member of the record, so one loop serves both the player's name and the
  // creature's.
  for (const auto& [whose, name] : *firstNames_) player().*whose = name;
}

void UserDataService::forgetFirstName(Name whose) {
  std::erase_if(*firstNames_, [whose](const auto& given) { return given.first == whose; });
}

UserDataService::Changes UserDataService::updateMessage(const QString& message,
                                                        bool withUpdateFriendMessage) {
  return change("updateMessage", orEmpty(message), withUpdateFriendMessage).apply([=] {
    player().message = message;
    // With the flag set, one text serves as both messages.
    if (withUpdateFriendMessage) player().friendMessage = message;
  });
}

UserDataService::Changes UserDataService::updateFriendMessage(const QString& friendMessage) {
  return change("updateFriendMessage", orEmpty(friendMessage)).apply([=] {
    player().friendMessage = friendMessage;
  });
}

Future<> UserDataService::updateKiyakuVersion(int kiyakuVersion) {
  return call("updateKiyakuVersion", kiyakuVersion).apply([=] {
    player().kiyakuVersion = kiyakuVersion;
  });
}

Future<> UserDataService::updateActionRestriction(const ActionRestriction& actionRestriction) {
  return call("updateActionRestriction", actionRestriction).apply([=] {
    player().actionRestriction = actionRestriction;
  });
}

Future<> UserDataService::updateNotificationConfig(const NotificationConfig& config,
                                                   bool ifNotRegisteredToken) {
  // Switching notifications off needs no token, so the settings go out with an empty device and
  // token.
  if (!config.isEnableNotification()) {
    return sendNotificationConfig(config, {}, {});
  }
  if (!PushService::current()) {
    return Futures::error<void>(Error("この端末では、通知を利用できません。"));
  }
  // Replaces whatever kept the token from coming with a message meant for the player.
  auto refuse = [] {
    return Result<QString>(Error("通知がサポートされていないか、通知許可設定が無効になっています"));
  };
  auto send = [=, this](const QString& token) {
    QString device = DeviceUtil::getSimpleName();
    auto known = config.tokenMap.find(device);
    // The token must match too: a device whose token has changed counts as unknown, and its
    // settings are sent again.
    bool isKnown = known != config.tokenMap.end() && known->second == token;
    return ifNotRegisteredToken && isKnown ? Futures::success()
                                           : sendNotificationConfig(config, device, token);
  };
  return quorbi->pushNotifications->getPushToken().recover(this, refuse).chain(this, send);
}

Future<> UserDataService::sendNotificationConfig(const NotificationConfig& config,
                                                 const QString& device, const QString& token) {
  return call("updateNotificationConfig", device, token, config.workEnd, config.present,
              config.information, config.friendRequest, config.makeItemEnd, config.reminder);
}

Future<> UserDataService::setShowPartyRoom(bool show) {
  // The server and the record keep the opposite of the argument: showing the room sends false.
  return call("setHidePartyRoom", !show).apply([=] { player().hidePartyRoom = !show; });
}

UserDataService::Changes UserDataService::setShowValentineRoom(bool showValentineRoom) {
  return change("setShowValentineRoom", showValentineRoom);
}

// Care.

UserDataService::Changes UserDataService::eat(const Ref<ItemInfoFood>& food) {
  return changeOnce("eat", food->id);
}

UserDataService::Changes UserDataService::bath(const Ref<ItemInfoBath>& bath) {
  return changeOnce("bath", bath->id);
}

UserDataService::Changes UserDataService::stroke(const Ref<UserData>& targetUser) {
  // No target, or the player himself, means stroking his own creature, which is a different call.
  if (!targetUser || targetUser->id == player().id) return changeOnce("stroke");
  auto store = [targetUser, asked = Clock::now()](const Ref<ChangeValues>& changes) {
    // Screens show today's count and the hearts as soon as they hear of the change.
    if (changes->mile.isChanged()) player().count(player().strokeMileCounter, asked);
    // Each list that he was found in may have a record of its own.
    for (const auto& known : {targetUser, UserDataCache::getUser(targetUser->id)}) {
      // The cache may not know him, and it may hold the same record as the caller, in which case
      // setting the value twice does no harm.
      if (known) known->relationship = changes->relationship;
    }
    applyChanges(changes);
  };
  return once<Ref<ChangeValues>>("strokeOther", targetUser->id).apply(store);
}

UserDataService::Changes UserDataService::friendPointRecovery() {
  return changeOnce("friendPointRecovery");
}

UserDataService::Changes UserDataService::freeRecovery() {
  return changeOnce("freeRecovery");
}

UserDataService::Changes UserDataService::freeTolmi() {
  return changeOnce("freeTolmi");
}

UserDataService::Changes UserDataService::expandHideBannerExpire() {
  return changeOnce("expandHideBannerExpire");
}

bool UserDataService::isEnableEat(const Ref<ItemInfoFood>& food) const {
  // The food's value is an upper limit that still counts: with `needHungry` 50, a `hungry` of 50
  // allows eating and 51 doesn't.
  return viewerData()->hungry <= food->needHungry;
}

bool UserDataService::isEnableBath(const Ref<ItemInfoBath>& bath) const {
  // Works like the limit for food: with `needNotClean` 30, a `clean` of 30 allows the bath and 31
  // doesn't.
  return viewerData()->clean <= bath->needNotClean;
}

// Things.

Future<Ref<ItemInfo>> UserDataService::equip(const Ref<ItemInfoEquipment>& item) {
  // Sends no position, so the places of table and object stay as they are on this path.
  return changeEquipments({{"itemInfoId", item->id}, {"swapTableObj", false}},
                          [item](Equipments& equipments) { equipments.equip(*item); });
}

Future<Ref<ItemInfo>> UserDataService::equipWithUpdatePosition(const Ref<ItemInfoEquipment>& item,
                                                               int positionX, bool swapTableObj) {
  QJsonObject wanted{{"itemInfoId", item->id},
                     {"withUpdatePosition", true},
                     {"positionX", positionX},
                     {"swapTableObj", swapTableObj}};
  return changeEquipments(wanted, [=](Equipments& equipments) {
    equipments.equip(*item, swapTableObj);
    bool isTable(item.as<ItemInfoTable>()), isObj(item.as<ItemInfoObj>());
    // A table normally sets `tableX` and an object `objX`; `swapTableObj` exchanges the two. For a
    // table without the swap, true == false picks `tableX`; for an object without it, false ==
    // false picks `objX`. For other equipment no position is stored here.
    if (isTable || isObj)
      (isTable == swapTableObj ? equipments.objX : equipments.tableX) = positionX;
  });
}

Future<Ref<ItemInfo>> UserDataService::changeEquipments(
    const QJsonObject& wanted, const std::function<void(Equipments&)>& put) {
  // The answer is the id of the piece that was taken off, or nothing. `put` repeats the change on
  // the local record once the server has agreed.
  return call<std::optional<int>>("equip2", wanted).apply([=](std::optional<int> removedId) {
    put(player().equipments);
    return removedId ? Master::getItemInfoById(*removedId) : nullptr;
  });
}

Future<UserDataService::FushigiResult> UserDataService::useFushigi(
    const Ref<ItemInfoFushigi>& fushigi, bool noConsume) {
  using Answer = std::tuple<Ref<ChangeValues>, OrNull<Ref<Shop>>>;
  const int id = fushigi->id;
  // The shop's signal and the two flags come before `applyChanges`, so that who reacts to the
  // changes finds the flags set.
  auto store = [this, id](const Ref<ChangeValues>& changes, const Ref<Shop>& shop) {
    if (shop) Guard::run("signal", [&] { sigRefillShop.dispatch(shop); });
    if (id == ItemInfoFushigi::ID_PETIT_FRIEND_BADGE) player().enablePetitFriendBadge = true;
    if (id == ItemInfoFushigi::ID_FREE_TRAVEL) player().enableFreeTravel = true;
    applyChanges(changes);
    // Callers get an empty shop in place of a missing one, and need no check for null.
    return FushigiResult{changes, shop ? shop : make<Shop>()};
  };
  return once<Answer>("useFushigi", id, noConsume).apply(store);
}

UserDataService::Changes UserDataService::addV2018Items() {
  constexpr int Gifts[] = {3269, 4307};
  bool hasOne = std::any_of(std::begin(Gifts), std::end(Gifts),
                            [this](int id) { return viewerData()->countItem(id) > 0; });
  // Owning one of the two gifts is enough to skip the call, as is a date outside the event. The
  // caller then gets empty changes, not null.
  if (hasOne || !$v2018().isDuring()) return Futures::success(make<ChangeValues>());
  return changeOnce("addV2018Items");
}

UserDataService::Changes UserDataService::wish(const Ref<ItemInfo>& itemInfo, int num) {
  return change("wish", itemInfo->id, num).apply([num, id = itemInfo->id] {
    auto& ids = player().wishItemIds;
    // `place` is the index of the wish, or the length of the list if it is new. With ids {5, 8},
    // wishing for 9 gives 2; the id is appended, the numbers grow to three, and the last one is
    // set. The numbers must be resized before `place` is used on them.
    auto place = std::find(ids.begin(), ids.end(), id) - ids.begin();
    if (place == std::ssize(ids)) ids.push_back(id);
    player().wishItemNum.resize(ids.size(), 1);
    player().wishItemNum[place] = num;
  });
}

Future<std::map<int, QString>> UserDataService::wishItems(const std::vector<int>& itemInfoIds) {
  using Warnings = std::map<int, QString>;
  using Answer = std::tuple<OrNull<Ref<ChangeValues>>, Numbers, Numbers, OrNull<Warnings>>;
  return call<Answer>("wishItems", itemInfoIds)
      .apply([](const Ref<ChangeValues>& changes, const Numbers& ids, const Numbers& nums,
                const Warnings& warnings) {
        applyChanges(changes);
        // The server's lists replace the local ones whole, so nothing has to be worked out here
        // from the ids that were sent.
        setWishes(player(), ids, nums);
        return warnings;
      });
}

Future<> UserDataService::removeWish(const Ref<ItemInfo>& itemInfo) {
  return call("removeWish", itemInfo->id).apply([id = itemInfo->id] {
    auto& ids = player().wishItemIds;
    auto place = std::find(ids.begin(), ids.end(), id) - ids.begin();
    // An id that isn't listed changes nothing. Otherwise the same place leaves both lists, or the
    // numbers behind it would belong to the wrong items.
    if (place < std::ssize(ids)) {
      ids.erase(ids.begin() + place);
      auto& nums = player().wishItemNum;
      if (place < std::ssize(nums)) nums.erase(nums.begin() + place);
    }
  });
}

Future<> UserDataService::removeWishItems(const std::vector<int>& itemInfoIds) {
  return call<Wishes>("removeWishItems", itemInfoIds)
      .apply([](const Numbers& ids, const Numbers& nums) {
        // As in `wishItems`, the answer holds the complete lists that remain.
        setWishes(player(), ids, nums);
        return Futures::success();
      });
}

UserDataService::Changes UserDataService::talk(const Ref<UpdateValues>& update) {
  // The flag has to be set before `toText` writes the update out, or it wouldn't be part of what
  // is sent.
  if (update->noTalk) update->setFlag(FlagId::NO_TALK);
  return changeOnce("talk", update->toText());
}

bool UserDataService::newKiyakuArrival() const {
  // True while the player's accepted version is behind the current one: 3 against 4 is true, 4
  // against 4 is false.
  return viewerData()->kiyakuVersion < Master::versions()->kiyakuVersion;
}
