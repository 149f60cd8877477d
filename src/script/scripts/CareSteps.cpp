/*
 * Keeps the outcome of a care call where later steps of the same script can read it, and holds the
 * moves and messages that several care scripts share.
 */
#include "script/scripts/CareSteps.h"

#include "platform/art/Art.h"
#include "quorbi/model/Errors.h"
#include "scenes/room/CharaRoomScene.h"
#include "scenes/room/Helper.h"
#include "ui/toast/Toast.h"

Future<Ref<ChangeValues>> CareRun::follow(const Future<Ref<ChangeValues>>& call) {
  return call.then(
      this, [this](const Ref<ChangeValues>& answer) { changes = answer; },
      [this](const Error& failure) { error = failure; });
}

// False without an error, and for an error of any other kind or code.
bool CareRun::wasTooSoon() const {
  return error && error->kind == Error::Kind::Server &&
         error->code == Errors::STROKE_INTERVAL_ERROR;
}

// `clip` is emptied before the node leaves its parent, so a second call, or one with no clip set,
// does nothing.
void CareRun::removeClip() {
  if (Ref<Node> shown = std::exchange(clip, nullptr)) shown->removeFromParent();
}

void CareSteps::removeHints(QStringList names) {
  for (const QString& name : names << "text_please_work"
                                   << "text_please_shop") {
    if (Ref<Node> hint = Helper::charaScene()->childByName(name)) hint->removeFromParent();
  }
}

void CareSteps::walkHome(ScriptBuilder& script) {
  script.walkTate(HOME_Y).waitMove().walkYoko(HOME_X).waitMove();
}

Ref<Node> CareSteps::createHand() {
  auto hand = Art::make<Node>("chara/hand.svg");
  hand->setName("Nadenade");
  return hand;
}

void CareSteps::tellTooSoon() {
  Toast::show("しばらく時間がたたないと効果がありません", 2);
}
