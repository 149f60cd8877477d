/*
 * Pans the editor's room through a helper, which is started with the current room container on
 * entry and finished on leaving.
 */
#include "scenes/deco/modes/ScrollDecoMode.h"

#include "scenes/room/modes/ScrollUiHelper.h"

void ScrollDecoMode::setUp() {
  ScrollModeView::setUp();
  helper_ = keep(make<ScrollUiHelper>(this));
  btnClose->sigTouch.add(this, [this] { editor()->transitChoiceItemMode(false); });
}

void ScrollDecoMode::enterMode() {
  editor()->hideButtons();
  helper_->start(editor()->roomContainer());
}

void ScrollDecoMode::exitMode() {
  helper_->finish();
}
