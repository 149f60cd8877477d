/*
 * Keeps a stack of pages and slides or switches between them. A turn goes through turnTo, which
 * notes the page that is left, and doTransition, which puts the new page at its starting point.
 * startSlide then runs the timer, slide moves the pages step by step, and slideComplete hides the
 * page that was left or, after an up transition, keeps it beneath. While a slide runs, further
 * turns are refused and layout leaves its slot in pendingLayout_ until the end.
 */
#include "lumcomponents/container/UIPages.h"

#include "lumcomponents/UI.h"
#include "lumcomponents/container/UIForm.h"
#include "platform/stage/Stage.h"
#include "zel/core/Console.h"

namespace {

constexpr double ShadeAlpha = 0.4;
constexpr double DrawerEdge = 4;

// s runs backwards: 1 gives p0 and 0 gives p2.
double bezier(double p0, double p1, double p2, double s) {
  return s * s * p0 + 2 * s * (1 - s) * p1 + (1 - s) * (1 - s) * p2;
}

}  // namespace

UIPages::Slide UIPages::slideOf(const QString& word) {
  static const QHash<QString, Slide> words{{"left", SLIDE_LEFT},
                                           {"right", SLIDE_RIGHT},
                                           {"leftOver", SLIDE_LEFT_OVER},
                                           {"rightOver", SLIDE_RIGHT_OVER},
                                           {"up", SLIDE_UP},
                                           {"down", SLIDE_DOWN},
                                           {"drawerUp", DRAWER_UP},
                                           {"drawerDown", DRAWER_DOWN}};
  return words.value(word, INSTANT);
}

void UIPages::setUp() {
  LumMasking::setUp();
  takeSlot(Attributes(attributes_));
  shade_ = make<Shape>();
  for (const LayoutXml& content : xml_.children()) {
    if (content.is("data")) continue;
    // The form around each page takes over lazyRender and recycle, so a lazy page is built when it
    // is first shown.
    LayoutXml wrapped = content.wrappedIn(
        "page", {{"lazyRender", xml_["lazyRender"]}, {"recycle", xml_["recycle"]}});
    Ref<UIForm> page = UI::FormClass(pageHolder(), wrapped, slotOfPage(content), false, false);
    page->setName("+");
    attributes_.position(*page);
    page->setVisible(false);
    pages_.push_back(page);
  }
  setInitialPage();
  startMasking();
  drawShade();
}

void UIPages::takeSlot(const Attributes& slot) {
  attributes_ = slot.copy(xml_);
  // Drawn while y still holds its value, for the background reaches down to y + height; then both
  // are zeroed, since the pages count from this container's own origin.
  UI::drawBackgroundColour(attributes_.backgroundColours, attributes_.width,
                           attributes_.y + attributes_.height, this);
  attributes_.x = attributes_.y = 0;
}

Attributes UIPages::slotOfPage(const LayoutXml& content) const {
  Attributes slot = attributes_.copy(content);
  if (!content.says("border", "false")) addPadding(content.tag(), slot);
  return slot;
}

void UIPages::addPadding(const QString& tag, Attributes& attributes) const {
  if (tag == u"viewFlipper" || tag == u"frame") return;
  for (QStringView fillsThePage : {u"pages", u"list", u"navigation", u"scroll"}) {
    if (tag.contains(fillsThePage, Qt::CaseInsensitive)) return;
  }
  attributes.x += UI::PADDING;
  attributes.y += UI::PADDING;
  attributes.width -= 2 * UI::PADDING;
  attributes.height -= 2 * UI::PADDING;
  // Tells takeSlot of the page's form that the inset has been made.
  attributes.hasBorder = true;
}

void UIPages::setInitialPage() {
  if (pages_.empty()) return;
  thisPage_ = pages_.front();
  thisPage_->setVisible(true);
}

void UIPages::goToPage(int index, Slide transition) {
  if (index < 0 || index >= numPages()) {
    return Console::warning(QString("there is no page %1 among %2").arg(index).arg(numPages()));
  }
  if (isSliding()) return;
  lastPageIndex_ = page_;
  if (index != page_ || !isSimpleTransition(transition)) turnTo(index, transition);
}

void UIPages::nextPage(Slide transition) {
  // An up transition leaves lastPage_ set, which blocks the steps to the neighbours while the
  // other page lies beneath.
  if (!isSliding() && !lastPage_ && page_ + 1 < numPages()) turnTo(page_ + 1, transition);
}

void UIPages::previousPage(Slide transition) {
  if (!isSliding() && !lastPage_ && page_ > 0 && page_ <= numPages()) turnTo(page_ - 1, transition);
}

bool UIPages::goToPageId(const QString& id, Slide transition) {
  int index = indexOfId(id);
  if (index >= 0) goToPage(index, transition);
  return index >= 0;
}

Ref<Node> UIPages::pageId(const QString& id) const {
  int index = indexOfId(id);
  return index < 0 ? nullptr : pages_[index]->childAt(0);
}

int UIPages::indexOfId(const QString& id) const {
  for (int i = 0; i < numPages(); ++i) {
    // A lazy page that was never shown has no child yet, so its id is not found.
    if (pages_[i]->numChildren() > 0 && pages_[i]->childAt(0)->name() == id) return i;
  }
  return -1;
}

void UIPages::turnTo(int index, Slide transition) {
  if (isDestroyed()) return;
  Ref<UIPages> self(this);  // a listener may clear the tree
  lastPageIndex_ = page_;
  lastPage_ = page_ < numPages() ? pages_[page_] : thisPage_;
  page_ = index;
  thisPage_ = pages_[index];
  // This builds a lazy page, so its content is there before the slide begins.
  thisPage_->setVisible(true);
  doTransition(transition);
}

void UIPages::doTransition(Slide transition) {
  Stage::get().dispatchEvent(STARTING);
  transition_ = transition;
  over_ = transition == SLIDE_LEFT_OVER || transition == SLIDE_RIGHT_OVER ||
          xml_.says("slideOver", "true");
  double width = attributes_.width, height = attributes_.height;
  thisPage_->setPosition(0, 0);
  switch (transition) {
    case SLIDE_LEFT:
    case SLIDE_LEFT_OVER:
      thisPage_->setX(width);
      return startSlide();
    case SLIDE_RIGHT:
    case SLIDE_RIGHT_OVER:
      thisPage_->setX(over_ ? -UNDER * width : -width);
      return startSlide();
    case SLIDE_UP:
      thisPage_->setY(height);
      return startSlide();
    case SLIDE_DOWN:
      // The page turned to is the one that leaves: it starts in place and moves down, and
      // slideComplete then hides it and sets page_ back to savedPage_.
      return startSlide(height);
    case DRAWER_UP:
      drawer_ = thisPage_;
      thisPage_->setY(height);
      // With height 480 and a drawer of 200 the page goes from 480 to 280.
      return startSlide(-drawerHeight_);
    case DRAWER_DOWN:
      drawer_ = nullptr;
      shade_->removeFromParent();
      thisPage_->setY(drawerY());
      return startSlide(height);
    case INSTANT:
      removeLastPage();
      dispatchEvent(CHANGE);
      return dispatchEvent(COMPLETE);
  }
}

void UIPages::startSlide(std::optional<double> distanceY) {
  // Without a given distance the page travels from where it stands to 0: a page put at x 320 gets
  // -320.
  distance_ = {-thisPage_->x(), distanceY.value_or(-thisPage_->y())};
  step_ = 0;
  timer_ = Clock::every(this, SLIDE_INTERVAL, &UIPages::slide, STEPS);
  dispatchEvent(CHANGE);
}

double UIPages::easing(double t) const {
  if (!xml_.says("easing", "true")) return t;
  // The two halves meet at 0.5. With the default strengths, t = 0.25 gives 0.125 and t = 0.75
  // gives 0.875.
  if (t < 0.5) return bezier(0, 0.25 - xml_.number("easeIn").value_or(0.5) / 2, 0.5, 1 - 2 * t);
  return bezier(0.5, 0.75 + xml_.number("easeOut").value_or(0.5) / 2, 1, 2 * (1 - t));
}

void UIPages::slide() {
  ++step_;
  // The difference between two eased values is the part of this one step, so the parts add up to
  // distance_.
  QPointF move = distance_ * (easing(1.0 * step_ / STEPS) - easing((step_ - 1.0) / STEPS));
  // When sliding over, the page beneath covers only UNDER of the width while the one above covers
  // it all. To the left the old page is beneath; to the right the new one moves UNDER * width, so
  // the old one is scaled up to the full width.
  double pace = !over_ ? 1 : distance_.x() < 0 ? UNDER : 1 / UNDER;
  if (lastPage_) lastPage_->setX(lastPage_->x() + move.x() * pace);
  thisPage_->setPosition(thisPage_->x() + move.x(), thisPage_->y() + move.y());
  if (step_ == STEPS) slideComplete();
}

void UIPages::slideComplete() {
  Clock::stop(std::exchange(timer_, 0));
  if (downTransition(transition_)) {
    thisPage_->setVisible(false);
    page_ = savedPage_;
  } else if (upTransition(transition_)) {
    savedPage_ = lastPageIndex_;
  } else {
    removeLastPage();
    thisPage_->setX(0);
  }
  if (auto slot = std::exchange(pendingLayout_, std::nullopt)) layout(*slot);
  if (transition_ == DRAWER_UP) drawer_->addChild(shade_);
  dispatchEvent(COMPLETE);
}

void UIPages::removeLastPage() {
  // lastPage_ is null before the page is hidden, as hiding a recycled page sends UNLOAD to its
  // listeners.
  if (Ref<Container> last = std::exchange(lastPage_, nullptr)) last->setVisible(false);
}

void UIPages::drawShade() {
  // The shade is a child of the drawer, so negative y lies above it: with the drawer at 280 it
  // covers -280 to 0, all that the drawer leaves free.
  shade_->clear().fill(0, ShadeAlpha).rect(0, -drawerY(), attributes_.width, drawerY());
  shade_->fill(0).rect(0, -DrawerEdge, attributes_.width, DrawerEdge);
}

void UIPages::setDrawerHeight(double height) {
  drawerHeight_ = height;
  if (drawer_) drawer_->setY(drawerY());
  drawShade();
}

void UIPages::attachPages(std::vector<Ref<Container>> pages, bool) {
  pages_ = std::move(pages);
  for (int i = 1; i < numPages(); ++i) pages_[i]->setVisible(false);
}

void UIPages::layout(const Attributes& attributes) {
  if (isSliding()) {
    pendingLayout_ = attributes;
    return;
  }
  takeSlot(Attributes(attributes));
  auto page = pages_.begin();
  for (const LayoutXml& content : xml_.children()) {
    // A data element has no page, so skipping it as setUp did keeps elements and pages in step.
    if (content.is("data") || page == pages_.end()) continue;
    if (auto* form = dynamic_cast<IComponentUI*>(page->get())) form->layout(slotOfPage(content));
    if (*page == drawer_) {
      drawer_->setY(drawerY());
    } else {
      attributes_.position(**page);
    }
    ++page;
  }
  refreshMasking();
  drawShade();
}

Node* UIPages::findView(const QString& id, int row, int group) const {
  for (const Ref<Container>& page : pages_) {
    if (Node* found = findViewFrom(*page, id, row, group)) return found;
  }
  return nullptr;
}

void UIPages::clear() {
  for (const Ref<Container>& page : pages_) {
    if (auto* container = dynamic_cast<IContainerUI*>(page.get())) container->clear();
  }
}

void UIPages::destructor() {
  LumMasking::destructor();
  for (const Ref<Container>& page : pages_) {
    if (auto* component = dynamic_cast<IComponentUI*>(page.get())) component->destructor();
  }
}
