/*
 * Plays the return from a party: the creature walks in, hands over the rewards, shows the
 * experience and then forgets the party. What it shows comes from `ChoicedPartyReward` and from
 * the values that the party room has left per player. The windows are passed to the script as
 * functions, so they read those values when their step comes, not when the script is built.
 */
#include "script/scripts/PartyScripts.h"

#include "async/Futures.h"
#include "model/player/PerPlayer.h"
#include "scenes/party/result/GetPartyRewardWindowTask.h"
#include "scenes/party/result/ShowAddPartyExpTask.h"
#include "scenes/party/room/ChoicedPartyReward.h"
#include "scenes/party/top/PartyEventClearUtil.h"
#include "script/ScriptBuilder.h"
#include "script/scripts/CareSteps.h"
#include "zel/core/Director.h"

namespace {

AnyFuture showPartyRewards() {
  auto asItems = [](const ChoicedPartyReward::Gifts& gifts) {
    return std::vector<Ref<Item>>(gifts.begin(), gifts.end());
  };
  const ChoicedPartyReward& choice = ChoicedPartyReward::instance();
  return make<GetPartyRewardWindowTask>(Director::runningScene().get(),
                                        asItems(choice.getViewerItems()),
                                        asItems(choice.getMemberItems()), choice.memberNames)
      ->start();
}

AnyFuture showPartyExp() {
  const Ref<PartyResult>& result = PartyScripts::lastPartyResult();
  // Without a result there is nothing to show, and a future that has already succeeded lets the
  // script go on past its wait.
  if (!result || !result->changeValues) return Futures::success();
  const auto& satisfied = *PartyScripts::lastSatisfied;
  return make<ShowAddPartyExpTask>(Director::runningScene().get(), result->changeValues,
                                   result->guests, std::vector(satisfied.begin(), satisfied.end()))
      ->start();
}

// Has to come after `showPartyExp`, which still reads the result and the satisfaction. Clearing
// `needRunReturnScript` here also means that a script broken off before this step leaves it set.
void forgetParty() {
  *PartyScripts::needRunReturnScript = false;
  PartyScripts::lastPartyResult() = nullptr;
  *PartyScripts::lastSatisfied = {};
}

}  // namespace

Ref<PartyResult>& PartyScripts::lastPartyResult() {
  // Made at the first call and never deleted. The reference leads into the `PerPlayer`, so callers
  // can assign through it, as `forgetParty` does.
  static auto* last = new PerPlayer<Ref<PartyResult>>;
  return **last;
}

Ref<Script> PartyScripts::createReturnScript() {
  // clang-format off
  return ScriptBuilder::build()
      .setX(570).setY(CareSteps::HOME_Y).walkYoko(240).waitMove()
      .action("ojigi").speak(1, "ただいま〜").waitTime(1.2)
      .action("age").waitTime(0.4).speak(1.5, "パーティー、もりあがったよ！").waitTime(1.3)
      .action("stop_front").waitTime(0.4)
      .speakUnclose("はい、これ…").waitTime(0.4).action("banzai").waitTime(0.45)
      .animeStop().speak(2, "おれいに、もらっちゃった！").waitTime(1)
      .future(showPartyRewards, {.showIcon = false}).waitFuture()
      .waitTime(0.2).action("jumping")
      .talk("いいきぶんてんかんになった！/また、おしごともがんばるね。")
      .waitTime(0.2).action("stop_front")
      .future(showPartyExp, {.showIcon = false}).waitFuture()
      .func(forgetParty).waitTime(0.1)
      .future(PartyEventClearUtil::announce, {.showIcon = false}).waitFuture()
      .waitTime(0.1).end()
      .toScript();
  // clang-format on
}
