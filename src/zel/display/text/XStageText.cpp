/*
 * Draws an input box and lays a native text field over it. After the box comes onto the stage, the
 * next activation of the running scene makes the native field from the stored settings, and the
 * next deactivation takes it away; leaving the stage and dispose do so too. Except for multiline,
 * the setters store a value and also pass it to the native field if there is one, so that a field
 * made later looks the same.
 */
#include "zel/display/text/XStageText.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "platform/display/Shape.h"
#include "zel/core/Director.h"
#include "zel/display/text/XStageTextManager.h"

// A height of -1 means the font size, both margins and 4 more: 24 + 2 * 6 + 4 = 40.
XStageText::XStageText(const QString& text, int fontSize, int width, int height, int marginWidth,
                       int marginHeight, Ref<Node> view)
    : text_(text),
      fontSize_(fontSize),
      width_(width),
      height_(height == -1 ? fontSize + 2 * marginHeight + 4 : height),
      marginWidth_(marginWidth),
      marginHeight_(marginHeight),
      view_(std::move(view)) {}

void XStageText::setUp() {
  Container::setUp();
  if (!view_) {
    auto box = make<Shape>();
    box->line(3, 0xA87B45).fill(0xFFFFFF).roundRect(0, 0, width_, height_, 24);
    view_ = box;
  }
  addChild(view_);
}

void XStageText::onAddedToStage() {
  Container::onAddedToStage();
  Ref<Scene> scene = Director::runningScene();
  if (!scene) return;
  scene->sigSceneActive.addOnce(this, &XStageText::addStageText);
  scene->sigSceneDeactive.addOnce(this, &XStageText::removeStageText);
}

void XStageText::onRemovedFromStage() {
  removeStageText();  // a box that is taken out alone must not leave its field over the game
  Container::onRemovedFromStage();
}

void XStageText::dispose() {
  removeStageText();
  Container::dispose();
}

void XStageText::addStageText() {
  // The signal can come when the box has already left the stage, and refreshStageText can be
  // called at such a time too; neither may make a field then.
  if (stageText || !isOnStage()) return;
  stageText = make<TextInput>(multiline_);
  stageText->setPassword(password_);
  // A width of 300 with margins of 6 leaves 288; margins too big for the box give 0 rather than a
  // negative size.
  stageText->setViewPort({x() + marginWidth_, y() + marginHeight_,
                          std::max(0.0, width_ - 2.0 * marginWidth_),
                          std::max(0.0, height_ - 2.0 * marginHeight_)});
  stageText->setEditable(editable_);
  stageText->setStyle({.size = double(fontSize_)});
  stageText->setText(text_);
  XStageTextManager::add(stageText);
}

void XStageText::removeStageText() {
  if (!stageText) return;
  XStageTextManager::remove(stageText);
  // stageText is null before dispose runs, so a call that leads back here finds nothing left to
  // remove.
  std::exchange(stageText, nullptr)->dispose();
}

void XStageText::refreshStageText() {
  removeStageText();
  addStageText();
}

void XStageText::setText(const QString& text) {
  text_ = text;
  if (stageText) stageText->setText(text);
}

double XStageText::textAsNumber() const {
  bool isNumber = false;
  double number = text().trimmed().toDouble(&isNumber);
  return isNumber ? number : std::numeric_limits<double>::quiet_NaN();
}

int XStageText::textAsInt() const {
  using Limits = std::numeric_limits<int>;
  double number = textAsNumber();
  if (std::isnan(number)) return 0;
  // The clamp has to come before the cast, which is undefined outside the range of int: 3000000000
  // becomes 2147483647, and -2.7 becomes -2.
  return static_cast<int>(std::clamp<double>(number, Limits::min(), Limits::max()));
}

void XStageText::setFontSize(int size) {
  fontSize_ = size;
  if (stageText) stageText->setStyle({.size = double(size)});
}

void XStageText::setDisplayAsPassword(bool password) {
  password_ = password;
  if (stageText) stageText->setPassword(password);
}

void XStageText::setEditable(bool editable) {
  editable_ = editable;
  if (stageText) stageText->setEditable(editable);
}
