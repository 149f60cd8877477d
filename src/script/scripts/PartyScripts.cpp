#include "script/scripts/PartyScripts.h"

#include "async/Futures.h"
#include "model/PerPlayer.h"
#include "script/ScriptBuilder.h"
#include "script/scripts/CareSteps.h"

namespace {

// To come: the window of the chosen presents.
AnyFuture showPartyRewards() {
  return Futures::success();
}

// To come: the meters of the event and of the guests, from `lastPartyResult` and `lastSatisfied`.
AnyFuture showPartyExp() {
  return Futures::success();
}

// To come: the congratulation on a completed event, when one is due.
AnyFuture showEventClear() {
  return Futures::success();
}

void forgetParty() {
  PartyScripts::needRunReturnScript = false;
  PartyScripts::lastPartyResult() = nullptr;
  PartyScripts::lastSatisfied = {};
}

}  // namespace

Ref<PartyResult>& PartyScripts::lastPartyResult() {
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
      .future(showEventClear, {.showIcon = false}).waitFuture()
      .waitTime(0.1).end()
      .toScript();
  // clang-format on
}
