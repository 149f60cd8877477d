#pragma once

#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "ui/parameter/ItemParameterDisplaySet.h"
#include "zel/ui/component/TmButton.h"

class Tween;
class V2018RoomStatus;

/// What stands over the party room while the player chooses: two buttons above, and the small score
/// panel below. They begin hidden, and take no touches while they slide.
class ValentineEditorControls : public ViewOf<ValentineEditorControls> {
 public:
  static constexpr auto File = "valentine/editor.svg";

  ValentineEditorControls();
  ~ValentineEditorControls() override;

  Part<TmButton> btnKagu{this, "btnKagu"}, btnGuest{this, "btnGuest"}, btnDetial{this, "btnDetial"};

  /// The panel grows upwards with the room's parameters.
  void showScore(const V2018RoomStatus& status);

  void show() { slide(true); }
  void hide() { slide(false); }
  bool isShown() const { return isShown_; }

 protected:
  void setUp() override;

 private:
  std::array<TmButton*, 3> buttons() const {
    return {btnKagu.get(), btnGuest.get(), btnDetial.get()};
  }
  void slide(bool in);
  void arrange();
  void settle();

  Part<Container> scorePanel{this, "scorePanel"}, bg{this, "bg"};
  Part<Text> tfValentine{this, "tfValentine"};
  std::optional<ItemParameterDisplaySet> tags_;
  double panelHeight_ = 0;
  bool isShown_ = false;
  double shownShare_ = 0;  // how far they have come in
  Ref<Tween> slide_;
};
