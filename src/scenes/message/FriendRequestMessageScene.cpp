/*
 * Lets the player write a friend request and sends it. openFriendRequest pushes the scene with its
 * data and turns the answer handed to popScene into a future. In the scene, both send buttons
 * submit the form, whose sigReady leads to send. The service's result then goes to onSent, which
 * closes the scene with true, or to onFailed, which leaves it open.
 */
#include "scenes/message/FriendRequestMessageScene.h"

#include "model/Master.h"
#include "model/player/ClientStatus.h"
#include "model/player/UserData.h"
#include "model/social/StampInfo.h"
#include "platform/art/View.h"
#include "service/MessageService.h"
#include "ui/stamp/StampHelper.h"
#include "ui/toast/Toast.h"
#include "util/TransitSceneUtil.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmButton.h"
#include "zel/ui/touch/TouchGuard.h"

namespace {

struct FriendRequestMessageSceneView : ViewOf<FriendRequestMessageSceneView> {
  static constexpr auto File = "message/friend_request.svg";
  Part<TmButton> closeBtn{this, "closeBtn"}, btnSend{this, "btnSend"},
      btnSendWithStamp{this, "btnSendWithStamp"};
  Part<Container> textContainer{this, "textContainer"};
  Part<Text> tfName{this, "tfName"};
};

}  // namespace

Future<bool> TransitSceneUtil::openFriendRequest(const Ref<UserData>& target, bool isRecruit) {
  Completer<bool> sent;
  // Only an answer equal to true counts as sent, so the false of the close button completes the
  // future with false.
  Director::pushScene(
      make<FriendRequestMessageScene>(), ValueMap{{"target", target}, {"is_recruit", isRecruit}},
      {run(), [sent](const Value& answer) { sent.complete(answer == Value(true)); }});
  return sent.future();
}

void FriendRequestMessageScene::initialize() {
  TouchGuard::enableMouseEventWhileActive(this);
  auto view = addChild(make<FriendRequestMessageSceneView>());
  view->tfName->setText(data["target"].toObject<UserData>()->userName);
  // The form has a plain reference to this scene for its windows, so it must not be used beyond
  // the scene's life.
  auto form = keep(make<MessageForm>(*this, view->textContainer.ref(), MessageForm::Options{}));
  form->sigReady.add(this, &FriendRequestMessageScene::send);
  view->btnSend->sigTouch.add(this, [form] { form->submit(/*withStamp=*/false); });
  view->btnSendWithStamp->sigTouch.add(this, [form] { form->submit(/*withStamp=*/true); });
  // Heard once only, so a second tap can't pop the scene below as well.
  view->closeBtn->sigTouch.addOnce(this, [] { Director::popScene(1, false); });
}

void FriendRequestMessageScene::send(const MessageForm::Draft& draft) {
  int stampId = draft.stamp ? draft.stamp->id : StampHelper::NO_STAMP;
  // While the player is restricted from writing, the text goes out null, but the stamp is sent all
  // the same.
  auto request = $message().sendFriendRequest(
      data["target"].toObject<UserData>(), MessageForm::unlessRestricted(draft.text),
      data["is_recruit"] == Value(true), draft.agreedNow, stampId);
  HandleFutureUtil::syncNoTimeout(request).then(this, &FriendRequestMessageScene::onSent,
                                                &FriendRequestMessageScene::onFailed);
}

void FriendRequestMessageScene::onSent() {
  ClientStatus& status = ClientStatus::instance();
  // The status is saved with the first request only, not with each one.
  if (!status.getFlag(ClientFlagId::FITST_FRIEND_REQUEST)) {
    status.setFlag(ClientFlagId::FITST_FRIEND_REQUEST);
    status.save();
  }
  Director::popScene(1, true);
  Toast::show("ぽむる友申請を送信しました", 2);
}

/// The page stays, so that he can try again with what he has written.
void FriendRequestMessageScene::onFailed() {
  Toast::show("ぽむる友申請の送信に失敗しました", 6);
}
