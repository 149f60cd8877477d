#pragma once

#include "model/player/PlayerSettings.h"
#include "model/player/UserData.h"
#include "service/AbstractService.h"

class CollabInfo;
class ItemInfoBath;
class ItemInfoEquipment;
class ItemInfoFood;
class ItemInfoFushigi;
class Shop;
class StrokePowerRecovery;
class UpdateValues;

/// The player's own record, and what he does every day: he feeds, bathes and strokes his creature,
/// equips and wishes for things, names and blocks people. Also the way to other players' records.
///
///     $userData().eat(food).then(this, &Kitchen::showMeal, &Kitchen::showError);
///
/// The server decides what an action changes. That is in the record, and the screens have heard of
/// it, before the caller does; it also gets there when the caller has given up waiting. A call that
/// fails changes nothing.
class UserDataService : public AbstractService {
 public:
  using Users = std::vector<Ref<UserData>>;

  QString name() const override { return "userData"; }

  /// The player's own record; an empty one until `getSelf` has brought it. Each further `getSelf`
  /// brings another one, with signals of its own.
  const Ref<UserData>& viewerData() const { return UserData::viewer(); }

  // Players. Light records come without their items.

  Future<Ref<UserData>> getSelf(bool light = false);
  /// Brings the player's record up to date amid the game, when an answer may have got lost or
  /// another device may have changed it, and gives back what is other. It always completes, since
  /// the game goes on without it too: then with null, and a record that comes later is taken in.
  Changes catchUp();
  static constexpr double CatchUpSeconds = 8;
  /// Null when there is no such player.
  Future<Ref<UserData>> getOther(const QString& userDataId, bool light = false);
  Future<Users> getOthers(const std::vector<QString>& userDataIds, bool light = false);
  Future<Users> getFriends(bool light = false);
  Future<Users> getBlacklistUsers(bool light = false);
  Future<Users> getStrokeableFriends(bool light = false);
  Future<Users> getStrokeable(int limit = 20, bool light = false);
  Future<std::vector<QString>> getFriendIds();
  Future<std::vector<QString>> refreshFriendIds();  // also into the player's record
  Future<Users> getNearLevelUsers(int limit = 20);
  Future<Users> findByUserName(const QString& userName, int limit = 20);
  Future<Users> getSocialFriendUsers();
  Future<Users> getWorkTravelCandidates();
  /// The player's own counts unless another one is named.
  Future<Counter> getCounter(const QString& userId = {});
  // These bring the items and wishes of a record up to date, and give it back.
  Future<Ref<UserData>> syncUserItems(const Ref<UserData>& userData);
  Future<Ref<UserData>> syncWishItems(const Ref<UserData>& userData);

  // How the player stands to others.

  Future<> addBlacklist(const Ref<UserData>& targetUser);
  Future<> removeBlacklist(const Ref<UserData>& targetUser);
  Future<> addFavoUser(const Ref<UserData>& targetUser);
  Future<> removeFavoUser(const Ref<UserData>& targetUser);
  Future<> removeFriend(const Ref<UserData>& userData);
  Future<> setInviteUserId(const QString& inviteUserId);
  Future<> updateCollabUserId(const Ref<CollabInfo>& collabInfo, const QString& userId);

  // Names, messages, settings. A new name brings the one before.

  Future<QString> updateUserName(const QString& userName);
  Future<QString> updatePomulName(const QString& pomulName);
  using Name = QString UserData::*;  // his own, or his creature's
  /// The first one. The game goes on with it at once, and it's sent anew until the server has it.
  /// The future tells of the first try. A refused name stays until the record is loaded anew.
  Future<QString> giveFirstName(Name whose, const QString& name);
  Changes updateMessage(const QString& message, bool withUpdateFriendMessage = true);
  Changes updateFriendMessage(const QString& friendMessage);
  Future<> updateKiyakuVersion(int kiyakuVersion);
  Future<> updateActionRestriction(const ActionRestriction& actionRestriction);
  /// Tells the server where to send messages, and which. With `ifNotRegisteredToken` only when it
  /// doesn't know this device yet.
  Future<> updateNotificationConfig(const NotificationConfig& config,
                                    bool ifNotRegisteredToken = false);
  Future<> setShowPartyRoom(bool show);
  Changes setShowValentineRoom(bool showValentineRoom);

  // Care.

  Changes eat(const Ref<ItemInfoFood>& food);
  Changes bath(const Ref<ItemInfoBath>& bath);
  /// Another player's creature, or the player's own.
  Changes stroke(const Ref<UserData>& targetUser = {});
  Changes friendPointRecovery();
  Changes freeRecovery();
  Changes freeTolmi();
  Changes expandHideBannerExpire();
  bool isEnableEat(const Ref<ItemInfoFood>& food) const;
  bool isEnableBath(const Ref<ItemInfoBath>& bath) const;

  // Things.

  /// Brings what was taken off; null for what the catalogue doesn't know.
  Future<Ref<ItemInfo>> equip(const Ref<ItemInfoEquipment>& item);
  /// `swapTableObj` puts a table where objects stand, and an object where tables do.
  Future<Ref<ItemInfo>> equipWithUpdatePosition(const Ref<ItemInfoEquipment>& item, int positionX,
                                                bool swapTableObj = false);
  struct FushigiResult {
    Ref<ChangeValues> changes;
    Ref<Shop> shop;  // refilled by a shuffle ticket, else empty
  };
  /// `noConsume` is for effects that the player gets for something else than the item.
  Future<FushigiResult> useFushigi(const Ref<ItemInfoFushigi>& fushigi, bool noConsume = false);
  /// What everybody gets at the valentine event; no changes when there is nothing to get.
  Changes addV2018Items();

  Changes wish(const Ref<ItemInfo>& itemInfo, int num = 1);
  /// Brings the server's words on each item that it didn't add.
  Future<std::map<int, QString>> wishItems(const std::vector<int>& itemInfoIds);
  Future<> removeWish(const Ref<ItemInfo>& itemInfo);
  Future<> removeWishItems(const std::vector<int>& itemInfoIds);

  /// Tells the server what came of a talk or a tutorial.
  Changes talk(const Ref<UpdateValues>& update);

  /// The terms of service have changed since the player accepted them.
  bool newKiyakuArrival() const;

  /// Lets the stroke power recover from that date on. It follows the record by itself.
  void updateRecoveryTimer(const QDateTime& nextRecovery);

  // Other services take part in this by listening; until they do, nothing is missing.

  /// A record of the player's own has come, which the caller doesn't know yet.
  Signal<const Ref<UserData>&> sigLoadSelf;
  /// The present one has caught up. True when his room looks otherwise than he left it, or he is
  /// elsewhere. Screens that show something which he no longer has lead home.
  Signal<bool> sigCatchUp;
  /// The same, and whoever waits for it waits for these calls too. They bring what else is known of
  /// the player.
  Signal<std::vector<AnyFuture>&> sigCatchUpToo;
  /// It is another player's than the one before: what is remembered of that one has to go.
  Signal<> sigChangePlayer;
  /// People have come whose pictures will be shown soon; each person's id once.
  Signal<const std::vector<QString>&> sigSeePeople;
  /// The town's shop has other things now.
  Signal<const Ref<Shop>&> sigRefillShop;

 protected:
  void setUp() override;
  bool isSecret(const JsonRpcRequest& request) const override;

 private:
  template <class Shape, class... Args>
  RemoteCall<ReplyOf<Shape>> callLight(bool light, const QString& method, const Args&... args);
  /// Puts the user on one of the player's lists, or takes him off.
  Future<> changeList(const QString& method, const Ref<UserData>& user,
                      std::vector<QString> UserData::* ids, bool isListed);
  Future<Ref<ItemInfo>> changeEquipments(const QJsonObject& wanted,
                                         const std::function<void(Equipments&)>& put);
  RemoteCall<Users> seePeople(const RemoteCall<Users>& found);
  RemoteCall<Ref<UserData>> loadSelf(bool light);
  Changes loadBetweenDeeds();
  void takeOver(const Ref<UserData>& self);
  Ref<ChangeValues> takeIn(const UserData& now);
  Future<QString> sendFirstName(Name whose, const QString& name, int failures = 1);
  /// A record that has come doesn't know them yet.
  void keepFirstNames();
  void forgetFirstName(Name whose);
  Future<> sendNotificationConfig(const NotificationConfig& config, const QString& device,
                                  const QString& token);

  Ref<StrokePowerRecovery> recovery_;                            // for all players
  PerPlayer<std::vector<std::pair<Name, QString>>> firstNames_;  // that the server doesn't have
  Clock::Timer nextCatchUp_ = 0;  // after a failed one, for all players
  int missedCatchUps_ = 0;        // in a row, for all players
  PerPlayer<Changes> catchUp_;
};
