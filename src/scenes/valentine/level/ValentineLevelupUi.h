#pragma once

#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "zel/ui/component/TmButton.h"

class EventLevelupBonusComponent;
class Item;

/// What a new valentine level brings, as a row of cards over the darkened screen. Its owner takes
/// it away.
class ValentineLevelupUi : public ViewOf<ValentineLevelupUi> {
 public:
  static constexpr auto File = "valentine/levelup.svg";

  /// Once, before it is shown. The present may be null.
  void fill(int level, const Ref<Item>& present);

  Signal<> sigComplete;
  Signal<> sigResume;  // the player is back from the list of souvenirs

 private:
  /// Null for a level that leaves the souvenirs as they are.
  Ref<EventLevelupBonusComponent> createGiftCard(int level);

  Part<Text> tfLevel{this, "tfLevel"};
  Part<TmButton> btnOk{this, "btnOk"};
};
