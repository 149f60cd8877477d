/*
 * Gives previews their pane, loading icon and failure message. A touch on the pane closes them,
 * even while loading.
 */
#include "ui/preview/Preview.h"

#include "platform/art/Art.h"
#include "zel/display/TransparentTouchButton.h"
#include "zel/display/text/FTETextFieldBuilder.h"

void Preview::setUp() {
  MSprite::setUp();
  $(TransparentTouchButton::createPane(darkness_)).onTouch(this, &Preview::close).addTo(this);
  loadingIcon_ = $(Art::make("ui/loading_icon.svg")).name("loading_icon").pos(820, 500).addTo(this);
}

void Preview::showFailure() {
  endLoading();
  FTETextFieldBuilder::build("読み込めませんでした。タップするともどります。")
      .width(LayoutConst::SCREEN_WIDTH)
      .alignCenter()
      .color(0xFFFFFF)
      .y(300)
      .addTo(this);
}

void Preview::close() {
  // Holds the object, since leaving the parent may drop the last other reference before dispose
  // runs.
  Ref<Preview> self(this);
  removeFromParent();
  dispose();
}
