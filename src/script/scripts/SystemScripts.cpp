/*
 * Builds the scripts for eating, bathing, stroking, the walk up to a talk and a new level. In the
 * care scripts a shared `CareRun` carries the outcome of the call from the step that starts it to
 * the steps that show it, and the lambdas keep it alive in between. Eating and bathing can jump to
 * "complete" once the call has succeeded, so what must happen either way stands after that label.
 * When a new level comes with a large loss of fatigue, only a part is drawn at first, and
 * `createlevelupScript` works out the rest from what the meter still shows.
 */
#include "script/scripts/SystemScripts.h"

#include "helper/ad/AdBannerManager.h"
#include "model/itemInfo/ItemInfoBath.h"
#include "model/itemInfo/ItemInfoFood.h"
#include "model/player/ClientStatus.h"
#include "platform/art/Art.h"
#include "scenes/home/MyRoomScene.h"
#include "scenes/room/EffectLevelup.h"
#include "scenes/room/EmotionEffect.h"
#include "script/PomulFeeling.h"
#include "script/ScriptRuntime.h"
#include "script/scripts/CareSteps.h"
#include "script/scripts/TalkScripts.h"
#include "service/Services.h"
#include "service/UserDataService.h"
#include "service/analytics/Analytics.h"
#include "service/analytics/AppsFlyerUtil.h"
#include "ui/component/Meter.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/toast/Toast.h"
#include "util/DisplayErrorUtil.h"
#include "zel/sound/SeAssets.h"
#include "zel/sound/XSoundManager.h"
#include "zel/util/RandomUtil.h"

namespace {

void playGainSound() {
  XSoundManager::playSe(SeAssets::getXSound("sys_param_up"));
}

// Saves only when the flag is new, so later meals and baths cost no write.
void noteFirstTime(ClientFlagId::Number flag) {
  ClientStatus& status = ClientStatus::instance();
  if (status.getFlag(flag)) return;
  status.setFlag(flag);
  status.save();
}

/// The header keeps the old level and fatigue for the level-up to show.
void holdHeaderForLevelup(const ChangeValues& changes) {
  if (changes.level.isChanged()) *ViewerInfoHeader::restrainRefreshAll = true;
}

/// The script can be skipped to "complete" as soon as the call has succeeded.
AnyFuture startSkippable(MyRoomScene* scene, const Ref<CareRun>& run,
                         const Future<Ref<ChangeValues>>& call, const QString& failure) {
  // `isSkipped` is set before the jump, so the steps after "complete" already find it true and cut
  // their waits.
  auto skip = [scene, run] {
    run->isSkipped = true;
    scene->scriptRuntime->go("complete");
    scene->scriptRuntime->talkHelper->removeSpeakFukidashi();
    scene->scriptRuntime->wakeup();
  };
  // `follow` comes first, so `run->changes` is filled before the button can appear. After a
  // failure there is no button: the toast tells of it and the creature plays on to the end.
  return run->follow(call).then(
      scene, [=] { scene->addSkipButton(skip); }, [=] { Toast::show(failure, 3); });
}

struct Meal {
  const char* pose;
  QStringList thanks;
};

// The food's id is the index into the table, whose poses aren't in numeric order: id 3 gives
// "eat05" and id 4 "eat04". An id outside 0 to 4 gets the first meal. A new row has to go at the
// place of its id.
Meal mealOf(const ItemInfoFood& food) {
  static const Meal Meals[] = {
      {"eat02", {"ごちそうさま！森のあじがした", "ごちそうさま！リスになれそう"}},
      {"eat01", {"ごちそうさま！中身は、ひみつ", "ごちそうさま！のり、ついてない？"}},
      {"eat03", {"ごちそうさま！口の中がふわふわ", "ごちそうさま！ふわふわ二回ぶん"}},
      {"eat05", {"ごちそうさま！穴までおいしかった", "ごちそうさま！穴は、とってあるよ"}},
      {"eat04", {"ごちそうさま！おなかがぽかぽか"}}};
  return Meals[food.id >= 0 && food.id < std::ssize(Meals) ? food.id : 0];
}

Ref<Node> createTub(const ItemInfoBath& bath, const Chara& bather) {
  // Ids 7001 to 7003 give the tubs 2 to 4, and any other id gives tub 1. So 7002 becomes 3 and the
  // name "Bath03", which is also the element looked up in the drawing.
  int number = bath.id >= 7001 && bath.id <= 7003 ? bath.id - 6999 : 1;
  QString name = QString("Bath0%1").arg(number);
  auto tub = Art::make<Node>("home/care/baths.svg#" + name);
  tub->setName(name);
  // Placed from where the bather stands now, so the bather has to be moved first. Tub 4 sits ten
  // units higher than the others.
  tub->setPosition(bather.x() + 1, bather.y() + (number == 4 ? -13 : -3));
  return tub;
}

/// Only so much of a greater loss. A new level takes all fatigue away, and shows the rest itself.
void showPartOfFatigue(MyRoomScene& scene, int before, int part) {
  // `part` is negative. With 40 before and a part of -5, the meter goes to 35 and the number shown
  // is -5.
  scene.refreshFatigueWithCurValue(before + part);
  scene.showDecFatigue(part);
}

/// Whether there was anything to show.
bool showBathFatigue(MyRoomScene& scene, const ChangeValues& changes, int before, int subFatigue) {
  bool isNewLevel = changes.level.isChanged();
  // With a new level, a bath that takes no fatigue itself shows nothing here: the loss belongs to
  // the level.
  if (!changes.fatigue.isChanged() || (isNewLevel && subFatigue == 0)) return false;
  // Both numbers are negative, so "greater" means a smaller loss. For a bath of -20 and a total of
  // -50, only -20 is shown now and -30 is left for the level-up. If the total is no more than the
  // bath's own share, it is shown whole.
  if (isNewLevel && subFatigue > changes.fatigue.add) {
    showPartOfFatigue(scene, before, subFatigue);
  } else {
    scene.refreshFatigue(changes.fatigue.add);
  }
  return true;
}

void showStrokeGains(MyRoomScene& scene, const ChangeValues& changes, int fatigueBefore) {
  constexpr int MostShown = -5;
  playGainSound();
  // A loss of 5 or less is shown whole. A loss of 12 from 40 is drawn as -5, down to 35, and with
  // a new level the header is held there.
  if (changes.fatigue.add < MostShown) {
    holdHeaderForLevelup(changes);
    showPartOfFatigue(scene, fatigueBefore, MostShown);
  } else {
    scene.refreshFatigue(changes.fatigue.add);
  }
  scene.refreshHappy(changes.exp.add);
}

void announceLevelGains(const ChangeValues& changes) {
  constexpr double Life = 4;
  auto announce = [](const ChangeValue& value, const QString& text) {
    // The first `arg` fills %1 with the new value and the second fills %2 with the gain. A value
    // that hasn't changed gets no toast.
    if (value.isChanged()) Toast::show(text.arg(value.current).arg(value.add), Life);
  };
  announce(changes.maxStrokePower, "最大なでパワーが%1になりました（+%2）");
  announce(changes.strokeBonusTolmi, "なでボーナス金額が%1Tになりました（+%2）");
  announce(changes.strokeBonusRate, "なでボーナス発生率が%1％になりました（+%2）");
  announce(changes.maxFriendNum, "ぽむる友の最大数が%1人になりました（+%2）");
  // In one, since many levels at once would fill the screen.
  QStringList jobs;
  for (const Ref<WorkInfo>& work : changes.unlockedWorkInfo()) {
    if (work) jobs << work->name;
  }
  if (!jobs.empty()) Toast::show(jobs.join("、") + "のバイトができるようになりました", Life);
}

void reportLevel(int level) {
  constexpr int Milestones[] = {5, 10, 15, 20, 30, 40, 50, 60, 80, 100};
  // Level 20 sends "reach_level20" as well as the general log, level 21 only the log.
  if (std::ranges::count(Milestones, level)) {
    AppsFlyerUtil::trackEvent("reach_level" + QString::number(level));
  }
  Analytics::logLevelup(level);
}

}  // namespace

Ref<Script> SystemScripts::createEatScript(const Ref<ItemInfoFood>& info, MyRoomScene* scene) {
  auto run = make<CareRun>();
  // Chosen while the script is built, like the spoken lines drawn at random, so they are fixed
  // before the first step runs.
  Meal meal = mealOf(*info);
  return ScriptBuilder::build()
      .func([] { CareSteps::removeHints(); })
      .future([=] {
        // The header is held as soon as the answer is there, before `startSkippable` offers the
        // jump to the steps that refresh the meters.
        auto call = $userData().eat(info).then(
            scene, [](const Ref<ChangeValues>& changes) { holdHeaderForLevelup(*changes); });
        return startSkippable(scene, run, call, "ごはんを食べさせるのに失敗しました");
      })
      .passage(CareSteps::walkHome)
      .action(meal.pose)
      .waitTime(1.8)
      .speak(1.8, RandomUtil::oneOf({"いただきます！", "いっただきまーす！", "まってました！"}))
      .waitTime(7.8)
      .speak(2, RandomUtil::oneOf(meal.thanks))
      .waitTime(2.5)
      .waitFuture()
      .label("complete")
      .func([=] {
        // Reached by playing through, by skipping and after a failed call. Without changes the
        // gains are left out, but the remaining steps still bring the creature back to its normal
        // pose.
        scene->removeSkipButton();
        if (!run->changes) return;
        noteFirstTime(ClientFlagId::FIRST_EAT);
        scene->refreshHungry(run->changes->hungry.add);
      })
      .action("stop_front")
      .waitTime(0.5)
      .func([=] {
        if (!run->changes) return;
        playGainSound();
        scene->refreshHappy(run->changes->exp.add);
      })
      .waitTime(1.5)
      .waitTime(0.1)
      .toScript();
}

Ref<Script> SystemScripts::createBathScript(const Ref<ItemInfoBath>& info, MyRoomScene* scene) {
  auto run = make<CareRun>();
  // Read while the script is built, before the call is made, since the partial loss has to be
  // counted from the old value.
  int fatigueBefore = UserData::viewer()->fatigue;
  // Has to be asked when a step runs, because `isSkipped` can change until then. That is why the
  // waits after "complete" are functions and not plain `waitTime` steps.
  auto unlessSkipped = [run](double seconds) { return run->isSkipped ? 0 : seconds; };
  return ScriptBuilder::build()
      .func([] { CareSteps::removeHints({"text_please_bath"}); })
      .future([=] {
        return startSkippable(scene, run, $userData().bath(info), "おふろにいれるのに失敗しました");
      })
      .passage(CareSteps::walkHome)
      .action("stop_front")
      .waitTime(0.4)
      .action("onsen")
      .setY(CareSteps::HOME_Y - 10)
      .func([=] {
        // The tub ends at the room's lower edge, which a banner takes out of sight.
        double hidden = AdBannerManager::instance().bottomBannerOverlapHeight();
        Chara& bather = *scene->pomul();
        // The overlap is divided by the room's scale to turn it into room units. The creature is
        // lifted before `createTub` reads its position, so the tub rises with it; `setY(HOME_Y)`
        // near the end undoes this lift and the 10 above it.
        bather.setY(bather.y() - hidden / LayoutConst::ROOM_OBJECT_SCALE);
        scene->roomContainer()->addChildBackChara(run->clip = createTub(*info, bather));
      })
      .waitTime(1)
      .viewEmotion(EmotionEffect::ID_ONPU)
      .waitTime(0.5)
      .speak(2.4,
             RandomUtil::oneOf({"ふい〜、耳の先までとろける〜", "このままスープになってもいい〜",
                                "いーち、にーい、…ひゃく！"}))
      .waitTime(2.5)
      .speak(1.3, RandomUtil::oneOf({"ごくらく〜", "ぽっかぽか！", "いいおゆでした"}))
      .waitTime(1.4)
      .waitFuture()
      .label("complete")
      .func([=]() -> double {
        scene->removeSkipButton();
        if (!run->changes) return 0;
        holdHeaderForLevelup(*run->changes);
        noteFirstTime(ClientFlagId::FIRST_BATH);
        bool shown = showBathFatigue(*scene, *run->changes, fatigueBefore, info->subFatigue);
        // The longer pause is only for a fatigue number that has just appeared. Skipped, or with
        // nothing shown, the script goes straight on to the other gains.
        return shown ? unlessSkipped(1.4) : 0;
      })
      .func([=] { return unlessSkipped(0.8); })
      .delEmotion()
      .func([=] {
        // The tub goes even when the call has failed, so this stands before the check.
        run->removeClip();
        if (!run->changes) return;
        playGainSound();
        scene->refreshClean(run->changes->clean.add);
        scene->refreshHappy(run->changes->exp.add);
      })
      .setY(CareSteps::HOME_Y)
      .action("stop_front")
      .func([=] { return unlessSkipped(1.5); })
      .waitTime(0.1)
      .toScript();
}

Ref<Script> SystemScripts::createNaderuSelfScript(MyRoomScene* scene) {
  auto run = make<CareRun>();
  // The old value, from before the stroke, as in the bath.
  int fatigueBefore = UserData::viewer()->fatigue;
  return ScriptBuilder::build()
      .func([] { CareSteps::removeHints({"text_please_stroke"}); })
      .future([=] { return run->follow($userData().stroke()); }, {.ignoreError = true})
      .action("stop_front")
      .waitTime(0.4)
      .func([=] {
        run->clip = scene->pomul()->addChild(CareSteps::createHand());
        run->clip->setPosition(0, CareSteps::HEAD_Y);
      })
      .waitTime(0.4)
      .action("yorokobi")
      .viewEmotion(EmotionEffect::ID_KIRAKIRA)
      .waitTime(2)
      .func([=] { run->removeClip(); })
      .waitTime(1)
      .waitFuture()
      .action("tehehe")
      .speak(2.5, "てへへ〜")
      .waitTime(2.2)
      .delEmotion()
      .func([=] {
        *PomulFeeling::current = PomulFeeling::NORMAL;
        // The script itself ignores the call's error, so it is dealt with here. A stroke that came
        // too soon gets its own toast and a shorter pause; any other error goes to
        // `DisplayErrorUtil`. `follow` fills `changes` on success and `error` on failure, so one
        // call never leads to both gains and an error.
        if (run->wasTooSoon()) {
          CareSteps::tellTooSoon();
          return 0.8;
        }
        if (run->changes) showStrokeGains(*scene, *run->changes, fatigueBefore);
        if (run->error) DisplayErrorUtil::show(*run->error);
        return 1.5;
      })
      .action("stop_front")
      .toScript();
}

Ref<Script> SystemScripts::createBeforeTalkScript(MyRoomScene* scene) {
  // Shared between the step that loads and the step that starts the talk. It stays null when
  // loading fails or takes longer than `Patience`.
  auto talk = std::make_shared<Ref<Script>>();
  auto load = [=] {
    constexpr double Patience = 20;
    return TalkScripts::load(UserData::viewer()->personalityInfo())
        .within(Patience)
        .then(scene, [talk](const Ref<Script>& loaded) { *talk = loaded; });
  };
  auto tell = [](const Error& error) {
    TamveloDialog::showAlert(
        "エラー", "会話スクリプトの取得に失敗しました。" + DisplayErrorUtil::toString(error));
  };
  return ScriptBuilder::build()
      .future(load, {.ignoreError = true, .onError = tell})
      .passage(CareSteps::walkHome)
      .waitFuture()
      .func([=] {
        // `tell` has the error to report, so there is nothing to do here. Returning before
        // `removeAll` leaves the listeners in place, and they hear the end of this script.
        if (!*talk) return;
        // Neither the idle loop nor the menu may take the end of this walk for the end of the talk.
        scene->scriptRuntime->sigComplete.removeAll();
        scene->runScript(*talk);
      })
      .toScript();
}

Ref<Script> SystemScripts::createlevelupScript(MyRoomScene* scene,
                                               const Ref<ChangeValues>& changes) {
  auto run = make<CareRun>();
  return ScriptBuilder::build()
      .func([=] {
        scene->header->setVisible(true);
        scene->header->refreshLevel();
        run->clip = scene->addChild(make<EffectLevelup>());
      })
      .playSe("sys_lvup")
      .waitTime(0.8)
      .action("banzai")
      .waitTime(0.7)
      .func([=] {
        // The meter still holds what was drawn before the level-up. If it shows 35 and the
        // viewer's fatigue is now 0, the part is 0 - 35 = -35 and the meter goes to 0. At 0 there
        // is nothing left to take away.
        if (int drawn = scene->header->header->meterTired->viewValue(); drawn > 0) {
          showPartOfFatigue(*scene, drawn, UserData::viewer()->fatigue - drawn);
          scene->moveToFront(run->clip.get());  // the number rises behind the words
        }
        announceLevelGains(*changes);
      })
      .waitTime(0.7)
      .func([=] { run->removeClip(); })
      .waitTime(0.6)
      .speak(2.5, RandomUtil::oneOf(
                      {"やったー！レベルアップ！", "レベルアップ！耳がのびた気がする！",
                       "レベルアップ！きのうよりぽむるだ！", "レベルアップ！きょうから、おとなだ！",
                       "レベルアップ！おなかも いっしょに！", "レベルアップ！…なにか、かわった？"}))
      .waitTime(3)
      .action("stop_front")
      .func([=] {
        // Hides again what the first step has made visible, whether or not the header was showing
        // before.
        scene->header->setVisible(false);
        reportLevel(UserData::viewer()->level);
      })
      .toScript();
}
