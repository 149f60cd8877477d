/*
 * Puts a window in the middle of the screen over a dark pane, and builds its title and rows.
 * open() adds the pane first so that it lies beneath the window, and a touch on it takes the
 * window away. Icons, texts and buttons go into `rows_` at the height that rowY() gives, so a
 * subclass can move or clear them together.
 */
#include "ui/reward/HowToWindow.h"

#include "platform/art/Art.h"
#include "zel/display/TransparentTouchButton.h"
#include "zel/display/UiColor.h"
#include "zel/display/text/FTETextFieldBuilder.h"
#include "zel/ui/component/TmButton.h"

Ref<Container> HowToWindow::createPane(Object* owner, std::function<void()> onTouch) {
  auto pane = TransparentTouchButton::createStageSizeTransparentTouchButton({.alpha = 0.75});
  pane->sigTouch.addOnce(owner, std::move(onTouch));
  return pane;
}

Future<> HowToWindow::open(const Ref<Container>& container) {
  // The pane's callback keeps its own copy, as open() returns before the touch that completes it.
  Completer<> closed;
  container->addChild(createPane(this, [this, closed] {
    removeFromParent();
    closed.complete();
    dispose();
  }));
  $(this)
      .mouseEnabled(false)
      .mouseChildren(false)
      .centerX(LayoutConst::SCREEN_WIDTH)
      .centerY()
      .addTo(container);
  return closed.future();
}

void HowToWindow::addTitle(const QString& title, double size, double y) {
  FTETextFieldBuilder::build(title)
      .width(WIDTH - 84)
      .size(size)
      .bold()
      .autoSize()
      .alignCenter()
      .color(UiColor::DARK_BLUE)
      .pos(42, y)
      .addTo(this);
}

void HowToWindow::addIcon(int row, const Ref<Node>& icon, QPointF offset) {
  $(icon).pos(offset.x(), rowY(row) + offset.y()).addTo(rows_);
}

// With `rows_` at 135 the width is 714 - 135 - 150 = 429; the limit of 520 counts only where
// `rows_` is left of 44.
Ref<FTETextField> HowToWindow::addText(int row, const QString& text) {
  // It leaves room for a mark at its end.
  double width = std::min(520., WIDTH - rows_->x() - 150);
  return FTETextFieldBuilder::build(text)
      .width(width)
      .autoSize()
      .color(UiColor::TEXT_BROWN)
      .pos(50, rowY(row))
      .addTo(rows_);
}

Ref<TmButton> HowToWindow::addDetailButton(int row) {
  auto button = Art::make<TmButton>("ui/reward/marks.svg#DetailButtonMini2");
  return $(button).name("btnDetail").scale(0.75).pos(50, rowY(row) - 12).addTo(rows_);
}

void HowToWindow::shorten(Node& board, Node& foot, double by) {
  board.setHeight(board.height() - by);
  foot.setY(foot.y() - by);
}
