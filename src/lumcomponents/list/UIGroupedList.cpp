/*
 * Builds a list in blocks from a flat series of headings and record lists. setFilteredData() keeps
 * that series in `elements_` and hands only the lists to UIList, whose building calls back
 * createRows(); this makes the groups, places their rows and stamps the cells. `group_` is shared
 * by nearly everything: length(), row() and rowAt() answer for that group, and a press or
 * updateRows() moves it. mouseDown() therefore saves it first, for a cancelled press to restore.
 */
#include "lumcomponents/list/UIGroupedList.h"

#include "lumcomponents/UI.h"
#include "lumcomponents/container/UIForm.h"
#include "lumcomponents/list/ListRecords.h"
#include "lumcomponents/picture/UIImage.h"
#include "lumcomponents/text/Markup.h"
#include "lumcomponents/text/UILabel.h"
#include "platform/display/Strip.h"

// The initializer registers the tag during static initialisation, so that no other code has to do
// it.
static const bool hasGroupedListTag = UI::extend<UIGroupedList>("groupedList");

namespace {

constexpr double StripeWidth = 8;
constexpr double CellOverhang = 10;  // into the list's side gaps
constexpr unsigned GroupCellColour = 0xFFFFFF;
constexpr double LoneCellCorner = 12;
constexpr double HeadingSize = 17;

double cornerOf(bool style7) {
  return style7 ? 4 : 8;
}

/// The outline of a cell, by its place in a group of so many.
void traceCell(Shape& shape, const QRectF& box, int index, int count, bool style7) {
  // Asked first, because a lone cell is both the first and the last of its group and needs all
  // four corners round.
  if (count == 1) {
    shape.roundRect(box.x(), box.y(), box.width(), box.height(), LoneCellCorner);
  } else if (index == 0) {
    UIGroupedList::curvedTop(shape, box.left(), box.top(), box.right(), box.bottom(), style7);
  } else if (index == count - 1) {
    UIGroupedList::curvedBottom(shape, box.left(), box.top(), box.right(), box.bottom(), style7);
  } else {
    shape.rect(box.x(), box.y(), box.width(), box.height());
  }
}

Ref<Node> nodeIn(const Value& value) {
  return value.isObject() ? value.toObject<Object>().as<Node>() : nullptr;
}

}  // namespace

void UIGroupedList::curvedTop(Shape& shape, double left, double top, double right, double bottom,
                              bool style7) {
  double c = cornerOf(style7);
  // The curve's control point is the square corner itself, and `c` is how far from it the rounding
  // begins: 4 in the flat look, 8 in the classic one.
  shape.moveTo(left + c, top).lineTo(right - c, top).curveTo(right, top, right, top + c);
  shape.lineTo(right, bottom).lineTo(left, bottom).lineTo(left, top + c);
  shape.curveTo(left, top, left + c, top);
}

void UIGroupedList::curvedBottom(Shape& shape, double left, double top, double right, double bottom,
                                 bool style7) {
  double c = cornerOf(style7);
  shape.moveTo(left, top).lineTo(right, top).lineTo(right, bottom - c);
  shape.curveTo(right, bottom, right - c, bottom).lineTo(left + c, bottom);
  shape.curveTo(left, bottom, left, bottom - c).lineTo(left, top);
}

void UIGroupedList::setUp() {
  // All settings are read before UIList::setUp(), which builds the rows at once if the layout
  // holds data. The top spacing falls back to the group spacing, so that one has to be known
  // first.
  groupSpacing_ = static_cast<int>(xml_.number("groupSpacing").value_or(groupSpacing_));
  topGroupSpacing_ = xml_.number("topGroupSpacing").value_or(groupSpacing_);
  if (auto* text = xml_.find("headingTextColour")) setHeadingTextColour(UI::toColourValue(*text));
  if (auto* text = xml_.find("headingShadowColour")) {
    setHeadingShadowColour(UI::toColourValue(*text));
  }
  UIList::setUp();
}

// Data.

void UIGroupedList::setData(ValueList elements) {
  data_ = std::move(elements);
  refresh();
}

void UIGroupedList::setXmlData(const LayoutXml& xml) {
  ValueList elements;
  for (const LayoutXml& group : xml.children()) {
    if (!group.is("group")) continue;
    Ref<Node> icon = UIImage::makePicture(group["icon"]);
    // Each group gives two elements, heading and records. An empty label does no harm:
    // addHeading() makes nothing of it.
    elements.push_back(icon ? Value(icon) : Value(group["label"]));
    elements.emplace_back(ListRecords::fromXml(group));
  }
  setData(std::move(elements));
}

void UIGroupedList::setFilteredData(ValueList elements) {
  // The headings are kept here before they are erased below. It must happen before the base is
  // called, since that runs createRows(), which reads `elements_`.
  elements_ = elements;
  savedIndex_ = -1;
  clearPressed();
  std::erase_if(elements, [](const Value& element) { return !element.isList(); });
  UIList::setFilteredData(std::move(elements));
}

void UIGroupedList::filter(const QString& text, const QString& key, bool caseSensitive,
                           bool begins) {
  if (text.isEmpty()) return refresh();
  ValueList found;
  Value heading;
  for (Value& element : data_) {
    if (!element.isList()) {
      heading = element;
      continue;
    }
    ValueList records = element.toList();
    ListRecords::number(records);
    // The numbered records go back into `data_`, so `$index` is a record's place within its whole
    // group, not among the matches.
    element = records;
    records = ListRecords::matching(
        records, text, key.isEmpty() ? xml_.child("search")["field"] : key, caseSensitive, begins);
    if (!records.empty()) found.insert(found.end(), {heading, Value(std::move(records))});
    // A heading serves one list only. Without this, a group that has none would take over the one
    // before it.
    heading = {};
  }
  setFilteredData(std::move(found));
}

bool UIGroupedList::updateRows(const ValueList& elements, int first) {
  // `group_` is the cursor of this walk, because length() and rowAt() go by it. With `first` 1,
  // the elements "A", list, "B", list change groups 1 and 2: a heading comes while its group is
  // still current, and the list after it moves on.
  group_ = first;
  for (const Value& element : elements) {
    const Group* group = currentGroup();
    if (element.isList()) {
      // Records beyond the rows that exist are passed over; no row is added or removed.
      for (int i = 0; i < std::min<int>(length(), element.toList().size()); ++i) {
        fillInValues(*rowAt(i), element[i]);
      }
      ++group_;
    } else if (group && group->shadow) {
      // Only a text heading has a shadow, so the test above leaves pictures as they are.
      for (const auto& label : {group->heading, group->shadow}) {
        label.as<UILabel>()->setValue(element);
      }
    }
  }
  if (hasAutoLayout()) doLayout();
  return false;
}

const UIGroupedList::Group* UIGroupedList::currentGroup() const {
  // Null for -1 and for any number past the end. Callers rely on it, as setGroup() takes every
  // value.
  return group_ >= 0 && group_ < std::ssize(groups_) ? &groups_[group_] : nullptr;
}

const UIGroupedList::Row* UIGroupedList::currentRow() const {
  // length() is 0 without a current group, so the group is not followed when it is null.
  return index_ >= 0 && index_ < length() ? &currentGroup()->rows[index_] : nullptr;
}

int UIGroupedList::length() const {
  return currentGroup() ? static_cast<int>(currentGroup()->rows.size()) : 0;
}

Value UIGroupedList::row() const {
  return currentRow() ? currentRow()->record : Value();
}

Node* UIGroupedList::rowAt(int index) const {
  // Headings stand among the rows on the strip, so the base's way of counting children would not
  // find the right node.
  return index >= 0 && index < length() ? currentGroup()->rows[index].node.get() : nullptr;
}

double UIGroupedList::indexToScrollPosition(int index) const {
  const Group* group = currentGroup();
  if (!group) return 0;
  // Takes the rows as equally high: a group from 100 to 220 with three rows gives 180 for index 2.
  // The maximum avoids a division by zero in an empty group.
  return group->top + index * (group->bottom - group->top) / std::max(length(), 1);
}

std::optional<QRectF> UIGroupedList::rowRectangle(double y) const {
  for (const Group& group : groups_) {
    for (const Row& row : group.rows) {
      // A height within a heading or a gap yields the row beneath it; one past the last row yields
      // nothing.
      if (row.bottom > y) return cellOf(row);
    }
  }
  return std::nullopt;
}

Node* UIGroupedList::findView(const QString& id, int row, int group) const {
  bool isThere = group >= 0 && group < std::ssize(groups_) && row >= 0 &&
                 row < std::ssize(groups_[group].rows);
  // Row -1 names no row, so the base can only answer with the search field, which is found even if
  // the given row doesn't exist.
  if (Node* search = UIList::findView(id, -1, -1); search || !isThere) return search;
  Node* node = groups_[group].rows[row].node.get();
  auto* container = dynamic_cast<IContainerUI*>(node);
  return container ? container->findView(id, row, group) : node;
}

// Rows and headings.

void UIGroupedList::createRows() {
  // The heading waits for the list that follows it. Of two headings in succession the later one
  // counts, and one after the last list is dropped.
  groups_.clear();
  Value heading;
  for (const Value& element : elements_) {
    if (!element.isList()) {
      heading = element;
      continue;
    }
    Group group;
    // The group is added to `groups_` only when it is full, so the size is its own number until
    // then: "label_2_0" is the third row of the first group.
    addHeading(std::exchange(heading, {}), group);
    for (const Value& record : element.toList()) {
      QString name = QString("label_%1_%2").arg(group.rows.size()).arg(groups_.size());
      group.rows.push_back({record, createRow(record, name)});
    }
    groups_.push_back(std::move(group));
  }
  // Rows need their places now, because the base works out the content's height right after this.
  layOutRows();
}

void UIGroupedList::addHeading(const Value& heading, Group& group) {
  QString number = QString::number(groups_.size());
  auto addLabel = [&](double x, unsigned colour) {
    auto label = make<UILabel>(strip_.get(), x, 0, QString(), TextFormat{.size = HeadingSize});
    label->field()->setTextColor(colour);
    label->setValue(heading);
    return label;
  };
  if (Ref<Node> node = nodeIn(heading)) {
    group.heading = strip_->addChild(node);
    node->setX(attributes_.paddingH);
    node->setMouseEnabled(false);
  } else if (!Markup::plainText(heading).isEmpty()) {
    // The shadow is made before the heading so that it lies beneath it, one pixel to the right.
    // placeHeading() puts it one pixel lower as well.
    group.shadow = addLabel(attributes_.paddingH + 1, headingShadowColour_);
    group.shadow->setName("shadow_" + number);
    group.heading = addLabel(attributes_.paddingH, headingTextColour_);
  }
  if (group.heading) group.heading->setName("heading_" + number);
}

void UIGroupedList::layOutRows() {
  for (const Group& group : groups_) {
    // Every row takes its new width first, since the heights that follow from it decide where the
    // cells go. Drawing comes last, as it reads the cells' edges.
    for (const Row& row : group.rows) layOutRow(*row.node);
  }
  hasAutoLayout() ? placeInOwnCells() : placeInEqualCells();
  redrawCells();
}

void UIGroupedList::placeHeading(Group& group, double y) {
  // The group must have a heading; the shadow may be missing.
  group.heading->setY(y);
  if (group.shadow) group.shadow->setY(y + 1);
}

void UIGroupedList::placeInEqualCells() {
  double y = top_ + topGroupSpacing_;
  for (Group& group : groups_) {
    if (group.heading) {
      // A heading moves up into the gap by a third of the spacing, at most 10: with a spacing of
      // 45 by 10, with 15 by 5.
      placeHeading(group, y - std::min(groupSpacing_ / 3.0, 10.0));
      y += group.heading->height();
    }
    group.top = y;
    for (const Row& row : group.rows) {
      row.node->setY(y + rowInset());
      y += std::ceil(row.node->height() + 2 * rowInset());
    }
    group.bottom = y;
    y += groupSpacing_;

    double edge = group.top;
    for (Row& row : group.rows) {
      row.top = edge;
      // The rows stand at their own heights, but the cells share the group evenly in whole pixels.
      // Rows needing 40 and 41 give 81 / 2, cut to 40 each, so the last cell may end a little
      // above the group's bottom.
      row.bottom = edge += std::trunc((group.bottom - group.top) / group.rows.size());
    }
  }
}

void UIGroupedList::placeInOwnCells() {
  double y = top_ + topGroupSpacing_, gap = attributes_.paddingV;
  for (Group& group : groups_) {
    if (group.heading) {
      placeHeading(group, y + gap + 2);
      // The rows begin below the heading, but at least four gaps below the start. With `y` 45, a
      // gap of 5 and a heading 20 high, the heading stands at 52 and ends at 72, and the first
      // cell starts at 77.
      y = std::max(group.heading->y() + group.heading->height(), y + 3 * gap) + gap;
    }
    group.top = y;
    for (Row& row : group.rows) {
      row.node->setY(y + gap);
      row.top = y;
      row.bottom = y += std::ceil(row.node->height() + 2 * gap);
    }
    group.bottom = y;
    y += groupSpacing_;
  }
}

void UIGroupedList::calculateMaximumSlide() {
  double roomBelow = (hasAutoLayout() ? 1 : 3) * attributes_.paddingH;
  setContentHeight(groupsBottom() + 4 * attributes_.paddingV, roomBelow);
}

// Drawing.

void UIGroupedList::drawComponent() {
  // Without colours the slot is still filled, with clear paint.
  Paint page = Paint::solid(0, 0);
  if (attributes_.style7) {
    page = Paint::solid(Colour::entry(colours_, 0, attributes_.colour));
  } else if (!colours_.empty()) {
    unsigned base = colours_.front();
    // The gradient is only one stripe wide and repeats across the page, which makes the classic
    // look's upright stripes.
    page = Paint::linear({0, 0}, {StripeWidth, 0},
                         {{0, base}, {0.2, Colour::lighten(base)}, {1, Colour::lighten(base, 40)}},
                         Paint::Spread::Repeat);
  }
  graphics().clear().fill(page).rect(0, 0, attributes_.width, attributes_.height);
}

void UIGroupedList::redrawCells() {
  initDraw();
  double above = 0;
  for (const Group& group : groups_) {
    // Each heading's space reaches from the bottom of the group before it, or from 0 for the
    // first, to the top of its own cells.
    headingChrome(std::exchange(above, group.bottom), group.top);
    for (int i = 0; i < std::ssize(group.rows); ++i) {
      const Row& row = group.rows[i];
      // Cutting to whole pixels can leave a cell without height, which has nothing to draw.
      if (row.bottom <= row.top) continue;
      drawGroupCell(group, i);
      drawColumnLines(row.top, row.bottom, row.node.get(), row.record);
    }
  }
}

QRectF UIGroupedList::cellOf(const Row& row) const {
  // The cells are wider than the rows in them. With a width of 320 and a padding of 20 a cell runs
  // from 10 to 311.
  double left = attributes_.paddingH - CellOverhang;
  return {left, row.top, attributes_.width - 2 * left + 1, row.bottom - row.top};
}

void UIGroupedList::drawGroupCell(const Group& group, int index) {
  const Row& row = group.rows[index];
  int count = static_cast<int>(group.rows.size());
  bool isFlat = attributes_.style7, isLast = index == count - 1;
  unsigned colour = GroupCellColour;
  if (std::optional<unsigned> own = ownColour(row.record)) {
    // A record's colour of 0 stands for the default cell colour, not for black.
    colour = *own != 0 ? *own : colour;
  } else if (colours_.size() > 1) {
    // The first colour belongs to the page, so the cells start with the second. The count begins
    // anew in each group.
    colour = Colour::entry(colours_, index + 1, colours_.back());
  }

  // The classic look's border is what the inner shape leaves of the outer one.
  QRectF cell = cellOf(row), outer = cell.translated(0, -row.top);
  // Only the last cell keeps a border at its lower edge. Elsewhere the next cell's upper border
  // closes it, so that two cells share a single line.
  QRectF inner = outer.adjusted(1, 1, -1, isLast ? -1 : 0);
  auto shape = make<Shape>();
  traceCell(shape->fill(isFlat ? colour : attributes_.colour), outer, index, count, isFlat);
  traceCell(shape->fill(innerFill(row, inner, colour)), inner, index, count, isFlat);
  strip_->stamp(*shape, {0, row.top});

  // A positive header leaves out that many rows at the start, a negative one at the end: with -1
  // and four rows, rows 0 to 2 get arrows.
  if (arrows_ && (header() > 0 ? index >= header() : index < count + header())) {
    // This comes to the width less the padding, where the plain list puts its arrows too.
    stampArrow({cell.right() - 1 - CellOverhang, cell.center().y()});
  }
  if (isFlat && !isLast) {
    stampRect({lineGap(), row.bottom - 1, cell.right() - lineGap(), 1}, attributes_.colour);
  }
}

Paint UIGroupedList::innerFill(const Row& row, const QRectF& inner, unsigned colour) const {
  auto form = row.node.as<UIForm>();
  if (!form || form->attributes().backgroundColours.empty()) return Paint::solid(colour);
  // The form's gradient is spread over the cell and a padding's height beyond both ends, instead
  // of starting and ending at the cell's edges.
  return UI::backgroundPaint(
      form->attributes().backgroundColours,
      {0, inner.top() - UI::PADDING, inner.width(), inner.height() + 2 * UI::PADDING});
}

void UIGroupedList::drawHighlight(const Group& group, int index) {
  // Unlike the stamped cells, the highlight is drawn at its real height on the strip.
  traceCell(highlight_->fill(highlightColour_), cellOf(group.rows[index]), index,
            static_cast<int>(group.rows.size()), true);
}

// Presses.

void UIGroupedList::mouseDown() {
  // Saved before the base acts, since looking for the pressed row changes `group_`.
  savedGroup_ = group_;
  headingClicked_ = false;
  UIList::mouseDown();
}

void UIGroupedList::illuminate(int given, bool dispatch, bool show) {
  if (pressButton_ || !clickRow_ || isDestroyed()) return;
  if (given >= 0) index_ = given;
  // A given index is looked up in the current group; a negative one asks the pointer, which sets
  // both group and index.
  if (given >= 0 ? !currentRow() : !isPressButton()) {
    rowPressed_ = false;
    // Only a real press can hit a heading, and one above `top_` belongs to the search field.
    headingClicked_ = given < 0 && strip_->pointer().y() >= top_;
    return;
  }
  if (show && isHighlighted(row())) {
    clearPressed();
    drawHighlight(*currentGroup(), index_);
  }
  activate(dispatch);
}

bool UIGroupedList::isPressButton() {
  double y = strip_->pointer().y();
  // `group_` itself runs through the groups and stops at the first that begins below the finger.
  // After a miss it stays there, or past the end, which is what a listener for HEADING_CLICKED
  // reads.
  for (group_ = 0; currentGroup() && y >= currentGroup()->top; ++group_) {
    const Group& group = *currentGroup();
    if (y > group.bottom) continue;
    // The first row whose bottom lies below the finger. With bottoms at 40, 80 and 120, a press at
    // exactly 80 belongs to the third row.
    int hit = static_cast<int>(std::ranges::upper_bound(group.rows, y, {}, &Row::bottom) -
                               group.rows.begin());
    bool reacts = hit >= header() && hit < length();
    if (!reacts && hasAutoLayout()) continue;
    index_ = reacts ? hit : savedIndex_;
    return index_ >= header() && currentRow();
  }
  return false;
}

void UIGroupedList::mouseUp(bool cancelled) {
  Ref<UIGroupedList> self(this);  // a listener may clear the tree
  UIList::mouseUp(cancelled);
  // The flag is cleared before the event goes out, so one press reports a heading once at most.
  // The base has finished its own part by then.
  if (std::exchange(headingClicked_, false)) dispatchEvent(HEADING_CLICKED);
}

void UIGroupedList::doCancel() {
  group_ = savedGroup_;
  headingClicked_ = false;
  UIList::doCancel();
}

void UIGroupedList::touchCancel() {
  // Only a press beside the rows is undone here; a press on a row is left to the base.
  if (std::exchange(headingClicked_, false)) group_ = savedGroup_;
  UIList::touchCancel();
}

void UIGroupedList::destructor() {
  // From now on there is no current group, so length(), row() and rowAt() answer as for an empty
  // list.
  groups_.clear();
  UIList::destructor();
}
