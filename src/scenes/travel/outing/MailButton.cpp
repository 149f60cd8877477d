/*
 * Shows the mail tile with its badge: setUp builds both, takes the first number from the helper
 * and then follows the checker's signal, so the badge must exist before either source can reach
 * showUnread.
 */
#include "scenes/travel/outing/MailButton.h"

#include "platform/art/Art.h"
#include "scenes/message/MessageScene.h"
#include "service/social/MessageChecker.h"
#include "service/social/UnopendMessageHelper.h"
#include "ui/status/Badge.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmButton.h"

MailButton::MailButton() = default;
MailButton::~MailButton() = default;

void MailButton::setUp() {
  Container::setUp();
  button_ = addChild(Art::make<TmButton>("home/free_mode.svg#btnMail"));
  button_->setPosition(0, 0);
  button_->sigTouch.add(this, [this] {
    showUnread(0);
    Director::pushScene(classOf<MessageScene>());
  });
  badge_ = addChild(Badge::create(0));
  badge_->setName("badge");
  badge_->setPosition(52, -24);
  badge_->setScale(0.75);

  showUnread(UnopendMessageHelper::instance().messageNumForBadge());
  MessageChecker::instance().sigNewArrival.add(
      this, [this](const Messages& inbox) { showUnread(static_cast<int>(inbox.size())); });
  MessageChecker::instance().start();
}

// A count of zero or less hides the badge and leaves its last number in it, unseen.
void MailButton::showUnread(int count) {
  badge_->setVisible(count > 0);
  if (count > 0) badge_->setValue(count);
}
