#pragma once

#include "platform/art/View.h"
#include "scenes/party/room/PartyRoomMode.h"
#include "zel/ui/component/TmButton.h"

class Item;

/// The player shares the guests' presents out: one for each member, and one for each slot of his
/// bag, which K-money enlarges for this party. What he has chosen is in `ChoicedPartyReward`.
class ChoicePartyRewardMode : public ViewOf<ChoicePartyRewardMode>, public PartyRoomMode {
 public:
  static constexpr auto File = "party/room/choice_reward.svg";

  void enterMode() override;
  void exitMode() override;

 protected:
  void setUp() override;

 private:
  using Store = std::function<void(const Item&)>;

  /// Draws all presents anew, where the choice has them.
  void refresh();
  void showCandidates();
  void showBag();
  void addGiftButton(const QString& name, double middle, const Ref<Item>& gift,
                     const Ref<UserData>& receiver, Store store);
  void clearGifts();

  void onAdd();
  void expandBag(int price);
  void onComplete();
  void onPartyResult();
  void showResult();

  Part<TmButton> btnPartyResult{this, "btnPartyResult"}, btnAdd{this, "btnAdd"},
      btnComplete{this, "btnComplete"};
  Ref<Container> gifts_;
};
