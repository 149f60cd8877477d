/*
 * Binds the controls of one SVG picture to typed fields and has no behaviour of its own. The
 * helper connects the buttons and shows or hides the parts of each side together.
 */
#pragma once

#include "platform/art/View.h"
#include "zel/ui/component/TmDownPushButton.h"

/// The controls that shift the table and the object; `MoveTableAndObjHelper` makes them work.
class MoveTableAndObjModeView : public ViewOf<MoveTableAndObjModeView> {
 public:
  static constexpr auto File = "deco/move_furniture.svg";
  Part<TmDownPushButton> btnTableLeft{this, "btnTableLeft"}, btnTableRight{this, "btnTableRight"};
  Part<TmDownPushButton> btnObjLeft{this, "btnObjLeft"}, btnObjRight{this, "btnObjRight"};
  Part<TmButton> btnOk{this, "btnOk"}, btnCancel{this, "btnCancel"};
  // Shown when the piece on that side cannot be moved.
  Part<Node> alertTextOnTable{this, "alertTextOnTable"}, alertTextOnObj{this, "alertTextOnObj"};
  Part<Node> bgTable{this, "bgTable"}, bgObj{this, "bgObj"};
  Part<Node> lblTable{this, "lblTable"}, lblObj{this, "lblObj"};
};
