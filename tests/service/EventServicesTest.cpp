/*
 * Tries the services for events and extras, from login stamps, gift codes and votes to the comic,
 * the Valentine and party events and analytics, against a test server. A test begins with playAs,
 * may change the server's rules or its clock, and then compares what the services return with the
 * player's record or with the server's own data. The event tests depend on order: rules have to be
 * set before the game loads them, and party data has to be loaded and an event chosen before
 * guests can be found.
 */
#include "async/OutsidePicture.h"
#include "helper/party/PartyEventUtil.h"
#include "helper/party/PartyHelper.h"
#include "model/guest/PartyManager.h"
#include "model/itemInfo/equipment/ItemInfoEquipment.h"
#include "model/reward/CertInfo.h"
#include "model/shop/Shop.h"
#include "quorbi/model/Errors.h"
#include "service/AnniversaryService.h"
#include "service/CampaignService.h"
#include "service/FourkomaService.h"
#include "service/GiftCodeService.h"
#include "service/PartyService.h"
#include "service/Valentine2018Service.h"
#include "service/analytics/Analytics.h"
#include "service/analytics/AnalyticsSink.h"
#include "service/analytics/AppsFlyerUtil.h"
#include "support/ServedTest.h"

namespace {

struct EventServicesTest : ServedTest {};

TEST_F(EventServicesTest, BonusesReachTheRecord) {
  playAs("veteran");
  Ref<LoginCampaign> daily = Master::getLoginCampaign(2);
  EXPECT_EQ(must($campaign().stamp(daily))->tolmi.add, 0);  // it comes by mail
  // The same day's stamp is refused, and the refusal leaves the count of days at 1.
  EXPECT_EQ(codeOf($campaign().stamp(daily)), Errors::ALREADY_STAMPED);
  EXPECT_EQ(player().getOrNullLoginStamp(*daily)->days, 1);
  EXPECT_FALSE(player().getOrNullLoginStamp(*daily)->firstLogin());

  constexpr int Japan = 9 * 3600;
  const QDate tomorrow = Clock::date().toOffsetFromUtc(Japan).date().addDays(1);
  // Two seconds before midnight in Japan. The server's clock is set to match, and its answer takes
  // five seconds, so the stamp is of a day that is already over when it arrives. The new day must
  // count as not yet stamped.
  Clock::setDate(QDateTime(tomorrow, QTime(23, 59, 58), Qt::OffsetFromUTC, Japan));
  standIn.setDate(Clock::date());
  standIn.slow(5, "stamp");
  must($campaign().stamp(daily));
  EXPECT_TRUE(player().getOrNullLoginStamp(*daily)->firstLogin()) << "a new day has begun";
  standIn.behave();

  Ref<CollabStatus> status = must($campaign().getCollabStatus(Master::getCollabInfoById(2)));
  EXPECT_TRUE(status->status.get(0));
  EXPECT_FALSE(status->status.get(1) || status->selfRewarded.get(0));

  must($giftCode().activate("pomul"));
  EXPECT_EQ(player().tolmi, me.number("tolmi"));

  auto vote = make<AnniversaryVote>();
  vote->favoriteItems = {3};
  vote->messageToDev = "ありがとう";
  must($anniversary().updateVote(vote));
  EXPECT_EQ(must($anniversary().getVote())->favoriteItems, vote->favoriteItems);
}

TEST_F(EventServicesTest, TheComicPaysForTheStripThatWasRead) {
  playAs("veteran");
  Ref<Fourkoma> old = must($fourkoma().getFourkoma(QDate(2025, 3, 5).startOfDay()));
  EXPECT_TRUE(old->webUrl().endsWith("/cgi-bin/4koma/view_log.cgi?y=2025&m=3&d=5"));
  EXPECT_TRUE(must(Futures::loadString(old->webUrl())).contains(old->title));
  // Looking at an old strip earns nothing.
  EXPECT_FALSE(wait($fourkoma().getBonus()));

  Ref<Fourkoma> strip = must($fourkoma().getFourkoma());
  EXPECT_EQ(must(OutsidePicture::load(strip->urls()[3]))->width(), 296);
  standIn.talkNonsense("get_fourkoma");
  EXPECT_FALSE(wait($fourkoma().getFourkoma()));
  // The date is written as year, month and day in one number, here 2025 * 10000 + 6 * 100 + 11.
  // The unreadable answer didn't replace the strip read before it, so the bonus below can still be
  // claimed.
  EXPECT_EQ($fourkoma().currentViewDate(), 20250611);
  must($fourkoma().getBonus());
  EXPECT_TRUE(player().isReceivedFourkomaBonus());

  // Dots, slash and question mark are all escaped, so the name stays a single part of the path and
  // can neither climb out of it nor start a query.
  strip->s3ItemName = "../a?b";
  EXPECT_TRUE(strip->urls()[0].endsWith("/%2E%2E%2Fa%3Fb/pc/1.gif"));
}

TEST_F(EventServicesTest, AValentineEventThatTheServerHasDroppedIsOverUntilTheNextStart) {
  playAs("veteran");
  standIn.fail(503, "getEventPeriod");
  EXPECT_FALSE(wait($v2018().init()));
  standIn.behave();
  standIn.changeRules({{"valentine", "failing"}});
  EXPECT_FALSE(must($v2018().init()));
  standIn.changeRules({{"valentine", "running"}});
  EXPECT_TRUE(must($v2018().getEventPeriod()));
  // The period can be had from the server again, but that alone doesn't bring the event back: the
  // last init() found it over, and just another init() loads its data.
  EXPECT_FALSE($v2018().isDuring() || $v2018().data());
  EXPECT_TRUE(must($v2018().init()));
  EXPECT_EQ($v2018().data()->level, 3);
}

TEST_F(EventServicesTest, TheValentineRoomDecidesWhoComes) {
  standIn.changeRules({{"valentine", "running"}});
  must($master().syncMaster());
  playAs("veteran", "{'items': 'マカロン(赤)×1 マカロン(黄)×1 マカロン(青)×1'}");
  standIn.fail(503, "valentine2018 getData");
  EXPECT_FALSE(wait($v2018().init()));
  // The period is known although the data failed to load, so the event counts as running, and the
  // outing falls back to its three ordinary gifts. With the data there are four.
  EXPECT_TRUE($v2018().isDuring());
  Ref<TravelInfo> party = Master::getTravelInfoById(TravelInfo::ID_V2018_TRAVEL);
  EXPECT_EQ(party->calcGiftRate().size(), 3u) << "the place's own, while the level isn't known";
  standIn.behave();
  EXPECT_TRUE(must($v2018().init()));
  EXPECT_EQ(party->calcGiftRate().size(), 4u);

  must($userData().addV2018Items());
  auto data = [] { return $v2018().data(); };
  DecoLayout layout;
  for (int id : {13000, 13001, 13002}) layout.smallObjPlacements.push_back({id, 100, 200});
  must($v2018().setEquipments(data()->equipments, layout));
  EXPECT_EQ(data()->decoLayout.getPlacedTotalNum(), 3);
  // A second piece of 13000, of which there is just one. The refusal must leave the three placed
  // before untouched, in the game as well as on the server.
  layout.smallObjPlacements.push_back({13000, 10, 200});
  EXPECT_EQ(codeOf($v2018().setDecoLayout(layout)), Errors::NO_ITEM);
  EXPECT_EQ(data()->decoLayout.getPlacedTotalNum(), 3);
  EXPECT_EQ(must($v2018().getOtherData(me.id()))->decoLayout.getPlacedTotalNum(), 3);

  // With the highest roll the server draws the last of those whom the game thinks possible.
  standIn.changeRules({{"luck", 100}});
  auto status = $v2018().calcRoomStatus(data()->equipments, data()->decoLayout);
  EXPECT_EQ(status->valentinePoint(), 74);
  // Calls the server directly and not through the game's service, so nothing here updates the
  // game. That is why the changes are applied by hand further down.
  const QJsonValue travel = me.call("tamvelo/travel startMileTravel", "[21, null, null]")[0];
  int guestId = travel["v2018GuestId"].toInt();
  // Game and server have to list the possible guests alike, in the same order, or the highest roll
  // would bring someone else.
  EXPECT_EQ(guestId, status->guestWeights.back().guest->id);
  driver.skip(3601);
  QString gift = QString::number(travel["giftCandidates"][0].toInt());
  auto changes = Json::read<Ref<ChangeValues>>(
      me.call("tamvelo/travel completeTravel", QString("[[%1], %1, %1]").arg(gift)));
  data()->applyChangeValues(*changes);
  EXPECT_EQ(data()->lastTravelResult->guestId, guestId);
  // Compared as JSON, so each written field of the game's copy has to match the server's after the
  // changes.
  EXPECT_EQ(Json::write($v2018().data()), Json::write(must($v2018().getOtherData(me.id()))));

  // Text that can't be read must cost only the result of the outing; the experience from the same
  // changes still counts.
  changes->additional = "{broken";
  changes->v2018Exp = {0, 7, 7};
  data()->applyChangeValues(*changes);
  EXPECT_FALSE(data()->lastTravelResult);
  EXPECT_EQ(data()->exp, 7);
}

TEST_F(EventServicesTest, AGuestWhoNeverCameIsFurthestFromHisCertificate) {
  playAs("veteran");
  must(PartyHelper::loadPartyDataIfNeed());
  Ref<PartyEventInfo> event = Master::partyManager()->getEventInfoById(0);
  PartyEventInfoLocator::setTargetEventInfo(event);
  event->certIds = {1, 2};
  // Neither certificate is earned yet, and both ask for level 20, the first with guest 3, who
  // hasn't come, the second with guest 1. The one with the guest who is already there is nearer,
  // so it is recommended.
  for (auto [id, guestId] : {std::pair(1, 3), {2, 1}}) {
    UserData::viewer()->certs.set(id, false);
    Master::getCertInfoById(id)->achieveCondition = ValueMap{
        {"type", "ConditionMaxGuestLevel"}, {"eventId", 0}, {"guestId", guestId}, {"level", 20}};
  }
  EXPECT_EQ(PartyEventUtil::getNextReccomendCert()->id, 2);
}

TEST_F(EventServicesTest, APastPartyEventKnowsItsGuests) {
  playAs("veteran", "{'own': {'party': {'guests': {'1': {'talkIds': [-1, 5, -2, 5]}}}}}");
  EXPECT_EQ(PartyHelper::currentPartyLevel(), 1);
  must(PartyHelper::loadPartyDataIfNeed());
  // The second load finds the data present and asks the server nothing.
  must(PartyHelper::loadPartyDataIfNeed());
  EXPECT_EQ(standIn.seen("tamvelo/party getData"), 1);
  // The data is there, but no event has been chosen yet, so no guest is found. The same questions
  // give different answers after lookAt.
  EXPECT_FALSE($party().getGuestById(0));
  EXPECT_EQ(PartyEventUtil::foundGuestNum(), 0);
  EXPECT_TRUE(item("シャンデリア")->getValidParams().empty());

  auto lookAt = [](int id) {
    PartyEventInfoLocator::setTargetEventInfo(Master::partyManager()->getEventInfoById(id));
  };
  lookAt(1);
  EXPECT_EQ(PartyEventUtil::foundGuestNum(), 2);
  lookAt(0);
  EXPECT_EQ(PartyEventUtil::foundGuestNum(), 3);
  EXPECT_EQ(PartyHelper::currentPartyLevel(), 4);
  EXPECT_EQ(PartyHelper::getParamCount(*item("シャンデリア")), 1);
  EXPECT_EQ(PartyEventUtil::getNeedEventLevelForUseItem(*item("森のかべ")), 3);
  EXPECT_FALSE(PartyEventUtil::getEventItems().empty());
  Ref<Guest> unmet = $party().getGuestById(3);
  // A guest who hasn't come gets default values, and asking again gives the same object, so
  // changes to it aren't lost.
  EXPECT_EQ(std::tuple(unmet->level, unmet->clean, unmet->wishId), std::tuple(0, 30, -1));
  EXPECT_EQ($party().getGuestById(3), unmet);

  Ref<Guest> bear = $party().getGuestById(1);
  EXPECT_EQ(bear->currentWish()->name, "あまいものが食べたい");
  // The negative entries aren't scripts and are left out, which gives 5 and 5. Completing script 5
  // removes just the first of them and keeps the order of the rest: -1, -2, 5.
  EXPECT_EQ($party().getLevelUpTalkScripts(1), (std::vector{5, 5}));
  must($party().completeLevelUpTalk(1, 5));
  EXPECT_EQ(bear->talkIds, (std::vector{-1, -2, 5}));
  must($party().guestEquip(1, item("こたつ").as<ItemInfoEquipment>()));
  EXPECT_EQ(bear->equipments->tableId, 5006);
  EXPECT_FALSE(must($party().stroke(1))->guests.at(0)->isStrokeable());
  // The first stroke has started a waiting time, and a second one within it is refused.
  EXPECT_EQ(codeOf($party().stroke(1)), Errors::STROKE_INTERVAL_ERROR);
}

TEST_F(EventServicesTest, AnalyticsTellsOnlyWhatCounts) {
  Analytics::init();
  // The sink is static and outlasts a test, so it is emptied before anything is counted.
  AnalyticsSink::clear();
  playAs("veteran", "{'hideAdExpire': '+1d'}");
  Analytics::logLevelup(0);
  Analytics::logBuyKmoneyItem(*make<ShopItem>());
  Analytics::logGetKmoney(30, "");
  Analytics::logAdReward("HIDE_BANNER");
  AppsFlyerUtil::init("secret", {});
  const auto& events = AnalyticsSink::events();
  // Five calls leave only four events, so the indices below don't follow the calls one by one.
  // ASSERT stops here if the number is wrong, before an index runs past the end.
  ASSERT_EQ(events.size(), 4u);
  EXPECT_EQ(events[0].parameters.at("level"), "40");
  EXPECT_FALSE(events[1].parameters.contains("reason"));
  EXPECT_EQ(events[2].parameters.at("reward"), "_HIDE_BANNER");
  EXPECT_EQ(events[3].parameters, (ValueMap{{"user_id", me.id()}}));
}

}  // namespace
