#include "service/UserDataService.h"

#include <set>

#include "async/Futures.h"
#include "model/ClientConfig.h"
#include "model/FlagId.h"
#include "model/Master.h"
#include "model/Shop.h"
#include "model/UpdateValues.h"
#include "model/itemInfo/ItemInfoBath.h"
#include "model/itemInfo/ItemInfoFood.h"
#include "model/itemInfo/ItemInfoFushigi.h"
#include "model/itemInfo/ItemInfoObj.h"
#include "model/itemInfo/ItemInfoTable.h"
#include "platform/base/Guard.h"
#include "platform/device/PushService.h"
#include "quorbi/Quorbi.h"
#include "quorbi/rpc/PushNotificationsRpc.h"
#include "service/Services.h"
#include "service/StrokePowerRecovery.h"
#include "service/Valentine2018Service.h"
#include "zel/time/GameClock.h"
#include "zel/util/DeviceUtil.h"

namespace {

constexpr const char* LIGHT_DATA_HEADER = "X-LIGHT-DATA";

/// The entry of a list of unlike things; what isn't there is empty.
template <class T>
T entry(const QJsonValue& list, int index) {
  return Json::read<T>(list.toArray().at(index));
}

void setWishes(const Ref<UserData>& player, const QJsonValue& ids, const QJsonValue& nums) {
  player->wishItemIds = Json::read<std::vector<int>>(ids);
  player->wishItemNum = Json::read<std::vector<int>>(nums);
  player->wishItemNum.resize(player->wishItemIds.size(), 1);
}

}  // namespace

void UserDataService::setUp() {
  AbstractService::setUp();
  recovery_ = keep(make<StrokePowerRecovery>(this));
}

bool UserDataService::isSecret(const JsonRpcRequest& request) const {
  return request.method() == "updateNotificationConfig";
}

/// Takes what has changed into the record that was the player's when he acted.
template <class... Args>
UserDataService::Changes UserDataService::change(const QString& method, const Args&... args) {
  using Record = Ref<ChangeValues>;
  return postWithAuth<Record>(make<JsonRpcRequest>(method, args...), readObject<Record>)
      .chain(this, [viewer = viewerData()](const Record& changes) {
        return viewer->applyChangeValues(changes);
      });
}

template <class T, class... Args>
Future<T> UserDataService::callLight(bool light, const QString& method, const Args&... args) {
  auto request = make<JsonRpcRequest>(method, args...);
  request->addRequestHeader(LIGHT_DATA_HEADER, light ? "true" : "false");
  return postWithAuth<T>(request);
}

// The player's record.

Future<Ref<UserData>> UserDataService::getSelf(bool light) {
  Completer<Ref<UserData>> loaded;
  auto request = make<JsonRpcRequest>("getSelf");
  request->addRequestHeader(LIGHT_DATA_HEADER, light ? "true" : "false");
  postWithAuth<Ref<UserData>>(request, readObject<Ref<UserData>>)
      .onProgress(this, [loaded](double ratio) { loaded.setProgress(ratio); })
      .then(
          this,
          [this, loaded](const Ref<UserData>& self) {
            takeOver(self);
            loaded.complete(self);
            if (self->changeValues) self->applyChangeValues(self->changeValues);
            if (self == viewerData()) recovery_->follow(self);
          },
          [loaded](const Error& error) { loaded.completeError(error); });
  return loaded.future();
}

void UserDataService::takeOver(const Ref<UserData>& self) {
  QString before = viewerData()->id;
  UserData::setViewer(self);
  ClientConfig::instance().registerHideAppOpenAdExpireUpdater(self);
  Guard::run("signal", [&] {
    if (!before.isEmpty() && before != self->id) sigChangePlayer.dispatch();
  });
  sigLoadSelf.dispatch(self);
  if (self->notificationConfig.isEnableNotification()) {
    updateNotificationConfig(self->notificationConfig, true);
  }
}

void UserDataService::updateRecoveryTimer(const QDateTime& nextRecovery) {
  recovery_->update(nextRecovery);
}

// Other players.

Future<UserDataService::Users> UserDataService::seePeople(const Future<Users>& found) {
  return found.chain(this, [this](const Users& users) {
    std::vector<QString> personIds;
    std::set<QString> known{QString(), ""};
    for (const auto& user : users) {
      if (user && known.insert(user->personId).second) personIds.push_back(user->personId);
    }
    sigSeePeople.dispatch(personIds);
    return users;
  });
}

Future<Ref<UserData>> UserDataService::getOther(const QString& userDataId, bool light) {
  return callLight<Ref<UserData>>(light, "getOther", userDataId);
}

Future<UserDataService::Users> UserDataService::getOthers(const std::vector<QString>& userDataIds,
                                                          bool light) {
  return seePeople(callLight<Users>(light, "getOthers", userDataIds));
}

Future<UserDataService::Users> UserDataService::getFriends(bool light) {
  return seePeople(callLight<Users>(light, "getFriends"))
      .chain(this, [viewer = viewerData()](const Users& friends) {
        viewer->friendIds.clear();
        for (const auto& one : friends) {
          if (one) viewer->friendIds.push_back(one->id);
        }
        return friends;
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
  return call<std::vector<QString>>("getFriendIds");
}

Future<std::vector<QString>> UserDataService::refreshFriendIds() {
  return getFriendIds().chain(this, [viewer = viewerData()](const std::vector<QString>& ids) {
    return viewer->friendIds = ids;
  });
}

Future<UserDataService::Users> UserDataService::getNearLevelUsers(int limit) {
  return call<Users>("getNearLevelUsers", limit);
}

Future<UserDataService::Users> UserDataService::findByUserName(const QString& userName, int limit) {
  return call<Users>("findByUserName", userName, limit);
}

Future<UserDataService::Users> UserDataService::getSocialFriendUsers() {
  return call<Users>("getSocialFriendUsers");
}

Future<UserDataService::Users> UserDataService::getWorkTravelCandidates() {
  return call<Users>("getWorkTravelCandidates");
}

Future<Counter> UserDataService::getCounter(const QString& userId) {
  return call<Counter>("getCounter", userId.isEmpty() ? viewerData()->id : userId);
}

Future<Ref<UserData>> UserDataService::syncUserItems(const Ref<UserData>& userData) {
  return call("getUserItems", userData->id).chain(this, [userData](const QJsonValue& reply) {
    userData->setItems(entry<std::unordered_map<int, Ref<Item>>>(reply, 0));
    setWishes(userData, reply[1], reply[2]);
    userData->getDate = GameClock::now();
    return userData;
  });
}

Future<Ref<UserData>> UserDataService::syncWishItems(const Ref<UserData>& userData) {
  return call("getWishItems", userData->id).chain(this, [userData](const QJsonValue& reply) {
    setWishes(userData, reply[0], reply[1]);
    userData->getDate = GameClock::now();
    return userData;
  });
}

Future<QJsonValue> UserDataService::addBlacklist(const Ref<UserData>& targetUser) {
  return call("addBlacklist", targetUser->id);
}

Future<QJsonValue> UserDataService::removeBlacklist(const Ref<UserData>& targetUser) {
  return call("removeBlacklist", targetUser->id);
}

Future<QJsonValue> UserDataService::addFavoUser(const Ref<UserData>& targetUser) {
  return call("addFavoUser", targetUser->id);
}

Future<QJsonValue> UserDataService::removeFavoUser(const Ref<UserData>& targetUser) {
  return call("removeFavoUser", targetUser->id);
}

Future<QJsonValue> UserDataService::removeFriend(const Ref<UserData>& userData) {
  return call("removeFriend", userData->id)
      .chain(this, [viewer = viewerData(), id = userData->id](const QJsonValue& reply) {
        std::erase(viewer->friendIds, id);
        return reply;
      });
}

Future<QJsonValue> UserDataService::setInviteUserId(const QString& inviteUserId) {
  return call("setInviteUserId", inviteUserId);
}

Future<QJsonValue> UserDataService::updateCollabUserId(const Ref<CollabInfo>& collabInfo,
                                                       const QString& userId) {
  return call("updateCollabUserId", collabInfo->id, userId)
      .chain(this, [=, viewer = viewerData()](const QJsonValue& reply) {
        viewer->collabUserIds[collabInfo->gameId] = userId;
        return reply;
      });
}

// Names, messages, settings.

Future<QString> UserDataService::updateUserName(const QString& userName) {
  return call<QString>("updateUserName", userName)
      .chain(this, [=, viewer = viewerData()](const QString& before) {
        viewer->userName = userName;
        return before;
      });
}

Future<QString> UserDataService::updatePomulName(const QString& pomulName) {
  return call<QString>("updatePomulName", pomulName)
      .chain(this, [=, viewer = viewerData()](const QString& before) {
        viewer->pomulName = pomulName;
        return before;
      });
}

UserDataService::Changes UserDataService::updateMessage(const QString& message,
                                                        bool withUpdateFriendMessage) {
  return change("updateMessage", message, withUpdateFriendMessage)
      .chain(this, [=, viewer = viewerData()](const Ref<ChangeValues>& changes) {
        viewer->message = message;
        if (withUpdateFriendMessage) viewer->friendMessage = message;
        return changes;
      });
}

UserDataService::Changes UserDataService::updateFriendMessage(const QString& friendMessage) {
  return change("updateFriendMessage", friendMessage)
      .chain(this, [=, viewer = viewerData()](const Ref<ChangeValues>& changes) {
        viewer->friendMessage = friendMessage;
        return changes;
      });
}

Future<> UserDataService::updateKiyakuVersion(int kiyakuVersion) {
  return call("updateKiyakuVersion", kiyakuVersion).chain(this, [=, viewer = viewerData()] {
    viewer->kiyakuVersion = kiyakuVersion;
  });
}

Future<QJsonValue> UserDataService::updateActionRestriction(
    const ActionRestriction& actionRestriction) {
  return call("updateActionRestriction", actionRestriction)
      .chain(this, [=, viewer = viewerData()](const QJsonValue& reply) {
        viewer->actionRestriction = actionRestriction;
        return reply;
      });
}

Future<QJsonValue> UserDataService::updateNotificationConfig(const NotificationConfig& config,
                                                             bool ifNotRegisteredToken) {
  if (!config.isEnableNotification()) {
    return sendNotificationConfig(config, QJsonValue::Null, QJsonValue::Null);
  }
  if (!PushService::current()) return Futures::error<QJsonValue>(Error("Not supported"));
  Completer<QJsonValue> sent;
  quorbi->pushNotifications->getPushToken().then(
      this,
      [=, this](const QString& token) {
        QString device = DeviceUtil::getSimpleName();
        auto known = config.tokenMap.find(device);
        if (ifNotRegisteredToken && known != config.tokenMap.end() && known->second == token) {
          sent.complete(QJsonValue(QJsonValue::Null));
        } else {
          sent.wrap(sendNotificationConfig(config, device, token));
        }
      },
      [sent] {
        sent.completeError(Error(
            QStringLiteral("通知がサポートされていないか、通知許可設定が無効になっています")));
      });
  return sent.future();
}

Future<QJsonValue> UserDataService::sendNotificationConfig(const NotificationConfig& config,
                                                           const QJsonValue& device,
                                                           const QJsonValue& token) {
  return call("updateNotificationConfig", device, token, config.workEnd, config.present,
              config.information, config.friendRequest, config.makeItemEnd, config.reminder);
}

Future<QJsonValue> UserDataService::setShowPartyRoom(bool show) {
  return call("setHidePartyRoom", !show)
      .chain(this, [=, viewer = viewerData()](const QJsonValue& reply) {
        viewer->hidePartyRoom = !show;
        return reply;
      });
}

UserDataService::Changes UserDataService::setShowValentineRoom(bool showValentineRoom) {
  return change("setShowValentineRoom", showValentineRoom);
}

// Care.

UserDataService::Changes UserDataService::eat(const Ref<ItemInfoFood>& food) {
  return change("eat", food->id);
}

UserDataService::Changes UserDataService::bath(const Ref<ItemInfoBath>& bath) {
  return change("bath", bath->id);
}

UserDataService::Changes UserDataService::stroke(const Ref<UserData>& targetUser) {
  Ref<UserData> viewer = viewerData();
  if (!targetUser || targetUser->id == viewer->id) return change("stroke");
  using Record = Ref<ChangeValues>;
  auto request = make<JsonRpcRequest>("strokeOther", targetUser->id);
  return postWithAuth<Record>(request, readObject<Record>)
      .chain(this, [viewer, targetUser](const Record& changes) {
        // Screens show today's count as soon as they hear of the change.
        if (changes->mile.isChanged()) viewer->strokeMileCounter.increment();
        viewer->applyChangeValues(changes);
        targetUser->relationship = changes->relationship;
        return changes;
      });
}

UserDataService::Changes UserDataService::friendPointRecovery() {
  return change("friendPointRecovery");
}

UserDataService::Changes UserDataService::freeRecovery() {
  return change("freeRecovery");
}

UserDataService::Changes UserDataService::freeTolmi() {
  return change("freeTolmi");
}

UserDataService::Changes UserDataService::expandHideBannerExpire() {
  return change("expandHideBannerExpire");
}

bool UserDataService::isEnableEat(const Ref<ItemInfoFood>& food) const {
  return viewerData()->hungry <= food->needHungry;
}

bool UserDataService::isEnableBath(const Ref<ItemInfoBath>& bath) const {
  return viewerData()->clean <= bath->needNotClean;
}

// Things.

Future<Ref<ItemInfo>> UserDataService::equip(const Ref<ItemInfoEquipment>& item) {
  QJsonObject wanted{{"itemInfoId", item->id}, {"swapTableObj", false}};
  return call<int>("equip2", wanted).chain(this, [item, viewer = viewerData()](int removedId) {
    viewer->equipments.equip(*item);
    return Master::getItemInfoById(removedId);
  });
}

Future<Ref<ItemInfo>> UserDataService::equipWithUpdatePosition(const Ref<ItemInfoEquipment>& item,
                                                               int positionX, bool swapTableObj) {
  QJsonObject wanted{{"itemInfoId", item->id},
                     {"withUpdatePosition", true},
                     {"positionX", positionX},
                     {"swapTableObj", swapTableObj}};
  return call<int>("equip2", wanted).chain(this, [=, viewer = viewerData()](int removedId) {
    Equipments& equipments = viewer->equipments;
    equipments.equip(*item, swapTableObj);
    bool isTable(item.as<ItemInfoTable>()), isObj(item.as<ItemInfoObj>());
    if (isTable || isObj)
      (isTable == swapTableObj ? equipments.objX : equipments.tableX) = positionX;
    return Master::getItemInfoById(removedId);
  });
}

Future<UserDataService::FushigiResult> UserDataService::useFushigi(
    const Ref<ItemInfoFushigi>& fushigi, bool noConsume) {
  Completer<FushigiResult> used;
  auto reply = call("useFushigi", fushigi->id, noConsume);
  reply.onProgress(this, [used](double ratio) { used.setProgress(ratio); });
  used.wrap(reply.chain(
      this, [this, id = fushigi->id, viewer = viewerData()](const QJsonValue& changesAndShop) {
        FushigiResult result{entry<Ref<ChangeValues>>(changesAndShop, 0),
                             entry<Ref<Shop>>(changesAndShop, 1)};
        if (result.shop) {
          sigRefillShop.dispatch(result.shop);
        } else {
          result.shop = make<Shop>();
        }
        if (id == ItemInfoFushigi::ID_PETIT_FRIEND_BADGE) viewer->enablePetitFriendBadge = true;
        if (id == ItemInfoFushigi::ID_FREE_TRAVEL) viewer->enableFreeTravel = true;
        viewer->applyChangeValues(result.changes);
        return result;
      }));
  return used.future();
}

UserDataService::Changes UserDataService::addV2018Items() {
  constexpr int Gifts[] = {3269, 4307};
  bool hasOne = std::any_of(std::begin(Gifts), std::end(Gifts),
                            [this](int id) { return viewerData()->countItem(id) > 0; });
  if (hasOne || !$v2018().isDuring()) return Futures::success(make<ChangeValues>());
  return change("addV2018Items");
}

UserDataService::Changes UserDataService::wish(const Ref<ItemInfo>& itemInfo, int num) {
  return change("wish", itemInfo->id, num)
      .chain(this,
             [num, id = itemInfo->id, viewer = viewerData()](const Ref<ChangeValues>& changes) {
               auto& ids = viewer->wishItemIds;
               auto place = std::find(ids.begin(), ids.end(), id) - ids.begin();
               if (place == std::ssize(ids)) ids.push_back(id);
               viewer->wishItemNum.resize(ids.size(), 1);
               viewer->wishItemNum[place] = num;
               return changes;
             });
}

Future<std::map<int, QString>> UserDataService::wishItems(const std::vector<int>& itemInfoIds) {
  return call("wishItems", itemInfoIds)
      .chain(this, [viewer = viewerData()](const QJsonValue& reply) {
        if (auto changes = entry<Ref<ChangeValues>>(reply, 0)) viewer->applyChangeValues(changes);
        setWishes(viewer, reply[1], reply[2]);
        return entry<std::map<int, QString>>(reply, 3);
      });
}

Future<QJsonValue> UserDataService::removeWish(const Ref<ItemInfo>& itemInfo) {
  return call("removeWish", itemInfo->id)
      .chain(this, [id = itemInfo->id, viewer = viewerData()](const QJsonValue& reply) {
        auto& ids = viewer->wishItemIds;
        auto place = std::find(ids.begin(), ids.end(), id) - ids.begin();
        if (place < std::ssize(ids)) {
          ids.erase(ids.begin() + place);
          auto& nums = viewer->wishItemNum;
          if (place < std::ssize(nums)) nums.erase(nums.begin() + place);
        }
        return reply;
      });
}

Future<QJsonValue> UserDataService::removeWishItems(const std::vector<int>& itemInfoIds) {
  return call("removeWishItems", itemInfoIds)
      .chain(this, [viewer = viewerData()](const QJsonValue& reply) {
        setWishes(viewer, reply[0], reply[1]);
        return reply;
      });
}

UserDataService::Changes UserDataService::talk(const Ref<UpdateValues>& update) {
  if (update->noTalk) update->setFlag(FlagId::NO_TALK);
  return change("talk", update->toText());
}

bool UserDataService::newKiyakuArrival() const {
  return viewerData()->kiyakuVersion < Master::versions()->kiyakuVersion;
}
