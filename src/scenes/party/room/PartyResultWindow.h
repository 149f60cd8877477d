#pragma once

#include "model/guest/PartyGuest.h"
#include "platform/art/View.h"
#include "zel/ui/component/TmButton.h"

class Chara;
class Loader;

/// How the three guests have liked a party, how far their friendship has come and what they offer.
/// Characters and logo are only lent to it: it gives them back when its button closes it.
class PartyResultWindow : public ViewOf<PartyResultWindow> {
 public:
  static constexpr auto File = "party/room/result.svg";

  /// Both lists are in the party's order; the logo may be null.
  explicit PartyResultWindow(std::vector<Ref<Chara>> charas = {},
                             std::vector<Ref<PartyGuest>> partyGuests = {},
                             Ref<Loader> logo = nullptr);
  ~PartyResultWindow() override;

  Signal<> sigClose;  // it has gone

 protected:
  void setUp() override;

 private:
  void close();

  std::vector<Ref<Chara>> charas_;
  std::vector<Ref<PartyGuest>> partyGuests_;
  Ref<Loader> logo_;
  Part<TmButton> btnOk{this, "btnOk"}, btnHelp{this, "btnHelp"};
};
