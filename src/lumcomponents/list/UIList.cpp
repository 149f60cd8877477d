// The rows and their bands. Presses are in UIListPresses.cpp.

#include "lumcomponents/list/UIList.h"

#include <QScopedValueRollback>

#include "lumcomponents/UI.h"
#include "lumcomponents/container/UIForm.h"
#include "lumcomponents/list/ListRecords.h"
#include "lumcomponents/list/UIRefresh.h"
#include "lumcomponents/model/Model.h"
#include "lumcomponents/text/Markup.h"
#include "lumcomponents/text/UILabel.h"
#include "lumcomponents/text/UISearch.h"
#include "platform/display/Strip.h"
#include "platform/stage/Events.h"

namespace {

constexpr double Arrow = 12;  // its width, and half its height
constexpr double ChevronThickness = 3;
constexpr double RefreshBand = 40;
constexpr unsigned RefreshBandColour = 0xF9F9F9, RefreshTextColour = 0x333333;

LayoutXml rowTemplateOf(const LayoutXml& list) {
  auto isSetting = [](const LayoutXml& xml) {
    return xml.isOneOf({"data", "font", "model", "search"});
  };
  // If none of the children is a setting, the first one is the template whatever its tag, even
  // "detail". Otherwise settings and "detail" are skipped, and a list with nothing else gets no
  // template and shows plain labels.
  bool hasSettings = std::ranges::any_of(list.children(), isSetting);
  for (const LayoutXml& child : list.children()) {
    if (!hasSettings || !(isSetting(child) || child.is("detail"))) return child;
  }
  return {};
}

}  // namespace

UIList::UIList(Container* parent, LayoutXml xml, const Attributes& attributes)
    : UIScrollVertical(parent, std::move(xml), attributes),
      colours_(attributes.backgroundColours) {}

UIList::~UIList() = default;

void UIList::setUp() {
  readSettings();
  UIScrollVertical::setUp();
  // The template has to be known before measureRows(), which reads its attributes, and both before
  // any row is made.
  renderer_ = rowTemplateOf(xml_);
  measureRows();
  if (LayoutXml search = xml_.child("search")) createSearch(search);
  if (xml_.isOn("pullDownRefresh")) {
    QString colour = xml_["pullDownColour"];
    refresh_ = make<UIRefresh>(strip_.get(), 0, -RefreshBand / 2,
                               colour.isEmpty() ? RefreshTextColour : UI::toColourValue(colour),
                               PULL_DOWN_TEXT);
  }
  // Highlight, search field and refresh text are on the strip by now and count as free. Every
  // child after them is a row: rowAt() counts from here and clearCells() removes down to here, so
  // nothing else may be added later.
  strip_->setNumFree(strip_->numChildren());
  if (LayoutXml data = xml_.child("data")) setXmlData(data);
  if (LayoutXml model = xml_.child("model")) model_ = UI::ModelClass(this, model, {});
  // Last, because the rows to which the index refers come from the data above.
  if (xml_.has("index")) setIndex(LayoutXml::leadingInteger(xml_["index"]));
}

void UIList::readSettings() {
  arrows_ = xml_.says("arrows", "true");
  header_ = LayoutXml::leadingInteger(xml_["header"]);
  // This one is on unless switched off, while arrows and `showPressed` must be asked for.
  highlightPressed_ = !xml_.says("highlightPressed", "false");
  showPressed_ = xml_.says("showPressed", "true");
  setLabelField(xml_["labelField"]);
  if (xml_.has("highlightColour")) highlightColour_ = UI::toColourValue(xml_["highlightColour"]);
}

void UIList::createSlider() {
  // Both names mean the same node, so whatever scrolls the slider moves the rows and their bands.
  slider_ = strip_ = addChild(make<Strip>());
  highlight_ = strip_->addChild(make<Shape>());
  // Presses land on the list's own area, so that no move of the pointer has to look through all the
  // rows, and those that have scrolled under a screen's bars take none.
  strip_->setMouseEnabled(false);
  strip_->setMouseChildren(false);
  stillRows_ = addChild(make<Shape>());
}

void UIList::createSearch(const LayoutXml& xml) {
  Attributes slot = attributes_.copy(xml);
  // The field stands on the strip, so the list's own offset must not be added a second time.
  slot.x = slot.y = 0;
  search_ = make<UISearch>(strip_.get(), xml, slot);
  search_->setName(xml["id"]);
  // createSlider() has shut off the strip's children, but the field must take presses. The rows'
  // inner parts stay shut off by createRow().
  strip_->setMouseChildren(true);
  // Rows start below the field, on a whole pixel.
  top_ = std::ceil(search_->height());
  if (!xml.has("field")) return;
  search_->sigEvent(UIInput::TEXT_INPUT).add(this, [this, begins = xml.says("begins", "true")] {
    // The text is lowered because ListRecords::matching() lowers only the records. The empty key
    // makes filter() use the field that the search element names.
    filter(search_->text().toLower(), {}, false, begins);
  });
}

void UIList::setSearchVisible(bool visible) {
  if (!search_) return;
  search_->setVisible(visible);
  // Only the start for later placing changes here; rows that exist stay where they are until they
  // are placed anew.
  top_ = visible ? std::trunc(search_->height()) : 0;
}

void UIList::setRendererXML(const LayoutXml& xml) {
  renderer_ = xml;
  autoLayout_ = renderer_ && xml_.says("autoLayout", "true");
  measureRows();
}

void UIList::measureRows() {
  // `slot` refers to the member, so the lines below change the size that all rows will get.
  Attributes& slot = rendererAttributes_ = attributes_.copy(renderer_);
  double forArrows = attributes_.style7 && arrows_ ? UI::PADDING : 0;
  slot.x = slot.y = 0;
  // A slot narrower than its paddings gives a width of 0, never a negative one.
  slot.width = std::max(attributes_.width - 2 * attributes_.paddingH - forArrows, 0.0);
  slot.height = std::max(attributes_.height - 2 * attributes_.paddingV, 0.0);
}

Ref<Model> UIList::model() const {
  return model_;
}

// Records.

void UIList::setData(ValueList records) {
  data_ = std::move(records);
  savedIndex_ = -1;
  // `data_` itself is sorted, so a later filter() keeps the order without sorting again.
  if (xml_.has("sortBy")) ListRecords::sort(data_, xml_["sortBy"], xml_["sortMode"]);
  clearPressed();
  setFilteredData(data_);
}

void UIList::setFilteredData(ValueList records) {
  filteredData_ = std::move(records);
  // An answer may come for a list whose tree was cleared meanwhile.
  if (!isDestroyed()) buildRows();
}

void UIList::setXmlData(const LayoutXml& xml) {
  setData(ListRecords::fromXml(xml));
}

void UIList::filter(const QString& text, const QString& key, bool caseSensitive, bool begins) {
  if (text.isEmpty()) return setFilteredData(data_);
  // Numbered before matching, so that each match carries its place in `data_`, which differs from
  // its row once others are hidden.
  ListRecords::number(data_);
  setFilteredData(ListRecords::matching(
      data_, text, key.isEmpty() ? xml_.child("search")["field"] : key, caseSensitive, begins));
}

bool UIList::updateRows(const ValueList& records, int first) {
  for (const Value& record : records) {
    Node* row = rowAt(first++);
    // True means that there were more records than rows; those before have been filled in, but the
    // layout is left undone.
    if (!row) return true;
    fillInValues(*row, record);
  }
  if (autoLayout_) doLayout();
  return false;
}

// Rows.

void UIList::buildRows() {
  if (refresh_) refresh_->changeState(PULL_DOWN_TEXT, false);
  // The old rows go first and then the bands, because createRows() names and draws its rows by a
  // count that has to start from nothing.
  clearCells();
  initDraw();
  {
    // Makes doLayoutHandler() ignore requests while rows are made. The guard resets the flag even
    // when newRow() throws.
    QScopedValueRollback building(building_, true);
    createRows();
  }
  if (autoLayout_) doLayout();
  calculateMaximumSlide();
}

void UIList::clearCells() {
  while (strip_->numChildren() > strip_->numFree()) removeRow(Ref(strip_->children().back()));
}

void UIList::removeRow(const Ref<Node>& row) {
  // A component is told to let go of its callbacks before it leaves the strip. The caller's
  // reference keeps the row alive meanwhile.
  if (auto* component = dynamic_cast<IComponentUI*>(row.get())) component->destructor();
  row->removeFromParent();
}

void UIList::createRows() {
  double position = top_;
  for (const Value& record : filteredData_) {
    Ref<Node> row = createRow(record, "label_" + QString::number(length()));
    row->setY(position + rowInset());
    // Rounded up, so that each row's separator lies on a whole pixel: with an inset of 5, a row
    // 30.4 high ends 41 below its start.
    position += std::ceil(row->height() + 2 * rowInset());
    // The count grows with each cell drawn, so it is this row's index here and the next one's in
    // the following round.
    drawCell(position, length(), record);
  }
}

Ref<Node> UIList::createRow(const Value& record, const QString& name) {
  LayoutXml own = LayoutXml::fromValue(record["$renderer"]);
  // A record may bring its own template, but it counts only in a list that has one itself.
  Ref<Container> row = renderer_ ? newRow(own ? own : renderer_) : Ref<Container>(newLabel());
  row->setX(attributes_.paddingH);
  // The inner parts take no presses, as the list finds the pressed row by its height.
  row->setMouseChildren(false);
  row->setName(name);
  fillInValues(*row, record);
  return row;
}

Ref<Container> UIList::newRow(const LayoutXml& xml) {
  if (UI::isForm(xml.tag())) {
    return UI::FormClass(strip_.get(), xml, rendererAttributes_, true, false);
  }
  Ref<Container> row = UI::containers(strip_.get(), xml, rendererAttributes_.copy());
  // Without a row the children would no longer match the records by position, so an unknown tag
  // fails here.
  if (!row) throw LayoutError("a list can't make rows of <" + xml.tag() + ">");
  strip_->moveToFront(row.get());  // a scroller or pages have put themselves first
  return row;
}

void UIList::fillInValues(Node& row, const Value& record) {
  auto* container = dynamic_cast<IContainerUI*>(&row);
  auto show = [&](const QString& key, const Value& value) {
    // In a container each key is the id of a view. A single view takes only the value of
    // `labelField_`. Keys without a view, such as `$index`, are passed over.
    Node* view = container ? container->findView(key, -1, -1) : key == labelField_ ? &row : nullptr;
    if (auto* component = dynamic_cast<IComponentUI*>(view)) {
      component->showValue(value);
    } else if (auto* label = dynamic_cast<UILabel*>(view)) {
      label->setValue(value);
    }
  };
  if (!record.isMap()) return show(labelField_, record);
  for (const auto& [key, value] : record.toMap()) show(key, value);
}

Ref<UILabel> UIList::newLabel() {
  auto label =
      make<UILabel>(strip_.get(), 0, 0, QString(), TextFormat{.font = "Tahoma", .size = 18});
  if (LayoutXml font = xml_.child("font")) label->setStyleOf(font);
  label->setTextFormat({.align = attributes_.textAlign()});
  // The label gets its width before its text, so that the height measured afterwards is the right
  // one.
  layOutRow(*label);
  return label;
}

Node* UIList::rowAt(int index) const {
  // Null outside of the rows, which is also what ends the loops that lay them out.
  bool isThere = index >= 0 && index < strip_->numChildren() - strip_->numFree();
  return isThere ? strip_->childAt(strip_->numFree() + index).get() : nullptr;
}

Node* UIList::findView(const QString& id, int row, int group) const {
  if (search_ && search_->name() == id) return search_.get();
  // Plain labels are found by the name that createRow() gave them: "label" and row 3 make
  // "label_3".
  if (!renderer_) return strip_->childByName(id + "_" + QString::number(row)).get();
  auto* container = dynamic_cast<IContainerUI*>(rowAt(row));
  return container ? container->findView(id, row, group) : nullptr;
}

// Bands.

void UIList::drawComponent() {
  bool isClear = colours_.empty() || xml_.says("seeThrough", "true");
  // A clear background is still filled, because the presses land on this area and not on the rows.
  graphics()
      .clear()
      .fill(isClear ? Paint::solid(0, 0) : Paint::solid(colours_.front()))
      .rect(0, 0, attributes_.widthH(), attributes_.heightV());
}

void UIList::setScrollEnabled(bool enabled) {
  UIScrollVertical::setScrollEnabled(enabled);
  coverStillRows();
}

void UIList::coverStillRows() {
  // A list that doesn't scroll shows all its rows, however small its slot is.
  stillRows_->clear();
  if (!scrollEnabled()) stillRows_->fill(0, 0).rect(0, 0, attributes_.width, contentHeight_);
}

void UIList::initDraw() {
  clearBands();
  stampRect({0, top_, attributes_.width, 1}, attributes_.colour);
}

void UIList::clearBands() {
  // The cached shapes are dropped along with the stamps, so new colours and sizes take effect at
  // the next drawing.
  strip_->clearStamps();
  separators_.clear();
  rects_.clear();
  arrow_ = nullptr;
  if (!refresh_) return;
  // The band lies above the strip's start, from -40 to 0, and comes into view only when the list
  // is pulled down.
  stampRect({0, -RefreshBand, attributes_.width, RefreshBand},
            colours_.empty() ? RefreshBandColour : colours_.back());
  refresh_->setX((attributes_.width - refresh_->width()) / 2);
}

void UIList::drawCell(double separator, int index, const Value& record) {
  // Read before the separator is added, while the count still tells the bands above this one.
  double top = bandTop(length());
  separators_.push_back(separator);
  drawBand(top, separator, index, record);
  drawColumnLines(top, separator, rowAt(index), record);
}

void UIList::drawBand(double top, double separator, int index, const Value& record) {
  double width = attributes_.width;
  // In the plain look, one row of the list's own colour shows below each separator.
  QRectF band(QPointF(0, top + (attributes_.style7 ? 1 : 2)), QPointF(width, separator + 1));
  if (!attributes_.style7 && colours_.size() > 1 && xml_.says("seeThrough", "true")) {
    // The list's own background is clear here, so the row of its colour has to be stamped.
    stampRect({0, top + 1, width, 1}, colours_.front());
  }
  if (std::optional<unsigned> own = ownColour(record)) {
    stampRect(band, *own);
  } else if (colours_.size() > 1) {
    // The first colour is the list's own and the others take turns: of three, rows 0, 1 and 2 get
    // the second, the third and the second again.
    stampRect(band, colours_[1 + index % (colours_.size() - 1)]);
  }
  stampRect({lineGap(), separator, width - lineGap(), 1}, attributes_.colour);
  if (arrows_) stampArrow({width - attributes_.paddingH, (top + separator) / 2});
}

void UIList::drawColumnLines(double top, double bottom, Node* row, const Value& record) {
  Value ownLines = record["$lines"];
  // A record's own flag wins over the list's setting, in both directions.
  bool hasLines = ownLines.isFlag() ? ownLines.toFlag() : xml_.says("lines", "true");
  auto* form = hasLines && record.isMap() ? dynamic_cast<UIForm*>(row) : nullptr;
  for (size_t i = 1; form && i < form->positions().size(); ++i) {
    // The line stands half a padding before each column but the first. A form at 10 with a column
    // at 100 and a padding of 8 gets it at 106.
    double x = form->x() + form->positions()[i] - rendererAttributes_.paddingH / 2.0;
    stampRect({x, top, 1, bottom - top}, attributes_.colour);
  }
}

std::optional<unsigned> UIList::ownColour(const Value& record) {
  Value own = record["$colour"];
  if (own.isText()) return UI::toColourValue(own.toText());
  // A model's data may hold any number.
  bool isColour = own.isNumber() && own.toNumber() >= 0 && own.toNumber() <= 0xFFFFFFFF;
  return isColour ? std::optional(static_cast<unsigned>(own.toNumber()) & 0xFFFFFF) : std::nullopt;
}

double UIList::lineGap() const {
  return attributes_.style7 ? xml_.number("lineGap").value_or(attributes_.paddingH) : 0;
}

void UIList::stampRect(const QRectF& area, unsigned colour) {
  if (area.isEmpty()) return;
  // Areas of the same size and colour share one shape, so the separators of a long list need a
  // single one, stamped many times.
  Ref<Shape>& shape = rects_[{area.width(), area.height(), colour}];
  if (!shape) (shape = make<Shape>())->fill(colour).rect(0, 0, area.width(), area.height());
  strip_->stamp(*shape, area.topLeft());
}

void UIList::stampArrow(QPointF tip) {
  if (!arrow_) {
    arrow_ = make<Shape>();
    arrow_->fill(attributes_.colour).moveTo(0, 0).lineTo(-Arrow, -Arrow);
    if (attributes_.style7) {
      // The tip is at 0, 0. The flat look cuts the triangle out to a chevron: its inner edge runs
      // from -12, -9 through -3, 0 to -12, 9.
      double inner = Arrow - ChevronThickness;
      arrow_->lineTo(-Arrow, -inner).lineTo(-ChevronThickness, 0).lineTo(-Arrow, inner);
    }
    arrow_->lineTo(-Arrow, Arrow).lineTo(0, 0);
  }
  strip_->stamp(*arrow_, tip);
}

void UIList::redrawCells() {
  // Copied, since initDraw() empties the original. The loop then counts up from none, which pairs
  // each separator with its record.
  std::vector<double> separators = separators_;
  initDraw();
  for (double separator : separators) drawCell(separator, length(), filteredData_[length()]);
}

void UIList::calculateMaximumSlide() {
  double bottom = bandTop(length());
  setContentHeight(bottom + 1);
  // The mean height of a row: 125 over three rows gives 42. An empty list keeps the former value.
  if (length() > 0) cellHeight_ = static_cast<int>(std::lround((bottom - top_) / length()));
}

void UIList::setContentHeight(double height, double beyond) {
  contentHeight_ = height;
  // Content of 500 in a slot of 400 with 20 beyond can slide by 120. If it fits, it doesn't slide
  // at all and the extra room is ignored.
  maximumSlide_ = height > attributes_.height ? height - attributes_.height + beyond : 0;
  coverStillRows();
}

// Layout.

void UIList::layout(const Attributes& attributes) {
  if (isDestroyed()) return;
  // The new slot comes first, since everything below is measured by it, and the slide last, since
  // it needs the rows' new bottom.
  attributes_ = attributes;
  if (search_) search_->layout(attributes);
  drawComponent();
  measureRows();
  refreshMasking();
  layOutRows();
  calculateMaximumSlide();
}

void UIList::layOutRows() {
  if (renderer_ && autoLayout_) return autoLayoutRows();
  // Here the rows keep their places and only take the new width, so the old separators serve for
  // redrawing.
  for (int i = 0; Node* row = rowAt(i); ++i) layOutRow(*row);
  redrawCells();
}

void UIList::layOutRow(Node& row) {
  if (auto* component = dynamic_cast<IComponentUI*>(&row)) {
    component->layout(rendererAttributes_);
  } else if (auto* label = dynamic_cast<UILabel*>(&row)) {
    label->setFixwidth(attributes_.width - 2 * attributes_.paddingH);
  }
}

void UIList::autoLayoutRows() {
  initDraw();
  double position = top_ + attributes_.paddingV;
  for (int i = 0; Node* row = rowAt(i); ++i) {
    layOutRow(*row);
    row->setY(position);
    // With a padding of 5, a row 30 high stands at 5, its separator at 40 and the next row at 45.
    position += std::ceil(row->height() + attributes_.paddingV);
    drawCell(position, i, filteredData_[i]);
    position += attributes_.paddingV;
  }
}

void UIList::doLayoutHandler(NamedEvent& event) {
  // A picture from the cache is there while its row is being made, and would have it made again.
  if (!building_) doLayout();
  // The event ends here even while rows are being made.
  event.stop();
}

void UIList::destructor() {
  UIScrollVertical::destructor();
  // No child counts as free any more, and the bands go with the rows. Later setFilteredData()
  // keeps its records without building rows, and layout() returns at once.
  strip_->setNumFree(0);
  strip_->clearStamps();
  separators_.clear();
  if (refresh_) refresh_->dispose();
  if (search_) search_->dispose();
  if (model_) model_->dispose();
}
