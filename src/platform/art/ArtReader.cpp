/*
 * Reads an SVG picture in one pass into a tree of ArtNodes, and into tables of elements, styles,
 * gradients and filters that are looked up by name. On the way down an Element carries what is
 * inherited; what is found gathers in an Inside, which finish puts into its node. Plain shapes in
 * a row are merged into one drawing, other shapes get nodes of their own. With a single pass, a
 * thing must stand before the place that refers to it. An error either throws, which ends the
 * reading at once, or goes to fail, after which readChildren stops.
 */
#include "platform/art/ArtReader.h"

#include <QImage>
#include <algorithm>

#include "platform/art/Art.h"
#include "platform/art/SvgValues.h"
#include "platform/display/Pixels.h"

namespace {

const QString commonFile = "common.svg";

template <class... Words>
bool isOneOf(QStringView text, const Words&... words) {
  return (SvgProperties::spells(text, words) || ...);
}

/// What an element hands down to those inside it.
bool isInherited(QStringView name) {
  // Opacity and transform aren't among them: an Element carries those as one alpha and one matrix,
  // multiplied on the way down.
  return isOneOf(name, "fill", "fill-opacity", "fill-rule", "stroke", "stroke-opacity",
                 "stroke-width", "stroke-linecap", "stroke-linejoin", "stroke-dasharray",
                 "font-size", "font-family", "font-weight", "font-style", "text-anchor",
                 "letter-spacing");
}

/// What stands before the first such mark, and what after it.
std::pair<QStringView, QStringView> cutAt(QStringView text, char16_t mark) {
  qsizetype at = text.indexOf(mark);
  if (at < 0) return {text, {}};
  return {text.first(at), text.sliced(at + 1)};
}

/// The id in a link or in "url(…)". It is no copy, so it is for looking up and not for keeping.
QString referredId(QStringView text) {
  // From url(#sky) the cut leaves "sky)", and the last letter goes because it is a bracket.
  // Without a # the id is empty.
  QStringView id = cutAt(text, '#').second;
  return QString::fromRawData(id.data(), id.size() - id.endsWith(')'));
}

QString shortened(QStringView text) {
  return text.left(80).toString();
}

ArtError wrongValue(std::string_view name, QStringView text) {
  return ArtError(QLatin1String(name.data(), name.size()) + " can't be " + shortened(text));
}

}  // namespace

void ArtReader::fail(const QString& message) {
  // The first error stays, as later ones may just follow from it. Nothing is thrown, so the caller
  // runs on with what it has and must cope with that.
  if (error_.isEmpty()) {
    error_ = QStringLiteral("line %1: %2").arg(xml_.lineNumber()).arg(message);
  }
}

template <class Table, class Key>
const typename Table::mapped_type* ArtReader::lookUp(Table ArtFile::* table, const Key& key) const {
  // The file's own entries hide common ones of the same name. While the common file itself is
  // read, there is no second table. The result points into a table, so copy it before adding to
  // that table.
  for (const ArtFile* file : {&file_, common_}) {
    if (!file) break;
    if (auto at = (file->*table).constFind(key); at != (file->*table).cend()) return &*at;
  }
  return nullptr;
}

ArtFile ArtReader::read(const QByteArray& bytes, const QString& name) {
  // Art::parse gives no name, and that is how art from outside is told from the game's own.
  fromOutside_ = name.isEmpty();
  if (name != commonFile) common_ = &Art::file(commonFile);
  try {
    if (bytes.size() > MaxBytes) throw ArtError("it is too large");
    budget_.spend(Effort{25, 8} * double(bytes.size()));
    xml_.open(bytes);
    readRoot();
    // What the package holds has been through this in the tests.
    if (fromOutside_ && error_.isEmpty()) {
      checkClasses(*file_.root);
      budget_.spendOnShowing(*file_.root);
    }
  } catch (const ArtError& error) {
    // A time line knows the line better.
    QString message = error.what();
    // Such a message is taken as it is; fail then finds an error in place and adds no line number
    // of its own.
    if (error_.isEmpty() && message.startsWith("line ")) error_ = message;
    fail(message);
  }
  return std::move(file_);
}

void ArtReader::readRoot() {
  if (!xml_.nextChild() || xml_.name() != u"svg") throw ArtError("it isn't an SVG picture");
  Element root = start({});
  Inside inside;
  auto node = std::make_shared<ArtNode>();
  node->className = root.own.value("class").toString();
  if (!Art::classes().contains(node->className)) node->className.clear();
  // Tells the groups right below that they are frames, which stay nodes even if nothing else about
  // them needs one.
  root.isClip = Art::classes().value(node->className).groupsAreFrames;
  readChildren(root, inside);
  finish(*node, inside);
  file_.root = node;
}

// A class can stand in a symbol and come in through a use element, so the finished tree is
// searched, masks included.
void ArtReader::checkClasses(const ArtNode& node) {
  if (!node.className.isEmpty() && !Art::classes().value(node.className).onlyShows) {
    throw ArtError("art from outside may not name the class " + node.className);
  }
  for (const auto& child : node.children) checkClasses(*child);
  if (node.mask) checkClasses(*node.mask);
}

Effort ArtReader::effortOf(const VectorDrawing::Layer& layer) {
  double entries = layer.path.elementCount() + layer.fill.stops.size() + layer.line.stops.size() +
                   layer.dashes.size();
  return {Effort::Microsecond + 40 * entries, 2 * sizeof(layer) + 50 * entries};
}

void ArtReader::addDeclarations(QStringView text, Properties& into) {
  budget_.spend(Effort{200, 40} * double(text.size()));
  for (QStringView part : text.tokenize(u';', Qt::SkipEmptyParts)) {
    auto [name, value] = cutAt(part, ':');
    into.set(name.trimmed(), value.trimmed());
  }
}

// Puts together what is known of an element while the scanner stands on its start tag. Its classes
// are set first, then its attributes, then its style attribute, so the later of two has the last
// word. The element's own opacity isn't in alpha yet; whoever uses the element multiplies it in.
ArtReader::Element ArtReader::start(const Element& parent) {
  Element element;
  element.tag = xml_.name();
  element.inherited = parent.inherited;
  element.matrix = parent.matrix;
  element.alpha = parent.alpha;
  element.inClip = parent.isClip;
  // A style may be used by any number of elements, so it is paid for each time.
  QStringView classes = xml_.attribute(u"class");
  budget_.spend({4 * Effort::Microsecond + 100.0 * classes.size(), 30.0 * classes.size()});
  for (QStringView name : classes.tokenize(u' ', Qt::SkipEmptyParts)) {
    const Properties* style = lookUp(&ArtFile::styles, name);
    if (!style) continue;
    budget_.spend(Effort{300, 100} * double(style->size()));
    for (const auto& [key, value] : *style) element.own.set(key, value);
  }
  for (const auto& [name, value] : xml_.attributes()) {
    // Links are written with or without the prefix of older files.
    element.own.set(name.sliced(name.indexOf(':') + 1), value);
  }
  if (element.own.contains("style")) addDeclarations(element.own.take("style"), element.own);
  for (const auto& [key, value] : element.own) {
    // A picture's link holds all its data, and readImage charges for the pixels, so its letters
    // cost less here.
    bool isPicture = isOneOf(element.tag, "image") && isOneOf(key, "href");
    double length = key.size() + value.size();
    budget_.spend((isPicture ? Effort{10, 4} : Effort{80, 16}) * length);
    if (!isInherited(key)) continue;
    constexpr int Longest = 200;  // all that is inside reads it anew
    if (value.size() > Longest) throw ArtError(key.toString() + " is too long");
    element.inherited.set(key, value);
  }
  if (element.own.contains("transform")) {
    element.matrix = transformed(element.matrix, element.own.value("transform"));
  }
  return element;
}

Matrix ArtReader::transformed(const Matrix& outer, QStringView text) {
  auto own = svg::transform(text);
  // A point goes through the inner transform first, then the outer. The product is checked too,
  // since modest steps inside one another can multiply to an enormous one.
  if (own && (outer * *own).isWithin(svg::Largest, svg::Largest)) return outer * *own;
  throw ArtError("the transform " + shortened(text) + " can't be read");
}

void ArtReader::readChildren(const Element& parent, Inside& inside) {
  // Limits how deeply the text of the file is nested. The finished tree has its own limit in
  // complete, because a use element can bring in depth that this count doesn't see.
  if (++depth_ > MaxDepth) fail("it is nested too deeply");
  while (error_.isEmpty() && xml_.nextChild()) {
    if (++elements_ > MaxElements) fail("it has too many elements");
    readElement(start(parent), inside);
  }
  --depth_;
}

// Whatever is supported must leave the scanner at the end of its element, or the next child would
// be looked for in the wrong place. Where attributes alone are read, skipElement does that; the
// others read on to the end themselves.
void ArtReader::readElement(Element element, Inside& inside) {
  QStringView tag = element.tag;
  if (isOneOf(tag, "path", "rect", "circle", "ellipse", "line", "polyline", "polygon")) {
    readShape(element, inside);
    xml_.skipElement();
  } else if (tag == u"g") {
    readGroup(element, inside);
  } else if (tag == u"text") {
    readText(element, inside);
  } else if (tag == u"use") {
    readUse(element, inside);
    xml_.skipElement();
  } else if (tag == u"image") {
    readImage(element, inside);
    xml_.skipElement();
  } else if (isOneOf(tag, "defs", "symbol", "clipPath")) {
    readSymbol(element);
  } else if (isOneOf(tag, "linearGradient", "radialGradient")) {
    readGradient(element);
  } else if (tag == u"filter") {
    readFilter(element);
  } else if (tag == u"style") {
    readStyles(xml_.elementText());
  } else if (tag == u"metadata") {
    // Asked before elementText moves the scanner past the block.
    inside.timeLineNumber = xml_.lineNumber();
    inside.timeLine = xml_.elementText();
    if (QStringView(inside.timeLine).trimmed().isEmpty()) inside.timeLine.clear();
  } else if (isOneOf(tag, "title", "desc")) {
    xml_.skipElement();
  } else {
    fail("<" + shortened(tag) + "> isn't supported");
  }
}

/// Not shown here; others refer to it.
void ArtReader::readSymbol(Element& element) {
  QString className = element.own.value("class").toString();
  element.isClip = Art::classes().value(className).groupsAreFrames;
  // What others refer to is measured from its own origin, not from where its definition stands.
  element.matrix = {};
  element.alpha = 1;
  Inside hidden;
  readChildren(element, hidden);
  // Whatever has an id inside defs was entered while it was read, so the rest in hidden can go.
  if (element.tag == u"defs") return;
  auto node = std::make_shared<ArtNode>();
  if (Art::classes().contains(className)) node->className = className;
  finish(*node, hidden);
  ArtFile::Element symbol{node, {}, {}};
  std::vector<double> box = numbers(element.own.value("viewBox"));
  // Of "0 0 120 80" the last two make the size, 120 by 80. For the corners below, one number
  // serves all four sides, and four go left, top, right, bottom.
  if (box.size() == 4) symbol.size = {box[2], box[3]};
  std::vector<double> c = numbers(element.own.value("data-corners"));
  if (c.size() == 1) symbol.corners = {c[0], c[0], c[0], c[0]};
  if (c.size() == 4) symbol.corners = {c[0], c[1], c[2], c[3]};
  if (!symbol.corners.isNull() && !symbol.size.isEmpty()) {
    // The copy is made before stretch is set, so it has none itself, and the node doesn't end up
    // holding itself.
    node->stretch = {std::make_shared<ArtNode>(*node), symbol.size, symbol.size, symbol.corners};
  }
  file_.elements[element.own.value("id").toString()] = symbol;
}

// Plain elements get no node: a group hands its children to the one around it, and a shape joins
// the run. Whatever has to be found by id, hidden, filtered, clipped or set up by a class rules
// that out. Opacity doesn't, as it can be multiplied into the shapes.
bool ArtReader::isPlain(const Element& element) const {
  const Properties& own = element.own;
  if (element.inClip && element.tag == u"g") return false;  // a frame of its own
  if (own.contains("id") || own.contains("filter") || own.contains("clip-path")) return false;
  if (own.value("display") == u"none" || own.value("visibility") == u"hidden") return false;
  if (!own.value("class").isEmpty() && !lookUp(&ArtFile::styles, own.value("class"))) return false;
  for (const auto& [key, value] : own) {
    if (key.startsWith(u"data-")) return false;
  }
  return true;
}

std::shared_ptr<ArtNode> ArtReader::nodeFor(const Element& element, const Matrix& matrix) {
  if (!matrix.isWithin(svg::Largest, svg::Largest)) throw ArtError("a part is too far away");
  auto node = std::make_shared<ArtNode>();
  node->name = element.own.value("id").toString();
  node->className = element.own.value("class").toString();
  if (!Art::classes().contains(node->className)) {
    // Other class names are those of text styles.
    if (element.tag != u"text" && !node->className.isEmpty() &&
        !lookUp(&ArtFile::styles, QStringView(node->className))) {
      fail("there is no class " + node->className);
    }
    node->className.clear();
  }
  node->x = matrix.tx;
  node->y = matrix.ty;
  // A node has a scale and a rotation but no matrix. With a = 0, b = 2, c = -3, d = 0, the first
  // axis has length 2 and points to 90 degrees, and the determinant 6 divided by 2 gives a scaleY
  // of 3. A mirrored part has a negative determinant and so a negative scaleY. If the first axis
  // has no length, scaleY is 1 and nothing is divided by 0.
  node->scaleX = std::hypot(matrix.a, matrix.b);
  node->rotation = std::atan2(matrix.b, matrix.a) * 180 / M_PI;
  node->scaleY = node->scaleX > 0 ? matrix.determinant() / node->scaleX : 1;
  // The axes stand at a right angle when this sum is 0; a scale and a rotation can't express
  // anything else.
  if (std::abs(matrix.a * matrix.c + matrix.b * matrix.d) > 1e-6) fail("a named part is skewed");
  node->alpha = element.alpha * opacity(element, "opacity");
  node->visible =
      element.own.value("display") != u"none" && element.own.value("visibility") != u"hidden";
  if (element.own.contains("filter")) {
    QString id = referredId(element.own.value("filter"));
    const std::vector<Filter>* filters = lookUp(&ArtFile::filters, id);
    if (!filters) throw ArtError("there is no filter " + id);
    node->filters = *filters;
  }
  if (element.own.contains("clip-path")) {
    QString id = referredId(element.own.value("clip-path"));
    // Clip paths come from this file alone, unlike filters, which may also be common ones.
    node->mask = file_.elements.value(id).node;
    if (!node->mask) fail("there is no clip path " + id);
  }
  for (const auto& [key, value] : element.own) {
    if (key.startsWith(u"data-")) node->data[key.mid(5).toString()] = value.toString();
  }
  budget_.spendOnCopy(*node);
  return node;
}

void ArtReader::flush(Inside& inside) {
  if (inside.run.empty()) return;
  auto node = std::make_shared<ArtNode>();
  inside.run.shrink_to_fit();
  node->drawing = make<VectorDrawing>(std::exchange(inside.run, {}));
  inside.children.push_back(node);
}

void ArtReader::add(Inside& inside, std::shared_ptr<ArtNode> node) {
  // Shapes that came before must stay ahead of the new node in the drawing order, so their run is
  // closed first. The id is entered here, when the node is complete: a use element inside it can't
  // have found it, so nothing contains itself.
  flush(inside);
  if (!node->name.isEmpty()) file_.elements[node->name] = {node, {}, {}};
  inside.children.push_back(std::move(node));
}

void ArtReader::finish(ArtNode& node, Inside& inside) {
  flush(inside);
  node.children = std::move(inside.children);
  node.timeLine = inside.timeLine;
  node.timeLineNumber = inside.timeLineNumber;
  if (error_.isEmpty()) node.complete(budget_);
}

void ArtReader::readGroup(Element& element, Inside& inside) {
  // The children go straight into the surrounding Inside, with the group's opacity passed down to
  // them.
  if (isPlain(element)) {
    element.alpha *= opacity(element, "opacity");
    return readChildren(element, inside);
  }
  auto node = nodeFor(element, element.matrix);
  // The node now holds the matrix and the alpha; its children would otherwise get them a second
  // time.
  element.matrix = {};
  element.alpha = 1;
  element.isClip = Art::classes().value(node->className).groupsAreFrames;
  Inside own;
  readChildren(element, own);
  finish(*node, own);
  add(inside, node);
}

// Looks at the element, then at what it inherited, and takes the standard when neither has it or
// the value is empty. "12px" counts as 12; what can't be read throws.
double ArtReader::number(const Element& element, std::string_view name, double standard) {
  const Properties::Entry* found = element.own.find(name);
  if (!found) found = element.inherited.find(name);
  if (!found || found->value.isEmpty()) return standard;
  QStringView text = found->value;
  budget_.spend({.time = 20.0 * text.size()});
  auto value = svg::number(text.endsWith(u"px") ? text.chopped(2) : text);
  if (!value) throw wrongValue(name, text);
  return *value;
}

double ArtReader::opacity(const Element& element, std::string_view name) {
  return std::clamp(number(element, name, 1), 0.0, 1.0);
}

double ArtReader::numberOrShare(const Element& element, std::string_view name, double standard) {
  QStringView text = element.own.value(name);
  // "25%" becomes 0.25. Without a percent sign the number stands as written.
  if (!text.endsWith('%')) return number(element, name, standard);
  auto value = svg::number(text.chopped(1));
  if (!value) throw wrongValue(name, text);
  return *value / 100;
}

std::vector<double> ArtReader::numbers(QStringView text) {
  budget_.spend({.time = 50.0 * text.size()});
  auto all = svg::numbers(text);
  if (!all) throw ArtError("the numbers " + shortened(text) + " can't be read");
  return std::move(*all);
}

QPainterPath ArtReader::pathOf(const Element& element) {
  QPainterPath path;
  QStringView tag = element.tag;
  auto n = [&](std::string_view name, double standard = 0) {
    return number(element, name, standard);
  };
  if (tag == u"path") {
    auto read = svg::path(element.own.value("d"));
    if (!read) fail("a path can't be read");
    path = std::move(read).value_or(QPainterPath());
  } else if (tag == u"rect") {
    // A missing radius takes the other's value, and both are limited afterwards: an rx of 30 alone
    // on 40 by 100 gives 20 and 30.
    double rx = n("rx", n("ry")), ry = n("ry", rx), width = n("width"), height = n("height");
    rx = std::min(rx, width / 2);
    ry = std::min(ry, height / 2);
    if (rx > 0 && ry > 0) {
      path.addRoundedRect(n("x"), n("y"), width, height, rx, ry);
    } else {
      path.addRect(n("x"), n("y"), width, height);
    }
  } else if (tag == u"circle") {
    path.addEllipse(QPointF(n("cx"), n("cy")), n("r"), n("r"));
  } else if (tag == u"ellipse") {
    path.addEllipse(QPointF(n("cx"), n("cy")), n("rx"), n("ry"));
  } else if (tag == u"line") {
    path.moveTo(n("x1"), n("y1"));
    path.lineTo(n("x2"), n("y2"));
  } else {
    std::vector<double> points = numbers(element.own.value("points"));
    for (size_t i = 0; i + 1 < points.size(); i += 2) {
      i == 0 ? path.moveTo(points[0], points[1]) : path.lineTo(points[i], points[i + 1]);
    }
    if (tag == u"polygon") path.closeSubpath();
  }
  // SVG's standard is the other way round than ours.
  path.setFillRule(element.inherited.value("fill-rule") == u"evenodd" ? Qt::OddEvenFill
                                                                      : Qt::WindingFill);
  return path;
}

Paint ArtReader::paintOf(const Element& element, std::string_view which, const QRectF& box) {
  bool isFill = which == "fill";
  QStringView text = element.inherited.value(which, isFill ? u"#000000" : u"none").trimmed();
  double alpha = opacity(element, isFill ? "fill-opacity" : "stroke-opacity");
  if (text == u"none" || text == u"transparent") return {};
  if (text.startsWith(u"url(")) {
    QString id = referredId(text);
    const Paint* gradient = lookUp(&ArtFile::paints, id);
    if (!gradient) throw ArtError("there is no gradient " + id);
    Paint paint = *gradient;
    paint.alpha = alpha;
    // The matrix takes shares of the box to places: in a box of 200 by 50 at (10, 20), the middle
    // (0.5, 0.5) lands on (110, 45). The gradient's own matrix works before that. A copy is
    // changed, as the next shape has another box.
    if (paint.color == 1) {  // measured by the shape's own box
      paint.matrix = Matrix{box.width(), 0, 0, box.height(), box.x(), box.y()} * paint.matrix;
    }
    return paint;
  }
  auto color = svg::color(text);
  if (!color) fail("the colour " + shortened(text) + " can't be read");
  return Paint::solid(color.value_or(0), alpha);
}

void ArtReader::readShape(const Element& element, Inside& inside) {
  VectorDrawing::Layer layer{.path = pathOf(element)};
  QRectF box = layer.path.boundingRect();
  layer.fill = paintOf(element, "fill", box);
  layer.line = paintOf(element, "stroke", box);
  layer.lineWidth = number(element, "stroke-width", 1);
  layer.roundCaps = element.inherited.value("stroke-linejoin", u"round") == u"round";
  for (double dash : numbers(element.inherited.value("stroke-dasharray"))) {
    layer.dashes.push_back(dash / std::max(layer.lineWidth, 0.01));
  }
  // As in any SVG, a line without width isn't drawn, and one with wrong dashes is drawn whole.
  if (layer.lineWidth <= 0) layer.line = {};
  const auto& dashes = layer.dashes;
  if (dashes.size() % 2 || std::ranges::any_of(dashes, [](double dash) { return dash < 0; }) ||
      std::ranges::all_of(dashes, [](double dash) { return dash == 0; })) {
    layer.dashes.clear();
  }
  budget_.spend(effortOf(layer));
  if (!liesWithin(box, svg::Largest)) throw ArtError("a shape is too large or too far away");
  // A shape with its own node keeps its path as written, and the node takes the matrix. A plain
  // one gets the matrix worked into path, line and paint, so that shapes from different plain
  // groups can share one drawing.
  if (!isPlain(element)) {
    auto node = nodeFor(element, element.matrix);
    node->drawing = make<VectorDrawing>(std::vector{std::move(layer)});
    node->complete(budget_);
    return add(inside, node);
  }
  double alpha = element.alpha * opacity(element, "opacity");
  const Matrix& m = element.matrix;
  layer.path = QTransform(m.a, m.b, m.c, m.d, m.tx, m.ty).map(layer.path);
  // One width can't follow two scales, so it takes their geometric mean: 2 and 8 give the root of
  // 16, which is 4.
  layer.lineWidth *= std::sqrt(std::abs(m.determinant()));
  for (Paint* paint : {&layer.fill, &layer.line}) {
    paint->alpha *= alpha;
    paint->matrix = m * paint->matrix;
  }
  inside.run.push_back(std::move(layer));
}

/// The lines of the text element that is open. The distance between them is the style's leading.
QString ArtReader::linesOfText(TextStyle& style) {
  QString text;
  // Counts the open elements, beginning with the text itself, and ends when that one closes. Parts
  // within parts are read on the way.
  for (int depth = 1; depth > 0;) {
    XmlScanner::Token token = xml_.next();
    if (token == XmlScanner::Token::Text) text += xml_.text().toString().simplified();
    if (token == XmlScanner::Token::End) --depth;
    if (token == XmlScanner::Token::Start) {
      ++depth;
      // A part with a height of its own is a new line.
      QStringView down = xml_.attribute(u"dy");
      // The first part breaks no line even if it has a y, as no letters stand before it.
      if (!text.isEmpty() && (!down.isNull() || !xml_.attribute(u"y").isNull())) {
        text += '\n';
        double dy = svg::number(down).value_or(0);
        // With size 24, a dy of 30 gives a leading of 6. A text has one leading, so a later dy
        // replaces an earlier one.
        if (dy > 0) style.leading = dy - style.size;
      }
    }
    if (text.size() > MaxLetters) throw ArtError("a text is too long");
  }
  return text;
}

TextStyle ArtReader::lookOf(const Element& element) {
  TextStyle style;
  if (!fromOutside_) style.font = element.inherited.value("font-family").toString();
  style.size = std::clamp(number(element, "font-size", 24), 1.0, 400.0);
  style.color = svg::color(element.inherited.value("fill", u"#000000")).value_or(0);
  style.bold = element.inherited.value("font-weight") == u"bold";
  style.italic = element.inherited.value("font-style") == u"italic";
  style.letterSpacing = std::clamp(number(element, "letter-spacing"), -style.size, 10 * style.size);
  style.leading = number(element, "data-leading");
  return style;
}

void ArtReader::readText(const Element& element, Inside& inside) {
  // Must come before linesOfText, which needs the size and may overwrite the leading.
  TextStyle style = lookOf(element);
  QString text = linesOfText(style);
  style.multiline = text.contains('\n') || element.own.contains("data-multiline");
  style.keepsWords = element.own.value("data-multiline") == u"grows";
  style.width = number(element, "width");
  style.shrink = style.keepsMiddle = style.width > 0 && !style.multiline;
  QStringView anchor = element.inherited.value("text-anchor");
  double x = number(element, "x"), share = 0;
  if (anchor == u"middle") {
    style.align = TextStyle::Align::Center;
    share = 0.5;
  } else if (anchor == u"end") {
    style.align = TextStyle::Align::Right;
    share = 1;
  }
  // An anchored text must stay in place when the code gives it other words, so it needs a width.
  constexpr double Plenty = 800;
  if (share > 0 && style.width <= 0) style.width = Plenty;
  // SVG gives the anchor and the baseline, the node its upper left corner. Centred at 400 with a
  // width of 800, the text begins at 0; with y at 100 and size 24, its top is at 76.
  Matrix place = element.matrix *
                 Matrix::translation(x - style.width * share, number(element, "y") - style.size);
  auto node = nodeFor(element, place);
  node->text = text;
  node->textStyle = style;
  node->complete(budget_);
  add(inside, node);
}

void ArtReader::readImage(const Element& element, Inside& inside) {
  QString link = element.own.value("href").toString();
  if (!link.startsWith("data:image/") || !link.contains(";base64,")) {
    return fail("a picture must be inside the file");
  }
  // The limit is what earlier pictures of the file have left over, so many small ones can't pass
  // it together.
  QImage image = Pixels::decode(QByteArray::fromBase64(link.section(";base64,", 1).toLatin1()),
                                MaxPixels - pixels_);
  if (image.isNull()) return fail("a picture can't be read, or is too large");
  qint64 pixels = qint64(image.width()) * image.height();
  pixels_ += pixels;
  budget_.spend({100 * Effort::Microsecond + 20.0 * pixels, 4.0 * pixels});
  double width = number(element, "width", image.width());
  double height = number(element, "height", image.height());
  // A picture 200 pixels wide that is shown at 100 gets a scale of 0.5. A null image has already
  // been turned away, so there is no dividing by 0.
  Matrix place = element.matrix * Matrix::translation(number(element, "x"), number(element, "y")) *
                 Matrix::scaling(width / image.width(), height / image.height());
  auto node = nodeFor(element, place);
  node->drawing = make<Pixels>(image);
  node->complete(budget_);
  add(inside, node);
}

void ArtReader::readUse(const Element& element, Inside& inside) {
  QString link = element.own.value("href").toString(), id = referredId(link);
  QString file = link.section('#', 0, 0);
  // While the common file itself is read, common_ is null: it refers to its own parts without
  // naming a file.
  if (!file.isEmpty() && (file != commonFile || !common_)) {
    return fail("it refers to " + file + "; only the common parts may be used");
  }
  const ArtFile& source = file.isEmpty() ? file_ : *common_;
  ArtFile::Element used = source.elements.value(id);
  if (!used.node) return fail("there is no " + link + " before this line");
  std::shared_ptr<const ArtNode> content = used.node;
  Matrix place = element.matrix * Matrix::translation(number(element, "x"), number(element, "y"));
  if (!used.size.isEmpty()) {
    QSizeF size(number(element, "width", used.size.width()),
                number(element, "height", used.size.height()));
    if (size != used.size && !used.corners.isNull()) {
      content = content->stretched(used.size, size, used.corners, budget_);
    } else if (size != used.size) {
      place = place *
              Matrix::scaling(size.width() / used.size.width(), size.height() / used.size.height());
    }
  }
  auto node = nodeFor(element, place);
  if (node->className.isEmpty()) node->className = content->className;
  budget_.spendOnCopy(*content);
  node->data.insert(content->data);
  node->timeLine = content->timeLine;
  node->timeLineNumber = content->timeLineNumber;
  Inside own;
  // What was used keeps its own place, as a child, unless it has none.
  bool atOrigin = content->x == 0 && content->y == 0 && content->scaleX == 1 &&
                  content->scaleY == 1 && content->rotation == 0 && !content->drawing &&
                  !content->textStyle && content->filters.empty() && !content->mask;
  if (atOrigin) {
    // The new node steps into the place of the one used and shares its children, which saves a
    // level.
    own.children = content->children;
    node->stretch = content->stretch;
  } else {
    // The child alone keeps the class and the time line, or both would be at work twice. It loses
    // its name, which the new node doesn't take over either.
    auto unnamed = std::make_shared<ArtNode>(*content);
    unnamed->name.clear();
    own.children.push_back(unnamed);
    node->className.clear();
    node->timeLine.clear();
  }
  // The time line has to pass through here, because finish overwrites the node's with that of own.
  own.timeLine = node->timeLine;
  own.timeLineNumber = node->timeLineNumber;
  finish(*node, own);
  add(inside, node);
}

void ArtReader::readGradient(const Element& element) {
  bool linear = element.tag == u"linearGradient";
  // The model lends its stops, spread and matrix; the kind, the units and the two points are set
  // anew below.
  const Paint* model = lookUp(&ArtFile::paints, referredId(element.own.value("href")));
  Paint paint = model ? *model : Paint();
  paint.kind = linear ? Paint::Kind::Linear : Paint::Kind::Radial;
  // Lengths are shares of the shape's box unless the file says otherwise; the colour, which a
  // gradient has no use for, remembers that.
  paint.color = element.own.value("gradientUnits") == u"userSpaceOnUse" ? 0 : 1;
  auto n = [&](std::string_view name, double standard) {
    return numberOrShare(element, name, standard);
  };
  if (linear) {
    paint.from = {n("x1", 0), n("y1", 0)};
    paint.to = {n("x2", 1), n("y2", 0)};
  } else {
    // Here to is the centre and from the focus, which falls back on the centre, hence this order.
    paint.to = {n("cx", 0.5), n("cy", 0.5)};
    paint.from = {n("fx", paint.to.x()), n("fy", paint.to.y())};
    paint.radius = n("r", 0.5);
  }
  if (element.own.contains("gradientTransform")) {
    paint.matrix = transformed({}, element.own.value("gradientTransform"));
  }
  QStringView spread = element.own.value("spreadMethod");
  if (spread == u"repeat") paint.spread = Paint::Spread::Repeat;
  if (spread == u"reflect") paint.spread = Paint::Spread::Reflect;
  std::vector<Paint::Stop> stops;
  while (xml_.nextChild()) {
    Element stop = start({});
    if (stops.size() == MaxStops) throw ArtError("a gradient has too many colours");
    stops.push_back({std::clamp(numberOrShare(stop, "offset", 0), 0.0, 1.0),
                     svg::color(stop.own.value("stop-color", u"#000")).value_or(0),
                     opacity(stop, "stop-opacity")});
    xml_.skipElement();
  }
  // A gradient without stops of its own keeps those of its model.
  if (!stops.empty()) paint.stops = std::move(stops);
  budget_.spend({.bytes = double(sizeof(Paint) + paint.stops.size() * sizeof(Paint::Stop))});
  file_.paints[element.own.value("id").toString()] = std::move(paint);
}

void ArtReader::readFilter(const Element& element) {
  // Two averages over this many pixels look like a bell curve of width 1.
  constexpr double Spread = 2.45;
  std::vector<Filter> filters;
  while (xml_.nextChild()) {
    Element effect = start({});
    if (filters.size() == MaxEffects) throw ArtError("a filter has too many effects");
    double blur = std::clamp(number(effect, "stdDeviation", 2), 0.0, 50.0) * Spread;
    if (effect.tag == u"feDropShadow") {
      // The picture of what casts it grows by that much on every side.
      constexpr double Furthest = 200;
      if (std::hypot(number(effect, "dx"), number(effect, "dy")) > Furthest) {
        throw ArtError("a shadow falls too far");
      }
      filters.push_back(
          Filter::shadow(number(effect, "dx", 2), number(effect, "dy", 2), blur,
                         svg::color(effect.own.value("flood-color", u"#000")).value_or(0),
                         opacity(effect, "flood-opacity")));
      // A strong shadow has a hard edge: that is how texts get an outline.
      filters.back().strength = std::clamp(number(effect, "data-strength", 1), 0., 64.);
    } else if (effect.tag == u"feGaussianBlur") {
      filters.push_back(Filter::blur(blur, blur));
    } else {
      fail("<" + shortened(effect.tag) + "> isn't supported");
    }
    xml_.skipElement();
  }
  file_.filters[element.own.value("id").toString()] = filters;
}

void ArtReader::readStyles(QString sheet) {
  // Handed to the file first: names and values are cut from it as views, so its letters have to
  // last as long as the styles.
  QStringView text = file_.styleSheets.emplace_back(std::move(sheet));
  budget_.spend(Effort{200, 60} * double(text.size()) + Effort{.bytes = 100});
  for (QStringView rule : text.tokenize(u'}', Qt::SkipEmptyParts)) {
    auto [selector, declarations] = cutAt(rule, '{');
    if (!selector.trimmed().startsWith('.')) continue;
    // A rule adds to what was said of its class before, here or in the common parts.
    QStringView name = selector.trimmed().sliced(1);
    const Properties* before = lookUp(&ArtFile::styles, name);
    // A copy, since insert may move what before points to, and the common table must stay as it
    // is.
    Properties style = before ? *before : Properties();
    budget_.spend({.bytes = 2.0 * sizeof(style) + style.size() * sizeof(Properties::Entry)});
    addDeclarations(declarations, style);
    file_.styles.insert(name, style);
  }
}
