/*
 * Builds nodes from the children of an XML element and places them one after the other, in shares
 * or at given points. setUp reads the mode, derives attributes_ from the slot and calls build,
 * unless the form is lazy and waits for onVisibleChanged. build and layout make the same walk with
 * a fresh Cursor: nextSlot gives the room, the child is built or laid out, positioned and given
 * its band, and pass moves on. The background follows the walk because its size can depend on the
 * children.
 */
#include "lumcomponents/container/UIForm.h"

#include "lumcomponents/UI.h"
#include "lumcomponents/container/FormGroup.h"
#include "lumcomponents/list/UIPicker.h"
#include "lumcomponents/model/Model.h"
#include "lumcomponents/picture/UIImageLoader.h"
#include "platform/stage/Events.h"

namespace {

constexpr double Overhang = 10;  // of a background, below the slot
constexpr unsigned PickerColour = 0x666666;

// For child forms, which are moved to their slot as nodes; keeping x and y in the attributes as
// well would count the offset twice.
Attributes atOrigin(const Attributes& attributes) {
  Attributes result = attributes.copy();
  result.x = result.y = 0;
  return result;
}

/// The sizes of a list such as "100,50%,50%", whose shares are of what the others leave.
std::vector<double> customSizes(const QString& list, double room) {
  std::vector<double> sizes;
  if (list.isEmpty()) return sizes;
  QStringList entries = list.split(u',');
  auto isShare = [](const QString& entry) { return entry.indexOf(u'%') > 0; };
  // Fixed sizes are taken off first because a share may stand before them in the list. With room
  // 300, "100,50%,50%" leaves 200 and gives 100, 100 and 100.
  for (const QString& entry : entries) {
    if (!isShare(entry)) room -= LayoutXml::leadingInteger(entry);
  }
  for (const QString& entry : entries) {
    double number = LayoutXml::leadingInteger(entry);
    sizes.push_back(isShare(entry) ? number * room / 100 : number);
  }
  return sizes;
}

}  // namespace

/// Walks through a form and hands each child the room that those before it have left.
class UIForm::Cursor {
 public:
  // laidOut_ must be complete by now, since equal shares divide by its size: width 320 with three
  // columns and paddingH 10 gives (320 - 20) / 3 = 100 each. The count is at least 1, so an empty
  // form does not divide by zero.
  explicit Cursor(const UIForm& form)
      : form_(form.attributes_), mode_(form.mode_), at_(form.startsAtY_ ? form_.y : form_.x) {
    if (mode_ != Mode::Columns && mode_ != Mode::Rows) return;
    bool across = mode_ == Mode::Columns;
    double room = across ? form_.width : form_.height;
    double gap = across ? form_.paddingH : form_.paddingV;
    double count = std::max<size_t>(form.laidOut_.size(), 1);
    share_ = (room - (count - 1) * gap) / count;
    custom_ = customSizes(form.xml_[across ? "widths" : "heights"],
                          room - (form.xml_.children().size() - 1.0) * gap);
  }

  Attributes nextSlot(const LayoutXml& xml) {
    // Children beyond the end of the custom list get the equal share, and a form too small for its
    // gaps gives 0 rather than a negative size.
    size_ = std::max(taken_ < custom_.size() ? custom_[taken_] : share_, 0.0);
    ++taken_;
    Attributes slot = form_.copy(xml, true);
    slot.y = 0;
    if (mode_ == Mode::Columns || mode_ == Mode::Horizontal) {
      slot.x = at_;
      slot.width =
          mode_ == Mode::Columns ? size_ : std::max(form_.x + form_.width - at_ - farEnd_, 0.0);
    } else if (mode_ != Mode::Frame) {
      slot.y = at_;
      slot.height = mode_ == Mode::Rows ? size_ : std::max(form_.height - at_ - farEnd_, 0.0);
    }
    return slot;
  }

  /// The band of a group on which the child stands.
  QRectF bandOf(const Node& child) const {
    // Has to be asked before pass, which moves at_ on. A child of height 30 at 20 with paddingV 10
    // gets a band from 14 to 54; the next child starts at 60, so its band begins at 54 and the two
    // meet.
    return {0, at_ - form_.paddingV / 2.0 - 1, form_.width + 2 * UI::PADDING,
            (mode_ == Mode::Rows ? size_ : child.height()) + form_.paddingV};
  }

  void pass(const Child& child) {
    if (child.component && !child.component->includeInLayout()) return;
    Node& node = *child.node;
    if (mode_ == Mode::Frame) {
      node.setPosition(child.xml.number("x").value_or(0), child.xml.number("y").value_or(0));
    } else if (mode_ == Mode::Columns || mode_ == Mode::Rows) {
      // Shares advance by the slot and not by the child, so a child of another size does not shift
      // those after it.
      at_ += size_ + (mode_ == Mode::Columns ? form_.paddingH : form_.paddingV);
    } else if (mode_ == Mode::Horizontal) {
      stack(child.xml.says("alignH", "right"), node.x(), node.width() + form_.paddingH);
    } else {
      stack(child.xml.says("alignV", "bottom"), node.y(), node.height() + form_.paddingV);
    }
  }

 private:
  void stack(bool atFarEnd, double begin, double length) {
    if (atFarEnd) {
      // Children at the far end leave at_ alone and only shorten the room that nextSlot offers to
      // the later ones.
      farEnd_ += length;
    } else {
      at_ = begin + length;
    }
  }

  const Attributes& form_;
  Mode mode_;
  double at_;
  double farEnd_ = 0;  // what children at the right or at the bottom have taken
  double share_ = 0, size_ = 0;
  std::vector<double> custom_;
  size_t taken_ = 0;
};

UIForm::UIForm(Container* parent, LayoutXml xml, const Attributes& attributes, bool row,
               bool inGroup)
    : LumMasking(parent, std::move(xml), attributes),
      slot_(attributes),
      row_(row),
      inGroup_(inGroup) {}

void UIForm::setUp() {
  LumMasking::setUp();
  readMode();
  if (xml_.isOneOf({"group", "clickableGroup"})) {
    // Must come before takeSlot, which insets a form that has a group_.
    group_ = make<FormGroup>(this, xml_.is("clickableGroup"), xml_.says("classic", "true"));
    inGroup_ = true;
  }
  lazy_ = xml_.says("lazyRender", "true");
  recycle_ = lazy_ && xml_.says("recycle", "true");
  takeSlot(slot_, xml_.isOn("border"));
  if (!lazy_) build();

  LayoutXml model = xml_.child("model"), sendModel = xml_.child("sendModel");
  if (model || sendModel) model_ = UI::ModelClass(this, model, sendModel);
  if (xml_.isOn("autoLayout") && !xml_.is("scrollVertical")) {
    sigEvent(UIImageLoader::LOADED).add(this, [this](NamedEvent& event) {
      doLayout();
      event.stop();
    });
  }
}

// The order of the tests matters, as a later one overrides an earlier one: an element "rows" that
// has widths ends as columns. Horizontal must be found beyond the first character, as in
// scrollHorizontal.
void UIForm::readMode() {
  const QString& tag = xml_.tag();
  if (xml_.is("horizontal") || tag.indexOf(u"Horizontal") > 0) mode_ = Mode::Horizontal;
  if (xml_.is("columns")) mode_ = Mode::Columns;
  if (xml_.is("frame")) mode_ = Mode::Frame;
  // Decided before heights and widths are looked at, so a vertical form with widths inside a group
  // stands in columns but is not made a row here.
  if (inGroup_ && (mode_ == Mode::Horizontal || mode_ == Mode::Columns)) row_ = true;
  if (xml_.isOneOf({"rows", "table"}) || xml_.has("heights")) mode_ = Mode::Rows;
  if (xml_.has("widths")) mode_ = Mode::Columns;

  bool isPlain = mode_ == Mode::Vertical;
  scrolls_ = isPlain && tag.contains(u"scroll");
  startsAtY_ = mode_ == Mode::Rows || scrolls_ ||
               (isPlain &&
                (xml_.isOneOf({"vertical", "group", "clickableGroup"}) || tag.contains(u"Panel")));
}

void UIForm::takeSlot(const Attributes& slot, bool wantsBorder) {
  attributes_ = slot.copy(xml_);
  Attributes& own = attributes_;
  // hasBorder marks a slot whose inset has been made already, so a plain form does not inset
  // twice; a group does so regardless. With paddingV 10, y becomes PADDING + 5 and the height
  // shrinks by 2 * PADDING + 10.
  if (group_ || (wantsBorder && !own.hasBorder)) {
    own.x += UI::PADDING;
    own.y = UI::PADDING + own.paddingV / 2.0;
    own.width -= 2 * UI::PADDING;
    own.height -= 2 * UI::PADDING + own.paddingV;
    own.hasBorder = true;
  }
  if (xml_.has("width")) own.width = own.fixedWidth;
  if (xml_.has("height")) own.height = own.fixedHeight;
  // A size such as "L100X50C" loses its first letter and gives width 100 and height 50; without
  // the final C the attribute is ignored.
  if (QString size = xml_["size"].toUpper(); size.endsWith(u'C')) {
    if (size.startsWith(u'L') || size.startsWith(u'P')) size.remove(0, 1);
    own.width = LayoutXml::leadingInteger(size);
    own.height = LayoutXml::leadingInteger(size.section(u'X', 1));
  }
}

void UIForm::build() {
  // Set at the start because a row ends its build with doLayout, and layout places nothing while
  // this is false.
  built_ = true;
  // clear removes the group from the children but group_ keeps it, so a second build adds the same
  // one again.
  if (group_) addChildAt(group_, 0)->clearBands();
  laidOut_.reserve(xml_.children().size());
  // All entries are collected before the first node is made: Cursor needs their number, and
  // isFirst and isLast need the ends of the list.
  for (const LayoutXml& xml : xml_.children()) {
    if (xml.isOneOf({"data", "model", "sendModel"})) continue;
    Kind kind = UI::isContainer(xml.tag())                  ? Kind::Component
                : UI::isForm(xml.tag()) && !xml.is("table") ? Kind::Form
                : xml.is("picker")                          ? Kind::Picker
                                                            : Kind::Other;
    laidOut_.push_back({xml, kind});
  }

  Cursor cursor(*this);
  for (Child& child : laidOut_) {
    bool isFirst = &child == &laidOut_.front(), isLast = &child == &laidOut_.back();
    Attributes slot = cursor.nextSlot(child.xml);
    buildChild(child, slot, isFirst, isLast);
    if (row_) {
      slot.initPosition(*child.node);
    } else {
      slot.position(*child.node, inGroup_);
    }
    if (group_) group_->addBand(cursor.bandOf(*child.node), child.node, child.xml, isFirst, isLast);
    if (!slot.visible) child.node->setVisible(false);
    cursor.pass(child);
  }
  // Lists and pages put themselves beneath all that is there, and must not lie under their bands.
  if (group_) setChildIndex(group_.get(), 0);
  // Only now does a row know the height within which its children are aligned.
  row_ ? doLayout() : drawBehindChildren();
}

void UIForm::buildChild(Child& child, const Attributes& slot, bool isFirst, bool isLast) {
  switch (child.kind) {
    case Kind::Component:
      child.node = UI::containers(this, child.xml, slot);
      break;
    case Kind::Form:
      child.node = UI::FormClass(this, child.xml, atOrigin(slot), row_, inGroup_);
      break;
    case Kind::Picker:
      // Only in columns can a picker have neighbours; in other modes each one counts as both first
      // and last.
      child.node =
          make<UIPicker>(this, child.xml, slot, isFirst || mode_ != Mode::Columns,
                         isLast || mode_ != Mode::Columns, xml_.number("pickerHeight").value_or(-1),
                         xml_.number("cursorHeight").value_or(-1));
      break;
    case Kind::Other:
      child.node = addChild(UI::createOther(child.xml));
      if (slot.fillH()) child.node->setWidth(slot.widthH());
      break;
  }
  child.component = dynamic_cast<IComponentUI*>(child.node.get());
  if (child.component && child.xml.says("includeInLayout", "false")) {
    child.component->setIncludeInLayout(false);
  }
}

void UIForm::layout(const Attributes& attributes) {
  // Kept as given, so that doLayout can start from it again and insets do not add up. A form that
  // is not built yet only takes its slot.
  slot_ = attributes;
  takeSlot(slot_, built_ ? xml_.says("border", "true") : xml_.isOn("border"));
  if (!built_) return;
  // The height comes from the children as they stand now, and the slots derived from it align them
  // within the row.
  if (row_) attributes_.height = height();
  positions_.clear();
  if (group_) group_->clearBands();

  Cursor cursor(*this);
  for (const Child& child : laidOut_) {
    if (!child.node) return;  // a picture from the cache has come while the form is being built
    Attributes slot = cursor.nextSlot(child.xml);
    layOutChild(child, slot);
    slot.position(*child.node, inGroup_ && !row_);
    if (group_) {
      group_->addBand(cursor.bandOf(*child.node), child.node, child.xml,
                      &child == &laidOut_.front(), &child == &laidOut_.back());
    }
    cursor.pass(child);
    // Children left out of the layout are recorded too, so positions() and components() have the
    // same indices.
    positions_.push_back(child.node->x());
  }
  if (!row_) drawBehindChildren();
}

void UIForm::layOutChild(const Child& child, const Attributes& slot) {
  if (child.kind == Kind::Other || !child.component) {
    if (slot.fillH()) child.node->setWidth(slot.widthH());
    return;
  }
  child.component->layout(child.kind == Kind::Form ? atOrigin(slot) : slot);
  if (child.kind == Kind::Component) child.node->setPosition(slot.x, slot.y);
}

void UIForm::drawBehindChildren() {
  auto isPicker = [](const Child& child) { return child.kind == Kind::Picker; };
  pickerBackground_ = mode_ == Mode::Columns && std::ranges::any_of(laidOut_, isPicker);
  if (pickerBackground_) {
    drawPickerBackground();
  } else if (!inGroup_ && !scrolls_) {
    drawBackground();
  }
}

void UIForm::drawBackground(const Colours& colours) {
  const Attributes& own = attributes_;
  if (own.backgroundColours.empty()) return clearGraphics();
  const Colours& shown = colours.empty() ? own.backgroundColours : colours;
  double border = own.hasBorder ? UI::PADDING : 0;
  // At x 0 the background starts at the top and so includes y: with y 20 and height 400 it reaches
  // to 430.
  if (own.x == 0) {
    UI::drawBackgroundColour(shown, own.width, own.y + own.height + Overhang, this, border);
  } else {
    UI::drawBackgroundColour(shown, 2 * border + own.width, 2 * border + own.height + Overhang,
                             this);
  }
}

// Paints a frame 1 wide with two halves inside it: a whole of height 102 gives an upper half of 50
// and a lower one moved down by the same 50. Colours 0, 1 and 2 serve the upper half, the frame
// and the lower half; a missing 1 falls back to the base and a missing 2 to a shade of it.
void UIForm::drawPickerBackground() {
  const Colours& colours = attributes_.backgroundColours;
  unsigned base = colours.empty() ? PickerColour : colours[0];
  double padding = xml_.number("pickerPadding").value_or(UI::PADDING);
  QRectF whole(attributes_.x - UI::PADDING, -padding, attributes_.width + 2 * UI::PADDING,
               height() + 2 * padding + Overhang);
  QRectF upper(whole.x() + 1, whole.y() + 1, whole.width() - 2, (whole.height() - 2) / 2);

  Shape& shape = graphics().clear();
  auto paint = [&](Paint fill, const QRectF& area, UIPicker::Part hole) {
    shape.fill(std::move(fill)).rect(area.x(), area.y(), area.width(), area.height());
    for (const Child& child : laidOut_) {
      auto picker = child.node.as<UIPicker>();
      if (picker) picker->drawShape(shape, picker->x(), picker->y(), hole);
    }
  };
  paint(Paint::solid(colours.size() > 1 ? colours[1] : base), whole, UIPicker::Part::Whole);
  paint(Paint::linear({0, 0}, {0, height()},
                      {{0, Colour::lighten(base, 128)},
                       {0.4, Colour::lighten(base)},
                       {1, Colour::darken(base)}}),
        upper, UIPicker::Part::Upper);
  paint(Paint::solid(colours.size() > 2 ? colours[2] : Colour::darken(base, -16)),
        upper.translated(0, upper.height()), UIPicker::Part::Lower);
}

void UIForm::setData(const ValueMap& values) {
  for (const auto& [id, value] : values) {
    if (auto* view = dynamic_cast<IComponentUI*>(findView(id, -1, -1))) view->showValue(value);
  }
  if (xml_.isOn("autoLayout") && !xml_.is("scrollVertical")) doLayout();
}

void UIForm::includeComponent(const QString& id, bool state) {
  if (auto sprite = findViewById<LumSprite>(id)) {
    sprite->setIncludeInLayout(state);
    sprite->setVisible(state);
  }
  doLayout();
}

void UIForm::setXml(const LayoutXml& xml) {
  LayoutXml wrapped = xml.wrappedIn("form");
  clear();
  xml_ = wrapped;
  // Follows the assignment because it reads the sizes from the new xml_. The mode is not read
  // again, and a form still waiting to be shown stays unbuilt until then.
  takeSlot(slot_, false);
  built_ = false;
  if (!lazy_) build();
}

// lazy_ means that the form is waiting to be built. With recycle it is set again on hiding, so the
// next showing builds anew, and a form that is already empty is not cleared again.
void UIForm::onVisibleChanged() {
  if (isDestroyed()) return;
  if (visible() && lazy_) {
    lazy_ = false;
    build();
    dispatchEvent(LOAD);
  } else if (!visible() && recycle_ && !lazy_) {
    clear();
    lazy_ = true;
    built_ = false;
    dispatchEvent(UNLOAD);
  }
}

int UIForm::index() const {
  return group_ ? group_->index() : -1;
}
void UIForm::disableClickableGroupRows(std::vector<int> rows) {
  if (group_) group_->disableRows(std::move(rows));
}
void UIForm::insideScroller() {
  if (group_) group_->insideScroller();
}
void UIForm::touchCancel() {
  if (group_) group_->touchCancel();
}

std::vector<Ref<Node>> UIForm::components() const {
  std::vector<Ref<Node>> nodes;
  for (const Child& child : laidOut_) nodes.push_back(child.node);
  return nodes;
}

double UIForm::width() const {
  if (pickerBackground_) return LumMasking::width();
  double right = 0;
  for (const Ref<Node>& child : children()) right = std::max(right, child->x() + child->width());
  return right;
}

double UIForm::height() const {
  double bottom = 0;
  // Screens add children of their own, and those count too.
  for (const Ref<Node>& child : children()) {
    // The bands are no entry of laidOut_, so they count too and give a group its space below the
    // last row.
    auto at = std::ranges::find(laidOut_, child, &Child::node);
    if (at != laidOut_.end() && at->component && !at->component->includeInLayout()) continue;
    bottom = std::max(bottom, child->y() + child->height());
  }
  return bottom;
}

void UIForm::addBounds(const Matrix& matrix, QRectF& bounds) const {
  // What is drawn counts from the form's origin, wherever the first child stands.
  QRectF origin = matrix.map(QRectF(0, 0, 2, 2));
  bounds = bounds.width() < 0 ? origin : bounds | origin;
  LumMasking::addBounds(matrix, bounds);
}

Node* UIForm::findView(const QString& id, int row, int group) const {
  for (const Ref<Node>& child : children()) {
    if (Node* found = findViewFrom(*child, id, row, group)) return found;
  }
  return nullptr;
}

void UIForm::clear() {
  // Not by `UI::clear`, which ends the tree when this is its root.
  while (numChildren() > 0) {
    Ref<Node> last = children().back();
    if (auto* component = dynamic_cast<IComponentUI*>(last.get())) component->destructor();
    last->removeFromParent();
  }
  laidOut_.clear();
  positions_.clear();
  if (group_) group_->clearBands();
}

// The group and the model are released only here because clear also serves setXml and recycling,
// after which the form is built again with them.
void UIForm::destructor() {
  LumMasking::destructor();
  if (group_) group_->dispose();
  if (model_) model_->dispose();
  clear();
}
