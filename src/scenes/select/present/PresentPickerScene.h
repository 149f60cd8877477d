#pragma once

#include "scenes/select/SelectItemBaseScene.h"

/// What the views of the pickers with an empty-list notice have alike.
class PresentParts : public GridParts {
 public:
  using GridParts::GridParts;

  Part<TmButton> btnPresent{view_, "info.btnPresent"};
  Part<Node> text_present_blank{view_, "text_present_blank"};
};

/// A grid on which the player chooses a present for the one whose room he visits, who must stand in
/// the `OwnerDataLocator` with his items. It calls no server. Whoever pushes it gets the four
/// values of the `PresentMessageScene` that follows it, or four nulls when the player has closed
/// it.
class PresentPickerScene : public SelectItemBaseScene {
 protected:
  explicit PresentPickerScene(ValueList datas = {}) : SelectItemBaseScene(std::move(datas)) {}

  /// Once the grid is built.
  void initializePicker(GridParts& parts, TmButton& btnPresent);
  /// The same, with a notice that shows whenever no cell does.
  void initializePicker(PresentParts& parts);

  /// Goes on to the message, unless the receiver can hold no more of it.
  virtual void onPresent();
  void transitMessageScene();
  /// True, and the player is told, when the chosen item is a material that can't be given.
  bool refusesNoGive() const;

  /// The player's items of a kind of which he has at least so many, by id.
  static std::vector<Ref<Item>> itemsToGive(const ClassInfo& kind, int atLeast);
  /// What the receiver has once had counts as one.
  static QString receiverNum(const ItemInfo& info);
};
