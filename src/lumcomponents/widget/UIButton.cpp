/*
 * Draws a push button and turns a press and release on it into a click. Changes of text, size,
 * colour or skin end in drawButton, which works out the size, paints the faces or the skin, and
 * then places the caption and its shadow. A press listens on the stage until it is released or
 * cancelled. A click first turns the page, if a target is set, and then tells the listeners.
 */
#include "lumcomponents/widget/UIButton.h"

#include "lumcomponents/container/UIPages.h"
#include "lumcomponents/core/Shading.h"
#include "lumcomponents/list/UIList.h"
#include "lumcomponents/picture/UIImage.h"
#include "lumcomponents/text/Markup.h"
#include "platform/stage/Stage.h"
#include "platform/window/MouseCursor.h"

namespace {

constexpr double CaptionSize = 24, CaptionLift = 4, CaptionShadowOffset = 1;
constexpr unsigned CaptionColour = 0xFFFFFF, CaptionColour7 = 0x0B79EC;
constexpr double ButtonRim = 2, TinyButtonRim = 0.5;

}  // namespace

UIButton::UIButton(Container* parent, double x, double y, QString text, unsigned colour,
                   Colours colours, bool tiny, bool style7)
    : LumSprite(parent),
      format_{.size = CaptionSize, .color = style7 ? CaptionColour7 : CaptionColour},
      colour_(colours.size() == 1 ? colours.front() : colour),
      border_(tiny ? TinyButtonRim : ButtonRim),
      alt_(tiny),
      style7_(style7),
      firstText_(std::move(text)),
      colours_(std::move(colours)) {
  setPosition(x, y);
}

void UIButton::setUp() {
  LumSprite::setUp();
  // init must run before the list is cleared below, since it takes the side gap from the fourth
  // entry.
  init();
  if (colours_.size() > 3) curve_ = colours_[3];
  // With five or more entries the corner size has been taken by now; emptying the list brings back
  // the shaded faces.
  if (colours_.size() > 4) colours_.clear();

  // The shadow is made first so that it lies beneath the caption. Both labels must exist before
  // setText, which fills and measures them.
  shadowLabel_ = make<UILabel>(this, 0, 0, " ", TextFormat{.size = CaptionSize});
  shadowLabel_->field()->setTextColor(shadowColour());
  shadowLabel_->setVisible(!style7_);
  shadowLabel_->setMultiline(true);
  label_ = make<UILabel>(this, 0, 0, " ", format_);
  label_->setMultiline(true);
  // With the children out of play, a release on the caption or skin has the button itself as its
  // target, as mouseUp requires.
  setMouseChildren(false);
  setText(std::exchange(firstText_, {}));
  sigPointerDown().add(this, &UIButton::mouseDown);
  MouseCursor::showHandOver(*this);
}

void UIButton::init() {
  // The gap is a third of the corner size but at least 10: a corner of 36 gives 12, one of 16
  // still gives 10.
  if (colours_.size() > 3) gap_ = std::max(colours_[3] / 3.0, SIZE_X);
}

unsigned UIButton::shadowColour() const {
  return Colour::darken(colour_, Colour::power(colour_) > 0.5 ? -64 : -128);
}

void UIButton::setGoTo(const QString& goTo, const QString& transition) {
  goTo_ = goTo;
  transition_ = transition;
}

void UIButton::setText(const QString& text) {
  for (const auto& label : {label_, shadowLabel_}) label->setXmlText(text.isEmpty() ? " " : text);
  drawButton();
}

void UIButton::showValue(const Value& value) {
  for (const auto& label : {label_, shadowLabel_}) label->setValue(value);
  // A value that leaves no text goes through setText, which puts a blank in both labels.
  if (label_->text().isEmpty()) return setText({});
  drawButton();
}

void UIButton::setFixwidth(double width) {
  fixwidth_ = width;
  if (width > 0) {
    for (const auto& label : {label_, shadowLabel_}) label->setFixwidth(width);
  }
  drawButton();
}

void UIButton::setSkinHeight(double height) {
  skinHeight_ = height;
  drawButton();
}

void UIButton::setColour(unsigned colour) {
  colour_ = colour;
  shadowLabel_->field()->setTextColor(shadowColour());
  drawButton();
}

void UIButton::setCurve(double curve) {
  curve_ = curve;
  drawButton();
}

void UIButton::setAlt(bool tiny) {
  alt_ = tiny;
  border_ = tiny ? TinyButtonRim : ButtonRim;
  drawButton();
}

void UIButton::setSkin(const QString& name) {
  if (Ref<Node> picture = UIImage::makePicture(name)) setSkinPicture(picture);
}

void UIButton::setSkinPicture(const Ref<Node>& picture) {
  // The skin goes in at index 0, beneath the labels. The container is kept for later pictures,
  // which replace the one inside.
  if (!skin_) skin_ = addChildAt(make<Container>(), 0);
  skin_->removeAllChildren();
  skin_->addChild(picture);
  drawButton();
}

// Drawing.

void UIButton::drawButton(bool pressed) {
  // With a label that counts as 200 wide and a gap of 10, the narrowest size is 220. A fixed width
  // of 300 puts the caption at 50; one of 100 still gives 220, with the caption at 10.
  double narrowest = label_->width() + 2 * gap_;
  size_ = {std::max(fixwidth_, narrowest),
           skinHeight_ > 0 ? skinHeight_ : label_->height() + sizeY()};
  skin_ ? drawSkin(pressed) : drawFaces(pressed);

  // This must follow the drawing, as drawSkin may replace size_. For a set height of 60 and a
  // label of 30, y is 15 over a skin and 11 over plain faces.
  double centred = (size_.height() - label_->height()) / 2;
  double y = skin_ ? centred : (skinHeight_ > 0 ? centred : SIZE_Y - 1) - CaptionLift;
  double x = fixwidth_ > narrowest ? (fixwidth_ - label_->width()) / 2 : gap_;
  label_->setPosition(x, y);
  shadowLabel_->setPosition(x - CaptionShadowOffset, y - CaptionShadowOffset);
}

void UIButton::drawFaces(bool pressed) {
  double width = size_.width(), height = size_.height();
  Shape& shape = graphics().clear();
  if (colours_.empty() && !style7_) {
    shape.fill(Shading::of(colour_, {-64, 16}, 0, height));
  } else {
    shape.fill(Colour::entry(colours_, 0, colour_));
  }
  shape.roundRect(0, 0, width, height, curve_);
  // The flat style ends with its single plate, so a press doesn't change its look.
  if (style7_) return;

  if (colours_.size() > 1) {
    shape.fill(pressed ? Colour::entry(colours_, 2, colours_[1]) : colours_[1]);
  } else {
    shape.fill(Shading::of(colour_, {pressed ? 128 : 80, pressed ? 16 : -64, -64}, 0, height));
  }
  shape.roundRect(border_, border_, width - 2 * border_, height - 2 * border_, curve_);
}

void UIButton::drawSkin(bool pressed) {
  // A size of at least 1 by 1 avoids a division by zero for an empty picture. One of 100 by 50 on
  // a button 300 wide, with no set height, is scaled by 3 and 1.
  QSizeF own = skin_->contentBounds().size().expandedTo({1, 1});
  size_ = {alt_ ? own.width() : size_.width(), skinHeight_ > 0 ? skinHeight_ : own.height()};
  skin_->setScale(size_.width() / own.width(), size_.height() / own.height());
  // The highlight shows where the picture lets it through.
  graphics()
      .clear()
      .fill(UIList::HIGHLIGHT, pressed ? 1 : 0)
      .roundRect(0, 0, size_.width(), size_.height(), curve_);
}

// The press.

void UIButton::mouseDown() {
  enabled_ = true;
  drawButton(true);
  // The stage hears the release even when the pointer has left the button.
  Stage::get().sigPointerUp().add(this, &UIButton::mouseUp);
}

void UIButton::mouseUp(PointerEvent& event) {
  // This is read before endPress clears enabled_. The press is fully ended before onClick runs any
  // listener.
  bool isClick = enabled_ && event.target == this;
  endPress();
  if (isClick) onClick();
}

void UIButton::endPress() {
  // A second call does nothing, so a cancelled press can't be ended twice.
  if (!std::exchange(enabled_, false)) return;
  Stage::get().sigPointerUp().remove(this, &UIButton::mouseUp);
  drawButton();
}

void UIButton::onClick() {
  Ref<UIButton> self(this);  // the page that it leaves may be emptied
  if (!goTo_.isEmpty()) changePage();
  dispatchEvent(CLICKED);
}

void UIButton::changePage() {
  for (Container* around = parent(); around; around = around->parent()) {
    auto* pages = dynamic_cast<UIPages*>(around);
    // Pages without that id are passed over and the search goes on outwards. If none has it, no
    // page turns, but the click is still sent.
    if (pages && pages->goToPageId(goTo_, UIPages::slideOf(transition_))) return;
  }
}
