/*
 * Builds the scripts for an outing: the departure, the call about souvenirs, the return and the
 * breaking off. Service calls run as futures beside the animation, and a skip button appears once
 * the call has succeeded. Departure and cancelling share the label "complete", where the normal
 * course and the skip meet. takeOff resets ChoicedGift with the candidates, and the return shows
 * what was chosen from it. The return script also reads changeValues and clears it together with
 * needRunReturnScript as its last act.
 */
#include "script/scripts/TravelScripts.h"

#include "helper/item/MakableWishItemSignalHandler.h"
#include "model/DebugConfig.h"
#include "model/player/ChangeValues.h"
#include "model/player/UserData.h"
#include "platform/sound/Sound.h"
#include "quorbi/model/Errors.h"
#include "scenes/room/Chara.h"
#include "scenes/room/CharaRoomScene.h"
#include "scenes/room/EmotionEffect.h"
#include "scenes/travel/ChoicedGift.h"
#include "scenes/travel/ShowAddTravelExpTask.h"
#include "scenes/travel/airport/AirPortScene.h"
#include "script/PomulFeeling.h"
#include "script/ScriptBuilder.h"
#include "script/ScriptRuntime.h"
#include "script/TalkHelper.h"
#include "service/activity/TravelService.h"
#include "task/ShowGetGiftWindowTask.h"
#include "ui/talk/SelectView.h"
#include "ui/toast/Toast.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"
#include "zel/sound/XSoundManager.h"
#include "zel/ui/component/TmButton.h"
#include "zel/util/RandomUtil.h"

namespace {

// K money comes first, even for a player who could travel free. Otherwise enableFreeTravel decides
// between the free outing and miles, and it is read when the call is made, not when the script is
// built.
AnyFuture callStartTravel(bool byKmoney, const TravelInfo& travel, const Ref<UserData>& member1,
                          const Ref<UserData>& member2) {
  if (byKmoney) return $travel().startKmoneyTravel(travel, member1, member2);
  return UserData::viewer()->enableFreeTravel ? $travel().startFreeTravel(travel, member1, member2)
                                              : $travel().startMileTravel(travel, member1, member2);
}

// Works only for a script that has the label "complete". The jump is set before wakeup ends the
// present wait, so the script goes on from the label and not from the next step.
void skipTravelScript(ScriptRuntime& runtime) {
  runtime.go("complete");
  runtime.talkHelper->removeSpeakFukidashi();
  runtime.wakeup();
}

// Called once the start call has succeeded, so a skip cannot take off without an outing. In rapid
// play the skip happens at once, without a button.
void allowSkippingDeparture(AirPortScene* airport) {
  auto skip = [airport] { skipTravelScript(*airport->scriptRuntime); };
  DebugConfig::rapidPlay() ? skip() : airport->addSkipButton(skip);
}

void takeOff() {
  // The airport is looked up and closed before transitHome replaces the scene.
  Director::getScene<AirPortScene>()->endDeparture();
  ChoicedGift::instance().reset(UserData::viewer()->travel.giftCandidateItems());
  TransitSceneUtil::transitHome();
  // The sound may be missing from the package; the departure goes on without it.
  if (auto sound = Sound::fromAsset("sound/se/takeoff.mp3")) {
    XSoundManager::playSe(make<XSound>(*sound));
  }
}

AnyFuture showSouvenirs() {
  const ChoicedGift& choice = ChoicedGift::instance();
  return make<ShowGetGiftWindowTask>(Director::runningScene(), choice.getViewerItems(),
                                     choice.getMemberItems(), choice.memberNames)
      ->start();
}

AnyFuture showTravelLevel() {
  // Reads changeValues, so it has to run before the return script clears it.
  return make<ShowAddTravelExpTask>(*Director::runningScene(), TravelScripts::changeValues())
      ->start();
}

// The scene is the context of `then`, and both handlers work on that same home.
AnyFuture callCancelTravel() {
  CharaRoomScene* home = Director::getScene<CharaRoomScene>().get();
  // A skip can come in the middle of a talk, a question or a walk, so each of these is cleared
  // away before the script jumps. What is left of the pose and the place is set right by the steps
  // after "complete".
  auto skip = [home] {
    home->scriptRuntime->talkHelper->removeTalkFukidashi();
    // Looped over a copy, because removeFromParent changes the list of children.
    for (const Ref<Node>& child : std::vector(home->children())) {
      if (!child.as<SelectView>()) continue;
      child->removeFromParent();
      child->dispose();
    }
    home->pomul()->stopMove();
    skipTravelScript(*home->scriptRuntime);
  };
  auto allowSkipping = [=] { home->addSkipButton(skip, 90); };  // clear of the two answers
  return $travel().cancelTravel().then(home, allowSkipping, [](const Error& error) {
    // It has ended while the room was loading, and brings souvenirs.
    if (error.code == Errors::TRAVEL_ENDED) return TransitSceneUtil::transitHome();
    Toast::show("おでかけのキャンセルに失敗しました", 5);
  });
}

/// It has rested, and says so in other words now and then.
QString impression() {
  // Drawn when the return script is built, so one script keeps one wording.
  return RandomUtil::oneOf({"すっかり元気になったよ。/またバイトも、がんばるね！",
                            "足はくたくた。/でも、心はぴかぴか！/またがんばれそうだよ。",
                            "たくさんわらって、/元気いっぱい！/バイトも、まかせてね。",
                            "$user_nameの話も/いっぱいして、すっきり！/またがんばるね。",
                            "あそんでるうちに、/つかれがとんでったよ。/またがんばるね！"});
}

}  // namespace

// Handed out by reference, so that a caller can set the value or clear it. The holder is made on
// first use and never destroyed, so it stays valid until the program ends.
Ref<ChangeValues>& TravelScripts::changeValues() {
  static auto* last = new PerPlayer<Ref<ChangeValues>>;
  return **last;
}

// clang-format off

Ref<Script> TravelScripts::createStartScript(bool byKmoney, const Ref<TravelInfo>& travel,
                                             const Ref<UserData>& member1,
                                             const Ref<UserData>& member2) {
  *PomulFeeling::current = PomulFeeling::NORMAL;
  // Runs when the script reaches it, and finds the airport then. The refs are held by value for
  // that moment. `travel` must not be null, since it is dereferenced here.
  auto start = [=] {
    AirPortScene* airport = Director::getScene<AirPortScene>().get();
    return callStartTravel(byKmoney, *travel, member1, member2)
        .then(airport, [airport] { allowSkippingDeparture(airport); });
  };
  // The call runs while the party waves and walks off. waitFuture stops the script on an error, so
  // takeOff is reached after a successful call, whether the walk was watched to its end or
  // skipped.
  return ScriptBuilder::build()
      .future(start)
      .action("hee").waitTime(0.2).animeStop()
      .speak(0.7, "$viewer_name！").waitTime(0.7)
      .setTarget(1).action("age").setTarget(2).action("age").setTarget(0).action("age")
      .waitTime(0.3)
      .speak(1, "おでかけ、いってきまーす！").waitTime(1)
      .walkRightSide().setTarget(2).walkRightSide().setTarget(1).walkRightSide().waitMove()
      .setRideSide().setTarget(2).setRideSide().setTarget(0).setRideSide()
      .waitFuture(/*terminateAtError=*/true).waitTime(0.3)
      .label("complete").func(takeOff)
      .toScript();
}

Ref<Script> TravelScripts::createWaitingChoicingGift() {
  // Only time passes here: the waits make 0.4 + 1.1 + 1.5 + 1.7 = 4.7 seconds, and no service is
  // called.
  return ScriptBuilder::build()
      .adjustFukidashi(0, 30).action("tel_talk").waitTime(0.4)
      .speak(0.9, "もしもし、$viewer_name？").waitTime(1.1)
      .speak(1.3, "いまから、かえるね").waitTime(1.5)
      .speak(1.5, "おみやげ、どれがいい？").waitTime(1.7)
      .end()
      .toScript();
}

Ref<Script> TravelScripts::createReturnScript(const Ref<TravelInfo>& info) {
  // Without `info` the outing is called おでかけ. The souvenirs and the travel level each hold the
  // script until their window is done. The flag and the changes are cleared after both, so a
  // return broken off earlier still counts as not yet played.
  return ScriptBuilder::build()
      .setRideSide().setY(370).waitTime(0.5)
      .walkYoko(240).waitMove()
      .action("ojigi").speak(1, "ただいまー！").waitTime(1.2)
      .action("age").waitTime(0.4)
      .speak(1.5, (info ? info->name : "おでかけ") + "、たのしかった！").waitTime(1.3)
      .action("stop_front").waitTime(0.4)
      .speakUnclose("はい、これ").waitTime(0.4)
      .action("banzai").waitTime(0.45).animeStop()
      .speak(2, "、おみやげ！").waitTime(1)
      .playSe("sys_money").future(showSouvenirs, {.showIcon = false}).waitFuture()
      .func(MakableWishItemSignalHandler::showToast).waitTime(0.2)
      .action("jumping").talk(impression()).waitTime(0.2)
      .action("stop_front")
      .future(showTravelLevel, {.showIcon = false}).waitFuture()
      .func([] { *needRunReturnScript = false; changeValues() = nullptr; })
      .waitTime(0.1).end()
      .toScript();
}

Ref<Script> TravelScripts::createCancelScript() {
  // The call is on its way while the creature walks in and asks. Answer 0 ends with a jump to
  // label 2, past the sad answer; answer 1 runs into label 2 by itself, and there the call is
  // awaited. The steps after "complete" serve the skip as well: they remove the button and the
  // emotion and put the creature at 249, 370, where the walk would have ended.
  return ScriptBuilder::build()
      .future(callCancelTravel)
      .setRideSide().setY(370).waitTime(1)
      .walkYoko(249).waitMove().action("stop_front").waitTime(0.5)
      .action("ojigi").speak(2.5, "ただいま！").waitTime(2.5)
      .action("stop_front").waitTime(0.5)
      .talk("$viewer_nameに/呼ばれた気がして、/とちゅうで帰ってきたよ。").waitTime(0.5)
      .talk("ねえ、呼んだ？")
      .select("呼んだよ,呼んでない", "0,1")

      .label(0).action("jumping").speak(3, "やっぱりー！").waitTime(3)
      .talk("ぼくたちの心は、/つながってるんだね。")
      .viewEmotion(EmotionEffect::ID_KIRAKIRA).talk("なにも言わなくたって、/ちゃんとわかるんだ。")
      .talk("とちゅうで帰ってきたから、/マイルは返してもらったよ。")
      .go(2)

      .label(1).action("shock").waitAction(1).waitTime(1)
      .viewEmotion(EmotionEffect::ID_GURUGURU).waitTime(1)
      .talk("そっか…/呼んでなかったんだ…").waitTime(1.3)
      .delEmotion().action("stop_front").waitTime(0.6)

      .label(2).waitFuture(/*terminateAtError=*/true)
      .label("complete")
      .func([] { Director::getScene<CharaRoomScene>()->removeSkipButton(); })
      .delEmotion().action("stop_front").setX(249).setY(370)
      .toScript();
}

// clang-format on
