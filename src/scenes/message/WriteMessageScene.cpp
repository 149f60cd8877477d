/*
 * Wraps the writing sheet in a scene and goes back one scene when the sheet reports either a
 * completed send or a close.
 */
#include "scenes/message/WriteMessageScene.h"

#include "model/player/UserData.h"
#include "scenes/message/WriteMessageComponent.h"
#include "zel/core/Director.h"
#include "zel/ui/touch/TouchGuard.h"

void WriteMessageScene::initialize() {
  TouchGuard::of(this).disableGlobalTab(true).enableMouseEvent(true);
  // "body" is optional: anything but text gives an empty sheet. "to" is required, as the sheet
  // reads the user's name.
  Value body = data["body"];
  auto sheet = addChild(make<WriteMessageComponent>(data["to"].toObject<UserData>(),
                                                    body.isText() ? body.toText() : QString()));
  sheet->sigCompleteSend.addOnce(this, [] { Director::popScene(); });
  sheet->sigClose.addOnce(this, [] { Director::popScene(); });
}
