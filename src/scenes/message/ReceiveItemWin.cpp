/*
 * Builds a window for one received item or for several, choosing the layout by the number of
 * items. setUp first lays a dimmed touch layer over the screen, then addWindow places the window
 * and looks up its buttons, and addItem fills each row. The public buttons are set only by setUp,
 * so an owner can connect to them only after that.
 */
#include "scenes/message/ReceiveItemWin.h"

#include "helper/item/ItemInfoUtil.h"
#include "platform/art/View.h"
#include "scenes/message/MessageHelper.h"
#include "ui/item/ItemIcon.h"
#include "zel/display/Layouter.h"
#include "zel/display/TransparentTouchButton.h"
#include "zel/ui/touch/TouchGuard.h"

namespace {

struct ReceiveItemWinView : ViewOf<ReceiveItemWinView> {
  static constexpr auto File = "message/received_item.svg";
  Part<Container> row{this, "row"};
  Part<Text> tfType{this, "tfType"};
};

struct ReceiveItemsWinView : ViewOf<ReceiveItemsWinView> {
  static constexpr auto File = "message/received_items.svg";
  Part<Container> row0{this, "row0"}, row1{this, "row1"};
  Part<Text> tfType0{this, "tfType0"}, tfType1{this, "tfType1"};
};

}  // namespace

// Both layouts go through here so that the four buttons are looked up by the same names, whichever
// window was made. The window must already be a child of this sprite, as the search starts from
// the sprite.
template <class Window>
Ref<Window> ReceiveItemWin::addWindow(double y) {
  Ref<Window> window = $(make<Window>()).pos(127, y).addTo(this);
  btnClose = find<TmButton>("btnClose");
  btnMessage = find<TmButton>("btnMessage");
  btnStamp = find<TmButton>("btnStamp");
  btnVisit = find<TmButton>("btnVisit");
  return window;
}

void ReceiveItemWin::setUp() {
  MSprite::setUp();
  addChild(make<TransparentTouchButton>(
      LayoutConst::SCREEN_WIDTH, LayoutConst::SCREEN_HEIGHT,
      TransparentTouchButton::Options{.autoRemove = false, .alpha = 0.5}));
  TouchGuard::of(this).enableMouseEvent(false).disableGlobalTab(true);
  if (items_.size() == 1) {
    auto view = addWindow<ReceiveItemWinView>(180);
    addItem(*view->row, *view->tfType, *items_[0]);
  } else {
    // At least two items are needed here: at() throws if the list is empty.
    auto view = addWindow<ReceiveItemsWinView>(120);
    addItem(*view->row0, *view->tfType0, *items_.at(0));
    addItem(*view->row1, *view->tfType1, *items_.at(1));
    // Items beyond the second are only counted, behind the second name: five items give "ほか3つ".
    // With exactly two, the difference is 0 and the name stays as it is.
    if (auto more = items_.size() - 2) {
      auto name = view->row1->find<Text>("tfName");
      name->setText(name->text() + QString("　ほか%1つ").arg(more));
    }
  }
}

void ReceiveItemWin::addItem(Container& row, Text& kind, const Item& item) {
  row.addChild(MessageHelper::createItemIcon(item));
  row.find<Text>("tfName")->setText(item.name());
  // An item without item info gets an empty type label.
  kind.setText(item.itemInfo() ? ItemInfoUtil::getJapaneseTypeName(*item.itemInfo()) : QString());
}
