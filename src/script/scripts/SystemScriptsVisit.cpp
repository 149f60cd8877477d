// Stroking another player's creature.
#include "helper/player/NadeMawariHelper.h"
#include "helper/player/TutorialStatus.h"
#include "scenes/room/EmotionEffect.h"
#include "scenes/room/modes/KurageExplainMode.h"
#include "scenes/room/modes/RoomModeQueue.h"
#include "scenes/visit/OtherUserRoomScene.h"
#include "script/scripts/CareSteps.h"
#include "script/scripts/SystemScripts.h"
#include "script/scripts/TutorialScripts.h"
#include "service/Services.h"
#include "service/UserDataService.h"
#include "ui/GlobalTab.h"
#include "zel/sound/SeAssets.h"
#include "zel/sound/XSoundManager.h"

namespace {

// `flag` marks the lesson as given. It goes to the `KurageExplainMode` together with the pages.
struct StrokeLesson {
  ClientFlagId::Number flag;
  QStringList pages;
};

/// What the jellyfish has to tell a beginner after this stroke. Each builds on the one before.
std::optional<StrokeLesson> dueLesson(bool gotBonus, bool nademawari) {
  using Flag = ClientFlagId;
  // The lessons form a chain: stroking others, then the bonus, then friends. One is next when the
  // flag before it is set and its own is not.
  auto isNext = [](Flag::Number after, Flag::Number flag) {
    return ClientStatus::instance().getFlag(after) && !ClientStatus::instance().getFlag(flag);
  };
  int level = UserData::viewer()->level;
  // Waits for a stroke that really brought a bonus. At level 5 with the first lesson done, a
  // stroke without one gives no lesson, and a later stroke is checked again.
  if (level <= 6 && gotBonus &&
      isNext(Flag::DONE_EXPLAIN_STROKE_OTHERS, Flag::DONE_EXPLAIN_STROKE_BONUS)) {
    return StrokeLesson{Flag::DONE_EXPLAIN_STROKE_BONUS,
                        {"おや、なでボーナスを\nもらったようだね。",
                         "ほかのぽむるをなでると\nときどきなでボーナスが\nもらえるんだよ。",
                         "バイトのお給料には\nかなわないけど、\nつもれば山になるよ。\nフフフ…"}};
  }
  if (level <= 7 && nademawari && TutorialStatus::completeAll() &&
      isNext(Flag::DONE_EXPLAIN_STROKE_BONUS, Flag::DONE_EXPLAIN_FRIEND)) {
    return StrokeLesson{
        Flag::DONE_EXPLAIN_FRIEND,
        {"なでまわりの調子は\nどうだい？", "気になる子がいたら、\nぽむる友に\nなってみようよ。",
         "ぽむる友には\nプレゼントを贈れるし\nなでボーナスも\n友情ポイントも3倍！"}};
  }
  // The start of the chain, so it needs no earlier flag. It can't be due together with the bonus
  // lesson above, which needs this same flag to be set.
  if (level <= 6 && !ClientStatus::instance().getFlag(Flag::DONE_EXPLAIN_STROKE_OTHERS)) {
    return StrokeLesson{Flag::DONE_EXPLAIN_STROKE_OTHERS,
                        {"ほかの人のぽむるを\nなでると、\nその人に友情ポイントが\nとどくよ。",
                         "友情ポイントを使うと、\nバイトのつかれを\nへらせるんだよ。",
                         "たくさんなでれば、\nきっと、お返しに\nなでに来てくれるよ。\nフフフ…"}};
  }
  return std::nullopt;
}

/// On the stroke round, the way on is offered when the jellyfish has had its say.
void explainAndOfferNextRoom(OtherUserRoomScene* scene, const std::optional<StrokeLesson>& lesson) {
  auto offer = [scene] {
    if (scene->fromNademawari) scene->addNademawariButton();
  };
  // With no lesson the button comes at once. Otherwise it waits for the end of the explanation,
  // and the listener is added before the mode is queued so that this end can't be missed.
  if (!lesson) return offer();
  auto explanation = make<KurageExplainMode>(lesson->pages, lesson->flag);
  explanation->sigComplete.addOnce(scene, offer);
  RoomModeQueue::push(explanation);
}

void continueTekiTutorial(OtherUserRoomScene& scene, const UserData& teki) {
  ClientStatus& status = ClientStatus::instance();
  if (status.getFlag(ClientFlagId::DONE_FIRST_TEKI_STROKE)) return;
  // Leaves the flag unset for a creature that isn't a friend's, so a later stroke can still start
  // the tutorial. Once the script is stacked, the flag is saved and it isn't stacked again.
  if (!UserData::viewer()->isFriend(teki.id)) return;
  scene.stackScript().push_back(TutorialScripts::secondTekipomulScript());
  status.setFlag(ClientFlagId::DONE_FIRST_TEKI_STROKE);
  status.save();
}

/// Whether there was a bonus to show.
bool showStrokeBonus(OtherUserRoomScene& scene, const ChangeValues& changes) {
  // The player's own totals are set before the check for a hidden room, so they are right even
  // while it is being filmed. Only the sound and the rising numbers are left out.
  bool hasMile = changes.mile.isChanged(), hasTolmi = changes.tolmi.isChanged();
  if (hasMile) {
    scene.setOwnMile(changes.mile.current);
    scene.refreshDailyMileStatusWindow();
  }
  if (hasTolmi) scene.setOwnTolmi(changes.tolmi.current);
  // Hidden, the room is being filmed.
  if (!scene.uiVisibility || (!hasMile && !hasTolmi)) return false;
  XSoundManager::playSe(SeAssets::getXSound("sys_money"));
  if (hasMile) scene.showAddMileValue(changes.mile.add, true);
  if (hasTolmi) {
    // Shifted by -120 when a mile number is shown too, so that the two don't share one place.
    // Friend points appear only along with tolmi.
    scene.showAddTolmiValue(changes.tolmi.add, true, hasMile ? -120 : 0);
    if (changes.friendPoint.isChanged()) scene.showAddFriendPointValue2(changes.friendPoint.add);
  }
  return true;
}

}  // namespace

Ref<Script> SystemScripts::createNaderuOtherScript(const Ref<UserData>& target,
                                                   OtherUserRoomScene* scene, bool nademawari) {
  // Refused before any call is made. A target without a relationship goes on, and the server
  // decides.
  if (target->relationship && !target->relationship->isStrokeable()) {
    return ScriptBuilder::build()
        .action("stop_front")
        .waitTime(0.3)
        .toast(2, "しばらく時間がたたないと、なでる事はできません")
        .toScript();
  }
  // On the stroke round the hand stays 1.3 instead of 2, and the speech 1.5 instead of 2.3.
  double handTime = nademawari ? 1.3 : 2, speechTime = nademawari ? 1.5 : 2.3;
  auto run = make<CareRun>();
  return ScriptBuilder::build()
      .future([=] {
        if (UserData::viewer()->strokeMileRate() > 0) scene->showDailyMileStatusWindow();
        return run->follow($userData().stroke(target));
      })
      .action("stop_front")
      .func([=] {
        GlobalTab::instance().disableEndark = false;
        run->clip = CareSteps::createHand();
        // The hand is a child of the room here, not of the creature as in
        // `createNaderuSelfScript`, so the creature's position has to be added.
        run->clip->setPosition(scene->pomul()->x(), scene->pomul()->y() + CareSteps::HEAD_Y);
        scene->roomContainer()->addChildFrontChara(run->clip);
        scene->setPresentHintEnabled(false);
      })
      .waitTime(0.1)
      .action("yorokobi")
      .viewEmotion(EmotionEffect::ID_KIRAKIRA)
      .waitTime(handTime)
      .func([=] { run->removeClip(); })
      .waitTime(0.3)
      .waitFuture()
      .action("tehehe")
      .speak(speechTime, "てへへ〜")
      .func([=] {
        // Done whatever the call has brought, so a failed stroke also takes this creature off the
        // round.
        NadeMawariHelper::removeUser(*target);
        scene->captureWings();
        scene->setPresentHintEnabled(true);
        const Ref<ChangeValues>& changes = run->changes;
        if (run->wasTooSoon()) CareSteps::tellTooSoon();
        std::optional<StrokeLesson> lesson;
        // A failed call counts as no bonus, but other lessons can still be due. The teki tutorial
        // goes on only after a successful stroke.
        if (!target->isTekipomul()) {
          lesson = dueLesson(changes && changes->tolmi.isChanged(), nademawari);
        } else if (changes) {
          continueTekiTutorial(*scene, *target);
        }
        // The bonus is shown before the jellyfish is queued. With a bonus the step returns 2 as
        // its pause, otherwise the speech time.
        bool hasBonus = changes && showStrokeBonus(*scene, *changes);
        explainAndOfferNextRoom(scene, lesson);
        return hasBonus ? 2 : speechTime;
      })
      .delEmotion()
      .action("stop_front")
      .func([=] { scene->hideDailyMileStatusWindow(); })
      .waitTime(0.1)
      .toScript();
}
