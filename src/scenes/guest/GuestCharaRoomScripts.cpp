/*
 * Builds the script of a stroke. The server call goes out first and the hand and the guest's
 * gestures play while it is under way; then the script waits for the answer and shows its outcome.
 * The closures share one GuestStrokeRun, which carries the result or the error from the call to
 * showOutcome. They hold the room as a plain pointer, so it must outlive the script.
 */
#include "scenes/guest/GuestCharaRoomScripts.h"

#include "async/Futures.h"
#include "scenes/guest/GuestCharaRoomScene.h"
#include "scenes/room/EmotionEffect.h"
#include "script/ScriptBuilder.h"
#include "script/scripts/CareSteps.h"
#include "util/DisplayErrorUtil.h"
#include "zel/display/Layouter.h"

namespace {

struct GuestStrokeRun : CareRun {
  Ref<PartyResult> result;
};

}  // namespace

Ref<Script> GuestCharaRoomScripts::createNaderuSelfScript(GuestCharaRoomScene& scene) {
  GuestCharaRoomScene* room = &scene;
  auto run = make<GuestStrokeRun>();
  auto call = [=] {
    GuestStrokeRun* notes = run.get();
    // One of the two handlers fills the run, and showOutcome later decides by which field is set.
    return room->stroke().then(
        notes, [notes](const Ref<PartyResult>& result) { notes->result = result; },
        [notes](const Error& error) { notes->error = error; });
  };
  auto addHand = [=] {
    Ref<GuestInfo> info = room->guest()->guestInfo();
    run->clip = $(CareSteps::createHand())
                    .pos(info->handOffsetX, CareSteps::HEAD_Y + info->handOffsetY)
                    .addTo(room->pomul());
  };
  auto showOutcome = [=]() -> AnyFuture {
    if (run->result) return room->showStrokeResult(*run->result);
    if (run->wasTooSoon()) {
      CareSteps::tellTooSoon();
    } else if (run->error) {
      DisplayErrorUtil::show(*run->error);
    }
    // The error branches complete at once, so the script still reaches its last steps and brings
    // the guest back to his resting pose.
    return Futures::success();
  };
  // clang-format off
  return ScriptBuilder::build()
      .setIsGuestScript()
      .future(call, {.ignoreError = true})
      .action("stop_front").waitTime(0.4)
      .func(addHand).waitTime(0.4)
      .action("yorokobi").viewEmotion(EmotionEffect::ID_KIRAKIRA).waitTime(1.3)
      .func([=] { run->removeClip(); }).waitTime(0.2)
      .waitFuture()
      .action("tehehe").speak(2.5, "%stroke%").waitTime(0.3)
      .future(showOutcome, {.showIcon = false}).waitFuture().waitTime(0.7)
      .delEmotion().action("stop_front")
      .toScript();
  // clang-format on
}
