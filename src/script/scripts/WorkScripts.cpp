#include "script/scripts/WorkScripts.h"

#include "scenes/home/care/ShowExplainDecFatigueMode.h"
#include "scenes/room/EmotionEffect.h"
#include "scenes/room/modes/ModeHolder.h"
#include "scenes/room/modes/RoomModeQueue.h"
#include "script/scripts/CareSteps.h"

Ref<Script> WorkScripts::createTooHungryScript() {
  return ScriptBuilder::build()
      .action("sitting_front")
      .waitTime(1)
      .viewEmotion(EmotionEffect::ID_HUNGRY)
      .waitTime(1)
      .delEmotion()
      .waitTime(0.4)
      .viewEmotion(EmotionEffect::ID_TAMEIKI)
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
      .viewEmotion(EmotionEffect::ID_TAMEIKI)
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
      .viewEmotion(EmotionEffect::ID_TAMEIKI)
      .talk("$user_name、ごめんね。/もうくたくたで、/*act@cry*バイトに行けないよ…")
      .waitTime(0.5)
      .alert("「つかれ」は、何もしないで休ませていると少しずつ減っていきます。")
      .func([] { RoomModeQueue::push(ModeHolder::get<ShowExplainDecFatigueMode>()); })
      .delEmotion()
      .action("stop_front")
      .toScript();
}
