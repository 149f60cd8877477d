/*
 * Builds the scripts that tell of a finished job and hand over its pay. They are put together from
 * passages, functions that append steps to a builder; what stands inside `func` or `future` runs
 * only when the script plays. The kind of job picks the staging, and all three ways of coming home
 * pass a Kobito job on to the same script. Each of them goes through `countPay`, which shows the
 * windows, releases the held back amounts and clears `endedJob`. A script broken off before that
 * point leaves the job to be told again.
 */
#include "script/scripts/WorkReturnScripts.h"

#include "async/Futures.h"
#include "helper/ad/AdVideoAddSalaryTask.h"
#include "helper/player/TutorialStatus.h"
#include "helper/work/WorkHelper.h"
#include "platform/art/Art.h"
#include "scenes/home/HeldBackPay.h"
#include "scenes/home/MyRoomScene.h"
#include "scenes/home/ViewerInfoHeader.h"
#include "scenes/room/EmotionEffect.h"
#include "scenes/room/Helper.h"
#include "scenes/work/ChoicedWork.h"
#include "scenes/work/GetFriendPointTask.h"
#include "script/ScriptCommandHelper.h"
#include "script/scripts/CareSteps.h"
#include "script/scripts/GreetingScripts.h"
#include "script/scripts/WorkSteps.h"
#include "ui/window/GetMoneyWindow.h"
#include "zel/core/Director.h"
#include "zel/screen/ScreenResolutionUtil.h"
#include "zel/util/RandomUtil.h"
#include "zel/util/ShapeFactory.h"

namespace {

using WorkKind = WorkSteps::Kind;

/// Talks stand a little lower here, so that they don't cover the header when a banner is above it.
constexpr int BelowHeader = 22;

/// The player hears this several times a day, so the words vary.
auto tell(const QStringList& lines) {
  // The line is drawn when the passage is added, so one script keeps its words. The offset goes
  // back to 0 and not to its former value: one that was set before this passage is lost after it.
  return [=](ScriptBuilder& script) {
    script.adjustFukidashi(0, BelowHeader).talk(RandomUtil::oneOf(lines)).adjustFukidashi(0, 0);
  };
}

void showHomeHeader(ScriptBuilder& script) {
  script.func([] { Helper::myRoomScene()->header->setVisible(true); });
}

/// Until it is taken away, or the room goes.
auto putAboveRoom(const Ref<Node>& node) {
  // The step holds a reference, so the node lives until it is shown. It hangs above the room and
  // not in it, so the script that adds it must also remove it.
  return [node] { Director::topLayerSprite()->addChild(node); };
}

void explainPickUpIfDue(ScriptBuilder& script) {
  const UserData& player = *UserData::viewer();
  // Tested while the script is built. Level 10 still gets the explanation, level 11 no longer. The
  // flag is set after both alerts, so a player who leaves in between will see them again.
  if (ClientStatus::instance().getFlag(ClientFlagId::DONE_EXPLAIN_OMUKAE) || player.level > 10 ||
      !TutorialStatus::completeAll()) {
    return;
  }
  script
      .alert("バイト終了時刻から15分以内に部屋に行くと、\n" + player.pomulName +
             "の帰宅を「おむかえ」してあげることができます")
      .alert(
          "おむかえすると、つかれが10減ります。つかれがたまるとバイトに行けなくなるので「おむかえ」を活用しましょう")
      .cflagOn(ClientFlagId::DONE_EXPLAIN_OMUKAE);
}

// The wait before `animeStop` decides at which point of the "banzai" movement the creature is
// held, so it belongs to that animation and can't be changed for the pace of the talk alone.
void presentPay(ScriptBuilder& script) {
  script.speakUnclose("はい、これ…")
      .waitTime(0.4)
      .action("banzai")
      .waitTime(0.45)
      .animeStop()
      .speak(2, "バイト代！")
      .waitTime(1);
}

// The windows come one after the other, money first. The future that is returned ends with the
// last one shown, so `countPay` can wait for both without knowing whether there were friend
// points.
Future<> showPayWindows(const WorkPay& pay) {
  Ref<MyRoomScene> home = Helper::myRoomScene();
  Future<> money = GetMoneyWindow::show(home, pay.salary, pay.addMile, pay.currentMile);
  if (pay.addFriendPoint <= 0) return money;
  // The continuation is bound to the room and has a bare pointer to it, so it doesn't keep the
  // room alive by itself.
  return money.chain(home.get(), [pay, home = home.get()] {
    // Stays without a value for a job done alone, which is not the same as an empty list of names.
    std::optional<QStringList> names;
    if (pay.work.coop) names = ChoicedWork::of(pay.work)->getUserNames();
    return make<GetFriendPointTask>(home, pay.addFriendPoint, pay.companionsFriendPoint, names,
                                    pay.currentFriendPoint)
        ->start()
        .withoutValue();
  });
}

auto countPay(const WorkPay& pay) {
  return [pay](ScriptBuilder& script) {
    // The script stands still until the windows are closed. Then the order matters: until
    // `release` the record has the amounts from before the job, so the counters, which read it,
    // must be refreshed after that. Clearing `endedJob` marks the pay as told, and thus can't be
    // done before the windows.
    script.future([pay] { return showPayWindows(pay); }, {.showIcon = false}).waitFuture().func([] {
      HeldBackPay::release();  // the money is the last that was held back
      WorkReturnScripts::endedJob->reset();
      MyRoomScene& home = *Helper::myRoomScene();
      home.header->header->ctfTolmi->setValue(UserData::viewer()->tolmi);
      home.refreshTolmiCounter();
      home.refreshFatigueWithCurValue(UserData::viewer()->fatigue);
    });
  };
}

auto shedFatigue(const WorkPay& pay) {
  return [pay](ScriptBuilder& script) {
    script
        .passage(tell({"待っててくれたから、/つかれなんて/ふきとんじゃった！",
                       "待っててくれたんだ！/それだけで、もう/元気になっちゃった。",
                       "おむかえって、/ゲンキウォーターより/つかれにきくね！"}))
        .action("stop_front")
        .func([pay] {
          MyRoomScene& home = *Helper::myRoomScene();
          // The two numbers can differ. With a change of -14, the -10 of `WorkPay::of` is shown,
          // but the meter goes to the real value in `currentFatigue`. That value is written to the
          // record in the same step, so the meter and the record agree from here on.
          home.showDecFatigue(pay.addFatigue);
          home.refreshFatigueWithCurValue(UserData::viewer()->fatigue = pay.currentFatigue);
        })
        .waitTime(1.7);
  };
}

auto noticePlayer(double surprise) {
  return [surprise](ScriptBuilder& script) {
    // At 0 both the sign and its pause are left out, and the creature speaks at once.
    if (surprise > 0) {
      script.viewEmotion(EmotionEffect::ID_BIKKURI_SMALL).waitTime(surprise).delEmotion();
    }
    script.speak(1.5, "あっ、$user_name！");
  };
}

// Ends in the "yorokobi" pose. Both scripts that use it go on with `shedFatigue`, which brings the
// creature back to "stop_front".
void reportNaishoku(ScriptBuilder& script) {
  script.waitTime(1)
      .action("age")
      .waitTime(0.6)
      .passage(tell({"ないしょく、ちょうど/いま終わったところ！"}))
      .waitTime(0.5)
      .action("yorokobi")
      .waitTime(0.3);
}

// `report` is a passage and not a text, so that the little worker can say a fixed line where the
// creature draws one of several. The last step holds up the pay, so the caller has to go on with
// `countPay`.
void reportWorkDone(ScriptBuilder& script, const QString& hail, const auto& report) {
  script.waitTime(0.4)
      .speak(1.4, hail)
      .waitTime(1.5)
      .action("age")
      .passage(report)
      .action("stop_front")
      .waitTime(0.3)
      .passage(presentPay);
}

auto promiseMoreWork(const char* pose) {
  return [pose](ScriptBuilder& script) {
    script.action(pose)
        .passage(tell({"$user_nameのために、/またがんばって/働いてくるね！",
                       "$user_nameのために、/つぎのバイトも/がんばるからね！",
                       "$user_nameに/おやつを買えるように、/またがんばるよ！",
                       "$user_nameに/もっとよろこんで/ほしいから、がんばるね！"}))
        .waitTime(0.2)
        .action("stop_front");
  };
}

}  // namespace

Ref<Script> WorkReturnScripts::createFinishWorkScript(const WorkPay& pay) {
  WorkKind kind = WorkSteps::kindOf(pay.work.workInfo());
  if (kind == WorkKind::Kobito) return createFinishKobitoWorkScript(pay);
  auto script = ScriptBuilder::build();
  script.passage(showHomeHeader);
  // A total of 1 means that this was the very first job, and the creature calls the player by
  // name. The list of lines depends on the kind, since one who worked at home has no workplace to
  // tell of.
  reportWorkDone(script, WorkHelper::getTotalWorkCount() == 1 ? "あ、$user_name" : "ねえねえ",
                 tell(kind == WorkKind::AtHome
                          ? QStringList{"おうちで、ないしょく/がんばったよ！"}
                          : QStringList{"バイトに行って、/がんばってきたよ！",
                                        "きょうのバイトも、/ばっちりだったよ！",
                                        "バイト先で、/ほめられちゃった！/ちょっとだけね。",
                                        "いっぱいはたらいて、/ひとまわり大きくなった/気がするよ。",
                                        "バイト先でも、/$user_nameの話を/してきたよ。",
                                        "バイト中、いちども/ころばなかったよ。/…二回だけ。",
                                        "バイトのあいだ、/おやつのことは/考えなかった！ほぼ。"}));
  // Nobody waited for the creature, so `shedFatigue` is missing here and the fatigue meter moves
  // only in `countPay`. The hint about picking it up comes last, as advice for the next job.
  return script.passage(countPay(pay))
      .waitTime(0.6)
      .passage(promiseMoreWork("tehehe"))
      .waitTime(0.1)
      .passage(explainPickUpIfDue)
      .end()
      .toScript();
}

// Serves all three ways of coming home. `willOccur` is cleared right away, while the script is
// being built, and not when it plays.
Ref<Script> WorkReturnScripts::createFinishKobitoWorkScript(const WorkPay& pay) {
  *GreetingScripts::willOccur = false;
  auto script = ScriptBuilder::build();
  script.passage(WorkSteps::fallAsleep);
  WorkSteps::addKobito(script, 390, 340);
  // The speed is a step of its own after `addKobito`, since there must be a figure to set it on.
  // The creature sleeps meanwhile; the talk up to `removeKobito` belongs to the little worker.
  script.func([] { WorkSteps::setKobitoSpeed(0.9); }).passage(showHomeHeader);
  reportWorkDone(script, "やあ、$viewer_name", [](ScriptBuilder& words) {
    words.talk("ねているあいだに、/お仕事をすませて/おいたよ。");
  });
  // The pay is counted while the little worker is still there. Only when he has left and been
  // removed does the creature wake, so its lines can't be taken for his.
  return script.passage(countPay(pay))
      .waitTime(0.2)
      .action("hee")
      .speak(1, "それじゃあね！")
      .waitTime(1.2)
      .walkRightSide()
      .waitMove()
      .waitTime(0.1)
      .passage(WorkSteps::removeKobito)
      .waitTime(1.1)
      .action("sleep_end")
      .waitAction(1)
      .action("after_sleep")
      .waitAction(1)
      .speak(1.5, "あれ、$user_name…")
      .waitTime(1.7)
      .passage(tell({"おかえりなさい…/ふわあ、/いま起きるね。"}))
      .waitTime(1)
      .action("stop_front")
      .waitTime(0.3)
      .end()
      .toScript();
}

Ref<Script> WorkReturnScripts::createReturnWorkScript(const WorkPay& pay) {
  WorkKind kind = WorkSteps::kindOf(pay.work.workInfo());
  if (kind == WorkKind::Kobito) return createFinishKobitoWorkScript(pay);
  auto script = ScriptBuilder::build();
  // The height is the same for both kinds; the branches only differ in where the creature starts
  // and how it gets to `HOME_X`.
  script.passage(showHomeHeader).setY(CareSteps::HOME_Y);
  if (kind == WorkKind::AtHome) {
    script.setX(CareSteps::HOME_X)
        .action("stop_front")
        .waitTime(0.5)
        .passage(noticePlayer(0.7))
        .passage(reportNaishoku);
  } else {
    // It comes in from the side, sees the player at x 430 and runs the rest. The walk is awaited
    // with `waitMove`, but the run only has its 0.6 seconds: with a longer way or a lower speed,
    // the creature would stop running in pose while still on the move.
    script.setRideSide()
        .waitTime(0.5)
        .walkYoko(430)
        .waitMove()
        .action("stop_front")
        .passage(noticePlayer(0.7))
        .waitTime(1.5)
        .action("run_left")
        .movePoint(CareSteps::HOME_X, CareSteps::HOME_Y, 20, 20)
        .waitTime(0.6)
        .action("stop_front")
        .passage(
            tell({"ただいま！/おむかえ、ありがとう！", "ただいま！/待っててくれて、/ありがとう！",
                  "かけ足で/かえってきたよ！/おむかえ、ありがとう！",
                  "いると思ったんだ！/おむかえ、/うれしいな。ありがとう！"}));
  }
  // The fatigue goes first, so that the explanation, which speaks of a recovery of 10, follows
  // what the player has just seen. The pay comes after that, unlike in `createFinishWorkScript`,
  // where the explanation closes the talk.
  return script.passage(shedFatigue(pay))
      .passage(explainPickUpIfDue)
      .passage(presentPay)
      .passage(countPay(pay))
      .waitTime(0.6)
      .passage(promiseMoreWork("jumping"))
      .waitTime(0.1)
      .end()
      .toScript();
}

Ref<Script> WorkReturnScripts::createReturnCoopWorkScript(const WorkPay& pay) {
  using Steps = WorkSteps;
  WorkKind kind = Steps::kindOf(pay.work.workInfo());
  if (kind == WorkKind::Kobito) return createFinishKobitoWorkScript(pay);
  // Shared by the steps that load the companions and let them enter; their captures keep it alive
  // as long as the script needs it.
  auto companions = make<WorkCompanions>();
  QRectF screen = ScreenResolutionUtil::getCoverRect();
  Ref<Node> cover = ShapeFactory::createRect(0, screen.width(), screen.height());
  // The covering area needn't begin at x 0, so the rectangle is moved to its left edge.
  cover->setX(screen.x());

  auto script = ScriptBuilder::build();
  script.passage(showHomeHeader);
  // After a job at home, all three are to be found sitting there already. The cover therefore goes
  // up before the loading starts. After a job elsewhere none is needed, because the companions
  // walk in later.
  if (kind == WorkKind::AtHome) script.func(putAboveRoom(cover));
  script.setRideSide()
      .setY(CareSteps::HOME_Y)
      .future([=] {
        // The companions are loaded from the result of the first load, so the two can't run side
        // by side. The wait that follows is needed because `enter` relies on loaded figures.
        return ChoicedWork::load(pay.work).chain(companions.get(), &WorkCompanions::load);
      })
      .waitFuture();
  if (kind == WorkKind::AtHome) {
    script
        .func([=] {
          // They take their places before the cover goes; the other way round, the player would
          // see them pop up.
          companions->enter(Steps::LEFT_X, Steps::RIGHT_X);
          cover->removeFromParent();
        })
        .setX(CareSteps::HOME_X)
        .action("stop_front")
        .passage(noticePlayer(0))
        .passage(reportNaishoku);
  } else {
    // Gives the target back to the creature, so the waits and walks that follow are its own. The
    // companion sits down on arrival by itself, and the script needn't wait for that.
    auto walkInAndSit = [](int id, int x) {
      return [=](ScriptBuilder& lines) {
        lines.setTarget(id).walkYoko(x).setActionAfterMove("sit_front").setTarget(Steps::POMUL);
      };
    };
    script
        .func([=] {
          // The edge is worked out from the creature in the room, so it can only be asked for when
          // the script plays. Both companions start there; the right one sets off 1.1 + 1.1 = 2.2
          // seconds after the left one, with the creature in between.
          double edge = ScriptCommandHelper::getRightSideX(Helper::charaScene()->pomul().get());
          companions->enter(edge, edge);
        })
        .passage(walkInAndSit(Steps::LEFT_COMPANION, Steps::LEFT_X))
        .waitTime(1.1)
        .walkYoko(430)
        .waitTime(1.1)
        .passage(walkInAndSit(Steps::RIGHT_COMPANION, Steps::RIGHT_X))
        .waitMove()
        .passage(noticePlayer(0.8))
        .waitTime(1)
        .runYoko(CareSteps::HOME_X)
        .waitMove()
        .action("stop_front")
        .passage(tell({"ただいま！/みんなのおむかえ、/ありがとう！"}));
  }
  // `presentPay` written out, because the companions strike their pose in the middle of it. The
  // waits add up to the same: 0.3 + 0.1 before "banzai" and 0.3 + 0.15 before it is held. Change
  // both places together.
  script.passage(shedFatigue(pay)).speakUnclose("はい、これ…").waitTime(0.3);
  Steps::poseCompanions(script, "babaan");
  script.waitTime(0.1)
      .action("banzai")
      .waitTime(0.3)
      .playSe("babaan")
      .waitTime(0.15)
      .animeStop()
      .speak(2, "バイト代！")
      .waitTime(1)
      .passage(countPay(pay))
      .waitTime(0.3);
  Steps::poseCompanions(script, "stop_front");
  return script.waitTime(0.3)
      .passage(promiseMoreWork("jumping"))
      .waitTime(0.6)
      .removeChara(Steps::LEFT_COMPANION)
      .removeChara(Steps::RIGHT_COMPANION)
      .toScript();
}

Ref<Script> WorkReturnScripts::createAddSalaryScript(const Work& work) {
  // The difference is taken now and kept by value, since `work` is only a reference and may be
  // gone when the script plays. The room, on the other hand, is looked up at that time.
  auto offer = [more = work.rewardTolmi() - work.rewardTolmiBase] {
    return make<AdVideoAddSalaryTask>(Helper::myRoomScene().get(), more)->start();
  };
  return ScriptBuilder::build()
      .future(offer, {.showIcon = false})
      .waitFuture()
      .waitTime(0.4)
      .end()
      .toScript();
}

// `rank` is the new one, and the raise is measured against `rank - 1`. If rank 2 pays 110 and rank
// 3 pays 120, a call with 3 announces 120 and +10.
Ref<Script> WorkReturnScripts::createWorkRankUpScript(const Ref<WorkInfo>& info, int rank) {
  bool byKobito = WorkSteps::kindOf(info) == WorkKind::Kobito;
  int salary = info->calcSalary(rank);
  Ref<Node> effect = Art::make<Node>("work/effects.svg#effect_workrankup");
  effect->setX(48);

  auto script = ScriptBuilder::build();
  script.passage(showHomeHeader).func(putAboveRoom(effect));
  // The little worker runs in and the creature turns to him. For that the target changes to the
  // creature for one action; without the change back, it and not he would cheer and talk below.
  if (byKobito) {
    WorkSteps::addKobito(script, 550, 370);
    script.action("run_left")
        .movePoint(360, 370, 20, 20)
        .waitTime(0.7)
        .action("stop_front")
        .setTarget(WorkSteps::POMUL)
        .action("stop_right")
        .setTarget(WorkSteps::KOBITO);
  } else {
    script.adjustFukidashi(0, BelowHeader);
  }
  script.waitTime(byKobito ? 0.5 : 0.4)
      .playSe("sys_lvup")
      .waitTime(0.4)
      .action("banzai")
      .waitTime(0.8)
      .toast(5, QString("給料が%1Tになりました（+%2）")
                    .arg(salary)
                    .arg(salary - info->calcSalary(rank - 1)))
      .waitTime(byKobito ? 1.4 : 1.2)
      .func([effect] { effect->removeFromParent(); });
  if (byKobito) script.waitTime(0.8);
  // The header was shown for this script alone and is hidden again at its end, before the little
  // worker runs off.
  script.talk(info->name + "の/ランクが" + QString::number(rank) + "になったよ！")
      .talk("お給料も、ちょっぴり/上がったんだ！")
      .waitTime(0.4)
      .action("stop_front")
      .func([] { Helper::myRoomScene()->header->setVisible(false); });
  if (byKobito) {
    // Back to where he came in. He is removed after a fixed 0.7 seconds, so the distance, the
    // speed and this wait belong together.
    script.action("run_right")
        .movePoint(550, 370, 20, 20)
        .waitTime(0.7)
        .passage(WorkSteps::removeKobito)
        .waitTime(0.1);
  }
  return script.end().toScript();
}
