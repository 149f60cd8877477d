/*
 * Draws a tab as a button with an icon and a caption, and selects it among the tabs of the same
 * parent. A click sends CLEAR to the parent, which makes each tab there drop its state, and only
 * then selects the clicked one. The setters end in drawButton(), which places icon and caption
 * anew.
 */
#include "lumcomponents/navigation/UITabButton.h"

#include "lumcomponents/UI.h"
#include "lumcomponents/picture/UIImage.h"

namespace {

constexpr double TabIconY = 6;
constexpr unsigned SelectedIconColour = 0xCCCCFF;
const Colours SquareCorners(5, 0);

}  // namespace

UITabButton::UITabButton(Container* parent, double x, double y, QString text, unsigned colour,
                         bool tiny, bool style7)
    : UIButton(parent, x, y, std::move(text), colour, SquareCorners, tiny, style7) {}

void UITabButton::setUp() {
  // Made before the base class is set up, as the overridden drawButton() needs it.
  icon_ = addChild(make<Container>());
  UIButton::setUp();
  label_->centreInOwnWidth();
  parent()->sigEvent(CLEAR).add(this, [this] { setState(false); });
}

void UITabButton::init() {
  if (!alt_) format_ = {.font = "Tahoma", .size = 12, .color = 0xFFFFFF};
  border_ = 0.5;
}

void UITabButton::setState(bool selected) {
  state_ = selected;
  drawButton();
}

void UITabButton::onClick() {
  if (parent()) parent()->dispatchEvent(CLEAR);
  setState(true);
}

void UITabButton::setText(const QString& text) {
  label_->setText(text.isEmpty() ? " " : text);
  drawButton();
}

void UITabButton::setImage(const QString& name) {
  setIcon(UIImage::makePicture(name));
}

void UITabButton::setIcon(const Ref<Node>& picture) {
  icon_->removeAllChildren();
  if (picture) icon_->addChild(picture);
  icon_->setY(TabIconY);
  drawButton();
}

void UITabButton::pixelSnapImage(double offset) {
  snaps_ = true;
  // Undoes the scale of the UI: at 2 the icon is drawn at half size.
  icon_->setScale(1 / UI::scale());
  // An icon 20 high with offset 0 goes to (26 - 20) / 2 + 2 = 5.
  icon_->setY(std::round((TAB_HEIGHT - icon_->height()) / 2 + 2 + offset));
  drawButton();
}

void UITabButton::setFixwidth(double width) {
  fixwidth_ = width;
  drawButton();
}

void UITabButton::drawButton(bool pressed) {
  pressed = pressed || state_;
  UIButton::drawButton(pressed);
  double iconX = (fixwidth_ - icon_->width()) / 2;
  icon_->setX(snaps_ ? std::round(iconX) : iconX);
  icon_->setColors(pressed ? ColorMatrix::silhouette(SelectedIconColour) : ColorMatrix());
  // A caption wider than the tab starts at 0 and runs over on the right alone.
  label_->setX(std::max((fixwidth_ - label_->width()) / 2, 0.0));
  if (!alt_) label_->setY(height() - label_->height());
}
