/*
 * Moves one content node, the slider, up and down within a mask. A press starts a touch timer
 * whose ticks read the pointer, move the content and keep its speed. The release hands that speed
 * to a move timer, which lets the content fly on or springs it back to an end. Every change of
 * position goes through setSliderY, where 0 is the top and negative values are scrolled down.
 * Presses that don't scroll are sent on as stage events to a control found by searching the
 * content, and pressButton_ remembers it until the release.
 */
#include "lumcomponents/container/UIScrollVertical.h"

#include "async/Tween.h"
#include "lumcomponents/UI.h"
#include "lumcomponents/container/FormGroup.h"
#include "lumcomponents/container/UIForm.h"
#include "lumcomponents/model/Model.h"
#include "lumcomponents/picture/UIImageLoader.h"
#include "lumcomponents/text/UIInput.h"
#include "lumcomponents/text/UILabel.h"
#include "platform/display/Strip.h"
#include "platform/stage/Stage.h"
#include "zel/core/Director.h"

namespace {

constexpr double ScrollBarInset = 2, ScrollBarWidth = 5, ScrollBarAlpha = 0.8;
constexpr double Smooth = 0.5;  // the weight of the speed so far
constexpr int SlowTicksToRest = 2;
constexpr int ClassicPressTick = 3;
constexpr double HitMargin = 6;

bool isNear(const QRectF& box, QPointF place) {
  return box.adjusted(-HitMargin, -HitMargin, HitMargin, HitMargin).contains(place);
}

// The handle goes back to zero because a move timer that isn't zero counts as motion, both in
// isMoving and when a flight starts.
void stopTimer(Clock::Timer& timer) {
  Clock::stop(std::exchange(timer, 0));
}

}  // namespace

void UIScrollVertical::setUp() {
  LumMasking::setUp();
  // With any other word the profile stays at the value that SPEED had when this scroller was made.
  if (xml_.says("speed", "slow")) profile_ = 0;
  if (xml_.says("speed", "fast")) profile_ = 1;
  classic_ = xml_.says("classic", "true");
  alwaysScrollBar_ = xml_.says("alwaysScrollBar", "true");
  dampen_ = xml_.number("dampen").value_or(dampen_);
  noScroll_ = xml_.says("scrollV", "false");
  autoLayout_ = xml_.isOn("autoLayout");

  scrollBar_ = make<Shape>();
  scrollBar_->setAlpha(ScrollBarAlpha);
  createSlider();
  addChild(scrollBar_);
  if (autoLayout_) sigEvent(UIImageLoader::LOADED).add(this, &UIScrollVertical::doLayoutHandler);
  sigPointerDown().add(this, &UIScrollVertical::onPointerDown);
  sigEvent(NamedEvent::Wheel).add(this, &UIScrollVertical::onWheel);
  drawComponent();
  // Controls get their presses from here. Inputs and lists take their own.
  for (const Ref<Node>& child : slider_->children()) {
    if (!child.as<UIInput>() && !child.as<UIScrollVertical>()) child->setMouseEnabled(false);
    if (auto form = child.as<UIForm>()) form->insideScroller();
  }
  startMasking();
  if (alwaysScrollBar_) showScrollBar();
}

void UIScrollVertical::onRemovedFromStage() {
  if (pressed_) mouseUp(/*cancelled=*/true);
  LumMasking::onRemovedFromStage();
}

Attributes UIScrollVertical::slotOfContent() const {
  // The border attribute decides when it is "true" or "false". Otherwise a tag with "scroll" in
  // its name gets the inset, and other tags don't.
  bool hasInset = xml_.says("border", "true") ||
                  (!xml_.says("border", "false") && xml_.tag().contains(u"scroll"));
  double inset = hasInset ? UI::PADDING : 0;
  Attributes slot = attributes_.copy();
  slot.x = slot.y = inset;
  slot.width = xml_.number("width").value_or(slot.width) - 2 * inset;
  slot.height = xml_.number("height").value_or(slot.height);
  return slot;
}

void UIScrollVertical::createSlider() {
  slider_ = UI::FormClass(this, xml_, slotOfContent(), false, false);
  slider_->setName("-");
  adjustMaximumSlide();
}

void UIScrollVertical::adjustMaximumSlide() {
  std::optional<double> fixed = xml_.number("height");
  contentHeight_ = fixed ? *fixed : slider_->contentBounds().bottom();
  double roomBelow = xml_.says("border", "false") ? 0 : UI::PADDING;
  // With border="false", content of 500 in a height of 300 gives 200, so sliderY rests between
  // -200 and 0. Content that fits gives 0.
  maximumSlide_ = std::max(contentHeight_ - attributes_.height + roomBelow, 0.0);
  // In this mode each new measurement decides again whether it scrolls, and replaces what
  // setScrollEnabled has set.
  if (xml_.says("scrollY", "auto")) noScroll_ = maximumSlide_ == 0;
  // Content that has become shorter would otherwise stay scrolled beyond its new end.
  if (sliderY_ < -maximumSlide_) setSliderY(-maximumSlide_);
}

void UIScrollVertical::layout(const Attributes& attributes) {
  LumMasking::layout(attributes);
  // The content takes its new size first, since the maximum slide is measured from its bounds.
  if (auto* content = dynamic_cast<IComponentUI*>(slider_.get())) content->layout(slotOfContent());
  drawComponent();
  adjustMaximumSlide();
  refreshMasking();
  if (alwaysScrollBar_) showScrollBar();
}

void UIScrollVertical::doLayout() {
  auto form = slider_.as<UIForm>();
  if (!form) return;
  if (autoLayout_) form->doLayout();
  adjustMaximumSlide();
}

void UIScrollVertical::doLayoutHandler(NamedEvent& event) {
  doLayout();
  event.stop();
}

void UIScrollVertical::drawComponent() {
  UI::drawBackgroundColour(attributes_.backgroundColours, attributes_.width, attributes_.height,
                           this);
}

void UIScrollVertical::setData(const ValueMap& values) {
  if (auto form = slider_.as<UIForm>()) form->setData(values);
  doLayout();
}

void UIScrollVertical::setXml(const LayoutXml& xml) {
  slider_.as<UIForm>()->setXml(xml);
  adjustMaximumSlide();
}

Ref<Model> UIScrollVertical::model() const {
  auto form = slider_.as<UIForm>();
  return form ? form->model() : nullptr;
}

void UIScrollVertical::setSliderY(double y) {
  sliderY_ = y;
  // Hidden content isn't moved, only the number is kept. setSliderVisible puts the content there
  // later.
  if (slider_->visible()) slider_->setY(y);
  sliderMoved();
}

void UIScrollVertical::setScrollPositionY(double position) {
  if (isMoving()) stopMovement();
  setSliderY(-std::min(position, maximumSlide_));
}

void UIScrollVertical::setSliderVisible(bool visible) {
  slider_->setVisible(visible);
  stopTimer(moveTimer_);
  // The timer is stopped here without stopMovement, so the controls must be given their hearing
  // back separately.
  letControlsHear(true);
  endPress();
  pressButton_ = nullptr;
  slider_->setY(sliderY_);
  if (visible) hideScrollBar();
}

void UIScrollVertical::setScrollEnabled(bool enabled) {
  noScroll_ = !enabled;
  if (!enabled) stopMovement();
}

// The press.

void UIScrollVertical::onPointerDown() {
  // The press that this scroller passes on comes back up to it.
  if (!pressed_ && slider_->visible()) mouseDown();
}

void UIScrollVertical::onPointerUp(PointerEvent& event) {
  if (pressed_) mouseUp(event.cancelled);
}

void UIScrollVertical::onWheel(NamedEvent& event) {
  if (noScroll_) return;
  event.stop();
  // Turns of the wheel add up: during a bounce the next one counts from the target, not from where
  // the content is. With a target of -100 and the content at -40, a turn of 30 leads to -130.
  double from = moveTimer_ ? endSlider_.value_or(sliderY_) : sliderY_;
  bounceTo(std::clamp(from - event.data.toNumber(), -maximumSlide_, offset_));
}

void UIScrollVertical::mouseDown() {
  if (pressButton_ || pointer().x() > attributes_.width) return;
  pressed_ = true;
  scrolled_ = false;
  Stage::get().sigPointerUp().add(this, &UIScrollVertical::onPointerUp);
  startY_ = lastY_ = pointer().y();
  distance_ = ticks_ = slowTicks_ = 0;
  stopTimer(moveTimer_);
  touchTimer_ = Clock::every(this, DELTA_TOUCH / 1000.0, [this] {
    ++ticks_;
    mouseMove();
  });
  // Whether the content stood still has to be found out before the glide is dropped. The same line
  // clears the old speed, so that this press starts from zero.
  bool wasStill = std::abs(std::exchange(delta_, 0)) <= DELTA_THRESHOLD && !glide_;
  if (glide_) std::exchange(glide_, nullptr)->stop();
  if (wasStill && !classic_) pressButton(false);
}

void UIScrollVertical::mouseMove() {
  if (!noScroll_) followPointer();
  if (!noScroll_ && distance_ > ABORT_THRESHOLD) {
    // A bar that is still there from the last flight must not keep the press alive.
    if (!std::exchange(scrolled_, true) && barVisible_) touchCancel();
    showScrollBar();
  } else if (classic_ ? ticks_ == ClassicPressTick && distance_ < THRESHOLD
                      : ticks_ == TOUCH_DELAY && std::abs(delta_) <= DELTA_THRESHOLD) {
    // The tick is compared for equality, so holding on doesn't try again with each tick. In
    // classic mode it is the third tick, after 30 ms, and the press at its start passes nothing
    // on.
    pressButton(true);
  }
}

void UIScrollVertical::followPointer() {
  double y = pointer().y(), travel = y - std::exchange(lastY_, y);
  bool isBeyond = sliderY_ >= offset_ || sliderY_ <= -maximumSlide_;
  // At an end or beyond it, 10 pixels of the finger move the content by 3 with the default
  // dampening. The distance below still counts the full 10, so a pull at an end becomes a scroll
  // as soon as any other.
  double move = isBeyond ? travel * dampen_ : travel;
  setSliderY(sliderY_ + move);
  if (std::abs(move) > DELTA_THRESHOLD) {
    // In the same direction the speed is smoothed: 6 so far and a move of 10 give 8. A change of
    // direction takes the new move as it is, so the old way doesn't slow the new one.
    delta_ = move * delta_ > 0 ? Smooth * delta_ + (1 - Smooth) * move : move;
    slowTicks_ = 0;
  } else if (++slowTicks_ >= SlowTicksToRest) {
    // One slow tick keeps the speed, but two in a row clear it, so content doesn't fly off after
    // the finger has rested.
    delta_ = 0;
  }
  distance_ += std::abs(travel);
  signalScrolling();
}

void UIScrollVertical::mouseUp(bool cancelled) {
  stopScrolling();
  if (cancelled || noScroll_) delta_ = 0;
  // This runs at zero speed too: content that was pulled past an end must spring back, and the
  // first slow tick within the range calls stopMovement, which hides the bar and lets the controls
  // hear again.
  if (!noScroll_ && !isDestroyed()) startMovement();
  if (cancelled) {
    // The control hears the stage's own word for it.
    touchCancel();
    pressButton_ = nullptr;
  } else if (pressButton_) {
    releasePressButton();
    Stage::get().sendPointer(PointerEvent::Type::Up, Stage::get());
  }
}

void UIScrollVertical::stopScrolling() {
  if (pressed_ && ticks_ <= FLICK_THRESHOLD) {
    // So short a press has hardly any smoothed speed, so its whole travel is shared among its
    // ticks: 30 pixels in 2 ticks give 15. The maximum avoids a division by zero when no tick has
    // come yet.
    delta_ = (pointer().y() - startY_) / std::max(ticks_, 1);
  }
  endPress();
}

void UIScrollVertical::endPress() {
  pressed_ = false;
  Stage::get().sigPointerUp().remove(this, &UIScrollVertical::onPointerUp);
  stopTimer(touchTimer_);
  stopTimer(dragTimer_);
}

// Passing the press on.

void UIScrollVertical::pressButton(bool) {
  doSearchHit();
}

void UIScrollVertical::doSearchHit() {
  if (pressButton_) return;
  Container* hit = searchHit(*slider_);
  if (!hit || dynamic_cast<UIInput*>(hit)) return;
  // The whole control is remembered, although the press goes to its innermost part below. The
  // release is sent to the control itself.
  pressButton_ = hit;
  // A control that follows the finger does so by the stage's moves, also while the finger rests.
  dragTimer_ = Clock::every(this, DELTA / 1000.0, [] {
    Stage::get().sendPointer(PointerEvent::Type::Move, Stage::get());
  });
  Container* inner = searchHitChild(*hit);
  Stage::get().sendPointer(PointerEvent::Type::Down, inner ? *inner : *hit);
}

Container* UIScrollVertical::searchHit(Container& container) {
  std::span<const Ref<Node>> candidates = container.children();
  if (auto* rows = dynamic_cast<Strip*>(&container)) {
    // A strip is asked just for the children at the pointer's height, which spares a long list the
    // walk through all its rows.
    candidates = rows->childrenBetween(rows->pointer().y(), rows->pointer().y());
  }
  // Later children lie in front, so the search runs backwards. That also settles which one wins
  // where the margins of two neighbours overlap.
  for (auto at = candidates.rbegin(); at != candidates.rend(); ++at) {
    Container* child = (*at)->asContainer();
    if (!child || !child->visible() || dynamic_cast<UILabel*>(child)) continue;
    auto* component = dynamic_cast<IComponentUI*>(child);
    if (component && !component->clickable()) continue;
    if (dynamic_cast<IContainerUI*>(child)) {
      // A container is never the hit itself. When nothing in it is near, the search goes on with
      // the siblings behind it.
      if (Container* found = searchHit(*child)) return found;
      continue;
    }
    QRectF box = component ? QRectF(child->x(), child->y(), child->width(), child->height())
                           : child->bounds();
    if (isNear(box, container.pointer())) return child;
  }
  return nullptr;
}

Container* UIScrollVertical::searchHitChild(Container& item) {
  if (!item.mouseEnabled() || !item.visible()) return nullptr;
  // When the item keeps the pointer from its children, the loop starts at -1 and only the item's
  // own bounds are tested.
  for (int i = item.mouseChildren() ? item.numChildren() - 1 : -1; i >= 0; --i) {
    Container* child = item.childAt(i)->asContainer();
    if (Container* found = child ? searchHitChild(*child) : nullptr) return found;
  }
  return isNear(item.contentBounds(), item.pointer()) ? &item : nullptr;
}

void UIScrollVertical::releasePressButton() {
  stopTimer(dragTimer_);
  // The member is emptied before the event goes out, so whatever the control sets off finds no
  // press under way.
  Ref<Container> control = std::exchange(pressButton_, nullptr);
  Stage::get().sendPointer(PointerEvent::Type::Up, *control);
}

void UIScrollVertical::touchCancel() {
  // The control stays in pressButton_, so an ordinary release still sends it the end of the press.
  if (auto group = pressButton_.as<FormGroup>()) group->touchCancel();
  if (auto sprite = pressButton_.as<LumSprite>()) sprite->touchCancel();
}

void UIScrollVertical::restartClickTimer() {
  stopTimer(clickTimer_);
  clickTimer_ = Clock::after(this, CLICK_DURATION / 1000.0, &UIScrollVertical::clickUp);
}

void UIScrollVertical::clickUp() {
  if (!pressButton_ || distance_ >= THRESHOLD) return;
  releasePressButton();
  stopMovement();
}

// Flight and bounce.

bool UIScrollVertical::isMoving() const {
  return moveTimer_ || glide_;
}

/// A press that stops the content isn't meant for the control that it lands on.
void UIScrollVertical::letControlsHear(bool hear) {
  // Content whose children were already deaf to the pointer is left alone and not marked, so that
  // the end of the motion doesn't switch them on.
  if (hear == !controlsAreDeaf_ || (!hear && !slider_->mouseChildren())) return;
  controlsAreDeaf_ = !hear;
  slider_->setMouseChildren(hear);
}

void UIScrollVertical::glideTo(double position) {
  if (isMoving()) stopMovement();
  double from = scrollPositionY(), way = std::min(position, maximumSlide_) - from;
  if (way == 0) return;
  letControlsHear(false);
  // The time grows with the way: 150 pixels take half a second, and from 300 on it is one second.
  glide_ = Tween::run(
      this, std::min(std::abs(way) / 300, 1.0),
      [=, this](double share) { setSliderY(-(from + way * share)); }, Ease::QuadOut);
  glide_->done().then(this, &UIScrollVertical::stopMovement);
}

void UIScrollVertical::startMovement() {
  endSlider_.reset();
  startMovement0();
  letControlsHear(false);
  if (moveTimer_) return;  // a touchpad tells of its fingers more often than it ticks
  moveTimer_ = Clock::every(this, DELTA / 1000.0, &UIScrollVertical::movement);
}

void UIScrollVertical::bounceTo(double target) {
  startMovement();
  // The target is set last because startMovement clears it.
  endSlider_ = target;
}

bool UIScrollVertical::startMovement0() {
  if (sliderY_ > offset_) endSlider_ = offset_;
  if (sliderY_ < -maximumSlide_) endSlider_ = -maximumSlide_;
  return endSlider_.has_value();
}

void UIScrollVertical::movement() {
  bool bounces = endSlider_.has_value();
  // A bounce halves what is left: from 40 away it goes 20, 10, 5, 2.5 and 1.25. The next step
  // would be 0.625, below the stop speed of 1, so the content is put exactly on the target.
  delta_ = bounces ? (*endSlider_ - sliderY_) * BOUNCE : delta_ * deltaToDecay();
  bool isSlow = std::abs(delta_) < stopSpeed_;
  setSliderY(bounces && isSlow ? *endSlider_ : sliderY_ + delta_);
  if (bounces || distance_ > ABORT_THRESHOLD) showScrollBar();
  // A flight asks startMovement0 in each tick. Past an end this sets a target, so even a slow
  // flight goes on as a bounce instead of stopping out there.
  if ((bounces || !startMovement0()) && isSlow) stopMovement();
  signalScrolling();
}

double UIScrollVertical::deltaToDecay() const {
  double slow = SLOW_DECAY_DELTA[profile_], fast = FAST_DECAY_DELTA[profile_];
  // The faster the flight, the less it loses. With the default fast profile, a speed of 50.2 lies
  // halfway between 0.4 and 100, so the tick keeps 0.945 of it.
  double share = std::clamp((std::abs(delta_) - slow) / (fast - slow), 0.0, 1.0);
  return std::lerp(SLOW_DECAY[profile_], FAST_DECAY[profile_], share);
}

void UIScrollVertical::stopMovement() {
  stopTimer(moveTimer_);
  if (glide_) std::exchange(glide_, nullptr)->stop();
  letControlsHear(true);
  delta_ = 0;
  hideScrollBar();
}

void UIScrollVertical::signalScrolling() {
  int frame = Director::currentFrame();
  // Several ticks can fall into one frame. The first one dispatches, and the others are dropped.
  if (std::exchange(lastSignalFrame_, frame) != frame) sigScrolling.dispatch();
}

// The bar.

void UIScrollVertical::showScrollBar() {
  if (!std::exchange(barVisible_, true)) {
    // The control loses its press before listeners hear of the scroll. The flag is already set, so
    // a call from one of them only draws.
    touchCancel();
    dispatchEvent(STARTED);
  }
  drawScrollBar();
}

void UIScrollVertical::drawScrollBar() {
  if (noScroll_) return;
  scrollBar_->clear();
  if (contentHeight_ <= 0 || attributes_.scrollBarColour == Attributes::TRANSPARENT) return;
  double room = attributes_.height;
  // In a height of 300, content of 600 gets a bar of 150. Scrolled down by 150, its top is at 75
  // plus the 4 of the inset.
  double height = room * room / contentHeight_;
  double top = -sliderY_ / contentHeight_ * room + 2 * ScrollBarInset;
  // Pulled past the top, the bar gets shorter instead of leaving the view: a top of -26 takes 26
  // off the height and becomes 2.
  if (top < ScrollBarInset) height += std::exchange(top, ScrollBarInset);
  height = std::min(height, room - 2 * ScrollBarInset - top);
  if (height <= 0) return;
  scrollBar_->fill(attributes_.scrollBarColour)
      .roundRect(attributes_.width - ScrollBarInset - ScrollBarWidth, top, ScrollBarWidth, height,
                 ScrollBarWidth);
}

void UIScrollVertical::hideScrollBar() {
  dispatchEvent(STOPPED);
  if (alwaysScrollBar_ && !noScroll_) return;
  clearScrollBar();
  barVisible_ = false;
}

void UIScrollVertical::clearScrollBar() {
  scrollBar_->clear();
}

std::optional<QRectF> UIScrollVertical::rowRectangle(double y) const {
  double across = attributes_.paddingH / 2.0, down = attributes_.paddingV / 2.0;
  // The first child is passed over. The others are expected in order from top to bottom: a y above
  // them gives the first of these, and one below them all gives nothing.
  for (int i = 1; i < slider_->numChildren(); ++i) {
    const Node& child = *slider_->childAt(i);
    QRectF box(child.x(), child.y(), child.width(), child.height());
    if (box.bottom() + 2 * down > y) return box.adjusted(-across, -down, across, down);
  }
  return std::nullopt;
}

Node* UIScrollVertical::findView(const QString& id, int row, int group) const {
  auto* content = dynamic_cast<IContainerUI*>(slider_.get());
  return content ? content->findView(id, row, group) : nullptr;
}

void UIScrollVertical::clear() {
  if (auto* content = dynamic_cast<IContainerUI*>(slider_.get())) content->clear();
}

void UIScrollVertical::destructor() {
  // The stage outlives this scroller, so its listener and the timers of the press go first.
  endPress();
  LumMasking::destructor();
  pressButton_ = nullptr;
  if (auto* content = dynamic_cast<IComponentUI*>(slider_.get())) content->destructor();
  UI::clear(slider_.get());
}
