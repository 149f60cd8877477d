/*
 * Lays out the writing sheet, passes the form's draft to the message service and reports the
 * outcome by signals. The edit and stamp buttons both submit the form, whose sigReady leads to
 * send. The sheet doesn't remove itself: closing and a completed send only dispatch a signal.
 */
#include "scenes/message/WriteMessageComponent.h"

#include "model/player/UserData.h"
#include "platform/art/View.h"
#include "service/MessageService.h"
#include "ui/toast/Toast.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/display/LayoutConst.h"
#include "zel/display/TransparentTouchButton.h"
#include "zel/ui/component/TmButton.h"

namespace {

struct WriteMessageSceneView : ViewOf<WriteMessageSceneView> {
  static constexpr auto File = "message/write.svg";
  Part<TmButton> closeBtn{this, "closeBtn"}, btnEdit{this, "btnEdit"},
      btnSendWithStamp{this, "btnSendWithStamp"};
  Part<Container> textContainer{this, "textContainer"};
  Part<Text> tfName{this, "tfName"};
};

}  // namespace

WriteMessageComponent::WriteMessageComponent(Ref<UserData> to, QString body)
    : to_(std::move(to)), body_(std::move(body)) {}

WriteMessageComponent::~WriteMessageComponent() = default;

void WriteMessageComponent::setUp() {
  MSprite::setUp();
  // Lies beneath the sheet and spans the main area, so that touches beside the sheet don't reach
  // what is behind it.
  addChild(make<TransparentTouchButton>(LayoutConst::MAIN_SCREEN_WIDTH, LayoutConst::SCREEN_HEIGHT,
                                        TransparentTouchButton::Options{.autoRemove = false}));
  auto view = addChild(make<WriteMessageSceneView>());
  view->tfName->setText(to_->userName);
  auto form = keep(make<MessageForm>(*this, view->textContainer.ref(),
                                     MessageForm::Options{.text = body_, .typesAbove = true}));
  // Stays connected after the first draft, so the player can submit again when a sending has
  // failed.
  form->sigReady.add(this, &WriteMessageComponent::send);
  view->btnEdit->sigTouch.add(this, [form] { form->submit(/*withStamp=*/false); });
  view->btnSendWithStamp->sigTouch.add(this, [form] { form->submit(/*withStamp=*/true); });
  view->closeBtn->sigTouch.add(this, [this] { sigClose.dispatch(); });
}

void WriteMessageComponent::send(const MessageForm::Draft& draft) {
  HandleFutureUtil::syncNormal(
      $message().sendMessage(to_, draft.text, draft.stamp, draft.agreedNow))
      .then(this, [this] {
        // The owner may remove the sheet in response to this signal, so what follows must not use
        // its members; the toast needs none.
        sigCompleteSend.dispatch();
        Toast::show("メッセージを送信しました", 2);
      });
}
