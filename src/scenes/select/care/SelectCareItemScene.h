#pragma once

#include "scenes/select/SelectItemBaseScene.h"
#include "ui/component/Meter.h"
#include "zel/ui/component/TabButton.h"

class TutorialFingerLeft;

/// What the views of the food, bath and wonder-goods pickers have alike.
class CareParts : public GridParts {
 public:
  using GridParts::GridParts;

  Part<TmButton> btnChange{view_, "info.btnChange"};
  Part<Text> tfNum{view_, "info.tfNum"};
  Part<Text> ftfExplain{view_, "info.ftfExplain"};
};

/// A gauge of the creature's state, from 0 to 100, with its number.
class CareMeter {
 public:
  CareMeter(View* view, const char* meter, const char* text, const char* shadow)
      : meter_(view, meter), text_(view, text), shadow_(view, shadow) {}
  void show(int UserData::* value);

 private:
  Part<Meter> meter_;
  Part<Text> text_, shadow_;
};

/// A picker of something to give to the creature. It changes nothing itself, and pops one value:
/// the chosen catalogue entry, or null.
class SelectCareItemScene : public SelectItemBaseScene {
 protected:
  /// Lists what the player has of that kind.
  explicit SelectCareItemScene(const ClassInfo& kind)
      : SelectItemBaseScene(toDatas(getHaveItems(kind))) {}

  /// Last in `initialize`. The view outlives this.
  void initializePicker(CareParts& parts, TabButton& tab);
  /// For the opening tutorial: it points at the first cell, and then at the button.
  void showFinger();
  void refreshInfoView(const Ref<ItemInfo>& info, const Value& data) override;
  virtual void onSelect();

 private:
  CareParts* parts_ = nullptr;
  Ref<TutorialFingerLeft> finger_;
};
