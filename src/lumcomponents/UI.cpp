/*
 * Keeps the program's single component tree in one static record, and builds, lays out, dims and
 * ends it. Creating a tree ends the old one, stores the layout, measures the root's slot, builds
 * the root from the tag table or as a wrapping form, and then adds the pop-up layer and the
 * activity indicator. Measuring reads the stored layout, so the layout has to be set before it and
 * the root built after it. Visible pop-ups are counted, and the tree gets its mouse back when
 * hiding one brings the count to 0.
 */
#include "lumcomponents/UI.h"

#include "lumcomponents/container/UIForm.h"
#include "lumcomponents/container/UIPages.h"
#include "lumcomponents/container/UIWindow.h"
#include "lumcomponents/list/UIList.h"
#include "lumcomponents/model/Model.h"
#include "lumcomponents/picture/UIImageLoader.h"
#include "lumcomponents/text/UILabelX.h"
#include "lumcomponents/widget/UIActivity.h"
#include "lumcomponents/widget/UISwitch.h"
#include "platform/stage/Stage.h"

namespace {

constexpr double DimAlpha = 0.4;
constexpr double PopUpShare = 0.8;

/// The one tree, and what stands over it.
struct Tree : Object {
  // Weak, so that the tree doesn't keep a closed screen alive; resize and redraw do nothing once
  // it is gone.
  WeakRef<Container> screen;
  Ref<Container> root;
  // Not emptied when a tree ends. An empty one therefore means the first create, which alone
  // connects to the stage's resize signal.
  LayoutXml xml;
  // The root's slot, after its own attributes and the padding; size is the whole area given.
  Attributes attributes;
  QSizeF size;
  Ref<Container> windowLayer;
  Ref<UIActivity> indicator;
  int popUps = 0;
  Colours stageColours;  // they stay for later trees
};

Tree& tree() {
  // The pointer is never deleted, so no destructor runs at program exit, when other statics may
  // already be gone.
  static auto* one = new Ref<Tree>(make<Tree>());
  return **one;
}

// Built at first use, so components can extend the table from static initialisers that run in any
// order.
QHash<QString, UI::Builder>& tagTable() {
  static QHash<QString, UI::Builder> table{{"scrollVertical", UI::builderOf<UIScrollVertical>()},
                                           {"list", UI::builderOf<UIList>()},
                                           {"pages", UI::builderOf<UIPages>()},
                                           {"imageLoader", UI::builderOf<UIImageLoader>()},
                                           {"image", UI::builderOf<UIImage>()},
                                           {"switch", UI::builderOf<UISwitch>()},
                                           {"label", UI::builderOf<UILabelX>()}};
  return table;
}

auto& otherClasses() {
  static QHash<QString, std::function<Ref<Node>(const LayoutXml&)>> classes;
  return classes;
}

/// Gives the tree a new size, and the root its slot.
void measureTree(double width, double height) {
  Tree& t = tree();
  t.size = width < 0 ? QSizeF(Screen::StageWidth, Screen::StageHeight) : QSizeF(width, height);
  t.attributes = Attributes(0, 0, t.size.width(), t.size.height());
  t.attributes.parse(t.xml);
  // Components from the table, and forms whose border attribute is something other than true, take
  // the whole slot. Other forms are inset on each side: a slot of 854 by 564 at 0, 0 becomes 834
  // by 544 at 10, 10.
  if (UI::isContainer(t.xml.tag()) || (t.xml.has("border") && !t.xml.says("border", "true"))) {
    return;
  }
  t.attributes.x = t.attributes.y = UI::PADDING;
  t.attributes.width -= 2 * UI::PADDING;
  t.attributes.height -= 2 * UI::PADDING;
  t.attributes.hasBorder = true;
}

Ref<Container> buildRoot(Container& screen) {
  Tree& t = tree();
  if (auto component = UI::containers(&screen, t.xml, t.attributes)) return component;
  // The wrapping form gets only the box and the border flag; the other attributes stay with the
  // element inside it.
  Attributes slot(t.attributes.x, t.attributes.y, t.attributes.width, t.attributes.height);
  slot.hasBorder = t.attributes.hasBorder;
  Ref<UIForm> form = UI::FormClass(&screen, t.xml.wrappedIn("vertical"), slot, false, false);
  form->setName("+");
  return form;
}

void addLayers(const Ref<Container>& screen) {
  Tree& t = tree();
  // They end with their tree, also when another screen builds the next one.
  if (t.windowLayer) {
    UI::clear(t.windowLayer.get());
    t.windowLayer->removeFromParent();
    t.indicator->removeFromParent();
  }
  if (t.indicator) t.indicator->destructor();
  // The old windows were destroyed without being hidden, so their count is dropped here.
  t.popUps = 0;
  t.windowLayer = screen->addChild(make<LumSprite>());
  QString colour = t.xml["activityIndicatorColour"];
  t.indicator = make<UIActivity>(screen.get(), t.size.width() / 2, t.size.height() / 2, false,
                                 colour.isEmpty() ? 0xFFFFFF : UI::toColourValue(colour));
  t.indicator->setScale(0.5);
}

// A window 634 wide over a tree 834 wide at x = 10 goes to 10 + 100 = 110.
void centreOverTree(UIWindow& window) {
  const Attributes &all = tree().attributes, &own = window.attributes();
  window.setPosition(all.x + (all.width - own.width) / 2, all.y + (all.height - own.height) / 2);
}

}  // namespace

// A function pointer that can be set to build another form class; a lambda put here must not
// capture anything.
Ref<UIForm> (*UI::FormClass)(Container*, const LayoutXml&, const Attributes&, bool, bool) =
    [](Container* parent, const LayoutXml& xml, const Attributes& attributes, bool row,
       bool inGroup) { return make<UIForm>(parent, xml, attributes, row, inGroup); };

Ref<Model> (*UI::ModelClass)(Container*, const LayoutXml&, const LayoutXml&) =
    [](Container* owner, const LayoutXml& model, const LayoutXml& sendModel) {
      return make<Model>(owner, model, sendModel);
    };

Ref<Container> UI::create(const Ref<Container>& screen, const LayoutXml& xml, double width,
                          double height) {
  clear();
  Tree& t = tree();
  // Shared by all lists: set before they are built, and kept for later trees that name no colour.
  if (xml.has("clickColour")) UIList::HIGHLIGHT = toColourValue(xml["clickColour"]);
  if (!t.xml) Stage::get().sigResized.add(&t, [] { resize(); });
  t.xml = xml;
  t.screen = screen;
  measureTree(width > 0 ? width : -1, height);

  // After a throw this tells the half-built nodes from what the screen held before.
  std::vector<Ref<Node>> before = screen->children();
  try {
    t.root = buildRoot(*screen);
  } catch (...) {
    // Walks a copy, because removing a node changes the screen's own list.
    for (const Ref<Node>& half : std::vector(screen->children())) {
      if (std::ranges::find(before, half) != before.end()) continue;
      half->dispose();
      half->removeFromParent();
    }
    throw;
  }
  if (QString colours = xml["stageColour"]; !colours.isEmpty()) {
    t.stageColours = toColourVector(colours);
    drawBackgroundColour(t.stageColours, t.size.width(), t.size.height());
  }
  addLayers(screen);
  // Kept aside because a listener of sigCreated may end or rebuild the tree; the caller still gets
  // the root built here.
  Ref<Container> root = t.root;
  sigCreated.dispatch();
  return root;
}

const Ref<Container>& UI::root() {
  return tree().root;
}
const Attributes& UI::attributes() {
  return tree().attributes;
}
const Ref<Container>& UI::windowLayer() {
  return tree().windowLayer;
}

void UI::layout(double width, double height) {
  Tree& t = tree();
  if (!t.root) return;
  measureTree(width, height);
  if (auto* component = dynamic_cast<IComponentUI*>(t.root.get())) component->layout(t.attributes);
  if (t.popUps > 0) dimUI();
  drawStageBackground();
  centrePopUps();
}

void UI::resize() {
  // The stage keeps its units in a window of any size, and so the tree keeps its own.
  Ref<Container> screen = tree().screen.lock();
  if (!root() || !screen) return;
  // The visible part of the stage may have changed, so the shade is drawn again to cover it.
  if (tree().popUps > 0) dimUI();
  screen->dispatchEvent(RESIZED);
}

void UI::redraw() {
  Ref<Container> screen = tree().screen.lock();
  if (!root() || !screen) return;
  Ref<UIForm> form = root().as<UIForm>();
  // A form holds its layout in a wrapper, and may have been given another one since.
  bool isWrapped = form && form->xml().children().size() == 1;
  // Passes a copy, since create ends the tree and overwrites the stored layout while it still
  // reads its argument.
  create(screen, LayoutXml(isWrapped ? form->xml().children().front() : tree().xml));
}

// An item other than the root is emptied but stays where it is and isn't destroyed. The local Ref
// keeps the root alive after the tree has let go of it.
void UI::clear(Container* item) {
  Ref<Container> emptied = item ? Ref(item) : root();
  if (!emptied) return;
  auto destroy = [](Node& node) {
    if (auto* component = dynamic_cast<IComponentUI*>(&node)) component->destructor();
  };
  bool isRoot = emptied == root();
  if (isRoot) {
    // Reset before any destructor runs, so that code called from one finds no tree instead of a
    // half-destroyed one.
    tree().root = nullptr;
    destroy(*emptied);
  }
  while (emptied->numChildren() > 0) {
    Ref<Node> last = emptied->children().back();
    destroy(*last);
    last->removeFromParent();
  }
  if (isRoot) emptied->removeFromParent();
}

Ref<UIWindow> UI::createPopUp(const LayoutXml& xml, double width, double height, double curve,
                              bool centre) {
  Tree& t = tree();
  if (!t.root) throw LayoutError("a pop-up needs a tree to stand over");
  // Over a tree 834 wide, a missing width becomes 667.2 before the layout's own attributes are
  // parsed.
  Attributes slot(0, 0, width < 0 ? PopUpShare * t.attributes.width : width,
                  height < 0 ? PopUpShare * t.attributes.height : height);
  slot.parse(xml);
  auto window = make<UIWindow>(t.windowLayer.get(), xml, slot, curve, centre);
  centreOverTree(*window);
  window->setPosition(window->x() + t.root->x(), window->y() + t.root->y());
  ++t.popUps;
  dimUI();
  return window;
}

void UI::showPopUp(const Ref<UIWindow>& window) {
  // Counting a visible window twice would leave the tree dim after it was hidden.
  if (window->visible()) return;
  window->setVisible(true);
  ++tree().popUps;
  dimUI();
}

void UI::hidePopUp(const Ref<UIWindow>& window) {
  if (!window->visible()) return;
  window->setVisible(false);
  // Held at 0, because a window may outlive the tree that counted it, and addLayers starts the
  // count afresh.
  tree().popUps = std::max(tree().popUps - 1, 0);
  if (tree().popUps == 0) unDimUI();
}

void UI::removePopUp(const Ref<UIWindow>& window) {
  // A window that was already removed, or belongs to an earlier layer, is ignored. Hiding it first
  // lowers the count if it was visible.
  if (!windowLayer() || window->parent() != windowLayer().get()) return;
  hidePopUp(window);
  window->destructor();
  window->removeFromParent();
}

void UI::centrePopUps() {
  if (!windowLayer()) return;
  for (const Ref<Node>& child : windowLayer()->children()) {
    if (auto window = child.as<UIWindow>(); window && window->centred()) centreOverTree(*window);
  }
  const Attributes& all = attributes();
  // The indicator needs no check of its own, as addLayers makes it together with the window layer.
  tree().indicator->setPosition(all.x + all.width / 2, all.y + all.height / 2);
}

void UI::dimUI() {
  if (!root()) return;
  root()->setMouseEnabled(false);
  root()->setMouseChildren(false);
  // The shade covers the visible stage and not just the tree, so its rectangle is brought from
  // stage units into the layer's own. Clearing first keeps repeated calls from darkening it
  // further.
  QRectF all = windowLayer()->stageMatrix().inverted().map(Stage::get().screen().visible());
  Shape& dim = windowLayer().as<LumSprite>()->graphics();
  dim.clear().fill(0, DimAlpha).rect(all.x(), all.y(), all.width(), all.height());
}

void UI::unDimUI() {
  if (windowLayer()) windowLayer().as<LumSprite>()->clearGraphics();
  if (!root()) return;
  root()->setMouseEnabled(true);
  root()->setMouseChildren(true);
}

void UI::showActivityIndicator() {
  if (tree().indicator) tree().indicator->setVisible(true);
}
void UI::hideActivityIndicator() {
  if (tree().indicator) tree().indicator->setVisible(false);
}

bool UI::extend(const QString& tag, Builder builder) {
  // A tag that is taken keeps its builder, whereas addClass replaces an earlier one of the same
  // name.
  if (isContainer(tag)) return false;
  tagTable().insert(tag, std::move(builder));
  return true;
}

bool UI::addClass(const QString& name, std::function<Ref<Node>(const LayoutXml&)> builder) {
  otherClasses().insert(name, std::move(builder));
  return true;
}

Ref<Node> UI::createOther(const LayoutXml& xml) {
  // An unknown name gives an empty function, which tests false, and adds nothing to the table.
  auto builder = otherClasses().value(xml.namespaceUri() + "::" + xml.tag());
  if (!builder) throw LayoutError("a layout has the unknown tag <" + xml.tag() + ">");
  return builder(xml);
}

bool UI::isContainer(const QString& tag) {
  return tagTable().contains(tag);
}

bool UI::isForm(const QString& tag) {
  static constexpr QStringView Forms[] = {u"horizontal", u"vertical", u"frame",          u"columns",
                                          u"rows",       u"group",    u"clickableGroup", u"table"};
  return std::ranges::find(Forms, QStringView(tag)) != std::end(Forms);
}

// The attributes are a copy, so parsing the element leaves the caller's slot as it was. Form tags
// aren't in the table and give null, by which buildRoot knows to make a form.
Ref<Container> UI::containers(Container* screen, const LayoutXml& xml, Attributes attributes) {
  auto builder = tagTable().constFind(xml.tag());
  if (builder == tagTable().constEnd()) return nullptr;
  attributes.parse(xml);
  Ref<Container> component = (*builder)(screen, xml, attributes);
  component->setPosition(attributes.x, attributes.y);
  if (!attributes.id.isEmpty()) component->setName(attributes.id);
  return component;
}

// Reading stops at the first sign that is no digit: "12px" is 12 and "#12G4" is 0x12. Short
// hexadecimal forms aren't widened, so "#FF" is 0x0000FF, and "#" alone is 0.
unsigned UI::toColourValue(QString text) {
  text.remove(u' ');
  bool isHexadecimal = text.startsWith(u'#');
  auto digitOf = [&](QChar sign) {
    qsizetype digit = QStringView(u"0123456789abcdef").indexOf(sign.toLower());
    // The search gives -1 for unknown signs, which passes through; a to f are refused in decimal
    // numbers.
    return digit < (isHexadecimal ? 16 : 10) ? static_cast<int>(digit) : -1;
  };
  if (!isHexadecimal && (text.isEmpty() || digitOf(text.front()) < 0)) return Attributes::COLOUR;
  unsigned colour = 0;
  for (QChar sign : isHexadecimal ? QStringView(text).mid(1, 6) : QStringView(text)) {
    if (digitOf(sign) < 0) break;
    colour = colour * (isHexadecimal ? 16 : 10) + digitOf(sign);
  }
  return colour;
}

// Empty pieces aren't skipped but become Attributes::COLOUR, so the later values keep their places
// as size and angle.
Colours UI::toColourVector(const QString& text) {
  Colours colours;
  for (const QString& piece : text.split(u',')) colours.push_back(toColourValue(piece));
  return colours;
}

Paint UI::backgroundPaint(const Colours& colours, QRectF box) {
  if (colours.empty()) return Paint::solid(0, 0);
  // The top left corner stays, and only the size changes. A side of 0 makes the box empty, which
  // gives the first colour alone instead of a matrix scaled to nothing.
  if (colours.size() > 2) box.setSize(QSizeF(colours[2], colours[2]));
  if (colours.size() == 1 || box.isEmpty()) return Paint::solid(colours[0]);
  Paint paint =
      Paint::linear({-0.5, 0}, {0.5, 0}, {{0, colours[0]}, {1, colours[1]}}, Paint::Spread::Repeat);
  // The unit gradient runs left to right. It is turned first, then stretched to the box and moved
  // to its centre, so the usual quarter turn spans exactly the height; an angle of 0 leaves it
  // running across.
  paint.matrix = Matrix::translation(box.center().x(), box.center().y()) *
                 Matrix::scaling(box.width(), box.height()) *
                 Matrix::rotation(colours.size() > 3 ? colours[3] % 360 : 90);
  return paint;
}

void UI::drawBackgroundColour(const Colours& colours, double width, double height,
                              LumSprite* target, double padding) {
  if (!target) target = root().as<LumSprite>().get();
  if (!target) return;
  const Colours& stage = tree().stageColours;
  // For the root, stage colours win over those passed in; other targets get what the caller gave.
  bool isStage = root() == target && !stage.empty();
  // The gradient's box includes the padding above and below: with a height of 100 and a padding of
  // 5, both it and the painted area run from -5 to 105.
  target->graphics()
      .clear()
      .fill(backgroundPaint(isStage ? stage : colours, {0, -padding, width, height + 2 * padding}))
      .rect(-padding, -padding, width + 2 * padding, height + 2 * padding);
}

void UI::drawStageBackground() {
  Tree& t = tree();
  // A root that comes from a form tag gets no background here.
  if (!t.root || isForm(t.xml.tag())) return;
  // To a list, the further colours are those of its rows and no gradient.
  if (t.root.as<UIList>() && t.stageColours.empty()) return t.root.as<UIList>()->drawComponent();
  drawBackgroundColour(t.attributes.backgroundColours, t.size.width(), t.size.height());
}
