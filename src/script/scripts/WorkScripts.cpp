/*
 * Builds the scripts for setting out to a job, breaking it off and refusing it. The server call
 * and the performance run side by side: `addWorkCall` starts the call, the creature goes on
 * acting, and a `waitFuture` near the end holds the script until the answer is there. Skipping
 * jumps to the label "complete" behind that wait, and becomes possible only after the call has
 * succeeded. The refusals call nothing and only talk.
 */
#include "script/scripts/WorkScripts.h"

#include "model/DebugConfig.h"
#include "quorbi/model/Errors.h"
#include "scenes/home/care/ShowExplainDecFatigueMode.h"
#include "scenes/room/Chara.h"
#include "scenes/room/CharaRoomScene.h"
#include "scenes/room/EmotionEffect.h"
#include "scenes/room/Helper.h"
#include "scenes/room/RoomContainerBase.h"
#include "scenes/room/modes/ModeHolder.h"
#include "scenes/room/modes/RoomModeQueue.h"
#include "scenes/work/ChoicedWork.h"
#include "script/ScriptCommandHelper.h"
#include "script/ScriptRuntime.h"
#include "script/TalkHelper.h"
#include "script/scripts/CareSteps.h"
#include "script/scripts/WorkSteps.h"
#include "service/Services.h"
#include "service/activity/WorkService.h"
#include "ui/toast/Toast.h"
#include "util/TransitSceneUtil.h"

namespace {

// Needs a script with a label "complete". The jump comes first and `wakeup` last, so that the
// script goes on at the label and not in the wait that it was in. What the skipped steps would
// have tidied up, the bubbles and the running movement, is removed by hand in between.
void skipWorkScript() {
  ScriptRuntime& runtime = *Helper::charaScene()->scriptRuntime;
  runtime.go("complete");
  runtime.talkHelper->removeSpeakFukidashi();
  runtime.talkHelper->removeTalkFukidashi();
  runtime.removeMoveObjectActor();
  runtime.wakeup();
}

// `Never` is also the choice for a script that has no "complete" label to jump to.
enum class WorkSkip : std::uint8_t { Never, ByButton, ByButtonAboveAnswers, AtOnce };

void addWorkCall(ScriptBuilder& script, std::function<AnyFuture()> call, WorkSkip skip,
                 const QString& failure) {
  auto start = [call = std::move(call), skip] {
    Ref<CharaRoomScene> room = Helper::charaScene();
    // Runs only when the call has succeeded. That is why a skip may pass over the `waitFuture`:
    // there is no failure left that it could hide.
    return call().then(room.get(), [room = room.get(), skip] {
      if (skip == WorkSkip::Never) return;
      if (skip == WorkSkip::AtOnce) return skipWorkScript();
      room->addSkipButton(skipWorkScript, skip == WorkSkip::ByButtonAboveAnswers ? 90 : 0);
    });
  };
  auto tell = [failure](const Error& error) {
    // What he breaks off has ended while the room was loading, and is paid.
    if (error.code == Errors::WORK_ENDED) return TransitSceneUtil::transitHome();
    Toast::show(failure, 5);
  };
  // Only starts the call. The caller must add a `waitFuture` that terminates at an error;
  // otherwise a failed call would show its toast and the script would still play on to the end.
  script.future(start, {.onError = tell});
}

// No companions means an ordinary job. With the friend badge two users are read from the list,
// without it just the first, so `users` must be filled accordingly.
AnyFuture sendToWork(const WorkInfo& info, const Ref<ChoicedWork>& with) {
  if (!with) return $work().startWork(info);
  return UserData::viewer()->isEnableFriendBadge()
             ? $work().startCoopWork(info, with->users[0], with->users[1])
             : $work().startPetitCoopWork(info, with->users[0]);
}

auto callWorkStart(const Ref<WorkInfo>& info, const Ref<ChoicedWork>& with = nullptr,
                   WorkSkip skip = WorkSkip::ByButton) {
  return [=](ScriptBuilder& script) {
    // A step, so the hints stay until the script really plays, and are gone before the call is
    // made.
    script.func([] { CareSteps::removeHints(); });
    addWorkCall(
        script, [=] { return sendToWork(*info, with); }, skip, "バイトに行くのに失敗しました");
  };
}

auto callWorkCancel(WorkSkip skip) {
  return [=](ScriptBuilder& script) {
    addWorkCall(
        script, []() -> AnyFuture { return $work().cancelWork(); }, skip,
        "バイトのキャンセルに失敗しました");
  };
}

auto openWorkplace(const Ref<WorkInfo>& info, bool isCoop, double pause = 0.1) {
  return [=](ScriptBuilder& script) {
    // The label stands behind the wait: one who watches to the end waits for the answer here, and
    // one who skips already has it. Both ways then take the button away and change the scene, so
    // this part must not depend on any step before the label.
    script.waitFuture(/*terminateAtError=*/true).waitTime(pause).label("complete").func([=] {
      Helper::charaScene()->removeSkipButton();
      TransitSceneUtil::transitWorkingScene(info, isCoop);
    });
  };
}

void turnToPlayerForWork(ScriptBuilder& script) {
  script.walkTate(CareSteps::HOME_Y).waitMove().action("stop_front").waitTime(0.1);
}

void hailPlayerForWork(ScriptBuilder& script) {
  script.passage(turnToPlayerForWork)
      .action("hee")
      .waitTime(0.2)
      .animeStop()
      .speak(0.8, "$user_name！")
      .waitTime(0.5)
      .action("age")
      .waitTime(0.3);
}

// Ends at the given x in front of the player. It is used for the creature itself and for the
// little worker, who stops at 390 while the creature lies asleep.
auto comeBackHalfway(int x) {
  return [x](ScriptBuilder& script) {
    script.walkYoko(x)
        .waitMove()
        .action("stop_front")
        .waitTime(0.5)
        .action("ojigi")
        .speak(2.5, "ただいま〜")
        .waitTime(2.5)
        .action("stop_front")
        .waitTime(0.5)
        .talk("$user_nameに/呼ばれた気がして、/とちゅうで帰ってきたよ。");
  };
}

// A skip can come at any moment, in the middle of a walk or with a sign overhead. So everything is
// set outright, and nothing is taken over from the steps before.
void standAtHomeAgain(ScriptBuilder& script) {
  script.func([] { Helper::charaScene()->removeSkipButton(); })
      .delEmotion()
      .action("stop_front")
      .setX(CareSteps::HOME_X)
      .setY(CareSteps::HOME_Y);
}

}  // namespace

// Setting out.

Ref<Script> WorkScripts::createWorkScript(const Ref<WorkInfo>& info) {
  WorkSteps::Kind kind = WorkSteps::kindOf(info);
  if (kind == WorkSteps::Kind::AtHome) return creatNaishokuScript(info);
  if (kind == WorkSteps::Kind::Kobito) return createStartKobitoWorkScript(info);
  // In rapid play the script jumps to its end as soon as the server has answered, without a
  // button.
  WorkSkip skip = DebugConfig::rapidPlay() ? WorkSkip::AtOnce : WorkSkip::ByButton;
  // The call comes first, so that its time is hidden behind the farewell. The same order holds in
  // the other scripts for setting out.
  return ScriptBuilder::build()
      .passage(callWorkStart(info, nullptr, skip))
      .passage(hailPlayerForWork)
      .speak(1, "バイト、いってきます！")
      .waitTime(1.1)
      .walkRightSide()
      .waitMove()
      .setX(680)
      .passage(openWorkplace(info, false))
      .toScript();
}

// The creature stays where it is, and the workplace opens without a walk to the side.
Ref<Script> WorkScripts::creatNaishokuScript(const Ref<WorkInfo>& info) {
  return ScriptBuilder::build()
      .passage(callWorkStart(info))
      .passage(hailPlayerForWork)
      .speak(1.2, "ないしょく、はじめるね！")
      .waitTime(2)
      .passage(openWorkplace(info, false))
      .toScript();
}

// `choicedWork` is null for a job done alone. It decides both which call is made and whether the
// workplace opens as a shared one.
Ref<Script> WorkScripts::createStartKobitoWorkScript(const Ref<WorkInfo>& info,
                                                     const Ref<ChoicedWork>& choicedWork) {
  auto script = ScriptBuilder::build();
  // Falling asleep stands between the two fades, so the creature changes its place and pose
  // unseen.
  script.passage(callWorkStart(info, choicedWork))
      .passage(turnToPlayerForWork)
      .action("sit_front")
      .waitTime(0.3)
      .speak(1.3, "なんだか、ねむい…")
      .waitTime(1.3)
      .fadeOut(0.6, 0, 0, 0, 1)
      .waitTime(1.8)
      .passage(WorkSteps::fallAsleep)
      .fadeIn(0.5)
      .waitTime(0.8);
  WorkSteps::addKobito(script, 290, 360);
  // He goes up to y 340 and along to x 390, the spot where he also stands when the job is finished
  // or broken off.
  return script.walkTate(340)
      .waitMove()
      .walkYoko(390)
      .waitMove()
      .action("age")
      .speak(1.5, "かわりに行ってくるね！")
      .waitTime(1.5)
      .func([] { WorkSteps::setKobitoSpeed(0.7); })
      .walkRightSide()
      .waitMove()
      .passage(openWorkplace(info, bool(choicedWork)))
      .toScript();
}

Ref<Script> WorkScripts::createCoopWorkScript(const Ref<ChoicedWork>& choicedWork) {
  using Steps = WorkSteps;
  const Ref<WorkInfo>& info = choicedWork->info;
  Steps::Kind kind = Steps::kindOf(info);
  if (kind == Steps::Kind::Kobito) return createStartKobitoWorkScript(info, choicedWork);
  auto companions = make<WorkCompanions>();
  auto script = ScriptBuilder::build();
  // The companions load while the creature walks to its place, and must be there before `enter`.
  // That wait also ends the first future before `callWorkStart` begins a second one, so the wait
  // in `openWorkplace` is for the server's answer alone.
  script.future([=] { return companions->load(choicedWork); })
      .walkTate(CareSteps::HOME_Y)
      .waitMove()
      .walkYoko(CareSteps::HOME_X)
      .waitMove()
      .action("stop_front")
      .waitFuture()
      .func([=] { companions->enter(420, 559); })
      .setTarget(Steps::LEFT_COMPANION)
      .walkYoko(Steps::LEFT_X)
      .setTarget(Steps::RIGHT_COMPANION)
      .walkYoko(Steps::RIGHT_X)
      .passage(callWorkStart(info, choicedWork))
      .waitTime(2.1)
      .action("stop_front")
      .setTarget(Steps::LEFT_COMPANION)
      .waitMove()
      .action("stop_front")
      .setTarget(Steps::POMUL)
      .action("hee")
      .animeStop()
      .speak(0.7, "$user_name！")
      .waitTime(0.7)
      .action("age");
  Steps::poseCompanions(script, "age");
  script.waitTime(0.3);
  if (kind == Steps::Kind::AtHome) {
    script.speak(1, "みんなでないしょく！").waitTime(2);
  } else {
    auto all = {Steps::POMUL, Steps::RIGHT_COMPANION, Steps::LEFT_COMPANION};
    script.speak(1, "みんなでいってきます！").waitTime(1);
    // All three are sent off before the one `waitMove`. A wait inside the loop would make them
    // leave one after the other.
    for (int id : all) script.setTarget(id).walkRightSide();
    script.waitMove();
    for (int id : all) script.setTarget(id).setRideSide();
  }
  return script.passage(openWorkplace(info, true, 0.3)).toScript();
}

// Breaking off.

Ref<Script> WorkScripts::createCancelWorkScript() {
  // Read while the script is built, when the job that is to be broken off is still in the record.
  WorkSteps::Kind kind = WorkSteps::kindOf(UserData::viewer()->work.workInfo());
  if (kind == WorkSteps::Kind::Kobito) return createCancelKobitoWorkScript();
  if (kind == WorkSteps::Kind::AtHome) {
    // There is no way to walk and thus nothing to skip: the script just waits for the answer and
    // ends.
    return ScriptBuilder::build()
        .action("stop_front")
        .waitTime(0.1)
        .passage(callWorkCancel(WorkSkip::Never))
        .waitFuture(/*terminateAtError=*/true)
        .end()
        .toScript();
  }
  // The job is broken off whatever the player answers, as the call is on its way before the
  // question; the answer only changes the words. "called" has to jump to "told", or it would run
  // on into "silent". At "told" both meet to wait for the server, and a skip lands just behind
  // that. The skip button sits higher here, clear of the answers.
  return ScriptBuilder::build()
      .passage(callWorkCancel(WorkSkip::ByButtonAboveAnswers))
      .setRideSide()
      .setY(CareSteps::HOME_Y)
      .passage(comeBackHalfway(CareSteps::HOME_X))
      .waitTime(0.5)
      .talk("ねえ、もしかして/呼んだ？")
      .select("呼んだよ,呼んでない", "called,silent")

      .label("called")
      .action("jumping")
      .speak(3, "やっぱり！")
      .waitTime(3)
      .action("stop_front")
      .viewEmotion(EmotionEffect::ID_KIRAKIRA)
      .talk(
          "はなれていても、心は/つながってるんだね！|とちゅうでやめたから/バイト代はないけど、/ぜんぜん平気だよ。")
      .go("told")

      .label("silent")
      .action("shock")
      .waitAction(1)
      .waitTime(1)
      .viewEmotion(EmotionEffect::ID_GURUGURU)
      .waitTime(1)
      .talk("えっ…/呼んでないの…？|とちゅうでやめたから、/バイト代は/もらえなかったよ…")
      .delEmotion()

      .label("told")
      .waitFuture(/*terminateAtError=*/true)
      .label("complete")
      .passage(standAtHomeAgain)
      .toScript();
}

Ref<Script> WorkScripts::createCancelKobitoWorkScript() {
  auto script = ScriptBuilder::build();
  script.passage(WorkSteps::fallAsleep).passage(callWorkCancel(WorkSkip::ByButton));
  // He starts 50 beyond the right edge, so he is out of sight until he walks in: with an edge at
  // 640, that is 690.
  WorkSteps::addKobito(script, static_cast<int>(ScriptCommandHelper::getRightSideX()) + 50, 340);
  // From 390 he takes the way of `createStartKobitoWorkScript` backwards, to 290, 360. Both short
  // runs are timed by waits that fit their lengths. The label stands before `removeKobito`, so a
  // skip takes him away too, and `standAtHomeAgain` then gets the sleeping creature back on its
  // feet.
  return script.passage(comeBackHalfway(390))
      .action("run_left")
      .movePoint(290, 340, 20, 20)
      .waitTime(0.35)
      .action("run_front")
      .movePoint(290, 360, 20, 20)
      .waitTime(0.46)
      .waitFuture(/*terminateAtError=*/true)
      .label("complete")
      .passage(WorkSteps::removeKobito)
      .passage(standAtHomeAgain)
      .toScript();
}

// Refusing.

Ref<Script> WorkScripts::createTooHungryScript() {
  return ScriptBuilder::build()
      .action("sitting_front")
      .waitTime(1)
      .viewEmotion(EmotionEffect::ID_HUNGRY)
      .waitTime(1)
      .delEmotion()
      .waitTime(0.4)
      .viewEmotion(EmotionEffect::ID_GUCHA)
      .waitTime(0.8)
      .talk("おなかがからっぽで、/バイトまで/たどりつけないよ…")
      .waitTime(0.5)
      .end()
      .toScript();
}

Ref<Script> WorkScripts::createTooDirtyScript() {
  return ScriptBuilder::build()
      .action("stop_front")
      .playSe("poon1")
      .viewEmotion(EmotionEffect::ID_BAD_SMELL)
      .waitTime(1.7)
      .playSe("poon2")
      .waitTime(1)
      .viewEmotion(EmotionEffect::ID_GUCHA)
      .waitTime(0.8)
      .talk("じぶんのにおいが/気になって、バイトの/気分じゃないよ…")
      .waitTime(0.5)
      .end()
      .toScript();
}

Ref<Script> WorkScripts::createTooTiredScript() {
  return ScriptBuilder::build()
      .walkTate(CareSteps::HOME_Y)
      .waitMove()
      .action("stop_front")
      .viewEmotion(EmotionEffect::ID_GUCHA)
      .talk("$user_name、ごめんね。/もうくたくたで、/*act@cry*バイトに行けないよ…")
      .waitTime(0.5)
      .alert("「つかれ」は、何もしないで休ませていると少しずつ減っていきます。")
      .func([] { RoomModeQueue::push(ModeHolder::get<ShowExplainDecFatigueMode>()); })
      .delEmotion()
      .action("stop_front")
      .toScript();
}
