/*
 * Draws the bands behind the rows of a grouped form and turns presses on them into events of that
 * form. In each walk over its children the form calls clearBands and then addBand for each child,
 * so the position in bands_ is the row number that disabled_ and index_ also use. A press runs
 * from onDown to onUp or touchCancel, and both end it through endPress, which repaints without the
 * highlight.
 */
#include "lumcomponents/container/FormGroup.h"

#include "lumcomponents/UI.h"
#include "lumcomponents/container/UIForm.h"
#include "lumcomponents/list/UIGroupedList.h"
#include "lumcomponents/list/UIList.h"
#include "platform/stage/Stage.h"

namespace {

constexpr double SingleRowCorner = 12;
constexpr unsigned CellColour = 0xFFFFFF;

void traceBand(Shape& shape, const QRectF& area, bool begin, bool end) {
  if (begin && end) {
    shape.roundRect(area.x(), area.y(), area.width(), area.height(), SingleRowCorner);
  } else if (begin) {
    UIGroupedList::curvedTop(shape, area.left(), area.top(), area.right(), area.bottom());
  } else if (end) {
    UIGroupedList::curvedBottom(shape, area.left(), area.top(), area.right(), area.bottom());
  } else {
    shape.rect(area.x(), area.y(), area.width(), area.height());
  }
}

}  // namespace

void FormGroup::setUp() {
  Container::setUp();
  setName("$");
  shape_ = addChild(make<Shape>());
  // The listener sits on the form because the rows are its children, not this group's.
  if (clickable_) form_->sigPointerDown().add(this, &FormGroup::onDown);
}

void FormGroup::clearBands() {
  bands_.clear();
  shape_->clear();
}

void FormGroup::addBand(const QRectF& area, const Ref<Node>& row, const LayoutXml& xml, bool begin,
                        bool end) {
  bands_.push_back({area, row.as<UIForm>(), begin, end, xml.isOn("lines")});
  drawBand(static_cast<int>(bands_.size()) - 1, false);
}

void FormGroup::drawBand(int index, bool pressed) {
  const Band& band = bands_[index];
  const QRectF& area = band.area;
  const Attributes& group = form_->attributes();
  // The second fill leaves a border 1 wide. With area y 0 and height 40, a single row is filled
  // from 1 to 39. The last of several is filled down to 40, so its outline goes to 41; the bands
  // before it leave their lower edge to the top line of the next.
  bool isLastOfSeveral = band.end && !band.begin;
  traceBand(shape_->fill(group.colour), area.adjusted(0, 0, 0, isLastOfSeveral ? 1 : 0), band.begin,
            band.end);

  const Colours& turns = group.backgroundColours;
  Paint fill = Paint::solid(turns.empty() ? CellColour : turns[index % turns.size()]);
  if (pressed) {
    fill = Paint::solid(UIList::HIGHLIGHT);
  } else if (band.row && !band.row->attributes().backgroundColours.empty()) {
    fill = UI::backgroundPaint(
        band.row->attributes().backgroundColours,
        {0, area.y() - UI::PADDING, group.width, area.height() + 2 * UI::PADDING});
  }
  traceBand(shape_->fill(fill), area.adjusted(1, 1, -1, band.begin && band.end ? -1 : 0),
            band.begin, band.end);
  if (band.end) {
    // The group claims half a gap below itself.
    shape_->fill(Paint::none()).rect(0, area.bottom() + group.paddingV / 2.0, 1, 1);
  }

  if (!band.lines || !band.row) return;
  const std::vector<double>& columns = band.row->positions();
  for (size_t i = 1; i < columns.size(); ++i) {
    // With the row at 10, its second column at 110 and paddingH 8, the line stands at 116.
    double x = band.row->x() + columns[i] - group.paddingH / 2.0;
    shape_->fill(group.colour).rect(x, area.y() + 1, 1, area.height());
  }
}

void FormGroup::redraw(int pressed) {
  shape_->clear();
  for (int i = 0; i < static_cast<int>(bands_.size()); ++i) drawBand(i, i == pressed);
}

void FormGroup::onDown(PointerEvent& event) {
  auto sprite = event.target.as<LumSprite>();
  bool isOnRow = event.target == this || (sprite && !sprite->clickable()) ||
                 (sprite.as<UIForm>() && !insideScroller_);
  if (pressing_ || event.target == form_ || !isOnRow) return;

  QPointF place = pointer();
  // Neighbouring bands touch and contains() counts edges as inside, so going backwards gives a
  // press on the shared edge to the lower row.
  for (int i = static_cast<int>(bands_.size()) - 1; i >= 0; --i) {
    if (!bands_[i].area.contains(place)) continue;
    if (std::ranges::find(disabled_, i) != disabled_.end()) return;
    pressing_ = true;
    Stage::get().sigPointerUp().add(this, &FormGroup::onUp);
    redraw(index_ = i);
    return form_->dispatchEvent(classic_ ? UIForm::CLICKED : UIForm::CLICK_START);
  }
}

void FormGroup::onUp(PointerEvent& event) {
  if (!pressing_) return;
  if (event.cancelled) return touchCancel();
  endPress();
  // Held here because a listener of the first event may drop the form before the second is sent.
  Ref<UIForm> form(form_);
  if (!classic_) form->dispatchEvent(UIForm::CLICKED);
  form->dispatchEvent(UIForm::CLICKED_END);
}

void FormGroup::touchCancel() {
  endPress();
  form_->dispatchEvent(UIForm::CLICK_CANCEL);
}

void FormGroup::endPress() {
  pressing_ = false;
  Stage::get().sigPointerUp().remove(this, &FormGroup::onUp);
  redraw(-1);
}
