#include "scenes/home/care/MenuMode.h"

#include "model/itemInfo/ItemInfoBath.h"
#include "model/itemInfo/ItemInfoFood.h"
#include "scenes/home/MyRoomScene.h"
#include "scenes/select/SelectBathScene.h"
#include "scenes/select/SelectFoodScene.h"
#include "script/PomulFeeling.h"
#include "script/ScriptBuilder.h"
#include "script/ScriptHelper.h"
#include "script/ScriptRuntime.h"
#include "service/Services.h"
#include "service/UserDataService.h"
#include "zel/core/Director.h"

namespace {

Ref<Script> refusalOfCare(const char* words) {
  return ScriptBuilder::build().action("stop_front").talk(words).end().toScript();
}

}  // namespace

void MenuMode::setUp() {
  ViewOf::setUp();
  btnFood->sigTouch.add(
      this, [this] { Director::pushScene(make<SelectFoodScene>(), {}, {this, &MenuMode::feed}); });
  btnBath->sigTouch.add(
      this, [this] { Director::pushScene(make<SelectBathScene>(), {}, {this, &MenuMode::bathe}); });
  btnNaderu->sigTouch.add(this, [this] {
    PomulFeeling::current = PomulFeeling::NORMAL;
    care("yorokobi", "てへへ〜", [] { return $userData().stroke(); });
  });
}

void MenuMode::enterMode() {
  isPlaying_ = false;
  addChild(menu.ref());
  resume();
}

void MenuMode::exitMode() {
  pause();
  if (!isPlaying_) return;
  charaRoom()->scriptRuntime->sigComplete.removeOwner(this);
  ScriptHelper::enableUi();
}

void MenuMode::pause() {
  TouchManager::sigUp.removeOwner(this);
}

void MenuMode::resume() {
  if (!isPlaying_) TouchManager::sigUp.add(this, &MenuMode::leave);
}

void MenuMode::leave() {
  room()->exitCurrentMode();
}

void MenuMode::feed(const Value& choice) {
  if (!choice.isObject()) return;
  auto food = choice.toObject<ItemInfoFood>();
  if (!$userData().isEnableEat(food)) return play(refusalOfCare("いまは おなかいっぱいだよ。"));
  care("eat01", "ごちそうさま！", [food] { return $userData().eat(food); });
}

void MenuMode::bathe(const Value& choice) {
  if (!choice.isObject()) return;
  auto bath = choice.toObject<ItemInfoBath>();
  if (!$userData().isEnableBath(bath)) return play(refusalOfCare("まだ ぴかぴかだよ。"));
  care("onsen", "さっぱり〜", [bath] { return $userData().bath(bath); });
}

void MenuMode::care(const char* pose, const char* words,
                    std::function<Future<Ref<ChangeValues>>()> call) {
  MyRoomScene* home = room().as<MyRoomScene>().get();
  auto outcome = std::make_shared<Ref<ChangeValues>>();
  auto start = [=] {
    return call().then(home, [outcome](const Ref<ChangeValues>& changes) { *outcome = changes; });
  };
  auto show = [=] {
    const Ref<ChangeValues>& changes = *outcome;
    if (!changes) return home->scriptRuntime->go("end");
    if (changes->hungry.isChanged()) home->refreshHungry(changes->hungry.add);
    if (changes->clean.isChanged()) home->refreshClean(changes->clean.add);
    if (changes->fatigue.isChanged()) home->refreshFatigue(changes->fatigue.add);
    home->refreshHappy(changes->exp.add);
  };
  play(ScriptBuilder::build()
           .future(start)
           .action(pose)
           .waitTime(3)
           .waitFuture()
           .action("stop_front")
           .func(show)
           .playSe("sys_param_up")
           .waitTime(1.5)
           .speak(1.5, words)
           .waitTime(1.5)
           .label("end")
           .end()
           .toScript());
}

void MenuMode::play(const Ref<Script>& script) {
  isPlaying_ = true;
  pause();
  menu->removeFromParent();
  ScriptHelper::disableUi();
  charaRoom()->scriptRuntime->run(script);
  charaRoom()->scriptRuntime->sigComplete.addOnce(this, &MenuMode::leave);
}
