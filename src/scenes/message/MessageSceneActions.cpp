// What the player does with his mail that the server has to know.

#include "async/Futures.h"
#include "helper/item/MakableWishItemSignalHandler.h"
#include "model/itemInfo/ItemInfoMaterial.h"
#include "model/player/ChangeValues.h"
#include "model/player/UserData.h"
#include "quorbi/model/Errors.h"
#include "scenes/message/DetailPageHelper.h"
#include "scenes/message/MessageChoiceBars.h"
#include "scenes/message/MessageHelper.h"
#include "scenes/message/MessageList.h"
#include "scenes/message/MessageScene.h"
#include "scenes/message/ReceiveItemWin.h"
#include "scenes/message/WriteMessageComponent.h"
#include "service/social/UnopendMessageHelper.h"
#include "service/social/UnreadStampMessagesHolder.h"
#include "service/social/UserDataCache.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/stamp/StampHelper.h"
#include "ui/toast/Toast.h"
#include "util/DisplayErrorUtil.h"
#include "util/TransitSceneUtil.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/ui/touch/TouchGuard.h"

namespace {

/// Whether to go on, when points of which the player can hold only so many come with a message.
Future<bool> confirmPoints(const QString& name, const QString& unit, int attached, int held,
                           int most) {
  // With a limit of 100, 90 held and 10 attached pass unasked, since exactly 100 still fits. 95
  // held and 10 attached bring the question, which says that 5 will be lost. At 100 held there is
  // no choice: an alert is shown and the answer is no. A message without such points passes even
  // when the player is at the limit.
  if (attached <= 0 || held + attached <= most) return Futures::success(true);
  if (held >= most) {
    TamveloDialog::showAlert(
        "", QString("%1が上限の%2に達しているため、%1を受け取れません。").arg(name).arg(most));
    return Futures::success(false);
  }
  return TamveloDialog::showQuestionDialog(
      "確認",
      QString("%1が上限の%2をこえてしまうため、%3%4が無効になりますが、それでも受け取りますか？")
          .arg(name)
          .arg(most)
          .arg(held + attached - most)
          .arg(unit),
      "受け取る", "キャンセル");
}

Future<bool> confirmReciveFriendPointIfNeed(const Message& message) {
  const UserData& player = *UserData::viewer();
  return confirmPoints("友情ポイント", "ポイント", message.attachedFriendPoint(),
                       player.friendPoint, player.maxFriendPoint());
}

Future<bool> confirmReciveMileIfNeed(const Message& message) {
  const UserData& player = *UserData::viewer();
  return confirmPoints("マイル", "マイル", message.attacheMile(), player.mile, player.maxMile());
}

void tellReceipt() {
  Toast::show("メッセージを既読にし、アイテムを受け取りました", 2);
}

// chosen is taken by value because it is cut down to the messages that stayed shut. The returned
// future is finished at once when none did; otherwise it is the dialog's.
Future<> tellBulkReceipt(const Messages& opened, Messages chosen) {
  if (!opened.empty()) tellReceipt();
  // Compared by key, so the server's answer needn't hold the same objects as the selection.
  for (const Ref<Message>& message : opened) removeByKey(chosen, *message);
  if (chosen.empty()) return Futures::success();
  QStringList reasons;
  for (const Ref<Message>& message : chosen) reasons << MessageHelper::reasonToStayShut(*message);
  // Ten messages shut for the same reason give one line, not ten.
  reasons.removeDuplicates();
  // A full bag as the sole reason gets a plain sentence; a mixture gets the list below.
  if (reasons == QStringList{MessageHelper::BAG_IS_FULL}) {
    return TamveloDialog::showAlert(
        "", opened.empty() ? "メッセージを受け取ることができませんでした。"
                             "そざい所持数 もしくは マイルが上限に達しています。"
                           : "そざい所持上限に達して受け取れないアイテムがありました。");
  }
  // The heading goes in front as the first entry. The separator begins with a line break and a
  // bullet, so the reasons after it are bulleted and the heading isn't.
  reasons.prepend(opened.empty() ? "メッセージを受け取ることができませんでした。"
                                 : "受け取れないメッセージがありました。");
  return TamveloDialog::showAllMessage("", reasons.join("\n・"), {.wide = true});
}

void tellReceiptFailed() {
  Toast::show("受け取りに失敗しました", 6);
}

}  // namespace

// Receiving one.

void MessageScene::receiveItem() {
  // The closures below run after the player has answered, so they hold the message themselves.
  Ref<Message> message = currentMessage_;
  if (MessageHelper::isExpired(*message)) {
    TamveloDialog::showAlert("受け取れません", MessageHelper::reasonToStayShut(*message));
    return;
  }
  // The questions come one after the other: a no to the points skips the question about miles, and
  // the message is opened after two times yes. An answer that needs no dialog counts as yes.
  confirmReciveFriendPointIfNeed(*message)
      .chain(this,
             [message](bool goOn) {
               return goOn ? confirmReciveMileIfNeed(*message) : Futures::success(false);
             })
      .then(this, [this](bool goOn) {
        if (goOn) openCurrentMessage();
      });
}

void MessageScene::openCurrentMessage() {
  auto material = currentMessage_->attacheMaterial();
  // A full bag stops the message before the server is asked. Material flagged noGive doesn't count
  // here.
  if (material && !material->noGive && UserData::viewer()->isMaterialNumFull()) {
    TamveloDialog::showAlert("", MessageHelper::BAG_IS_FULL);
    return;
  }
  // Has to be taken before the request, because hasRisen compares the shop level with this mark
  // afterwards.
  auto before = ShopLevelHelper::Mark::now();
  HandleFutureUtil::syncNoTimeout(UnopendMessageHelper::instance().open(currentMessage_))
      .then(
          this,
          [=, this](const MessageService::OpenResult& result) { onItemReceived(result, before); },
          [] { tellReceiptFailed(); });
}

void MessageScene::onItemReceived(const MessageService::OpenResult& result,
                                  const ShopLevelHelper::Mark& before) {
  MakableWishItemSignalHandler::showToast();
  // The request went through but the message stayed shut, so its row is kept.
  if (!result.isOpened()) {
    TamveloDialog::showAlert("受け取れません", MessageHelper::reasonToStayShut(*currentMessage_));
    return;
  }
  // Done before the meter or the window appears, so the row is gone whichever way they are left.
  removeMessage(currentMessage_);
  if (!before.hasRisen()) return showReceiveItemWin();

  // Set before the meter is shown, so that the scene becoming active meanwhile doesn't rebuild the
  // tab.
  showsMeter_ = true;
  auto meter = ShopLevelHelper::show(*this, before);
  auto goOn = [this, meter] {
    showsMeter_ = false;
    meter->hide();
    showReceiveItemWin();
  };
  // The same step follows success and failure. If a failure skipped it, showsMeter_ would stay set
  // and the lists would no longer come back with the scene.
  meter->addWithChangeValues(result.changes).then(this, goOn, goOn);
}

void MessageScene::showReceiveItemWin() {
  if (!UserDataCache::getUser(currentMessage_->from)) {
    tellReceipt();  // there is nobody to thank
    return returnFromDetailMessage();
  }
  auto window = addChild(make<ReceiveItemWin>(currentMessage_->items));
  window->btnMessage->setEnabled(MessageHelper::enableReplay(*currentMessage_));
  window->btnMessage->sigTouch.add(this, &MessageScene::reply);
  window->btnStamp->setEnabled(MessageHelper::enableStamp(*currentMessage_));
  window->btnStamp->sigTouch.add(this, &MessageScene::choiceAndSendStamp);
  window->btnVisit->sigTouch.add(this, [this] { MessageHelper::visitSender(*currentMessage_); });
  // The window's own signal stores this closure, so the window is captured as a plain pointer. The
  // Ref made inside keeps it alive between leaving its parent and being disposed.
  window->btnClose->sigTouch.addOnce(this, [this, closed = window.get()] {
    Ref<ReceiveItemWin> held(closed);
    held->removeFromParent();
    held->dispose();
    returnFromDetailMessage();
  });
}

void MessageScene::returnFromDetailMessage() {
  // Another scene may have covered this one during the receipt and taken the list away. Then the
  // tab is built anew, as there is nothing to slide back to.
  list_ ? returnList() : displayTab();
}

// Receiving many.

void MessageScene::openChoicedMessages() {
  constexpr int Limit = MessageChoiceBars::LIMIT_OPEN_AT_ONCE;
  Messages chosen = list_->checkedMessages();
  // Exactly Limit messages are still accepted. The choice stays open after the alert, so the
  // player can correct it.
  if (chosen.empty() || chosen.size() > Limit) {
    TamveloDialog::showAlert(
        "", chosen.empty()
                ? "メッセージが選択されていません。"
                : QString("1度に既読・受け取りができるメッセージは、\n%1通までです。").arg(Limit));
    return;
  }
  auto before = ShopLevelHelper::Mark::now();
  HandleFutureUtil::syncNoTimeout(UnopendMessageHelper::instance().openMessages(chosen))
      .then(
          this,
          [=, this](const MessageService::OpenAllResult& result) {
            // The player is told in either case. Without a new shop level the list is refreshed
            // right away behind the dialog; with one, the meter waits until the dialog is done.
            Future<> told = tellBulkReceipt(result.opened, chosen);
            if (!before.hasRisen()) told = Futures::success();  // only the meter waits for it
            told.then(this, [=, this] { onChoicedOpened(result, before); });
          },
          [] { tellReceiptFailed(); });
}

void MessageScene::onChoicedOpened(const MessageService::OpenAllResult& result,
                                   const ShopLevelHelper::Mark& before) {
  MakableWishItemSignalHandler::showToast();
  // The server counts the stamps of what it opens as seen.
  UnreadStampMessagesHolder::instance().readStamps(result.opened, false, /*noSync=*/true);
  if (!before.hasRisen()) return refreshUnreadMessagesAfterOpen(result.opened);

  showsMeter_ = true;
  auto meter = ShopLevelHelper::show(*this, before);
  // The opened messages are copied, because result is a reference and the meter runs on after this
  // method has returned.
  auto goOn = [this, meter, opened = result.opened] {
    showsMeter_ = false;
    meter->hide();
    refreshUnreadMessagesAfterOpen(opened);
  };
  meter->add().then(this, goOn, goOn);
}

void MessageScene::refreshUnreadMessagesAfterOpen(const Messages& opened) {
  // Comes first, so that removing rows happens outside choice mode. It also clears the marks of
  // chosen messages that couldn't be opened and stay in the list.
  finishChoiceMode();
  if (!list_) return displayTab();
  // Just the opened messages go; the others keep their place without a new load.
  list_->remove(opened);
  showListButtons();
}

// Friend requests.

void MessageScene::acceptFriendRequest() {
  // The general error display is switched off because onAcceptFailed shows its own messages.
  HandleFutureUtil::syncNoTimeout(
      UnopendMessageHelper::instance().acceptFriendRequest(currentMessage_), true,
      /*showError=*/false)
      .then(this, &MessageScene::onFriendAccepted, &MessageScene::onAcceptFailed);
}

void MessageScene::onFriendAccepted() {
  // Without a record of the sender there is no name to show and no room to offer, so a toast has
  // to do.
  auto sender = UserDataCache::getUser(currentMessage_->from);
  if (!sender) {
    Toast::show("ぽむる友になりました", 2);
    return leaveRequest();
  }
  removeMessage(currentMessage_);
  const QString& name = sender->userName;
  TamveloDialog::showQuestionDialog(
      "ぽむる友になりました", name + "とぽむる友になりました。" + name + "の部屋に行きますか？")
      .then(this, [this](bool goes) {
        returnList();  // also behind a visit, which may be refused
        if (goes) MessageHelper::visitSender(*currentMessage_);
      });
}

void MessageScene::onAcceptFailed(const Error& error) {
  // This case is known by the exact wording of the server's message. A different wording would
  // fall through to the general branch below.
  if (error.kind == Error::Kind::Server && error.message == "相手のぽむる友がいっぱいです") {
    // The request can't be accepted, so it is turned down on the player's behalf, and its row
    // leaves once he has closed the alert.
    UnopendMessageHelper::instance().rejectFriendRequest(currentMessage_);
    TamveloDialog::showAlert("", error.message).then(this, &MessageScene::leaveRequest);
    return;
  }
  // The request stays on the screen after other errors, so the player can try again.
  DisplayErrorUtil::show(error).then(this,
                                     [] { Toast::show("ぽむる友承認の通信に失敗しました", 5); });
}

void MessageScene::rejectFriendRequest() {
  HandleFutureUtil::syncNoTimeout(
      UnopendMessageHelper::instance().rejectFriendRequest(currentMessage_))
      .then(
          this,
          [this] {
            Toast::show("ぽむる友申請を拒否しました", 1);
            leaveRequest();
          },
          [this](const Error& error) {
            if (Errors::isRefusal(error)) return leaveRequest();  // it was accepted elsewhere
            Toast::show("ぽむる友申請の拒否に失敗しました", 5);
          });
}

void MessageScene::leaveRequest() {
  // Removed before the slide back, so that showListButtons, at its end, sees whether the list has
  // become empty.
  removeMessage(currentMessage_);
  returnList();
}

// Words and stamps.

void MessageScene::reply() {
  // The sender comes from the page on show, since this also serves the button of the receipt
  // window.
  auto sender = UserDataCache::getUser(DetailPageHelper::currentMessage()->from);
  if (!sender) {
    TamveloDialog::showAlert("", "このユーザーにメッセージを送ることはできません。");
    return;
  }
  // Typing needs pointer events, but the page beneath must not get them.
  uiContainer_->setMouseChildren(false);
  auto sheet = addChild(make<WriteMessageComponent>(sender));
  TouchGuard::of(sheet.get()).enableMouseEvent(true);
  // Sending and cancelling end the same way, and both must give the page beneath its pointer
  // events back. As with the receipt window, the sheet is captured plainly and held by a Ref while
  // it is taken down.
  auto close = [this, closed = sheet.get()] {
    Ref<WriteMessageComponent> held(closed);
    held->removeFromParent();
    held->dispose();
    uiContainer_->setMouseChildren(true);
  };
  sheet->sigClose.addOnce(this, close);
  sheet->sigCompleteSend.addOnce(this, close);
}

void MessageScene::choiceAndSendStamp() {
  Ref<Message> message = DetailPageHelper::currentMessage();
  // The limit counts the replies of both sides that the message already holds.
  if (message->replies.size() >= Message::MAX_REPLIES) {
    return Toast::show("このメッセージには、もうスタンプは送れません", 2);
  }
  uiContainer_->setMouseChildren(false);
  StampHelper::replyWithStamp(message).then(this, [this, message](int stampId) {
    // Comes before the early returns, so the page also wakes up when no stamp was chosen.
    uiContainer_->setMouseChildren(true);
    if (stampId == StampHelper::NO_STAMP) return;
    // Done whether or not the page is still open, because it concerns the message and not its
    // display.
    message->setReadPosition(message->lastReplyPosition());
    if (!DetailPageHelper::isShowing()) return;
    // The order matters: the new stamp changes the layout, and the bottom is known after that.
    DetailPageHelper::refreshStampList();
    DetailPageHelper::refreshLayout();
    DetailPageHelper::scrollBottom();
  });
}

void MessageScene::allStampRead() {
  // A copy of what is listed now. Messages that arrive while the question is open aren't marked as
  // read unseen.
  Messages messages = list_->messages();
  QString question = "スタンプをまとめて既読にしますか？";
  if (MessageHelper::containsReceivableItem(messages))
    question += "\n(アイテムの受け取りは行いません)";
  TamveloDialog::showQuestionDialog("まとめてスタンプ既読", question)
      .then(this, [=, this](bool yes) {
        if (!yes) return;
        // Both outcomes end in a reload, so after a failure the list again shows what the service
        // reports and not a guess.
        auto finish = [this](const char* toast, int seconds) {
          Toast::show(toast, seconds);
          reload();
        };
        HandleFutureUtil::syncNormal(
            UnreadStampMessagesHolder::instance().readStamps(messages, /*wait=*/true))
            .then(
                this, [finish] { finish("まとめてスタンプを既読にしました", 1); },
                [finish] { finish("まとめてスタンプ既読に失敗しました", 6); });
      });
}
