// Wonder goods, and the other ways to be rid of fatigue.
#include "model/itemInfo/ItemInfoFushigi.h"
#include "platform/art/Art.h"
#include "scenes/home/MyRoomScene.h"
#include "script/scripts/CareSteps.h"
#include "script/scripts/SystemScripts.h"
#include "service/Services.h"
#include "service/UserDataService.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"

namespace {

// `what` is captured by value because onError runs after this function has returned. Each caller
// passes its own text, so the error scene names the step that failed.
FutureOptions orErrorScene(const QString& what) {
  return {.ignoreError = true, .onError = [what](const Error& error) {
            TransitSceneUtil::transitErrorScene(what, error);
          }};
}

/// The effect goes on time, whatever the script waits for.
auto showWonder(MyRoomScene* scene, const char* name, QPointF place, double life) {
  // The lambda runs when the script reaches it, so everything is captured by value. `name` stays a
  // bare pointer and must outlive the script, as a literal does. It picks the drawing inside the
  // SVG and also becomes the node's name.
  return [=] {
    auto effect = Art::make<Node>(QString("home/care/wonders.svg#") + name);
    effect->setName(name);
    effect->setPosition(place.x(), place.y());
    scene->roomContainer()->addChildFrontChara(effect);
    Director::delayCall(effect.get(), life, &Node::removeFromParent);
  };
}

void playFriendBadge(ScriptBuilder& script, MyRoomScene* scene) {
  // The badge lives 4 seconds, and the two waits after it make 2.3 + 2.1 = 4.4, so it is gone
  // before the first talk opens. Change the waits and the life together.
  script.waitTime(1)
      .func(showWonder(scene, "FriendBadge", {212, 35}, 4))
      .waitTime(2.3)
      .action("kiran")
      .waitTime(2.1)
      .talkUnclose("むねのあたりが…")
      .waitTime(0.5)
      .action("hee")
      .talk("/ともだちの形に/あったかい！")
      .action("babaan")
      .waitTime(0.3)
      .talk("だれかといっしょに、/なにかしたくて/たまらないよ！")
      .waitTime(0.4);
}

void playHappyFlower(ScriptBuilder& script, MyRoomScene* scene) {
  script.waitTime(1.2)
      .func(showWonder(scene, "EffectHappyFlower", {230, 113}, 5))
      .action("shake_hip")
      .waitTime(5)
      .action("stop_front")
      .waitTime(0.5)
      .action("ukiuki")
      .talk("あたまの中が、/いちめんお花ばたけ！/うきうきが止まらないよ〜");
}

void playGenkiWater(ScriptBuilder& script, MyRoomScene* scene) {
  // The waits make 0.4 + 2.7 = 3.1 seconds against a life of 4, so the effect still shows for
  // about 0.9 seconds once `kobushi` begins.
  script.waitTime(1)
      .func(showWonder(scene, "EffectEnergy", {228, 115}, 4))
      .waitTime(0.4)
      .action("yorokobi")
      .waitTime(2.7)
      .action("kobushi")
      .talk("耳の先まで/げんきまんたん！/バイト、いくらでも来い！");
}

struct Wonder {
  int id;
  void (*play)(ScriptBuilder&, MyRoomScene*);
  const char* failure;
  const char* effect;
};

// Null for an item without a row in the table. The table is static, so the pointer stays good
// after the return and a script may hold it.
const Wonder* wonderOf(const ItemInfoFushigi& info) {
  static constexpr Wonder All[] = {
      {ItemInfoFushigi::ID_FRIEND_BADGE, playFriendBadge, "友情バッジの使用に失敗しました",
       "友情バッジの効果でこれから48時間、ぽむる友と一緒にバイトに行けます！"},
      {ItemInfoFushigi::ID_HAPPY_FLOWER, playHappyFlower, "ハッピーフラワーの使用に失敗しました",
       "ハッピーフラワーの効果でこれから48時間、得られるハッピーが３倍になります！レベルを上げるチャンスです。"},
      {ItemInfoFushigi::ID_GENKI_WATER, playGenkiWater, "ゲンキウォーターの使用に失敗しました",
       "ゲンキウォーターの効果でつかれがすっかりとれました。"}};
  const Wonder* found = std::ranges::find(All, info.id, &Wonder::id);
  return found == std::end(All) ? nullptr : found;
}

// `call` is run by the script, not here. Both lambdas share one `run`, which carries the result of
// the call over to the later step.
Ref<Script> createRecovery(MyRoomScene* scene, std::function<Future<Ref<ChangeValues>>()> call,
                           const QString& failure) {
  auto run = make<CareRun>();
  return ScriptBuilder::build()
      .future([=] { return run->follow(call()); }, orErrorScene(failure))
      .action("stop_front")
      .waitFuture()
      .func([=] {
        // The options ignore the error, so this step can be reached without any changes to show.
        if (run->changes) scene->refreshFatigue(run->changes->fatigue.add);
      })
      .waitTime(1)
      .end()
      .toScript();
}

}  // namespace

bool SystemScripts::hasFushigiScript(const ItemInfoFushigi& info) {
  return wonderOf(info) != nullptr;
}

// `info` must not be null. An item without a row throws, so ask hasFushigiScript first.
Ref<Script> SystemScripts::createFushigiScript(const Ref<ItemInfoFushigi>& info,
                                               MyRoomScene* scene) {
  const Wonder* wonder = wonderOf(*info);
  if (!wonder) {
    throw std::invalid_argument(
        QString("%1 %2は対応していません").arg(info->id).arg(info->name).toStdString());
  }
  // The call starts ahead of the walk and the show, and waitFuture comes after them, so the
  // animation covers the time the service takes.
  return ScriptBuilder::build()
      .future([=] { return $userData().useFushigi(info); }, orErrorScene(wonder->failure))
      .passage(CareSteps::walkHome)
      .action("stop_front")
      .fadeOut(1, 0, 0, 0, 0.5, true)
      .passage([=](ScriptBuilder& script) { wonder->play(script, scene); })
      .waitFuture()
      .waitTime(0.1)  // after a failure the error screen is there by then
      .alert(wonder->effect)
      .fadeIn(0.5)
      .waitTime(0.3)
      .action("stop_front")
      .waitTime(0.2)
      .toScript();
}

Ref<Script> SystemScripts::createUseFriendPointScript(MyRoomScene* scene) {
  return createRecovery(
      scene, [] { return $userData().friendPointRecovery(); }, "友情ポイントの使用に失敗しました");
}

// Starts no call of its own: the script waits for the future it was given.
Ref<Script> SystemScripts::createDecFatigueByMovieScript(
    MyRoomScene* scene, const Future<Ref<ChangeValues>>& freeRecovery) {
  return createRecovery(scene, [=] { return freeRecovery; }, "つかれ回復に失敗しました");
}
