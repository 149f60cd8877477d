#pragma once

#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "zel/ui/component/TmButton.h"

class EventLevelupBonusComponent;

/// What one level of the party event brings, as a row of cards over the darkened screen. With
/// `isGot` the player has just reached it. Its owner takes it away.
class EventLevelupUi : public ViewOf<EventLevelupUi> {
 public:
  static constexpr auto File = "party/event_levelup.svg";

  explicit EventLevelupUi(int level = 1, bool isGot = false) : level_(level), isGot_(isGot) {}

  Signal<> sigComplete;

 protected:
  void setUp() override;

 private:
  std::vector<Ref<EventLevelupBonusComponent>> createCards() const;

  int level_;
  bool isGot_;
  Part<Container> frame{this, "frame"};
  Part<Text> tfLevel{this, "tfLevel"};
  Part<TmButton> btnOk{this, "btnOk"};
};
