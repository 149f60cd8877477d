#include "lumcomponents/container/UIViewFlipper.h"

#include "lumcomponents/UI.h"
#include "lumcomponents/container/UIForm.h"

static const bool hasViewFlipperTag = UI::extend<UIViewFlipper>("viewFlipper");

namespace {

constexpr double DotRadius = 4, DotSpacing = 16, DotsAboveEdge = 20;
constexpr double FlickSpeed = 10;  // pixels a tick
constexpr int FlickTicks = 5;
constexpr double WildestJump = 2048;

}  // namespace

UIViewFlipper::UIViewFlipper(Container* parent, LayoutXml xml, const Attributes& attributes)
    : UIScrollVertical(parent, std::move(xml), attributes) {
  attributes_.x = attributes_.y = 0;
}

void UIViewFlipper::setUp() {
  UIScrollVertical::setUp();
  showScrollBar();
}

// Pages.

Attributes UIViewFlipper::slotOfPage(const LayoutXml& content) const {
  Attributes slot = attributes_.copy();
  if (content.says("border", "false") || content.tag().contains(u"List") ||
      content.isOneOf({"list", "navigation", "viewFlipper", "frame"})) {
    return slot;
  }
  slot.x = slot.y = UI::PADDING;
  slot.width -= 2 * UI::PADDING;
  slot.height -= 2 * UI::PADDING;
  slot.hasBorder = true;
  return slot;
}

void UIViewFlipper::createSlider() {
  slider_ = addChild(make<Container>());
  for (const LayoutXml& content : xml_.children()) {
    pages_.push_back(
        UI::FormClass(slider_.get(), content.wrappedIn("page"), slotOfPage(content), false, false));
  }
  adjustMaximumSlide();
}

void UIViewFlipper::attachPages(std::vector<Ref<Container>> pages) {
  for (const Ref<Container>& page : pages) pages_.push_back(slider_->addChild(page));
  adjustMaximumSlide();
  drawScrollBar();
}

void UIViewFlipper::adjustMaximumSlide() {
  for (size_t i = 0; i < pages_.size(); ++i) pages_[i]->setX(i * pageWidth());
  maximumSlide_ = pages_.empty() ? 0 : pages_.back()->x();
  drawnPage_.reset();
}

void UIViewFlipper::layout(const Attributes& attributes) {
  if (isDestroyed()) return;
  int page = pageNumber();
  attributes_ = attributes;
  attributes_.x = attributes_.y = 0;
  drawComponent();
  for (size_t i = 0; i < xml_.children().size(); ++i) {
    pages_[i].as<UIForm>()->layout(slotOfPage(xml_.children()[i]));
  }
  adjustMaximumSlide();
  setPageNumber(page);
  barVisible_ = false;
  refreshMasking();
}

int UIViewFlipper::pageNumber() const {
  return static_cast<int>(std::floor(-slider_->x() / pageWidth() + 0.5));
}

void UIViewFlipper::setPageNumber(int page) {
  slider_->setX(target_ = -page * pageWidth());
  showScrollBar();
}

void UIViewFlipper::setData(const ValueMap& values) {
  for (const Ref<Container>& page : pages_) {
    if (auto form = page.as<UIForm>()) form->setData(values);
  }
}

Node* UIViewFlipper::findView(const QString& id, int row, int group) const {
  for (const Ref<Container>& page : pages_) {
    if (Node* found = findViewFrom(*page, id, row, group)) return found;
  }
  return nullptr;
}

void UIViewFlipper::clear() {
  for (const Ref<Container>& page : pages_) {
    if (auto form = page.as<UIForm>()) form->clear();
  }
}

// Dragging.

void UIViewFlipper::mouseDown() {
  startX_ = pointer().x();
  startSlider_ = slider_->x();
  UIScrollVertical::mouseDown();
}

void UIViewFlipper::followPointer() {
  double x = startSlider_ + pointer().x() - startX_;
  if (std::abs(x - slider_->x()) >= WildestJump) return;
  delta_ = x - slider_->x();
  distance_ += std::abs(delta_);
  slider_->setX(x);
}

bool UIViewFlipper::startMovement0() {
  double travel = pointer().x() - startX_;
  bool isFlick = !pressButton_ && ticks_ < FlickTicks && std::abs(travel) > FlickSpeed * ticks_;
  double page =
      isFlick ? std::round(-startSlider_ / pageWidth()) + (travel < 0 ? 1 : -1) : pageNumber();
  target_ = -std::clamp(page * pageWidth(), 0.0, maximumSlide_);
  return true;
}

void UIViewFlipper::movement() {
  delta_ = (target_ - slider_->x()) * BOUNCE;
  bool hasArrived = std::abs(delta_) < stopSpeed_;
  slider_->setX(hasArrived ? target_ : slider_->x() + delta_);
  showScrollBar();
  if (hasArrived) stopMovement();
}

void UIViewFlipper::drawScrollBar() {
  int shown = pageNumber();
  if (std::exchange(drawnPage_, shown) == shown) return;
  scrollBar_->clear();
  unsigned colour = attributes_.scrollBarColour;
  if (colour == Attributes::TRANSPARENT) return;
  double left = (attributes_.width - DotSpacing * (std::ssize(pages_) - 1)) / 2;
  for (int i = 0; i < std::ssize(pages_); ++i) {
    scrollBar_->line(1, colour)
        .fill(i == shown ? Paint::solid(colour) : Paint::none())
        .circle(left + i * DotSpacing, attributes_.height - DotsAboveEdge, DotRadius);
  }
}
