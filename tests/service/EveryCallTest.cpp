#include <QDir>
#include <QDirIterator>
#include <QRegularExpression>

#include "model/campaign/CampaignManager.h"
#include "model/contest/RoomPhoto.h"
#include "model/guest/PartyEventInfoLocator.h"
#include "model/guest/PartyManager.h"
#include "model/itemInfo/ItemInfoBath.h"
#include "model/itemInfo/ItemInfoFood.h"
#include "model/itemInfo/ItemInfoFushigi.h"
#include "model/itemInfo/equipment/ItemInfoEquipment.h"
#include "model/player/FlagId.h"
#include "model/player/UpdateValues.h"
#include "model/shop/MedalShop.h"
#include "model/shop/Shop.h"
#include "model/shop/VipShop.h"
#include "platform/display/Pixels.h"
#include "platform/files/Assets.h"
#include "service/AnniversaryService.h"
#include "service/CampaignService.h"
#include "service/FourkomaService.h"
#include "service/GiftCodeService.h"
#include "service/MessageService.h"
#include "service/PartyService.h"
#include "service/RecruitService.h"
#include "service/RewardService.h"
#include "service/RoomContestService.h"
#include "service/Valentine2018Service.h"
#include "service/activity/AtelierService.h"
#include "service/activity/TravelService.h"
#include "service/activity/WorkService.h"
#include "service/deco/DecoService.h"
#include "service/museum/MuseumService.h"
#include "service/shop/BottaShopService.h"
#include "service/shop/MedalShopService.h"
#include "service/shop/ShopService.h"
#include "service/shop/SlotService.h"
#include "service/shop/VipShopService.h"
#include "support/Differences.h"
#include "support/ServiceTest.h"

namespace {

/// A call that changes something, and what the player must have for it.
struct Deed {
  // Service and call, parted by a space. standIn.drop() is given this text to know whose answers
  // to lose, and HasALineHereForWhatItChanges looks it up in lower case among the names found in
  // the sources. Several rows may share it.
  const char* call;
  // A function and not a ready future, because the same deed is made four or five times in
  // TellsWhatHasHappened, and what it needs, such as a letter or a shop, must be looked up after
  // begin() has put everything back.
  std::function<AnyFuture()> make;
  const char* with = "{}";
  int luck = 0;  // 100 for what happens when nothing else comes of it
};

constexpr auto Outing =
    "{'travel': {'travelInfoId': 1, 'giftBagSize': 1, 'endDate': '+5s', 'giftCandidates': "
    "['@かいがら', '@どんぐり', '@さとう']}}";
constexpr auto Job = "{'work': {'workInfoId': 1, 'endDate': '+5s'}}";
constexpr auto Making = "{'makeItem': {'recipeId': 16001, 'endDate': '+5s'}}";

struct EveryCall : ServiceTest, testing::WithParamInterface<int> {
  // The order counts: the friend is there and the shop has been asked for before the state is
  // taken, so that what these two leave on the server belongs to the starting point and isn't put
  // down to a deed.
  EveryCall() {
    standIn.changeRules({{"valentine", "running"}});
    startAs("veteran");
    friend_ = Player(standIn, "novice", "{}", false);
    must($shop().getShop());
    before_ = standIn.state();
    date_ = Clock::date();
  }

  std::vector<Deed> deeds();
  Ref<UserData> user(const QString& id) { return must($userData().getOther(id)); }
  Ref<Message> letter(const QString& type) {
    const Messages inbox = *must($message().getMessages());
    return *std::ranges::find(inbox, type, [](const auto& one) { return one->type; });
  }
  Ref<RoomPhoto> photo() { return must($roomContest().getPhotos(user("yui"))).at(0); }
  Ref<RoomLayout> slot() { return must($deco().getLayouts())->layouts.at(0); }
  int id(const char* name) const { return server.itemId(name); }

  /// Whatever has been done, the game starts with him as he was.
  void begin(const Deed& deed, bool isKnownAgain = true) {
    // First of all, since the round before may have left answers being lost or getSelf failing,
    // and the questions below must be answered.
    standIn.behave();
    // The whole state goes back before server.change() lays the row's own needs over it; the other
    // way round they would be wiped out again.
    standIn.setState(before_);
    Clock::setDate(date_);
    standIn.setDate(date_);
    standIn.changeRules(
        {{"luck", deed.luck}, {"versions", QJsonObject{{"doesCallsOnce", isKnownAgain}}}});
    server.change(deed.with);
    // Only now, when the server has the row's state, is the game started anew; started earlier, it
    // would hold a record from before the change.
    restart();
    must($v2018().init());
    // The rows for the shop take their goods from shop_, so it is fetched anew here, and the
    // listener below exchanges it when the service tells of a change. expectShown() compares this
    // one with the server's.
    shop_ = must($shop().getShop());
    $shop().sigShopItemChanged.add(quorbi.get(), [this](const Ref<Shop>& now) { shop_ = now; });
  }
  /// What the server knows of its players, and what belongs to nobody.
  QJsonObject known() const {
    // Whatever else the state holds isn't compared, so it may differ between a call that was
    // answered at once and one that was asked again.
    const QJsonObject all = standIn.state();
    return {{"players", all["players"]}, {"common", all["common"]}};
  }
  /// What he is told of a failure; nothing when it's done.
  std::string failureOf(const Deed& deed) {
    // withoutValue() makes futures of differing results alike, so that one function serves the
    // whole table. An empty text stands for success, which holds as long as errors have a text.
    auto outcome = wait(deed.make().withoutValue());
    return outcome ? "" : outcome.error().toString().toStdString();
  }
  /// The game's record is as the server would send it.
  template <class T>
  void expectShown(const Ref<T>& ours, const char* question, const char* given = "[]");
  void expectShown();

  Player friend_;
  Ref<Shop> shop_;  // as a screen has it
  QJsonObject before_;
  QDateTime date_;
};

// Building the table makes no call: the rows are functions that run later, when this one has
// returned. That is why picture and talk are captured by value; by reference they would be gone by
// then. Members such as shop_ are reached through this and read when the call is made, after
// begin() has set them.
std::vector<Deed> EveryCall::deeds() {
  auto picture = make<Pixels>(8, 8, 0xFFFF0000);
  auto talk = [](std::function<void(UpdateValues&)> tell) {
    auto update = make<UpdateValues>();
    tell(*update);
    return $userData().talk(update);
  };
  return {
      {"userData eat", [=, this] { return $userData().eat(item<ItemInfoFood>("ドーナツ")); }},
      {"userData eat",
       [] { return $userData().eat(Master::getItemInfoById(0).as<ItemInfoFood>()); },
       "{'hungry': 5}"},
      {"userData bath",
       [] { return $userData().bath(Master::getItemInfoById(7000).as<ItemInfoBath>()); },
       "{'clean': 5}"},
      {"userData bath",
       [=, this] { return $userData().bath(item<ItemInfoBath>("あわあわバブル")); }},
      {"userData stroke", [] { return $userData().stroke(); }},
      {"userData strokeOther", [this] { return $userData().stroke(user("yui")); }},
      {"userData strokeOther", [this] { return $userData().stroke(user("yui")); }, "{}", 100},
      {"userData strokeOther", [this] { return $userData().stroke(user("yui")); },
       "{'strokePower': 0, 'strokePowerEx': 3}", 100},
      {"userData friendPointRecovery", [] { return $userData().friendPointRecovery(); }},
      {"userData freeRecovery", [] { return $userData().freeRecovery(); }},
      {"userData freeTolmi", [] { return $userData().freeTolmi(); }},
      {"userData expandHideBannerExpire", [] { return $userData().expandHideBannerExpire(); }},
      {"userData addBlacklist", [this] { return $userData().addBlacklist(user("ren")); }},
      {"userData removeBlacklist", [this] { return $userData().removeBlacklist(user("ren")); },
       "{'blacklistIds': ['ren']}"},
      {"userData addFavoUser", [this] { return $userData().addFavoUser(user("sora")); }},
      {"userData removeFavoUser", [this] { return $userData().removeFavoUser(user("yui")); }},
      {"userData removeFriend", [this] { return $userData().removeFriend(user("yui")); }},
      {"userData setInviteUserId", [this] { return $userData().setInviteUserId(friend_.id()); }},
      {"userData updateCollabUserId",
       [] { return $userData().updateCollabUserId(Master::getCollabInfoById(2), "1234"); }},
      {"userData updateUserName", [] { return $userData().updateUserName("ゆうき"); }},
      {"userData updatePomulName", [] { return $userData().updatePomulName("もち"); }},
      {"userData updateMessage", [] { return $userData().updateMessage("やあ"); }},
      {"userData updateFriendMessage", [] { return $userData().updateFriendMessage("やあ"); }},
      {"userData updateKiyakuVersion",
       [] { return $userData().updateKiyakuVersion(Master::versions()->kiyakuVersion); },
       "{'kiyakuVersion': 0}"},
      {"userData updateActionRestriction",
       [] { return $userData().updateActionRestriction({.presentMinLevel = 9}); }},
      {"userData updateNotificationConfig",
       [] { return $userData().updateNotificationConfig(player().notificationConfig = {}); },
       "{'notificationConfig': {'workEnd': true}}"},
      {"userData setHidePartyRoom", [] { return $userData().setShowPartyRoom(false); }},
      {"userData setShowValentineRoom", [] { return $userData().setShowValentineRoom(false); }},
      {"userData equip2",
       [this] { return $userData().equip(item<ItemInfoEquipment>("あかいリボン")); }},
      {"userData useFushigi",
       [this] { return $userData().useFushigi(item<ItemInfoFushigi>("シャッフルチケット")); }},
      {"userData useFushigi",
       [this] { return $userData().useFushigi(item<ItemInfoFushigi>("ゲンキウォーター")); },
       "{'items': 'ゲンキウォーター×1', 'fatigue': 0}"},
      {"userData useFushigi",
       [] {
         return $userData().useFushigi(
             Master::getItemInfoById(ItemInfoFushigi::ID_FREE_TRAVEL).as<ItemInfoFushigi>(), true);
       }},
      {"userData useFushigi",
       [] {
         return $userData().useFushigi(
             Master::getItemInfoById(ItemInfoFushigi::ID_PETIT_FRIEND_BADGE).as<ItemInfoFushigi>(),
             true);
       }},
      {"userData addV2018Items", [] { return $userData().addV2018Items(); }},
      {"userData wish", [this] { return $userData().wish(item("はぐるま"), 3); }},
      {"userData wishItems", [this] { return $userData().wishItems({id("はぐるま")}); }},
      {"userData removeWish", [this] { return $userData().removeWish(item("ホットケーキ")); }},
      {"userData removeWishItems",
       [this] { return $userData().removeWishItems({id("ホットケーキ")}); }},
      {"userData talk", [=] { return talk([](UpdateValues& update) { update.exp = 5; }); }},
      {"userData talk", [=] { return talk([](UpdateValues& update) { update.tolmi = 100; }); }},
      {"userData talk", [=] { return talk([](UpdateValues& update) { update.setFlag(50); }); }},
      {"userData talk",
       [=] {
         return talk([](UpdateValues& update) {
           update.noTalk = true;
           update.setFlag(50);
         });
       }},

      {"shop buy", [this] { return $shop().buy(shop_->items[0], true); }},
      {"shop buy", [this] { return $shop().buy(shop_->kmoneyItem); },
       "{'own': {'shop': {'kmoneyItem': {'index': 15, 'itemInfoId': '@たまごサンド', 'num': 1, "
       "'priceTolmi': 0, 'priceKmoney': 10, 'unlockLevel': 0}}}}"},
      {"shop hold", [this] { return $shop().hold(shop_->items[0]); }},
      {"shop refresh", [] { return $shop().refresh(); },
       "{'own': {'shop': {'items': [{'index': 0, 'itemInfoId': 1, 'num': 0, 'priceTolmi': 9}]}}}"},
      {"bottaShop buy",
       [this] {
         return $botta().buy(must($botta().getShop()), BottaShopService::BuyMethod::Kmoney);
       }},
      {"bottaShop buy",
       [this] {
         return $botta().buy(must($botta().getShop()), BottaShopService::BuyMethod::Tolmi);
       }},
      {"bottaShop buy",
       [this] {
         return $botta().buy(must($botta().getShop()), BottaShopService::BuyMethod::AdVideo);
       }},
      {"medalShop buy",
       [this] { return $medalShop().buy(must($medalShop().getMedalShop())->items[0]); }},
      {"vipShop2 buy", [this] { return $vipShop().buy(must($vipShop().getVipShop())->items[0]); }},
      {"slot play", [] { return $slot().play(); }, "{'items': '30002×3'}"},

      {"atelier startMakeItem",
       [] {
         return $atelier().startMakeItem(*Master::getItemInfoById(16001).as<ItemInfoRecipe>());
       }},
      {"atelier shortenMakeItem", [] { return $atelier().shortenMakeItem(); }, Making},
      {"atelier cancelMakeItem", [] { return $atelier().cancelMakeItem(); }, Making},
      {"atelier completeMakeItem", [] { return $atelier().completeMakeItem(); }, Making},
      {"atelier completeMakeItemImmediately",
       [] {
         return $atelier().completeMakeItemImmediately(
             player().makeItem.getImmediatelyCompleteKmoney());
       },
       Making},
      {"atelier discardMaterials", [this] { return $atelier().discardMaterials({id("いと")}); }},
      {"atelier expandMaxMaterialNum", [] { return $atelier().expandMaxMaterialNum(); }},

      {"travel startFreeTravel",
       [] { return $travel().startFreeTravel(*Master::getTravelInfoById(1), {}, {}); },
       "{'enableFreeTravel': true}"},
      {"travel startMileTravel",
       [] { return $travel().startMileTravel(*Master::getTravelInfoById(1), {}, {}); }},
      {"travel startKmoneyTravel",
       [] { return $travel().startKmoneyTravel(*Master::getTravelInfoById(1), {}, {}); }},
      {"travel cancelTravel", [] { return $travel().cancelTravel(); }, Outing},
      {"travel replaceGiftCandidate", [] { return $travel().replaceGiftCandidate(); }, Outing},
      {"travel expandGiftBagSize", [] { return $travel().expandGiftBagSize(); }, Outing},
      {"travel completeTravel",
       [this] {
         // Outing has a bag of size 1 and three candidates: one goes into the list, the other two
         // are handed over singly.
         return $travel().completeTravel({id("かいがら")}, id("どんぐり"), id("さとう"));
       },
       Outing},

      {"work startWork2", [] { return $work().startWork(*Master::getWorkInfoById(1)); }},
      {"work startPetitCoopWork",
       [this] { return $work().startPetitCoopWork(*Master::getWorkInfoById(1), user("yui")); },
       "{'enablePetitFriendBadge': true}"},
      {"work startCoopWork2",
       [this] {
         return $work().startCoopWork(*Master::getWorkInfoById(1), user("yui"), user("sora"));
       },
       "{'friendBadgeExpire': '+1h'}"},
      {"work cancelWork", [] { return $work().cancelWork(); }, Job},
      {"work completeWork2", [] { return $work().completeWork(); }, Job},
      {"work getRewardTolmi", [] { return $work().getRewardTolmi("x"); },
       "{'work': {'workInfoId': 0, 'rewardTolmiBase': 600, 'rewardTolmiRate': 150}}"},

      {"museum donate", [this] { return $museum().donate({id("いと")}); }},
      {"museum receiveBonus", [] { return $museum().receiveBonus(); },
       "{'museumDonations': [{'itemInfoId': '@いと', 'num': 7, 'receivedBonus': [], 'decoPlaceNum': 0}]}"},

      {"message open3", [this] { return $message().open(letter(Message::TYPE_PRESENT)); }},
      {"message sendPresent",
       [this] { return $message().sendPresent(user("yui"), item("おにぎり"), 1); }},
      {"message sendMessage", [this] { return $message().sendMessage(user("yui"), "やあ"); }},
      {"message sendMessage",
       [this] { return $message().sendMessage(user("yui"), {}, Master::getStampInfoById(1)); }},
      {"message sendStamp",
       [this] {
         return $message().sendStamp(must($message().getSentMessages())[0],
                                     Master::getStampInfoById(1));
       }},
      {"message readStamps",
       [this] { return $message().readStamps(must($message().getStampMessages())); }},
      {"message sendFriendRequest2", [this] { return $message().sendFriendRequest(user("ren")); }},
      {"message acceptFriendRequest",
       [this] { return $message().acceptFriendRequest(letter(Message::TYPE_FRIEND_REQUEST)); }},
      {"message rejectFriendRequest",
       [this] { return $message().rejectFriendRequest(letter(Message::TYPE_FRIEND_REQUEST)); }},
      {"message updateAgreeMonitoring", [] { return $message().updateAgreeMonitoring(false); }},

      {"deco updateLayout", [] { return $deco().updateLayout({}); }},
      {"deco uploadLayout",
       [=] { return $deco().uploadLayout(2, "もり", player().equipments, {}, *picture); }},
      {"deco updateLayoutName", [this] { return $deco().updateLayoutName(slot(), "もり"); }},
      {"deco deleteLayout", [] { return $deco().deleteLayout(make<RoomLayout>()); }},

      {"roomContest likePhotos", [this] { return $roomContest().likePhotos({photo()}, true); }},
      {"roomContest likePhotos", [this] { return $roomContest().likePhotos({photo()}, false); }},
      {"roomPhoto POST", [=] { return $roomContest().uploadPhoto(make<RoomPhoto>(), *picture); }},
      {"roomContest deletePhoto",
       [] {
         // Made by hand and known by its key alone: 'k' is the key of the photo that this row puts
         // among the common ones under his own id.
         auto photo = make<RoomPhoto>();
         photo->keyString = "k";
         return $roomContest().deletePhoto(photo);
       },
       "{'common': {'photos': [{'key': 'k', 'contestId': 20240, 'userId': '@me', 'title': '', 'date': "
       "'-1h', 'upload': 'u', 'equipments': {}, 'decoLayout': {}}]}}"},

      {"recruit recruit", [] { return $recruit().recruit(15, 7, 1, "やあ"); }},
      {"recruit delete",
       [this] {
         // Something must be there to delete. It is made inside the row, as begin() would take
         // away what was made earlier, and only the deleting is disturbed, since drop() gets the
         // name of that call.
         must($recruit().recruit(15, 7, 1, "やあ"));
         return $recruit().deleteRecruit();
       }},

      {"campaign stamp", [] { return $campaign().stamp(Master::getLoginCampaign(2)); }},
      {"giftCode activate", [] { return $giftCode().activate("KOUBOU"); }},
      {"giftCode activate", [] { return $giftCode().activate("POMUL"); }},
      {"giftCode activate", [] { return $giftCode().activate("NADENADE"); }},
      {"reward getVideoReward", [] { return $reward().getVideoReward("x"); }},
      {"fourkoma getBonus",
       [this] {
         must($fourkoma().getFourkoma());
         return $fourkoma().getBonus();
       }},
      {"fourkoma getShareBonus",
       [this] {
         must($fourkoma().getFourkoma());
         return $fourkoma().getShareBonus();
       }},
      {"anniversary updateVote",
       [] {
         auto vote = make<AnniversaryVote>();
         vote->messageToDev = "ありがとう";
         return $anniversary().updateVote(vote);
       }},

      {"party setFlag", [] { return $party().setFlag(6); }},
      {"party stroke",
       [this] {
         PartyEventInfoLocator::setTargetEventInfo(Master::partyManager()->getEventInfoById(0));
         must($party().getData());
         return $party().stroke(1);
       }},
      {"party addFavorite", [] { return $party().addFavorite(1); }},
      {"party removeFavorite", [] { return $party().removeFavorite(1); },
       "{'own': {'party': {'guests': {'1': {'favorite': true}}}}}"},
      {"party equip", [this] { return $party().guestEquip(1, item<ItemInfoEquipment>("こたつ")); }},
      {"party completeTalk", [] { return $party().completeLevelUpTalk(1, 5); },
       "{'own': {'party': {'guests': {'1': {'talkIds': [5]}}}}}"},
      {"party completeWishScript", [] { return $party().completeWishScript(0); }},

      {"valentine2018 setEquipments",
       [] {
         // A copy of the room as it is, with one wall exchanged for that of his own room. The two
         // must differ, or the deed would change nothing and the test would say so.
         Equipments room = $v2018().data()->equipments;
         room.wallId = player().equipments.wallId;
         return $v2018().setEquipments(room);
       },
       "{'items': '2012×1 3269×1'}"},
      {"valentine2018 setDecoLayout", [] { return $v2018().setDecoLayout({}); }},
  };
}

// Asks the server directly, past the services, and reads the answer into the type that the game
// uses, so that the fields of both can be compared one to one.
template <class T>
void EveryCall::expectShown(const Ref<T>& ours, const char* question, const char* given) {
  auto theirs = Json::read<Ref<T>>(server.call(question, given));
  SCOPED_TRACE(question);
  EXPECT_SAME(Json::fields(*ours), Json::fields(*theirs));
}

// Compares his record, the shop, the valentine room and the layouts with the server's answers. A
// lost answer leaves the record behind, so it has to catch up before the first comparison.
void EveryCall::expectShown() {
  if (UserDataService::deeds->missedAnswer) must($userData().catchUp());  // sooner than by itself
  // The game keeps an ended trip while the server no longer tells of it, so it is emptied before
  // the records are compared.
  if (!player().isTraveling()) player().travel = {};  // scripts still ask who came along
  expectShown(UserData::viewer(), "tamvelo/userData getSelf");
  expectShown(shop_, "tamvelo/shop getShop");
  expectShown($v2018().data(), "tamvelo/valentine2018 getData");
  expectShown(must($deco().getLayouts()), "tamvelo/deco getLayouts", "[-1]");
}

constexpr int Parts = 6;  // which are played at the same time
// Range() leaves out its end, so the parameters are 0 to 5. Row 13 is played by parameter 1, which
// takes rows 1, 7, 13 and so on; thus no row is left out or played by two parts, whatever the
// table's length.
INSTANTIATE_TEST_SUITE_P(Part, EveryCall, testing::Range(0, Parts));

// Four rounds from the same starting point: undisturbed, with a server that doesn't know repeated
// calls, with one that does, and with the record out of reach as well. The first round gives the
// state that the other three must end in.
TEST_P(EveryCall, TellsWhatHasHappened) {
  const std::vector<Deed> all = deeds();
  for (size_t i = GetParam(); i < all.size(); i += Parts) {
    const Deed& deed = all[i];
    SCOPED_TRACE(deed.call);
    begin(deed);
    const QJsonObject undone = known();
    EXPECT_EQ(failureOf(deed), "");
    const QJsonObject done = known();
    // Guards the rounds below: if a row changed nothing, done would equal the state without the
    // deed, and they would pass though the call never took effect.
    EXPECT_NE(differences(done, undone), QStringList());
    expectShown();

    // A server that doesn't know calls again gets each once. He hears of a failure, and sees how
    // things stand.
    begin(deed, /*isKnownAgain=*/false);
    standIn.drop(deed.call, 1);
    EXPECT_NE(failureOf(deed), "");
    // The call was carried out though he hears of a failure. Had the game asked again by itself,
    // this server would have done it twice, and the state could differ from done.
    EXPECT_SAME(known(), done);
    expectShown();

    // One that does is asked until it has answered.
    begin(deed);
    // Three answers get lost and the fourth arrives, so the server hears the same call four times
    // and must count it once.
    standIn.drop(deed.call, 3);
    EXPECT_EQ(failureOf(deed), "");
    EXPECT_SAME(known(), done);
    expectShown();

    // Nor can the record be had at first, and so he tries again.
    begin(deed);
    // Without a number the loss lasts until behave(). As getSelf fails too, neither the answer nor
    // the record can tell him whether it was done.
    standIn.drop(deed.call);
    standIn.fail(500, "getSelf");
    // Either end is allowed here. If he hears of a failure, his second try, with the line good
    // again, has to be taken for the first one: it succeeds, and the state is still that of one
    // deed.
    const bool isKnown = failureOf(deed).empty();
    standIn.behave();
    if (!isKnown) EXPECT_EQ(failureOf(deed), "");
    EXPECT_SAME(known(), done);
    expectShown();
  }
}

/// His other device has done the same, and this one doesn't know yet.
TEST_P(EveryCall, KnowsHowThingsStandOnceItWasRefused) {
  const std::vector<Deed> all = deeds();
  for (size_t i = GetParam(); i < all.size(); i += Parts) {
    const Deed& deed = all[i];
    // The letter that they name comes from the server, where it is open by now.
    static const QRegularExpression opens("message (open|accept|reject|read)");
    if (QString(deed.call).contains(opens)) continue;
    SCOPED_TRACE(deed.call);
    begin(deed);
    EXPECT_EQ(failureOf(deed), "");
    const QJsonObject done = known();
    begin(deed);
    QJsonObject now = standIn.state();
    // Only the parts that known() returns are carried over, and the rest stays as begin() left it.
    // So the server has the outcome while the game still holds the record from before.
    for (const QString& part : done.keys()) now[part] = done[part];
    standIn.setState(now);
    // Some deeds can be done twice in a row, and then there is nothing to check. A refusal,
    // though, means that the game's idea was out of date, so by then it must have caught up.
    if (!failureOf(deed).empty()) expectShown();
  }
}

/// What the services call, but for mere questions.
std::set<QString> callsThatChange() {
  // The first finds the service's name, the second takes out line comments and names handed to
  // helpers such as ask or share, and the third finds a quoted word between a bracket or comma and
  // a comma or bracket. In a service named shop, the text ("buy", gives shop buy. The closing
  // comma belongs to the match, so of two quoted words in a row just the first is taken.
  static const QRegularExpression service(R"~(QString name\(\) const override \{ return "(\w+)")~"),
      question(R"~(//.*|\b(ask|callLight|fetchInto|run|toString|share)\b[^;"]*"\w+")~"),
      call(R"~([(,]\s*"([a-z]\w+)"\s*[,)])~");
  std::set<QString> calls;
  QDirIterator walk(Assets::path("art") + "/../../src/service", {"*.h"}, QDir::Files,
                    QDirIterator::Subdirectories);
  while (walk.hasNext()) {
    QString header = walk.next(), text;
    // Cutting one letter off ShopService.h leaves the dot in place, and the name becomes
    // ShopService.cpp. A header without such a file is read alone.
    for (const QString& name : {header, header.chopped(1) + "cpp"}) {
      QFile file(name);
      if (file.open(QIODevice::ReadOnly)) text += file.readAll();
    }
    const QString name = service.match(text).captured(1);
    // The first two need no login, cheats are for development, and payments have their own tests.
    if (QStringList{"", "date", "master", "debug", "purchase3"}.contains(name)) continue;
    // Before the calls are looked for, or names that are merely asked would need a row as well.
    text.remove(question);
    for (auto at = call.globalMatch(text); at.hasNext();)
      calls.insert((name + " " + at.next().captured(1)).toLower());
  }
  return calls;
}

// A suite of its own for a test that runs once and not for each part; it mustn't ask GetParam(),
// which has no value here.
struct EachService : EveryCall {};

// Checks both ways: a row whose call isn't in the sources fails, and a call without a row is left
// over at the end.
TEST_F(EachService, HasALineHereForWhatItChanges) {
  const std::set<QString> all = callsThatChange();
  std::set<QString> calls = all;
  for (const Deed& deed : deeds()) {
    // A misspelt name would match no call in drop(), and the rounds with lost answers would
    // disturb nothing.
    EXPECT_TRUE(all.contains(QString(deed.call).toLower())) << deed.call;
    calls.erase(QString(deed.call).toLower());
  }
  // Parties are no longer held, no screen shows what is said about a photo, and the museum's hall
  // tells of a story three times by itself.
  for (const char* other :
       {"party addtutorialitem", "party cleaning", "party completeparty", "party expandgiftbagsize",
        "party present", "roomcontest addcomment", "roomcontest deletecomment",
        "roomcontest reportphoto", "museum viewmuseumscript"}) {
    calls.erase(other);
  }
  for (const QString& call : calls) ADD_FAILURE() << call;
}

}  // namespace
