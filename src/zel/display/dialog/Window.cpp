/*
 * Draws a titled panel and leads it once through Built, Opening, Open, Closing and Closed. open
 * and close check the state first, so a call at another moment does nothing, and a closed window
 * can't open again. Native views are hidden from open until the window has closed or left the
 * stage.
 */
#include "zel/display/dialog/Window.h"

#include "async/Tween.h"
#include "platform/art/Art.h"
#include "platform/window/NativeViews.h"
#include "zel/display/TextButton.h"
#include "zel/display/text/TextFieldBuilder.h"

void Window::setUp() {
  Container::setUp();
  setVisible(false);
  addChild(Art::make(art_, {width_, height_}));
  auto title = $text(title_).size(40).color(0xFFFFFF).bold().asTextField();
  double room = width_ - 60;
  // In a window 560 wide, 500 is free; a title that takes 800 at size 40 is set at 25.
  if (title->textWidth() > room) title->setSize(40 * room / title->textWidth());
  title->setPosition((width_ - title->textWidth()) / 2, 20 + (40 - title->style().size) / 2);
  addChild(title);
}

void Window::insert(Ref<Node> child, int index) {
  if (child.as<Text>() || child.as<TextButton>()) {
    child->setVisible(false);
    texts_.push_back(child);
  }
  Container::insert(std::move(child), index);
}

void Window::showTexts(bool show) {
  for (const Ref<Node>& text : texts_) text->setVisible(show);
}

void Window::open(double seconds) {
  if (state_ != State::Built) return;
  state_ = State::Opening;
  coversNativeViews_ = true;
  NativeViews::hideAll();
  setVisible(true);
  if (seconds <= 0) return completeOpen();
  double left = x(), top = y();
  // Starting at the centre with scale 0 while moving to the corner keeps the middle in place as
  // the panel grows.
  setPosition(left + width_ / 2, top + height_ / 2);
  setScale(0);
  Tween::to(this, seconds, {.x = left, .y = top, .scaleX = 1, .scaleY = 1}, Ease::QuadOut)
      ->done()
      .then(this, &Window::completeOpen);
}

void Window::completeOpen() {
  state_ = State::Open;
  showTexts(true);
  sigCompleteOpen.dispatch(this);
}

void Window::close(double seconds) {
  if (state_ != State::Open) return;
  state_ = State::Closing;
  showTexts(false);
  if (seconds <= 0) return completeClose();
  Tween::to(this, seconds,
            {.x = x() + width_ / 2, .y = y() + height_ / 2, .scaleX = 0, .scaleY = 0}, Ease::QuadIn)
      ->done()
      .then(this, &Window::completeClose);
}

void Window::completeClose() {
  state_ = State::Closed;
  uncoverNativeViews();
  sigCompleteClose.dispatch(this);
}

void Window::onRemovedFromStage() {
  uncoverNativeViews();  // its layer may have been cleared while it was open
  Container::onRemovedFromStage();
}

void Window::uncoverNativeViews() {
  // The flag is cleared as it is read, so closing and then leaving the stage calls showAll once
  // for one hideAll.
  if (std::exchange(coversNativeViews_, false)) NativeViews::showAll();
}
