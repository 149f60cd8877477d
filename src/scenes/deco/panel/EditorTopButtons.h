#pragma once

#include "platform/art/View.h"
#include "zel/ui/component/TmButton.h"

class DecoUiFukidashiOpacityView;
class Tween;

/// The row of buttons above the full editor's room. It begins hidden, takes no touches while it
/// slides, and stays away while the tutorial waits for the first piece. The balloon that sets how
/// much one sees through the furniture is its own business.
class EditorTopButtons : public ViewOf<EditorTopButtons> {
 public:
  static constexpr auto File = "deco/top_buttons.svg";
  EditorTopButtons();
  ~EditorTopButtons() override;

  Part<TmButton> btnKagu{this, "btnKagu"}, btnMoveTable{this, "btnMoveTable"};
  Part<TmButton> btnScroll{this, "btnScroll"}, btnSaveAndLoad{this, "btnSaveAndLoad"};
  /// In percent. The setting has it already; the editor saves that when it ends.
  Signal<int> sigChangeOpacity;

  void show();
  void hide();
  bool isShown() const { return isShown_; }

 protected:
  void setUp() override;

 private:
  std::array<TmButton*, 5> buttons() const;
  Ref<Tween> slideTo(double y);
  void toggleOpacityBalloon();
  void stepOpacity(int by);

  Part<TmButton> btnOpacity_{this, "btnOpacity"};
  Ref<DecoUiFukidashiOpacityView> balloon_;
  Ref<Tween> slide_;
  bool isShown_ = false;
};
