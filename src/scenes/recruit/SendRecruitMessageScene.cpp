/*
 * Takes the message of the new notice and passes it on through the shared draft. The field begins
 * with the draft's message; only a text that passes the check is written back, and then the
 * confirmation page opens and reads it there.
 */
#include "scenes/recruit/SendRecruitMessageScene.h"

#include "platform/art/View.h"
#include "scenes/common/StageTextField.h"
#include "scenes/recruit/ConfirmPostRecruitScene.h"
#include "scenes/recruit/RecruitHelper.h"
#include "util/InputTextValidator.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmButton.h"
#include "zel/ui/touch/TouchGuard.h"

namespace {

struct SendRecruitMessageSceneView : ViewOf<SendRecruitMessageSceneView> {
  static constexpr auto File = "recruit/message.svg";
  Part<Container> textContainer{this, "textContainer"};
  Part<TmButton> btnNext{this, "btnNext"}, btnReturn{this, "btnReturn"};
};

void confirmWithMessage(const QString& text) {
  // The limit applies to the text as typed, before line breaks are trimmed. A refused text leaves
  // the draft alone and the page open.
  if (!InputTextValidator::check(text, SendRecruitMessageScene::LIMIT)) return;
  RecruitHelper::draft->message = RecruitHelper::trimLineBreaks(text);
  Director::pushScene(classOf<ConfirmPostRecruitScene>());
}

}  // namespace

void SendRecruitMessageScene::initialize() {
  TouchGuard::of(this).disableGlobalTab(true);
  auto view = addChild(make<SendRecruitMessageSceneView>());
  StageTextField::Look look{.fontSize = 24,
                            .blankMessage = "メッセージを入力してください",
                            .width = 764,
                            .height = 274,
                            .multiline = true};
  // The field gets the same LIMIT that confirmWithMessage checks, so the two can't drift apart.
  auto field = view->textContainer->addChild(
      make<StageTextField>(RecruitHelper::draft->message, LIMIT, look));
  field->setName("messageText");
  view->btnNext->sigTouch.add(this, [field] { confirmWithMessage(field->text()); });
  // Going back doesn't store the text; the draft keeps the message last accepted.
  view->btnReturn->sigTouch.addOnce(this, [] { Director::popScene(); });
}
