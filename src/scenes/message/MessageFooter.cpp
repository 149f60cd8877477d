/*
 * Connects the footer's buttons to the mailbox scene and switches which of them are visible. serve
 * hides them all and wires the taps, and the show methods reveal a set later. showPagination
 * clears the others first, whereas showAnswers touches just its own three, so its caller has to
 * see to the rest.
 */
#include "scenes/message/MessageFooter.h"

#include "model/player/UserData.h"
#include "scenes/message/MessageHelper.h"
#include "scenes/message/MessageScene.h"
#include "ui/dialog/TamveloDialog.h"

void MessageFooter::serve(MessageScene* scene) {
  hideAllButton();
  // The way back goes out as a signal instead of a call to the scene, so a listener decides where
  // it leads.
  btnReturn->sigTouch.add(this, [this] { sigPushReturnButton.dispatch(); });
  btnReload->sigTouch.add(scene, &MessageScene::reload);
  btnReject->sigTouch.add(scene, &MessageScene::rejectFriendRequest);
  btnReceive->sigTouch.add(scene, &MessageScene::receiveItem);
  btnAllReceive->sigTouch.add(scene, &MessageScene::startChoice);
  btnAllReadStamp->sigTouch.add(scene, &MessageScene::allStampRead);
  btnReply->sigTouch.add(scene, &MessageScene::reply);
  btnStamp->sigTouch.add(scene, &MessageScene::choiceAndSendStamp);
  btnAccept->sigTouch.add(scene, [scene] {
    const UserData& player = *UserData::viewer();
    // The room is checked at the moment of the tap. With 30 friends of at most 30 the test fails,
    // and the alert takes the place of the request.
    if (std::ssize(player.friendIds) < player.maxFriendNum) return scene->acceptFriendRequest();
    TamveloDialog::showAlert("ぽむる友数がいっぱいです",
                             "これ以上、ぽむる友をつくることはできません。"
                             "レベルアップすると、つくれるぽむる友数が増えることがあります。");
  });
}

void MessageFooter::hideAllButton() {
  for (auto* button : {&btnReturn, &btnReload, &btnReject, &btnReceive, &btnAllReceive,
                       &btnAllReadStamp, &btnAccept, &btnReply, &btnStamp, &btnPrev, &btnNext}) {
    (*button)->setVisible(false);
  }
  paginationFooter->setVisible(false);
}

void MessageFooter::showPagination() {
  hideAllButton();
  paginationFooter->setVisible(true);
  btnPrev->setVisible(true);
  btnNext->setVisible(true);
}

void MessageFooter::showAnswers(const Message& message) {
  btnReply->setVisible(MessageHelper::enableReplay(message));
  btnStamp->setVisible(MessageHelper::enableStamp(message));
  btnReturn->setVisible(true);
}
