/*
 * Builds the script in which a present is sent and the creature gives thanks for it. Sending
 * starts first and runs alongside the thanks, whose wording depends on the kind of owner, the
 * rarity of the item and whether it was wished for. On success the local copy of the owner's data
 * is brought up to date; on failure toasts tell the reason. The script waits for the sending to
 * end before it may continue the tutorial.
 */
#include "scenes/visit/PresentScripts.h"

#include "model/player/ClientFlagId.h"
#include "model/player/ClientStatus.h"
#include "model/player/UserData.h"
#include "platform/base/App.h"
#include "quorbi/model/Errors.h"
#include "scenes/room/CharaRoomScene.h"
#include "scenes/room/EmotionEffect.h"
#include "scenes/room/Helper.h"
#include "script/scripts/CareSteps.h"
#include "script/scripts/TutorialScripts.h"
#include "service/MessageService.h"
#include "service/Services.h"
#include "ui/toast/Toast.h"
#include "zel/util/RandomUtil.h"

namespace {

// The general message comes first for any failure. A second toast with the reason follows only for
// the three server errors told apart here; a failure of another kind, such as one of the
// connection, leaves it at the first.
void tellFailedPresent(const Error& error) {
  constexpr double Life = 6;
  Toast::show("プレゼント送信に失敗しました", Life);
  if (error.kind != Error::Kind::Server) return;
  if (error.code == Errors::NG_WORD) {
    Toast::show(
        "メッセージにNGワードが含まれています。" + error.data.toString() + "はNGワードです。",
        Life);
  } else if (error.code == Errors::NO_ITEM) {
    Toast::show("プレゼント使用としたアイテムがないかパーティーに使用されています。", Life);
  } else if (error.code == Errors::ACTION_RESTRICTION) {
    Toast::show(error.message, Life);
  }
}

/// The server tells only what has changed for the giver.
void noteArrival(UserData& target, const ItemInfo& item) {
  auto wish = std::ranges::find(target.wishItemIds, item.id);
  if (wish != target.wishItemIds.end()) {
    // The two lists match by position, and the count list may be the shorter. The place is worked
    // out before `erase` invalidates the iterator. With ids 7, 9, 12 and counts 1, 2, giving item
    // 9 removes place 1 from both, while giving item 12 at place 2 removes only the id.
    auto place = wish - target.wishItemIds.begin();
    target.wishItemIds.erase(wish);
    if (place < std::ssize(target.wishItemNum)) {
      target.wishItemNum.erase(target.wishItemNum.begin() + place);
    }
  }
  ++target.getOrCreateItem(item)->num;
}

/// It notices that this is what its owner has been wishing for.
void recognizeWish(ScriptBuilder& script, double wonder, const QString& delight) {
  // `wonder` is how long the emotion stands before the creature speaks, and `delight` is its
  // closing line. The action "age" is left running, so the caller has to follow with another
  // action.
  script.viewEmotion(EmotionEffect::ID_BIKKURI_SMALL)
      .waitTime(wonder)
      .delEmotion()
      .talkUnclose("あっ！/")
      .waitTime(0.4)
      .talk("これ、$user_nameが/ほしがってたやつだ！")
      .action("age")
      .talk(delight);
}

void appendRareCommand(ScriptBuilder& script, bool wished) {
  script.action("bikkuri")
      .waitTime(0.3)
      .speak(3, "ええーっ！？")
      .waitTime(2)
      .viewEmotion(EmotionEffect::ID_TOBI_ASE)
      .waitTime(1)
      .action("stop_front")
      .viewEmotion(EmotionEffect::ID_TOBI_ASE)
      .waitTime(0.5)
      .talkUnclose("こ、")
      .waitTime(0.1)
      .talkUnclose("こんな")
      .waitTime(0.3)
      .talkUnclose("すごいもの、/")
      .action("hatena")
      .talk("ほんとに/もらっていいの？")
      .action("stop_front")
      .delEmotion()
      .waitTime(wished ? 0.4 : 1);
  // The passage about the wish goes between the surprise and the thanks. It brings pauses of its
  // own, which is why the wait just before it is 0.4 instead of 1.
  if (wished) {
    recognizeWish(script, 1, "きっと、とびあがって/よろこぶよ！");
    script.waitTime(0.4);
  }
  script.action("jumping")
      .talkUnclose("やったー！/")
      .waitTime(0.3)
      .talk("ほんとにありがとう！")
      .action("stop_front")
      .waitTime(0.5)
      .viewEmotion(EmotionEffect::ID_KIRAKIRA)
      .action("yorokobi")
      .talk("ずーっと、だいじに/つかうからね！")
      .action("stop_front")
      .delEmotion();
}

void appendNormalCommand(ScriptBuilder& script, bool wished) {
  script.action("yorokobi")
      .speak(3.5, "わあ、すてき！")
      .waitTime(3.5)
      .viewEmotion(EmotionEffect::ID_KIRAKIRA)
      .action("stop_front")
      .talkUnclose("こんなにいいもの、/")
      .action("hatena")
      .talk("もらっていいの？")
      .action("stop_front")
      .waitTime(wished ? 0.4 : 0.5);
  // As with a rare present, the wish is an insertion, and the bow and thanks below follow in
  // either case.
  if (wished) {
    recognizeWish(script, 1, "きっとよろこぶよ！");
    script.waitTime(0.2);
  }
  script.action("ojigi").talk("どうもありがとう！").delEmotion().waitTime(0.5);
}

void appendBanalCommand(ScriptBuilder& script, bool wished) {
  // Here the wish replaces the puzzled opening instead of adding to it. Its closing lines already
  // contain the thanks, so only the bow remains to be done.
  if (wished) {
    recognizeWish(script, 0.8,
                  RandomUtil::oneOf({"きっとよろこぶよ！/ありがとう！",
                                     "しらせたら、/とびあがってよろこぶよ！/ありがとう！",
                                     "これは、/大よろこびまちがいなし！/ありがとう！"}));
    script.action("ojigi");
  } else {
    script.talkUnclose(RandomUtil::oneOf({"あれ？", "おや？", "わっ！"}))
        .waitTime(0.2)
        .talkUnclose("　これって、/")
        .action("hatena")
        .talk(RandomUtil::oneOf({"プレゼント？", "もしかして、プレゼント？"}))
        .action("ojigi")
        .talk(RandomUtil::oneOf({"どうもありがとう！", "とってもうれしいよ。/ありがとう！",
                                 "いいもの、もらっちゃった！/ありがとう！"}));
  }
  script.action("stop_front").waitTime(0.5);
}

void appendTekiCommand(ScriptBuilder& script) {
  script.action("kobushi")
      .waitTime(0.4)
      .talk("おおっ、プレゼントてき！/そのきもち、/しかと受けとったてき！")
      .action("stop_front")
      .waitTime(0.5);
}

/// At once: who leaves amid the thanks has given it all the same.
void noteFirstTekiPresent() {
  ClientStatus::instance().setFlag(ClientFlagId::DONE_FIRST_TEKI_PRESENT);
  ClientStatus::instance().save();
}

void continueTekiTutorial() {
  // The next part of the tutorial is put on the room's stack of scripts rather than played here,
  // since the present's own script is still running.
  if (ClientStatus::instance().getFlag(ClientFlagId::COMPLETE_TEKI_TUTORIAL)) return;
  Helper::charaScene()->stackScript().push_back(TutorialScripts::thirdTekipomulScript());
}

}  // namespace

// `run` is shared by the sending and the last step, which learns from it whether the sending
// brought any changes. The target and the present are copied into the steps that run later, as the
// script outlives this call.
Ref<Script> PresentScripts::createScript(const Ref<UserData>& target, const Present& present) {
  auto run = make<CareRun>();
  auto send = [=] {
    return run
        ->follow($message().sendPresent(target, present.item, 1, present.message, present.stamp,
                                        present.agreeMonitoring))
        .then(app(), [=] {
          // Reached only when the sending has succeeded, so a failed present changes neither the
          // wish list nor the flag.
          noteArrival(*target, *present.item);
          if (target->isTekipomul()) noteFirstTekiPresent();
        });
  };
  auto react = [&](ScriptBuilder& script) {
    // This has to be read before `noteArrival` takes the item off the wish list, or a wished
    // present would be greeted as an ordinary one.
    bool wished = std::ranges::count(target->wishItemIds, present.item->id) > 0;
    // The kind of owner goes before rarity, so for a tekipomul even an item of rarity 6 gets the
    // same thanks. For the others 6 and up is rare, 3 to 5 normal, and 2 or less banal.
    if (target->isTekipomul()) return appendTekiCommand(script);
    if (present.item->rare >= 6) return appendRareCommand(script, wished);
    if (present.item->rare >= 3) return appendNormalCommand(script, wished);
    appendBanalCommand(script, wished);
  };
  return ScriptBuilder::build()
      .future(send, {.onError = tellFailedPresent})
      .action("stop_front")
      .waitTime(0.5)
      .passage(react)
      .waitFuture()
      .func([=] {
        // It stands after `waitFuture`, because `changes` can only be judged once the sending has
        // ended.
        if (target->isTekipomul() && run->changes) continueTekiTutorial();
      })
      .action("stop_front")
      .waitTime(0.2)
      .toScript();
}
