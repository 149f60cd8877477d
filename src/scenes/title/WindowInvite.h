#pragma once

#include "platform/art/View.h"
#include "zel/ui/component/TmButton.h"

class StageTextField;

/// Asks a new player who invited him. Both get a present later, when he has reached level 3.
class WindowInvite : public ViewOf<WindowInvite> {
 public:
  static constexpr auto File = "title/invite.svg";

  WindowInvite();
  ~WindowInvite() override;

  Part<TmButton> btnYes{this, "btnYes"}, btnNo{this, "btnNo"};
  /// He has said it, or nobody did.
  Signal<> sigComplete;

 protected:
  void setUp() override;

 private:
  void send();

  Ref<StageTextField> userId_;
};
