/*
 * Rebuilds the reply count from the message at set-up, on entering the stage and whenever the read
 * position changes.
 */
#include "ui/status/StampNumComponent.h"

#include "platform/art/Art.h"
#include "platform/text/Text.h"

void StampNumComponent::setUp() {
  MSprite::setUp();
  refresh();
}

void StampNumComponent::refresh() {
  removeAllChildren();
  if (message_->replies.empty()) return;
  bool allRead = message_->allReplyReaded();
  addChild(
      Art::make(allRead ? "ui/status.svg#stamp_num_stroke" : "ui/status.svg#stamp_num_filled"));
  find<Text>("tfNum")->setText(QString::number(message_->replies.size()));
  // Only the filled picture, for unread replies, has its "tfMidoku" set.
  if (allRead) return;
  find<Text>("tfMidoku")->setText("未読 " + QString::number(message_->getUnreadReplies().size()));
}

void StampNumComponent::onAddedToStage() {
  MSprite::onAddedToStage();
  // Listens only while on the stage. The refresh after it catches up with whatever changed in the
  // meantime.
  message_->sigChangeReadPosition.add(this, &StampNumComponent::refresh);
  refresh();
}

void StampNumComponent::onRemovedFromStage() {
  message_->sigChangeReadPosition.remove(this, &StampNumComponent::refresh);
  MSprite::onRemovedFromStage();
}
