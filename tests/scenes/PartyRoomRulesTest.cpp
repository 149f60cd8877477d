/*
 * Tests the rules of the party room apart from its scenes: who gets which present, when guests
 * arrive, what a shared photo says and which congratulation is due. The presents are the one part
 * with a state that builds up, since a choice takes a present from the others until it is changed.
 * choiceAmong() prepares that state from a list of item ids, one piece of each.
 */
#include <gtest/gtest.h>

#include "scenes/party/room/ChoicedPartyReward.h"
#include "scenes/party/room/PlayingPartyMode.h"
#include "scenes/party/room/WaitingPartyMode.h"
#include "scenes/party/top/CompletionTasks.h"
#include "scenes/party/top/PartyEventClearUtil.h"

namespace {

ChoicedPartyReward choiceAmong(const std::vector<int>& itemIds) {
  ChoicedPartyReward::Gifts gifts;
  for (int id : itemIds) {
    gifts.push_back(make<GuestGiftItem>());
    gifts.back()->itemInfoId = id;
    gifts.back()->num = 1;
  }
  ChoicedPartyReward choice;
  choice.initialize(gifts);
  return choice;
}

TEST(PartyRoomRules, EqualPresentsTakeTheFirstFreeOneAndChoosingAgainFreesIt) {
  // The presents have the indexes 0 to 3. Member 1 takes the first 7 at index 0 and the viewer the
  // second at 2, so member 0 finds none. Two pieces of 8 match no present either, as there is a
  // single one, and the place stays at -1.
  ChoicedPartyReward choice = choiceAmong({7, 8, 7, 9});
  choice.setMemberItem(1, *Item::create(7, 1));
  choice.setViewerItem(0, *Item::create(7, 1));
  choice.setMemberItem(0, *Item::create(7, 1));
  choice.setMemberItem(0, *Item::create(8, 2));
  EXPECT_EQ(choice.memberItemIndex, std::vector({-1, 0}));
  EXPECT_EQ(choice.viewerItemIndex, std::vector({2}));
  EXPECT_FALSE(choice.isFill());

  // Choosing 9 gives index 0 free again, and member 0 can then take it. All places are filled
  // although the 8 at index 1 is left over.
  choice.setMemberItem(1, *Item::create(9, 1));
  choice.setMemberItem(0, *Item::create(7, 1));
  EXPECT_EQ(choice.memberItemIndex, std::vector({0, 3}));
  EXPECT_TRUE(choice.isFill());
}

TEST(PartyRoomRules, TheBagGrowsOnlyWhileAPresentIsLeftForIt) {
  for (auto [presents, slots] : {std::pair(3, 1), {4, 2}, {5, 3}, {9, 3}}) {
    // Two presents are kept for the members, so 4 leave 2 slots for the bag, and 9 still give no
    // more than 3. Asking for the item one past the end is what adds a slot, and the loop ends
    // because of it.
    ChoicedPartyReward choice = choiceAmong(std::vector(presents, 7));
    while (choice.isEnableExpand()) choice.getViewerItem(int(choice.viewerItemIndex.size()));
    EXPECT_EQ(std::ssize(choice.viewerItemIndex), slots) << presents;
  }
}

TEST(PartyRoomRules, GuestsArriveByTheClock) {
  using Arrivals = std::array<PlayingPartyMode::Arrival, 3>;
  // The second guest's countdown runs to 19 and the third's to 32, cut to whole seconds: at 3.7
  // they read 15 and 28. At 25 the second reads 0 but has not arrived, so a countdown at its end
  // is not yet an arrival.
  const std::pair<double, Arrivals> cases[] = {
      {-5, {{{false, 0}, {false, 24}, {false, 37}}}},
      {3.7, {{{false, 0}, {false, 15}, {false, 28}}}},
      {25, {{{true, 0}, {false, 0}, {false, 7}}}},
      {46, {{{true, 0}, {true, 0}, {true, 0}}}},
  };
  for (const auto& [elapsed, arrivals] : cases) {
    for (int i : {0, 1, 2})
      EXPECT_EQ(PlayingPartyMode::arrivalOf(i, elapsed), arrivals[i]) << elapsed;
  }
}

TEST(PartyRoomRules, APhotosTextNamesTheThemeAndTheFourHighest) {
  auto status = make<GuestRoomStatus>();
  status->paramValues = {{"あ", 1}, {"い", 5}, {"う", 4}, {"え", 3}, {"お", 9}};
  // A player named %1 must not have the name replaced by a later value. The theme 星 has no value
  // and counts 0, and あ with 1 point is fifth and left out.
  EXPECT_EQ(WaitingPartyMode::shareText("%1", "星", status),
            "%1のパーティールームは、星0点、お9点、い5点、う4点、え3点です。");
  EXPECT_EQ(WaitingPartyMode::shareText("ゆい", "星", nullptr),
            "ゆいのパーティールームは、星0点です。");
}

TEST(PartyRoomRules, CongratulationsComeInTheirOrder) {
  struct Case {
    PartyEventClearUtil::Completion done;
    std::vector<int> told;
    const ClassInfo* due;
  };
  // Completing both guests and items passes over their single messages, even if 6 was not told.
  // Once 7 is told, the full completion follows, and after 8 nothing is due.
  const Case cases[] = {
      {{true, false, true}, {}, &classOf<ShowCompleteGuestTask>()},
      {{false, true, false}, {}, &classOf<ShowCompleteItemTask>()},
      {{false, true, false}, {6}, nullptr},
      {{true, true, true}, {}, &classOf<ShowEventClearTask>()},
      {{true, false, true}, {6}, &classOf<ShowCompleteFullTask>()},
      {{true, true, true}, {7}, &classOf<ShowCompleteFullTask>()},
      {{true, true, true}, {7, 8}, nullptr},
  };
  for (const Case& one : cases) {
    BitSet told;
    for (int flag : one.told) told.set(flag);
    EXPECT_EQ(PartyEventClearUtil::dueTask(one.done, told), one.due) << &one - cases;
  }
}

}  // namespace
