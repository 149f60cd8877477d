/*
 * Builds a script that walks the creature about and runs it through five actions while a frame
 * meter counts; the meter starts in the first step and reports after the last.
 */
#include "scenes/development/scripts/DebugScript.h"

#include "scenes/development/FpsDisplay.h"
#include "script/Script.h"
#include "script/ScriptBuilder.h"
#include "zel/core/Director.h"

Ref<Script> DebugScript::perfomanceCheck() {
  // Joins the stage only when the script runs; the steps' captures hold it until then.
  auto meter = make<FpsDisplay>();
  auto script = ScriptBuilder::build();
  script.func([meter] { Director::topLayerSprite()->addChild(meter)->start(); });
  script.setX(500).walkYoko(60).waitMove().walkYoko(249).waitMove();
  for (const char* action : {"age", "yorokobi", "komaru", "atafuta", "shake_hip"}) {
    script.action(action).waitTime(3);
  }
  script.action("stop_front").func([meter] { meter->report(); });
  // Also when it is cut short.
  script.toScript()->sigComplete.add(meter.get(),
                                     [meter = meter.get()] { meter->removeFromParent(); });
  return script.toScript();
}
