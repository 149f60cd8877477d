/*
 * Builds one toolkit list for each id, side by side as pages, and runs the action of the row that
 * is tapped. Becoming active is the trigger: `buildLists` creates the layout and then hands over
 * to the subclass's `fillLists`, which supplies the rows through `fill`. `rows_` and `lists_`
 * share the page number and the row index, and that is how `onClick` gets from a tap to its
 * action.
 */
#include "scenes/development/DevelopmentListScene.h"

#include "lumcomponents/UI.h"
#include "lumcomponents/container/UIPages.h"
#include "lumcomponents/list/UIList.h"
#include "platform/art/View.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmButton.h"
#include "zel/ui/touch/TouchGuard.h"

namespace {

struct BarDebug : ViewOf<BarDebug> {
  static constexpr auto File = "development/bar.svg";
  Part<TmButton> closeBtn{this, "closeBtn"};
};

}  // namespace

DevelopmentListScene::DevelopmentListScene(QRectF area, QStringList listIds)
    : area_(area), listIds_(std::move(listIds)) {}

DevelopmentListScene::~DevelopmentListScene() = default;

void DevelopmentListScene::initialize() {
  addChild(Art::make("common.svg#page"));
  uiContainer_ = addChildWithMouseEnabled(make<Container>());
  uiContainer_->setPosition(area_.x(), area_.y());
  TouchGuard::enableMouseEventWhileActive(this);
  sigSceneActive.add(this, [this] {
    // The exchange stands first so that the mark is also cleared when the lists are gone; the
    // other way round it would survive and cause a second rebuild on the next return.
    if (std::exchange(isStale_, false) || !hasLists()) buildLists();
  });
}

void DevelopmentListScene::finalize() {
  // With its own lists gone the toolkit may hold another screen's layout, which must not be
  // cleared from here.
  if (hasLists()) UI::clear();
}

void DevelopmentListScene::addDebugBar() {
  addChild(make<BarDebug>())->closeBtn->sigTouch.addOnce(this, [] { Director::popScene(); });
}

bool DevelopmentListScene::hasLists() const {
  return !lists_.empty() && !lists_.front()->isDestroyed();
}

QString DevelopmentListScene::rowLayout() const {
  return R"(<horizontal><label id="label" alignV="centre"><font color="#663333" size="32"/></label></horizontal>)";
}

void DevelopmentListScene::buildLists() {
  QString layout;
  for (const QString& id : listIds_) {
    layout +=
        QStringLiteral(
            R"(<list id="%1" gapV="%2" gapH="24" background="#D2F4FF,#FFFFFF" colour="#CCCCCC">%3</list>)")
            .arg(id, QString::number(rowGap()), rowLayout());
  }
  UI::create(uiContainer_, QString(R"(<pages id="pages">)" + layout + "</pages>"), area_.width(),
             area_.height());
  pages_ = UI::findViewById<UIPages>("pages");
  lists_.clear();
  for (int page = 0; page < listIds_.size(); ++page) {
    lists_.push_back(UI::findViewById<UIList>(listIds_[page]));
    lists_.back()->sigClicked().add(this, [this, page] { onClick(page); });
  }
  // `fill` writes with `rows_.at(page)`, which throws unless there is an entry for the page before
  // `fillLists` runs.
  rows_.assign(lists_.size(), {});
  fillLists();
}

void DevelopmentListScene::fill(int page, Rows rows) {
  ValueList records;
  for (const Row& row : rows) {
    ValueMap record = row.fields;
    // Set after the copy of the fields, so the row's label wins over a field named "label".
    record["label"] = row.label;
    records.emplace_back(std::move(record));
  }
  rows_.at(page) = std::move(rows);
  lists_[page]->setData(std::move(records));
  lists_[page]->setScrollPositionY(0);
}

DevelopmentListScene::Rows DevelopmentListScene::framed(const Row& frame, Rows rows) {
  rows.insert(rows.begin(), frame);
  rows.push_back(frame);
  return rows;
}

DevelopmentListScene::Row DevelopmentListScene::backRow() {
  return {"戻る", [] { Director::popScene(); }};
}

int DevelopmentListScene::page() const {
  return pages_->pageNumber();
}

void DevelopmentListScene::goToPage(int to, bool slide) {
  pages_->goToPage(to, !slide        ? UIPages::INSTANT
                       : to > page() ? UIPages::SLIDE_LEFT
                                     : UIPages::SLIDE_RIGHT);
}

void DevelopmentListScene::onClick(int clicked) {
  if (!isActive() || clicked != page() || pages_->isSliding() || !lists_[clicked]->row()) return;
  // The action is copied out of `rows_`, so it stays alive even if it refills the page while it
  // runs.
  if (auto open = rows_[clicked].at(lists_[clicked]->index()).open) open();
}
