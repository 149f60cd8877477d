/*
 * Walks through choosing clothes, members and room items for a party, and shows the score and
 * result displays on their own. Each journey calls begin, which signs in, makes the garden party
 * the target event and waits for the party data. Scenes write their choices into a shared
 * ChoicedPartyMember that the tests read back, while displays without a scene of their own are put
 * on a BlankPartyPage. Tasks run while the test goes on: watch turns the end of one into a flag,
 * and until or finish lets the app run until it is set.
 */
#include "helper/party/PartyHelper.h"
#include "model/Master.h"
#include "model/PerRun.h"
#include "model/guest/PartyEventInfoLocator.h"
#include "model/guest/PartyManager.h"
#include "platform/ads/PracticeAds.h"
#include "platform/base/App.h"
#include "scenes/deco/DecoLayoutRoomContainer.h"
#include "scenes/home/MyRoomScene.h"
#include "scenes/party/items/SelectPartyRoomDecoItemScene.h"
#include "scenes/party/items/SelectPartyRoomItemScene.h"
#include "scenes/party/play/GuestLevelGuage.h"
#include "scenes/party/result/GetPartyRewardWindowTask.h"
#include "scenes/party/result/SatisfiedScoreWin.h"
#include "scenes/party/result/ShowAddPartyExpTask.h"
#include "scenes/party/result/ShowClearImageTask.h"
#include "scenes/party/score/ConditionDisplayCreator.h"
#include "scenes/party/score/PartyRoomScoreMiniPanel.h"
#include "scenes/party/score/PartyRoomScorePanel.h"
#include "scenes/party/score/ScoreDisplayCreator.h"
#include "scenes/party/start/AdVideoPartyTask.h"
#include "scenes/party/start/ChoicePartyClothesScene.h"
#include "scenes/party/start/ChoicePartyMemberScene.h"
#include "scenes/party/start/FreePartyMiniKurage.h"
#include "scenes/party/start/SelectPartyMemberScene.h"
#include "scenes/party/start/ShowStartPartyDisplayTask.h"
#include "service/social/NoFriendMemberHelper.h"
#include "support/Detour.h"
#include "support/Journey.h"
#include "ui/item/ItemIconButton.h"
#include "zel/core/Director.h"
#include "zel/display/Layouter.h"

namespace {

Ref<PartyEventInfo> lookAtGardenParty() {
  Ref<PartyEventInfo> event = Master::partyManager()->getEventInfoById(0);
  // The target is global state that outlasts this call, so a test that needs no target has to
  // clear it itself.
  PartyEventInfoLocator::setTargetEventInfo(event);
  return event;
}

const Detour toPartyClothes("party clothes", [] {
  lookAtGardenParty();
  Director::pushScene(classOf<ChoicePartyClothesScene>(), make<ChoicedPartyMember>());
});

/// For what the party room would show.
class BlankPartyPage : public Scene {
  void initialize() override { addChild(Art::make("common.svg#page")); }
  bool globalTabVisibleOnNarrowScreen() const override { return false; }
};

/// The veteran is at level 4 of the garden party: all but "キュート" is his.
struct PartyChoiceJourney : Journey {
  void begin(const Start& start = {}) {
    startAs("veteran", start);
    event = lookAtGardenParty();
    // The test body must not run before the party data is there, as it is used without further
    // waiting.
    finish(PartyHelper::loadPartyDataIfNeed());
  }

  void finish(const AnyFuture& step, Seconds most = Patience) {
    // Returns as soon as the step ends and waits no longer than most, so a short limit also checks
    // that a step ends quickly.
    auto isOver = watch(step);
    until([&] { return *isOver; }, most);
  }
  static std::shared_ptr<bool> watch(const AnyFuture& step) {
    // The flag is shared with the callback, which may still fire after the caller has given up
    // waiting and returned.
    auto isOver = std::make_shared<bool>();
    step.then(app(), [isOver] { *isOver = true; });
    return isOver;
  }

  static Ref<ItemIconButton> cell(const QString& name) {
    // The running scene has to be an item selection. Cells without an item are passed over, and a
    // missing name gives null, so a test can also check that something is not offered.
    for (const auto& one : Director::runningScene().as<SelectItemBaseScene>()->buttons()) {
      if (one->itemInfo() && one->itemInfo()->name == name) return one;
    }
    return nullptr;
  }

  Ref<PartyEventInfo> event;
};

}  // namespace

TEST_F(PartyChoiceJourney, ChoosesClothesAndMembersButCannotStart) {
  begin();
  auto choice = make<ChoicedPartyMember>();
  push(make<ChoicePartyClothesScene>(), choice);
  see("どんぐりぼうし");
  picture("clothes");

  tap("selectClothes");
  tap("btnSort");
  // The veteran is at level 4, one short of what this sort order asks for, so its button must not
  // react.
  see("レベル5で使用可能");
  EXPECT_FALSE(canTap("btn5"));
  picture("sorts");
  tap("btn3");
  see("ナチュラルが高い");
  tap(cell("ペンギンスーツ"));
  see("『キュート』は\nガーデンレベル\n5以上で配置可能");
  EXPECT_FALSE(canTap("btnChange"));
  picture("locked clothes");
  tap(cell("あかいリボン"));
  tap("btnChange");
  reach<ChoicePartyClothesScene>();
  EXPECT_EQ(choice->selfClothes->name, "あかいリボン");

  tap("btnNext");
  // The members arrive some time after the scene opens, so their levels cannot be read before the
  // second one is set.
  until([&] { return choice->users[1] != nullptr; });
  for (const auto& user : choice->users) EXPECT_GE(user->level, 15);
  // His own 8, and 8 / 3 for each member.
  EXPECT_EQ(textOf("tags").simplified(), "シンプル 12");
  picture("members");

  // Kept apart from choice, whose entries change, to check that a refused candidate leaves the
  // second member in place.
  Ref<UserData> first = choice->users[0], second = choice->users[1];
  tap("userSelect2");
  see("2人めのパーティー協力者を選んでください");
  picture("candidates");
  // Members who already have a place must not be offered for another one.
  EXPECT_FALSE(shows(first->userName) || shows(second->userName) || shows("てきぽむる"));
  tap("ひなた");
  see("選択したユーザーは、まだパーティーができません。");
  tap("OK");
  EXPECT_EQ(choice->users[1], second);
  tap("btnClose");

  // Whoever was drawn is on offer again.
  choice->users[1] = nullptr;
  choice->users[0] = nullptr;
  tap("userSelect1");
  tap("つむぎ");
  reach<ChoicePartyMemberScene>();
  EXPECT_TRUE(textOf("userSelect1").contains("つむぎ"));

  // Completing the choice brings a notice instead of a party, and the scene stays open until it is
  // closed.
  tap("btnComplete");
  see("party機能は削除されました");
  picture("no start");
  tap("OK");
  tap("closeBtn");
  reach<MyRoomScene>();

  push(make<ChoicePartyClothesScene>(), choice);
  tap("btnHelp");
  pass(1s);
  picture("help");
}

TEST_F(PartyChoiceJourney, AFreePartyWithoutCandidatesHasHelpers) {
  begin();
  auto page = push<BlankPartyPage>();
  $(make<FreePartyMiniKurage>(0, 0)).pos(620, 106).addTo(page);
  picture("jellyfish");
  Value answer;
  make<AdVideoPartyTask>(page.get())->start().then(app(), [&](const Value& v) { answer = v; });
  picture("free party");
  tap("btnWatch");
  EXPECT_TRUE(bool(answer));

  auto choice = make<ChoicedPartyMember>();
  choice->isFreeParty = true;
  push(make<ChoicePartyClothesScene>(), choice);
  // begin has already loaded the party data. A new run has to come first, so that the members are
  // requested again and meet the failure set next.
  beginNextRun();
  standIn.fail(500, "tamvelo/");
  tap("btnNext");
  see("の取得に失敗しました。");
  tap("OK");
  // When no candidates can be fetched, helpers take the places and the choice can go on.
  EXPECT_TRUE(textOf("userSelect2").contains("お助けぽむる"));
  // Asking for candidates by hand fails as well, but after the message the selection still opens.
  tap("userSelect1");
  see("おでかけ同行者の候補の取得に失敗しました。");
  tap("OK");
  reach<SelectPartyMemberScene>();
  tap("btnClose");
  standIn.behave();
  // Makes up for the load that failed, now that requests are answered again.
  finish(PartyHelper::loadPartyDataIfNeed());

  PracticeAds::setOutcome(PracticeAds::Outcome::Reward);
  // A free party offers btnWatchAd in place of btnComplete. The outcome of the ad is set
  // beforehand, because the tap starts it.
  EXPECT_FALSE(shows("btnComplete"));
  tap("btnWatchAd");
  see("party機能は削除されました");
  tap("OK");
  settle();
  // One ad is enough: the button must not take a second tap.
  EXPECT_FALSE(canTap("btnWatchAd"));

  make<ShowStartPartyDisplayTask>(Director::runningScene().get(), event->names[1], nullptr)
      ->start();
  see("第4回\nほしをかぞえる会");
  EXPECT_FALSE(shows("textNew"));
  glimpse("announcement");
}

TEST_F(PartyChoiceJourney, OffersWhatCountsAndShowsScores) {
  begin(
      {.with =
           "{'items': 'まどの外はゆき×1 てんもん台のかべ×1 雪うさぎ×1 流れぼしのかけら×2 だるま×1'}"});
  push<SelectPartyRoomItemScene>(Equipments());
  EXPECT_FALSE(shows("tabClothes"));
  // Locked and allowed items are both listed; the notice about the level tells them apart and has
  // to vanish when an allowed one is tapped.
  tap(cell("まどの外はゆき"));
  see("5以上で配置可能");
  picture("locked wall");
  tap(cell("てんもん台のかべ"));
  seeNo("以上で配置可能");
  tap("btnChange");
  reach<MyRoomScene>();

  // An empty Ref stands for no room behind the selection, and the placed count reads against a
  // limit of 0.
  push<SelectPartyRoomDecoItemScene>(Ref<DecoLayoutRoomContainer>());
  see("/ 0個");
  EXPECT_EQ(cell("流れぼしのかけら")->index, 0);
  // だるま is among the items given at the start, so its absence shows that it was filtered out and
  // not that it is missing from stock.
  EXPECT_FALSE(cell("だるま"));
  tap(cell("雪うさぎ"));
  see("5以上で配置可能");
  picture("locked decoration");
  tap("closeBtn");
  reach<MyRoomScene>();

  auto status = make<GuestRoomStatus>();
  // 和風 is higher than キュート and クール, so if the panels listed it, it would stand before them.
  status->paramValues = {{"ブリリアント", 128}, {"クール", 12}, {"キュート", 40}, {"和風", 99}};
  auto page = push<BlankPartyPage>();
  auto panel = $(make<PartyRoomScorePanel>()).pos(300, 100).addTo(page);
  auto mini = $(make<PartyRoomScoreMiniPanel>()).pos(8, 100).addTo(page);
  EXPECT_EQ(textOf(beside("labelMainParameter", "tfScore")), "0");
  // The small panel starts at its lesser height and grows by 80 when it is refreshed with scores.
  EXPECT_NEAR(mini->height(), 144, 1);
  panel->refresh(status);
  mini->refresh(status);
  EXPECT_NEAR(mini->height(), 224, 1);
  // Scores run from high to low, and rows without a value are filled with dashes.
  EXPECT_TRUE(textOf(panel).simplified().endsWith("キュート 40 クール 12 − − − −"))
      << textOf(panel).toStdString();
  picture("score panels");
  tap("btnDetail");
  see("btnPlacedItem");
  EXPECT_FALSE(shows("和風"));
  picture("score detail");
  tap("btnPlacedItem");
  see("パーティールームのアイテム");

  page = push<BlankPartyPage>();
  const PartyEventNameInfo& name = *event->names[1];
  auto needs =
      $(ConditionDisplayCreator::createConditionDisplay(name.condition)).pos(40, 200).addTo(page);
  auto points = $(ScoreDisplayCreator::createScoreDisplay(name.score)).pos(540, 200).addTo(page);
  // Covers a minimum, a range, a number of items with a tag and one particular item, each worded
  // in its own way.
  EXPECT_EQ(
      textOf(needs).simplified(),
      "・ブリリアントが50以上 ・ が20〜80 クール ・[ほし]アイテムが3個以上 ・ ほしのモビール");
  // One guest's name is masked while the points stay visible, and the entry for the remaining
  // guests comes last.
  EXPECT_EQ(textOf(points).simplified(), "ねこさん +30 くまさん +20 ？？？？？ +20 それ以外 +10");
  picture("tables of a name");
}

TEST_F(PartyChoiceJourney, CountsUpAndShowsResults) {
  begin();
  auto page = push<BlankPartyPage>();
  Ref<Guest> cat = PartyHelper::currentEventData()->getGuestById(0);
  // Starts at level 9, with 5 points to go to level 10. Of the 50 counted up below just those 5
  // fit under the top level, so the gain must read +5.
  auto gauge = $(make<GuestLevelGuage>(9, 5, 10, cat)).pos(400, 300).addTo(page);
  std::vector<int> levels;
  gauge->sigLevelup.add(app(), [&](int level) { levels.push_back(level); });
  auto counted = watch(gauge->countup(50));
  // Stops between two moments: sigLevelup has fired with 10 while the label still reads 9.
  pass(2.9s);
  EXPECT_EQ(levels, std::vector{10});
  EXPECT_EQ(textOf("ctfLevel"), "9");
  glimpse("level up");
  until([&] { return *counted; }, 1s);
  see("MAX");
  EXPECT_EQ(see<BitmapFontTextField>("gain")->text(), "+5");
  glimpse("top level");
  gauge->removeFromParent();

  auto visitor = make<PartyGuest>();
  // The three scores are set by hand and have to agree: 20 + 31 = 51.
  visitor->baseScore = 20, visitor->themePointScore = 31, visitor->satisfiedScore = 51;
  auto closed = watch(SatisfiedScoreWin::show("ほしをかぞえる会", visitor));
  EXPECT_EQ(textOf("tfSum"), "51点");
  picture("satisfaction");
  tapAt({60, 60});
  until([&] { return *closed; });

  auto item = [](int id) { return UserData::viewer()->getOrCreateItem(id); };
  closed = watch(make<GetPartyRewardWindowTask>(page.get(), std::vector{item(1001), item(1002)},
                                                std::vector{item(1005), item(1010)},
                                                std::array<QString, 2>{"ゆい", "お助けぽむる"})
                     ->start());
  picture("presents");
  tapAt({60, 60});
  until([&] { return *closed; });

  auto change = make<ChangeValues>();
  // The values have to agree as well: 20 + 70 = 90.
  change->partyEventExp = {.prev = 20, .current = 90, .add = 70};
  cat->lastPartyEventExp = 35;
  const std::vector guests{cat, cat, cat};
  const std::vector grades{5, 1, 0};
  // Outside an event the task has nothing to show and must end almost at once, hence the limit of
  // 0.1 seconds.
  finish(make<ShowAddPartyExpTask>(page.get(), change, guests, grades)->start(), 0.1s);
  struct DuringEvent : ShowAddPartyExpTask {
    using ShowAddPartyExpTask::ShowAddPartyExpTask;
    // Forces the display, so that the test does not depend on whether an event is running.
    bool isDue() const override { return true; }
  };
  closed = watch(make<DuringEvent>(page.get(), change, guests, grades)->start());
  see("(×2)");
  pass(2s);
  glimpse("experience");
  until([&] { return *closed; }, 5s);
  EXPECT_FALSE(shows("tfSumExp"));

  Container* top = Director::topLayerSprite().get();
  // With a target event the picture goes away by itself, so waiting is enough to end the task.
  closed = watch(make<ShowClearImageTask>(top)->start());
  see("イベントクリア！");
  pass(2s);
  glimpse("cleared");
  until([&] { return *closed; }, 3s);
  // Without a target the same task shows another text and waits for OK. The target is cleared this
  // late because begin set it for the steps before.
  PartyEventInfoLocator::setTargetEventInfo(nullptr);
  closed = watch(make<ShowClearImageTask>(top)->start());
  see("イベントクリアおめでとうございます！");
  tap("OK");
  until([&] { return *closed; });
}
