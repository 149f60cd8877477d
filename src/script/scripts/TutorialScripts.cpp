/*
 * Builds the scripts that teach the game: the opening in its numbered steps, the three talks of
 * the town's own creature, and the scenes that unlock travel, the atelier and the material shop.
 * The words come from TutorialLines by key, while the staging is put together here from small
 * passages. Progress is kept in flags: cflagOn sets one kept by the client, while flagOn is
 * followed by updateValues and a waitFuture that ends the script on an error. Where the tab bar is
 * refreshed, that comes after the flags. Visitors enter, become the target and must be sent away
 * again before the script ends.
 */
#include "script/scripts/TutorialScripts.h"

#include "async/Futures.h"
#include "async/Tween.h"
#include "model/itemInfo/ItemInfoInternal.h"
#include "model/player/ClientFlagId.h"
#include "model/player/FlagId.h"
#include "model/player/UserData.h"
#include "platform/base/App.h"
#include "scenes/etc/names/InputNameScene.h"
#include "scenes/home/MyRoomScene.h"
#include "scenes/home/opening/ExplainImages.h"
#include "scenes/room/CharaRoomScene.h"
#include "scenes/room/EmotionEffect.h"
#include "scenes/room/Helper.h"
#include "scenes/sozai_shop/ShowSozaiShopHelpTask.h"
#include "script/ScriptHelper.h"
#include "script/ScriptPictures.h"
#include "script/ScriptRuntime.h"
#include "script/scripts/CareSteps.h"
#include "script/scripts/tutorial/TutorialLines.h"
#include "service/analytics/AppsFlyerUtil.h"
#include "service/social/MessageChecker.h"
#include "ui/guide/KurageExplain.h"
#include "ui/popup/PopupManager.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"
#include "zel/sound/SeAssets.h"
#include "zel/sound/XSoundManager.h"

namespace tutorial {
namespace {

using enum TutorialLines::Speaker;
using Emotion = EmotionEffect;

constexpr auto say = TutorialLines::say;
constexpr auto JellyfishClip = "chara_kurage", JellyfishTheme = "sound/bgm/kurage.mp3";
// The resting place is the one CareSteps uses, so its walkHome and the walks here end at the same
// spot.
constexpr int HomeX = CareSteps::HOME_X, HomeY = CareSteps::HOME_Y, VisitorX = 370;
// Collapsed is shared by the first two scripts, so the creature lies in the second where it fell
// in the first. OverLyingHead shifts the speech bubble to fit the lying pose.
constexpr QPoint Collapsed(300, 350), OverLyingHead(0, 42);

void refreshTab() {
  GlobalTab::instance().refreshEnabled();
}

// Leaves the visitor as the target, so the steps that follow act on it until setTarget names
// another.
auto comeIn(const char* clip, int who, int x, int y = HomeY) {
  return [=](ScriptBuilder& script) {
    script.addCharaRightSide(clip, who, y).setTarget(who).walkYoko(x).waitMove();
  };
}

// The target returns to the creature before the visitor is removed, so no later step is left
// acting on a character that is gone.
auto goAway(int who) {
  return [=](ScriptBuilder& script) {
    script.setTarget(who).walkRightSide().waitMove().setTarget(Creature).removeChara(who);
  };
}

/// The script stands still while that scene covers the room.
template <class NamingScene>
void askForName(ScriptBuilder& script) {
  script
      .func([] {
        Ref<Scene> room = Director::runningScene();
        // Registered before the push, so that it fires when the player comes back from the naming
        // scene. The script is still running then, and the room's UI must not be open to touches.
        room->sigSceneActive.addOnce(room.get(), [] { ScriptHelper::disableUi(); });
        Director::pushScene(make<NamingScene>());
      })
      .waitTime(0.1);
}

/// A laugh is heard before the jellyfish is seen.
void laughAndComeIn(ScriptBuilder& script) {
  // The picture hangs on the top layer and not in the room, so it would not go away with the room.
  // It is therefore removed on two paths: by the last step here, and by the script's completion if
  // that comes sooner.
  Ref<Node> laugh = Art::make<Node>("tutorial/opening.svg#EffectFuFuFu");
  script.toScript()->sigComplete.add(laugh.get(), &Node::removeFromParent);
  script
      .func([laugh] {
        // It starts unseen at y 84 and rises 8 to 76 within a second while it fades in. The wait
        // of 2 seconds leaves it standing for one more before the jellyfish is added.
        Director::topLayerSprite()->addChild(laugh)->setPosition(188, 84);
        laugh->setAlpha(0);
        Tween::to(laugh.get(), 1, {.y = 76, .alpha = 1}, Ease::QuadOut);
      })
      .waitTime(2)
      .addCharaRightSide(JellyfishClip, Jellyfish, HomeY)
      .func([laugh] { laugh->removeFromParent(); });
}

auto showHeader(bool shown) {
  return [shown] { Helper::myRoomScene()->header->setVisible(shown); };
}

// Puts the creature straight into the lying pose without playing the fall. With isPlaying off the
// pose holds still until another action starts.
void collapse() {
  Ref<Chara> pomul = Helper::charaScene()->pomul();
  pomul->mc->gotoAndStop("after_stumble_look");  // its first frame
  pomul->isPlaying = false;
}

// The tab and the popups are settled while the room is still there, then the game is started.
void endOpening() {
  AppsFlyerUtil::trackEvent("complete_tutorial1");
  refreshTab();
  PopupManager::removeAllPopup();
  TransitSceneUtil::startGame();
  // The login card loads first, and what waits for this room would come to lie over it.
  Helper::charaScene()->scriptRuntime->sleep();
}

}  // namespace
}  // namespace tutorial

// clang-format off

// The opening.

Ref<Script> TutorialScripts::firstTalk01() {
  using namespace tutorial;
  // The flag comes after the last line, so an opening broken off before that leaves it unset. The
  // bubble is moved once the creature lies down, and the later talks keep that place.
  return ScriptBuilder::build()
      .setRideSide().setY(Collapsed.y()).waitTime(0.1)
      .walkYoko(Collapsed.x()).waitMove()
      .action("stumble").waitTime(0.9)
      .adjustFukidashi(OverLyingHead.x(), OverLyingHead.y()).passage(say("hungry"))
      .action("after_stumble_look").waitTime(1.1).passage(say("beg"))
      .cflagOn(ClientFlagId::TUTORIAL_COMPLETE_FIRST_TALK).end()
      .toScript();
}

Ref<Script> TutorialScripts::waitFirstEat02() {
  using namespace tutorial;
  // Pose and place are set outright, since this script may begin in a room where the fall was not
  // played. It sets no flag, so playing it again changes no progress.
  return ScriptBuilder::build()
      .func(collapse).setX(Collapsed.x()).setY(Collapsed.y())
      .adjustFukidashi(OverLyingHead.x(), OverLyingHead.y())
      .waitTime(1.2).passage(say("mumble1"))
      .waitTime(1.8).passage(say("mumble2"))
      .waitTime(3.4).end()
      .toScript();
}

Ref<Script> TutorialScripts::afterFirstEat03() {
  using namespace tutorial;
  // The flag is set before the walk out, because transitHome replaces this room. The wait after it
  // keeps the script from ending at the same moment as the change of scene.
  return ScriptBuilder::build()
      .action("stop_front").waitTime(0.5).passage(say("thanks"))
      .viewEmotion(Emotion::ID_BAD_SMELL).playSe("poon1").waitTime(2).playSe("poon2")
      .passage(say("smell"))
      .action("kyorokyoro").waitAction(2).passage(say("whence"))
      .delEmotion().cflagOn(ClientFlagId::TUTORIAL_COMPLETE_AFTER_FIRST_EAT).passage(say("come"))
      .walkRightSide().waitMove().waitTime(0.1)
      .func([] { TransitSceneUtil::transitHome(); }).waitTime(1).end()
      .toScript();
}

Ref<Script> TutorialScripts::firstRoomVisit04() {
  using namespace tutorial;
  // Comes in by two walks: first to 420 for the greeting and the bow, then on to the resting place
  // to look around.
  return ScriptBuilder::build()
      .setRideSide().setY(HomeY).waitTime(0.1)
      .walkYoko(420).waitMove().action("stop_front").waitTime(0.2)
      .passage(say("enter")).action("ojigi").waitTime(0.9).action("stop_front").waitTime(0.7)
      .walkYoko(HomeX).waitMove().action("stop_front").waitTime(0.5)
      .action("kyorokyoro").waitAction(1).waitTime(0.2).passage(say("admire"))
      .cflagOn(ClientFlagId::TUTORIAL_COMPLETE_FIRST_VISIT).waitTime(0.3).end()
      .toScript();
}

Ref<Script> TutorialScripts::afterFirstBath05() {
  using namespace tutorial;
  // The flag is set after both names have been asked for, so breaking off between the two leaves
  // the naming open.
  return ScriptBuilder::build()
      .viewEmotion(Emotion::ID_KIRAKIRA).passage(say("clean"))
      .delEmotion().passage(say("unnamed"))
      .passage(askForName<InputPomulNameScene>).action("babaan").waitAction(1).passage(say("name"))
      .passage(askForName<InputUserNameScene>).passage(say("stay"))
      .cflagOn(ClientFlagId::TUTORIAL_COMPLETE_NAMING).waitTime(0.5).end()
      .toScript();
}

Ref<Script> TutorialScripts::askForNamesAgain() {
  using namespace tutorial;
  // The names are looked at while the script is built. A missing one adds its naming scene: with
  // both empty the two scenes follow each other, with one empty the other is left out.
  ScriptBuilder script = ScriptBuilder::build().passage(say("nameless"));
  if (UserData::viewer()->pomulName.isEmpty()) script.passage(askForName<InputPomulNameScene>);
  if (UserData::viewer()->userName.isEmpty()) script.passage(askForName<InputUserNameScene>);
  return script.passage(say("renamed")).end().toScript();
}

Ref<Script> TutorialScripts::kurageGreeting06() {
  using namespace tutorial;
  // Done while building and not as a step, so the UI is already off before the first step runs.
  ScriptHelper::disableUi();
  // The explanation sheet holds the script until it is touched, and then the creature walks to its
  // place. The flag is set before the jellyfish leaves, and the tab is refreshed after it, ahead
  // of the closing talk.
  return ScriptBuilder::build()
      .showSpriteAndTouchWait(classOf<ExplainImageLevelup>())
      .walkTate(HomeY).waitMove().walkYoko(HomeX).waitMove()
      .action("tameiki").waitAction(1).waitTime(0.5).passage(say("worry"))
      .playBgm(JellyfishTheme)
      .passage(say("music1")).waitTime(1.5).passage(say("music2")).waitTime(2.5)
      .passage(laughAndComeIn).action("stop_right")
      .setTarget(Jellyfish).walkYoko(VisitorX).waitMove().passage(say("greeting"))
      .cflagOn(ClientFlagId::TUTORIAL_COMPLETE_KURAGE_GREETING)
      .passage(goAway(Jellyfish)).func(refreshTab).playRoomBgm().waitTime(0.2)
      .passage(say("resolve")).waitTime(0.5).action("stop_front").waitTime(0.5).end()
      .toScript();
}

Ref<Script> TutorialScripts::afterFirstWork07() {
  using namespace tutorial;
  constexpr int Present = 3000;
  auto givePresent = [](ScriptBuilder& script) {
    // A player with 3000 or more gets nothing; one with 2999 gets the present and has 5999. This
    // also keeps a repeated script from paying twice while the money is unspent, as the flag is
    // set after the present.
    if (UserData::viewer()->tolmi >= Present) return;
    script.func(showHeader(true))  // before the money comes, so that its counter climbs
        .getTolmi(Present).updateValues().waitTime(0.1).waitFuture(true).showChangeValue();
  };
  // The header is hidden, shown for the present and hidden again. givePresent runs before the flag
  // is set, and its waitFuture ends the script if the money could not be booked, so the flag then
  // stays unset.
  return ScriptBuilder::build()
      .func(showHeader(false))  // the pay has left it open, where the sheet goes
      .showSpriteAndTouchWait(classOf<ExplainImageWork>()).passage(say("pay"))
      .viewEmotion(Emotion::ID_TOBI_ASE).passage(say("currency")).delEmotion()
      .passage(say("fake")).waitTime(1.5).passage(say("cheated"))
      .playBgm(JellyfishTheme).viewEmotion(Emotion::ID_BIKKURI).passage(say("again")).delEmotion()
      .passage(comeIn(JellyfishClip, Jellyfish, VisitorX)).passage(say("money"))
      .action("stop_front").setTarget(Creature).passage(givePresent)
      .cflagOn(ClientFlagId::TUTORIAL_COMPLETE_AFTER_FIRST_WORK).waitTime(0.8)
      .func(showHeader(false))  // below a banner the talks would cover it
      .passage(say("present")).passage(goAway(Jellyfish)).playRoomBgm()
      .passage(say("wish")).func(refreshTab).waitTime(0.5).end()
      .toScript();
}

Ref<Script> TutorialScripts::afterShopping08() {
  using namespace tutorial;
  // The sheet that follows holds the script until a touch, so the fanfare cannot be a later step.
  // It is timed apart from the script, 0.3 seconds ahead, and tied to the app, not to the room.
  auto fanfareSoon = [] {
    Futures::delayed(0.3).then(app(), [] { XSoundManager::playSe(SeAssets::getXSound("sys_lvup")); });
  };
  // updateValues is sent before the jellyfish walks off and awaited after, so the walk covers the
  // call. If it fails, the script ends there: neither the fanfare nor endOpening comes, and the
  // opening is not taken for finished.
  return ScriptBuilder::build()
      .passage(CareSteps::walkHome).action("ukiuki").waitAction(1).passage(say("bought"))
      .passage(say("why")).waitTime(1.5)
      .playBgm(JellyfishTheme).passage(say("theme")).waitTime(1.5).passage(say("expect"))
      .addCharaLeftSide(JellyfishClip, Jellyfish, HomeY)
      .setTarget(Jellyfish).walkYoko(120).waitMove().passage(say("threes"))
      .flagOn(FlagId::COMPLETE_OPENING_TUTORIAL).updateValues().waitTime(0.1)
      .setTarget(Jellyfish).walkLeftSide().waitMove().waitTime(0.2)
      .setTarget(Creature).removeChara(Jellyfish).waitFuture(true)
      .action("stop_front").playRoomBgm().waitTime(0.1)
      .func(fanfareSoon).showSpriteAndTouchWait(classOf<ExplainImageCompleteTutorial>())
      .func(endOpening).end()
      .toScript();
}

// The town's own creature.

Ref<Script> TutorialScripts::firstTekipomulScript() {
  using namespace tutorial;
  return ScriptBuilder::build()
      .waitTime(0.3).viewEmotion(Emotion::ID_BIKKURI_SMALL).waitTime(1.2).delEmotion()
      .action("hee").animeStop().passage(say("hello"))
      .cflagOn(ClientFlagId::DONE_FIRST_TEKI_TALK).waitTime(0.1).end()
      .toScript();
}

Ref<Script> TutorialScripts::secondTekipomulScript() {
  using namespace tutorial;
  // The two alerts explain stroking and friend points between the talks. The flag follows the last
  // talk, so a visit broken off earlier leaves it unset.
  return ScriptBuilder::build()
      .passage(say("stroked"))
      .alert("他のユーザーのぽむるてきろをなでると、なでられたユーザーは友情ポイントがもらえるよ。")
      .alert("友情ポイントを使うと、バイトでたまった「つかれ」をへらすことができるよ。")
      .passage(say("beg_present"))
      .cflagOn(ClientFlagId::DONE_SECOND_TEKI_TALK).waitTime(0.1).end()
      .toScript();
}

Ref<Script> TutorialScripts::thirdTekipomulScript() {
  using namespace tutorial;
  // The finger's place is worked out from the tab while the script is built: 68 to the left of the
  // bar's x and 32 below the button's y.
  GlobalTab& tab = GlobalTab::instance();
  auto fetchHisPresent = [] { MessageChecker::instance().forceCheck(); };
  // The button is held by a ref of its own, so it is still there when the step runs, however long
  // the talk before it takes.
  auto unlockRound = [button = tab.btnNademawari.ref()] {
    AppsFlyerUtil::trackEvent("complete_tutorial2");
    button->setEnabled(true);
    button->removeTouchArea();  // until the bar is switched on again
  };
  // The check for messages is started ahead of the talk about the present. The button is enabled
  // before the finger points to it, but refreshTab comes after the flag.
  return ScriptBuilder::build()
      .func(fetchHisPresent).passage(say("presented")).func(unlockRound)
      .showSpriteAtTopLayer(ScriptPictures::FINGER, static_cast<int>(tab.x()) - 68,
                            static_cast<int>(tab.btnNademawari->y()) + 32, 4.5)
      .passage(say("round"))
      .cflagOn(ClientFlagId::COMPLETE_TEKI_TUTORIAL).func(refreshTab).waitTime(0.1).end()
      .toScript();
}

// More of the town.

Ref<Script> TutorialScripts::unlockTravelScript() {
  using namespace tutorial;
  // One constant feeds both the window and addMile, so the player is shown the same 30 miles that
  // are booked.
  constexpr int Miles = 30;
  // The flags and the miles go out with one updateValues before the farewell, and are awaited once
  // the jellyfish has gone. The tab is refreshed after that wait, so a failed call does not reach
  // it.
  return ScriptBuilder::build()
      .passage(CareSteps::walkHome).playBgm(JellyfishTheme).waitTime(0.7)
      .viewEmotion(Emotion::ID_BIKKURI).waitTime(1).delEmotion().passage(say("travel_music"))
      .passage(comeIn(JellyfishClip, Jellyfish, VisitorX)).passage(say("airport"))
      .showItemWindow(ItemInfoInternal::ID_MILE, Miles).passage(say("alone"))
      .flagOn(FlagId::NO_TALK).addMile(Miles).flagOn(FlagId::DECO_TUTORIAL_DONE_KURAGE_TALK)
      .updateValues().waitTime(0.1)
      .passage(say("travel_bye")).passage(goAway(Jellyfish)).playRoomBgm()
      .waitFuture(true).action("stop_front").func(refreshTab).waitTime(0.1).end()
      .toScript();
}

Ref<Script> TutorialScripts::unlockAtelierScript() {
  using namespace tutorial;
  // The ids serve addItem as well as showItemWindow, but the amounts, 2 and 1, are written out in
  // both places and must be changed together.
  constexpr int Thread = 15000, RedDrop = 15005;
  // The jellyfish stops at 350 and not at VisitorX, to leave room for the second visitor at 410,
  // 60 further right and at a height of its own. Each of the two needs its own goAway. The
  // presents are sent before the windows that show them, and the answer is awaited after both have
  // left.
  return ScriptBuilder::build()
      .passage(CareSteps::walkHome).playBgm(JellyfishTheme).waitTime(0.7)
      .passage(comeIn(JellyfishClip, Jellyfish, 350)).passage(say("how_was_it"))
      .alert("おでかけに行くと、つかれがわずかですが減ります。\nうまくバイトの合間におでかけをして活用しましょう。")
      .passage(say("introduce")).action("stop_front")
      .passage(comeIn("chara_universe", Universe, 410, 390)).passage(say("atelier"))
      .flagOn(FlagId::NO_TALK).addItem(Thread, 2).addItem(RedDrop, 1).getTolmi(1000)
      .flagOn(FlagId::DECO_TUTORIAL_DONE_UNIVERSE_TALK).updateValues().waitTime(0.1)
      .showItemWindow(Thread, 2).showItemWindow(RedDrop, 1)
      .passage(say("atelier_bye")).passage(goAway(Jellyfish))
      .passage(say("universe_bye")).passage(goAway(Universe)).playRoomBgm()
      .waitFuture(true).action("stop_front").func(refreshTab).waitTime(0.1).end()
      .toScript();
}

Ref<Script> TutorialScripts::completeDecoTutorialScript() {
  auto congratulate = [] {
    return KurageExplain::simpleShow(
        Director::runningScene(),
        {"デコアイテムを\n配置できたようだね。\n\nおめでとう。なかなか\nいいセンスだよ。フフフ…"});
  };
  // The message and then the two sheets each wait for the player, so the flags are set after all
  // of it has been seen.
  return ScriptBuilder::build()
      .future(congratulate, {.showIcon = false}).waitFuture()
      .showSpriteAndTouchWait(classOf<ExplainImageDecoExample>()).waitTime(0.3)
      .showSpriteAndTouchWait(classOf<ExplainImageCompleteDecoTutorial>()).waitTime(0.1)
      .flagOn(FlagId::NO_TALK).flagOn(FlagId::DECO_TUTORIAL_DONE_EXPLAIN_END)
      .updateValues().waitFuture(true).waitTime(0.1).end()
      .toScript();
}

Ref<Script> TutorialScripts::unlockSozaiShopScript() {
  using namespace tutorial;
  // The task's future ends when the help is closed, and all its pages have to be watched first.
  // The script waits on it before the talk about prices.
  auto showHelp = [] {
    return make<ShowSozaiShopHelpTask>(Director::runningScene(), /*needWatchAllPage=*/true)->start();
  };
  // This visitor takes the number of the jellyfish, so goAway(Jellyfish) works for it too. It
  // stops at 450 for the first talk, then comes 80 nearer to VisitorX after its greeting. The
  // flags are sent at the very end and awaited, and an error ends the script there.
  return ScriptBuilder::build()
      .passage(CareSteps::walkHome).playBgm("sound/bgm/nisekurage.mp3").waitTime(0.2)
      .action("stop_front").waitTime(0.5)
      .passage(say("odd_music")).waitTime(2.5).passage(say("not_quite"))
      .passage(comeIn("guest_nise_kurage", Jellyfish, 450))
      .passage(say("peek")).setTarget(Creature).action("shock").waitTime(1.5)
      .passage(say("nise_greeting")).walkYoko(VisitorX).waitMove().passage(say("new_shop"))
      .viewEmotion(Emotion::ID_ANGRY, 24).passage(say("hear_me")).setTarget(Creature).delEmotion()
      .future(showHelp, {.showIcon = false}).waitFuture()
      .passage(say("prices")).passage(goAway(Jellyfish)).playRoomBgm().waitTime(0.6)
      .passage(say("try_it"))
      .flagOn(FlagId::NO_TALK).flagOn(FlagId::SOZAI_SHOP_TUTORIAL_DONE)
      .updateValues().waitFuture(true).waitTime(0.1).end()
      .toScript();
}

// clang-format on
