/*
 * Turns the pages of UIPages beside a title bar and keeps the bar in step. goToPage(), nextPage()
 * and previousPage() all run through changePage(), which notes the chosen row, stores a title,
 * fills the arriving page, lets the base class turn, and then updates the bar. The base class
 * works with the area that the bar leaves, while whole_ keeps the full one. Bar and holder must
 * exist before pageArea() is asked, as it reads the one and moves both.
 */
#include "lumcomponents/navigation/UINavigation.h"

#include "lumcomponents/UI.h"
#include "lumcomponents/container/UIForm.h"
#include "lumcomponents/list/UIList.h"
#include "lumcomponents/text/Markup.h"
#include "platform/stage/Stage.h"

static const bool hasNavigationTag = UI::extend<UINavigation>("navigation");

UINavigation::UINavigation(Container* parent, LayoutXml xml, const Attributes& attributes,
                           bool hasNavBar)
    : UIPages(parent, std::move(xml), attributes), hasNavBar_(hasNavBar), whole_(attributes) {}

void UINavigation::setUp() {
  bar_ = make<UINavigationBar>(this, xml_, whole_);
  bar_->setVisible(hasNavBar_);
  // Put below the bar in the child order, so that pages slide beneath it.
  holder_ = addChildAt(make<Container>(), 0);
  attributes_ = pageArea();
  UIPages::setUp();
  refreshMasking(whole_);

  autoForward_ = !xml_.has("autoForward") || xml_.says("autoForward", "true");
  if (const QString* title = xml_.find("title")) setTitle(*title);
  auto colourButton = [this](LayoutXml::Name attribute, const auto& button) {
    if (xml_.has(attribute)) button->setColour(UI::toColourValue(xml_[attribute]));
  };
  colourButton("leftButtonColour", bar_->leftButton());
  colourButton("rightButtonColour", bar_->rightButton());
  colourButton("arrowColour", bar_->backButton());
  colourButton("arrowColour", bar_->rightArrow());

  bar_->backButton()->sigPointerUp().add(this, &UINavigation::goBack);
  sigEvent(UIList::CLICKED).add(this, [this](NamedEvent& event) {
    if (visible()) goForward(event);
  });
  // The key goes on to the application all the same.
  Stage::get().sigKeyDown.add(this, [this](KeyEvent& event) {
    if (event.key == Qt::Key_Back && visible() && isOnStage() && hearsBackKey()) goBack();
  });
}

// With a height of 480 the pages get 434: the holder starts at 46 under a top bar, or at 0 with
// the bar at 434 below it. A hidden bar leaves the whole area and moves nothing.
Attributes UINavigation::pageArea() {
  Attributes area = whole_;
  if (!bar_->visible()) return area;
  bool isBarBelow = xml_.says("alt", "true");
  area.height = std::max(area.height - UINavigationBar::HEIGHT, 0.0);
  area.y = isBarBelow ? 0 : UINavigationBar::HEIGHT;
  holder_->setY(area.y);
  bar_->setY(isBarBelow ? area.height : 0);
  return area;
}

void UINavigation::layout(const Attributes& attributes) {
  whole_ = attributes;
  if (isSliding()) return UIPages::layout(attributes);  // it comes back here afterwards
  bar_->setFixwidth(whole_.width);
  // pageArea() doesn't touch the holder when the bar is hidden, so an offset from a bar that was
  // shown before is undone here.
  holder_->setY(0);
  UIPages::layout(pageArea());
  refreshMasking(whole_);
}

void UINavigation::setTitle(const QString& title) {
  bar_->setText(titles_[page_] = title);
}

// Forward and back.

void UINavigation::goForward(NamedEvent& event) {
  if (takeClick(event)) nextPage(SLIDE_LEFT);
}

bool UINavigation::takeClick(const NamedEvent& event) {
  auto list = event.target.as<UIList>();
  if (!list || isSliding()) return false;
  // Noted even when autoForward is off, so that index() and row() answer for the click.
  takeRowOf(*list);
  return autoForward_;
}

void UINavigation::takeRowOf(const UIList& list) {
  index_ = list.index();
  row_ = list.row();
}

QString UINavigation::fieldOfRow(const QString& key) const {
  // A plain text is a record with nothing but a label.
  return Markup::plainText(row_.isMap() ? row_[key] : key == u"label" ? row_ : Value());
}

bool UINavigation::hearsBackKey() const {
  return !xml_.says("backKey", "false") && !(xml_.isOn("backToExit") && page_ == 0);
}

void UINavigation::goBack() {
  savedPage_ = page_;
  if (autoBack_) previousPage(SLIDE_RIGHT);
}

// Changing the page.

void UINavigation::goToPage(int index, Slide transition) {
  changePage(index, transition, [=, this] { UIPages::goToPage(index, transition); });
}

void UINavigation::nextPage(Slide transition) {
  changePage(page_ + 1, transition, [=, this] { UIPages::nextPage(transition); });
}

void UINavigation::previousPage(Slide transition) {
  changePage(page_ - 1, transition, [=, this] { UIPages::previousPage(transition); });
}

void UINavigation::changePage(int index, Slide transition, const std::function<void()>& turn) {
  // The range check also ends previousPage() on page 0 and nextPage() on the last page.
  if (isSliding() || index < 0 || index >= numPages()) return;
  Ref<UINavigation> self(this);  // a listener may clear the tree
  // A page that came up is held until the next change, and would keep the rows from leading on.
  if (lastPage_ && !lastPage_->visible()) lastPage_ = nullptr;
  int before = page_;
  if (auto list = contentOf(page_).as<UIList>()) takeRowOf(*list);
  // Only a move forward stores a title here: a row labelled Fruit, clicked on page 0 with
  // autoTitle "label", makes titles_[1] Fruit, and going back leaves the earlier titles as they
  // were.
  if (QString title = fieldOfRow(xml_["autoTitle"]); index > before && !title.isEmpty()) {
    titles_[index] = title;
  }
  // Filled before the turn, so that the page already has its data when it slides in.
  fillFromRow(index);
  turn();
  // The reference above keeps this object's memory, but the bar mustn't be touched once the
  // navigation is destroyed.
  if (isDestroyed()) return;
  // What goes down uncovers the page beneath.
  int shown = downTransition(transition) ? savedPage_ : page_;
  updateNavigationBar(shown, shown > 0 && !upTransition(transition));
}

Ref<Node> UINavigation::contentOf(int page) const {
  return page < numPages() && pages_[page]->numChildren() > 0 ? pages_[page]->childAt(0) : nullptr;
}

void UINavigation::fillFromRow(int page) {
  if (!row_) return;
  // A page that is built when it is first shown has nothing to fill before that.
  if (xml_.says("lazyRender", "true")) pages_[page]->setVisible(true);
  Ref<Node> content = contentOf(page);
  auto* container = dynamic_cast<IContainerUI*>(content.get());
  if (!container || !(xml_.isOn("autoFill") || container->xml().isOn("autoFill"))) return;
  // A plain text fills the page as a record with that text under "label".
  ValueMap record = row_.isMap() ? row_.toMap() : ValueMap{{"label", row_}};
  if (auto form = content.as<UIForm>()) form->setData(record);
  if (auto scroller = content.as<UIScrollVertical>(); scroller && !content.as<UIList>()) {
    scroller->setData(record);
  }
}

// The back button and the left button share a place, so the left one shows only while the other is
// hidden. With autoTitle set, a page without a stored title empties the bar's; otherwise the bar
// keeps its text. The page's own title is set last, which is how it wins.
void UINavigation::updateNavigationBar(int page, bool canGoBack) {
  bool showsBack = canGoBack && !bar_->backButton()->text().isEmpty();
  bar_->backButton()->setVisible(showsBack);
  bar_->leftButton()->setVisible(!showsBack && xml_.has("leftButton"));
  if (titles_.contains(page) || !xml_["autoTitle"].isEmpty()) bar_->setText(titles_[page]);
  auto* content = dynamic_cast<IContainerUI*>(contentOf(page).get());
  if (content && content->xml().has("title")) bar_->setText(content->xml()["title"]);
}

void UINavigation::destructor() {
  bar_->destructor();
  UIPages::destructor();
}
