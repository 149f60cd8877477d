#pragma once

#include "platform/display/Container.h"

class Badge;
class TmButton;

/// The button to the mailbox, with the number of letters that wait there.
class MailButton : public Container {
 public:
  MailButton();
  ~MailButton() override;

  const Ref<TmButton>& button() const { return button_; }

 protected:
  void setUp() override;

 private:
  void showUnread(int count);

  Ref<TmButton> button_;
  Ref<Badge> badge_;
};
