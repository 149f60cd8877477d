/*
 * Gathers the side menu and the notices of one drawing as typed members, and hands out the menu's
 * buttons together for code that treats them alike.
 */
#pragma once

#include "platform/art/View.h"
#include "zel/ui/component/TmButton.h"

/// What every editor shows around its room: the side menu, and two notices.
class LayoutDecoItemSceneView : public ViewOf<LayoutDecoItemSceneView> {
 public:
  static constexpr auto File = "deco/editor.svg";
  Part<Container> menuPanel{this, "menuPanel"};
  Part<TouchSprite> menuGround{this, "menuGround"};
  Part<TmButton> btnAdd{this, "btnAdd"}, btnClear{this, "btnClear"}, btnClose{this, "btnClose"};
  Part<TmButton> btnVisible{this, "btnVisible"}, btnLayoutedList{this, "btnLayoutedList"};
  Part<TmButton> btnComplete{this, "btnComplete"};
  Part<Node> alertTextOverfloor{this, "alertTextOverfloor"};
  Part<Node> alertTextLayoutSmallObj{this, "alertTextLayoutSmallObj"};

  // The pointers own nothing, so the view must outlive their use. Raise the array's size with the
  // list: a size too large leaves null entries at the end.
  std::array<TmButton*, 6> sideButtons() const {
    return {btnAdd.get(),     btnClear.get(),        btnClose.get(),
            btnVisible.get(), btnLayoutedList.get(), btnComplete.get()};
  }
};
