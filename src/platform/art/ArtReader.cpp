#include "platform/art/ArtReader.h"

#include <algorithm>

#include "platform/art/Art.h"
#include "platform/art/SvgValues.h"
#include "platform/display/Pixels.h"

namespace {

const QString commonFile = "common.svg";

/// What an element hands down to those inside it.
bool isInherited(const QString& name) {
  static const QSet<QString> all{
      "fill",         "fill-opacity",   "fill-rule",       "stroke",           "stroke-opacity",
      "stroke-width", "stroke-linecap", "stroke-linejoin", "stroke-dasharray", "font-size",
      "font-family",  "font-weight",    "font-style",      "text-anchor",      "letter-spacing"};
  return all.contains(name);
}

QString withoutUnit(QString text) {
  if (text.endsWith("px")) text.chop(2);
  return text;
}

}  // namespace

void ArtReader::fail(const QString& message) {
  if (error_.isEmpty()) {
    error_ = QStringLiteral("line %1: %2").arg(xml_.lineNumber()).arg(message);
  }
}

ArtFile ArtReader::read(const QByteArray& bytes, const QString& name) {
  fromOutside_ = name.isEmpty();
  mayShare_ = name != commonFile;
  if (mayShare_) {
    const ArtFile& common = Art::file(commonFile);
    file_.styles = common.styles;
    file_.filters = common.filters;
    file_.paints = common.paints;
  }
  try {
    checkBytes(bytes);
    xml_.addData(bytes);
    xml_.setEntityExpansionLimit(0);
    xml_.setNamespaceProcessing(false);
    readRoot();
    // What the package holds has been through this in the tests.
    if (fromOutside_ && error_.isEmpty()) {
      checkClasses(*file_.root);
      budget_.spendOnShowing(*file_.root);
    }
  } catch (const ArtError& error) {
    // A time line knows the line better.
    QString message = error.what();
    if (error_.isEmpty() && message.startsWith("line ")) error_ = message;
    fail(message);
  }
  return std::move(file_);
}

/// Turns away what the XML reader itself would take too long for, before it gives back anything.
void ArtReader::checkBytes(const QByteArray& bytes) {
  if (bytes.size() > MaxBytes) throw ArtError("it is too large");
  budget_.spend(Effort{25, 8} * double(bytes.size()));
  if (bytes.contains('\0')) throw ArtError("it isn't an SVG picture");
  if (bytes.contains("<!ENTITY") || bytes.contains("<!ATTLIST")) {
    throw ArtError("it has a document type of its own");
  }
  int values = 0;
  char last = 0;
  for (char c : bytes) {
    if (c == '<') {
      values = 0;
      budget_.spend({200, 60});
    } else if (last == '=' && (c == '"' || c == '\'')) {
      if (++values > MaxAttributes) throw ArtError("an element has too many attributes");
      budget_.spend({.time = 200.0 + 10 * values});
    }
    if (static_cast<unsigned char>(c) > ' ') last = c;
  }
}

void ArtReader::readRoot() {
  if (!xml_.readNextStartElement() || xml_.name() != u"svg") fail("it isn't an SVG picture");
  Element root = start({});
  Inside inside;
  auto node = std::make_shared<ArtNode>();
  node->className = root.own.value("class");
  if (!Art::classes().contains(node->className)) node->className.clear();
  root.isClip = Art::classes().value(node->className).groupsAreFrames;
  readChildren(root, inside);
  if (xml_.hasError()) fail(xml_.errorString());
  finish(*node, inside);
  file_.root = node;
}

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

void ArtReader::addDeclarations(const QString& text, Properties& into) {
  budget_.spend(Effort{200, 40} * double(text.size()));
  for (const QString& part : text.split(';', Qt::SkipEmptyParts)) {
    into.set(part.section(':', 0, 0).trimmed(), part.section(':', 1).trimmed());
  }
}

ArtReader::Element ArtReader::start(const Element& parent) {
  Element element;
  element.tag = xml_.name().toString();
  element.inherited = parent.inherited;
  element.matrix = parent.matrix;
  element.alpha = parent.alpha;
  element.inClip = parent.isClip;
  QXmlStreamAttributes attributes = xml_.attributes();
  // A style may be used by any number of elements, so it is paid for each time.
  QString classes = attributes.value("class").toString();
  budget_.spend({4 * Effort::Microsecond + 100.0 * classes.size(), 30.0 * classes.size()});
  for (const QString& name : classes.split(' ', Qt::SkipEmptyParts)) {
    const Properties style = file_.styles.value(name);
    budget_.spend(Effort{300, 100} * double(style.size()));
    for (const auto& [key, value] : style) element.own.set(key, value);
  }
  for (const QXmlStreamAttribute& attribute : attributes) {
    // Links are written with or without the prefix of older files.
    QStringView name = attribute.qualifiedName();
    element.own.set(name.mid(name.indexOf(':') + 1).toString(), attribute.value().toString());
  }
  addDeclarations(element.own.take("style"), element.own);
  for (const auto& [key, value] : element.own) {
    bool isPicture = element.tag == "image" && key == "href";
    double length = key.size() + value.size();
    budget_.spend((isPicture ? Effort{10, 4} : Effort{80, 16}) * length);
    if (!isInherited(key)) continue;
    constexpr int Longest = 200;  // all that is inside reads it anew
    if (value.size() > Longest) throw ArtError(key + " is too long");
    element.inherited.set(key, value);
  }
  if (element.own.contains("transform")) {
    element.matrix = transformed(element.matrix, element.own.value("transform"));
  }
  return element;
}

Matrix ArtReader::transformed(const Matrix& outer, const QString& text) {
  auto own = svg::transform(text);
  if (own && (outer * *own).isWithin(svg::Largest, svg::Largest)) return outer * *own;
  throw ArtError("the transform " + text.left(80) + " can't be read");
}

void ArtReader::readChildren(const Element& parent, Inside& inside) {
  if (++depth_ > MaxDepth) fail("it is nested too deeply");
  while (error_.isEmpty() && !xml_.atEnd()) {
    xml_.readNext();
    if (xml_.isDTD()) fail("it has a document type of its own");
    if (xml_.isEndElement()) break;
    if (!xml_.isStartElement()) continue;
    if (++elements_ > MaxElements) fail("it has too many elements");
    readElement(start(parent), inside);
  }
  --depth_;
}

void ArtReader::readElement(const Element& element, Inside& inside) {
  const QString& tag = element.tag;
  static const QSet<QString> shapes{"path", "rect",     "circle", "ellipse",
                                    "line", "polyline", "polygon"};
  if (shapes.contains(tag)) {
    readShape(element, inside);
    xml_.skipCurrentElement();
  } else if (tag == "g") {
    readGroup(element, inside);
  } else if (tag == "text") {
    readText(element, inside);
  } else if (tag == "use") {
    readUse(element, inside);
    xml_.skipCurrentElement();
  } else if (tag == "image") {
    readImage(element, inside);
    xml_.skipCurrentElement();
  } else if (tag == "defs" || tag == "symbol" || tag == "clipPath") {
    // Not shown here; others refer to it.
    Element clean = element;
    clean.isClip = Art::classes().value(element.own.value("class")).groupsAreFrames;
    clean.matrix = {};
    clean.alpha = 1;
    Inside hidden;
    if (tag == "defs") return readChildren(clean, hidden);
    auto node = std::make_shared<ArtNode>();
    node->className = element.own.value("class");
    if (!Art::classes().contains(node->className)) node->className.clear();
    readChildren(clean, hidden);
    finish(*node, hidden);
    ArtFile::Element symbol{node, {}, {}};
    std::vector<double> box = numbers(element.own.value("viewBox"));
    if (box.size() == 4) symbol.size = {box[2], box[3]};
    std::vector<double> c = numbers(element.own.value("data-corners"));
    if (c.size() == 1) symbol.corners = {c[0], c[0], c[0], c[0]};
    if (c.size() == 4) symbol.corners = {c[0], c[1], c[2], c[3]};
    if (!symbol.corners.isNull() && !symbol.size.isEmpty()) {
      node->stretch = {std::make_shared<ArtNode>(*node), symbol.size, symbol.size, symbol.corners};
    }
    file_.elements[element.own.value("id")] = symbol;
  } else if (tag == "linearGradient" || tag == "radialGradient") {
    readGradient(element);
  } else if (tag == "filter") {
    readFilter(element);
  } else if (tag == "style") {
    readStyles(xml_.readElementText());
  } else if (tag == "metadata") {
    inside.timeLineNumber = static_cast<int>(xml_.lineNumber());
    inside.timeLine = xml_.readElementText(QXmlStreamReader::IncludeChildElements);
    if (inside.timeLine.trimmed().isEmpty()) inside.timeLine.clear();
  } else if (tag == "title" || tag == "desc") {
    xml_.skipCurrentElement();
  } else {
    fail("<" + tag + "> isn't supported");
  }
}

bool ArtReader::isPlain(const Element& element) const {
  const Properties& own = element.own;
  if (element.inClip && element.tag == "g") return false;  // a frame of its own
  if (own.contains("id") || own.contains("filter") || own.contains("clip-path")) return false;
  if (own.value("display") == "none" || own.value("visibility") == "hidden") return false;
  if (!own.value("class").isEmpty() && !file_.styles.contains(own.value("class"))) return false;
  for (const auto& [key, value] : own) {
    if (key.startsWith("data-")) return false;
  }
  return true;
}

std::shared_ptr<ArtNode> ArtReader::nodeFor(const Element& element, const Matrix& matrix) {
  if (!matrix.isWithin(svg::Largest, svg::Largest)) throw ArtError("a part is too far away");
  auto node = std::make_shared<ArtNode>();
  node->name = element.own.value("id");
  node->className = element.own.value("class");
  if (!Art::classes().contains(node->className)) {
    // Other class names are those of text styles.
    if (element.tag != "text" && !node->className.isEmpty() &&
        !file_.styles.contains(node->className)) {
      fail("there is no class " + node->className);
    }
    node->className.clear();
  }
  node->x = matrix.tx;
  node->y = matrix.ty;
  node->scaleX = std::hypot(matrix.a, matrix.b);
  node->rotation = std::atan2(matrix.b, matrix.a) * 180 / M_PI;
  node->scaleY = node->scaleX > 0 ? matrix.determinant() / node->scaleX : 1;
  if (std::abs(matrix.a * matrix.c + matrix.b * matrix.d) > 1e-6) fail("a named part is skewed");
  node->alpha = element.alpha * opacity(element, "opacity");
  node->visible =
      element.own.value("display") != "none" && element.own.value("visibility") != "hidden";
  if (element.own.contains("filter")) {
    QString id = reference(element.own.value("filter"));
    if (!file_.filters.contains(id)) fail("there is no filter " + id);
    node->filters = file_.filters.value(id);
  }
  if (element.own.contains("clip-path")) {
    QString id = reference(element.own.value("clip-path"));
    node->mask = file_.elements.value(id).node;
    if (!node->mask) fail("there is no clip path " + id);
  }
  for (const auto& [key, value] : element.own) {
    if (key.startsWith("data-")) node->data[key.mid(5)] = value;
  }
  budget_.spendOnCopy(*node);
  return node;
}

void ArtReader::flush(Inside& inside) {
  if (inside.run.empty()) return;
  auto node = std::make_shared<ArtNode>();
  node->drawing = make<VectorDrawing>(std::exchange(inside.run, {}));
  inside.children.push_back(node);
}

void ArtReader::add(Inside& inside, std::shared_ptr<ArtNode> node) {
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

void ArtReader::readGroup(const Element& element, Inside& inside) {
  if (isPlain(element)) {
    Element through = element;
    through.alpha *= opacity(element, "opacity");
    return readChildren(through, inside);
  }
  auto node = nodeFor(element, element.matrix);
  Element inner = element;
  inner.matrix = {};
  inner.alpha = 1;
  inner.isClip = Art::classes().value(node->className).groupsAreFrames;
  Inside own;
  readChildren(inner, own);
  finish(*node, own);
  add(inside, node);
}

double ArtReader::number(const Element& element, const char* name, double standard) {
  const QString* found = element.own.find(name);
  if (!found) found = element.inherited.find(name);
  if (!found || found->isEmpty()) return standard;
  const QString& text = *found;
  budget_.spend({.time = 20.0 * text.size()});
  auto value = svg::number(withoutUnit(text));
  if (!value) throw ArtError(QString(name) + " can't be " + text.left(80));
  return *value;
}

double ArtReader::opacity(const Element& element, const char* name) {
  return std::clamp(number(element, name, 1), 0.0, 1.0);
}

double ArtReader::numberOrShare(const Element& element, const char* name, double standard) {
  QString text = element.own.value(name);
  if (!text.endsWith('%')) return number(element, name, standard);
  auto value = svg::number(text.chopped(1));
  if (!value) throw ArtError(QString(name) + " can't be " + text.left(80));
  return *value / 100;
}

std::vector<double> ArtReader::numbers(const QString& text) {
  budget_.spend({.time = 50.0 * text.size()});
  auto all = svg::numbers(text);
  if (!all) throw ArtError("the numbers " + text.left(80) + " can't be read");
  return *all;
}

QString ArtReader::reference(const QString& text) {
  QString id = text.section('#', 1);
  return id.endsWith(')') ? id.chopped(1) : id;
}

QPainterPath ArtReader::pathOf(const Element& element) {
  QPainterPath path;
  const QString& tag = element.tag;
  auto n = [&](const char* name, double standard = 0) { return number(element, name, standard); };
  if (tag == "path") {
    auto read = svg::path(element.own.value("d"));
    if (!read) fail("a path can't be read");
    path = read.value_or(QPainterPath());
  } else if (tag == "rect") {
    double rx = n("rx", n("ry")), ry = n("ry", rx), width = n("width"), height = n("height");
    rx = std::min(rx, width / 2);
    ry = std::min(ry, height / 2);
    if (rx > 0 && ry > 0) {
      path.addRoundedRect(n("x"), n("y"), width, height, rx, ry);
    } else {
      path.addRect(n("x"), n("y"), width, height);
    }
  } else if (tag == "circle") {
    path.addEllipse(QPointF(n("cx"), n("cy")), n("r"), n("r"));
  } else if (tag == "ellipse") {
    path.addEllipse(QPointF(n("cx"), n("cy")), n("rx"), n("ry"));
  } else if (tag == "line") {
    path.moveTo(n("x1"), n("y1"));
    path.lineTo(n("x2"), n("y2"));
  } else {
    std::vector<double> points = numbers(element.own.value("points"));
    for (size_t i = 0; i + 1 < points.size(); i += 2) {
      i == 0 ? path.moveTo(points[0], points[1]) : path.lineTo(points[i], points[i + 1]);
    }
    if (tag == "polygon") path.closeSubpath();
  }
  // SVG's standard is the other way round than ours.
  path.setFillRule(element.inherited.value("fill-rule") == "evenodd" ? Qt::OddEvenFill
                                                                     : Qt::WindingFill);
  return path;
}

Paint ArtReader::paintOf(const Element& element, const char* which, const QRectF& box) {
  bool isFill = QLatin1String(which) == QLatin1String("fill");
  QString text = element.inherited.value(which, isFill ? "#000000" : "none").trimmed();
  double alpha = opacity(element, isFill ? "fill-opacity" : "stroke-opacity");
  if (text == "none" || text == "transparent") return {};
  if (text.startsWith("url(")) {
    QString id = reference(text);
    if (!file_.paints.contains(id)) fail("there is no gradient " + id);
    Paint paint = file_.paints.value(id);
    paint.alpha = alpha;
    if (paint.color == 1) {  // measured by the shape's own box
      paint.matrix = Matrix{box.width(), 0, 0, box.height(), box.x(), box.y()} * paint.matrix;
    }
    return paint;
  }
  auto color = svg::color(text);
  if (!color) fail("the colour " + text + " can't be read");
  return Paint::solid(color.value_or(0), alpha);
}

void ArtReader::readShape(const Element& element, Inside& inside) {
  VectorDrawing::Layer layer{.path = pathOf(element)};
  QRectF box = layer.path.boundingRect();
  layer.fill = paintOf(element, "fill", box);
  layer.line = paintOf(element, "stroke", box);
  layer.lineWidth = number(element, "stroke-width", 1);
  layer.roundCaps = element.inherited.value("stroke-linejoin", "round") == "round";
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
  if (!isPlain(element)) {
    auto node = nodeFor(element, element.matrix);
    node->drawing = make<VectorDrawing>(std::vector{layer});
    node->complete(budget_);
    return add(inside, node);
  }
  double alpha = element.alpha * opacity(element, "opacity");
  const Matrix& m = element.matrix;
  QPainterPath moved = QTransform(m.a, m.b, m.c, m.d, m.tx, m.ty).map(layer.path);
  layer.path = moved;
  layer.lineWidth *= std::sqrt(std::abs(m.determinant()));
  for (Paint* paint : {&layer.fill, &layer.line}) {
    paint->alpha *= alpha;
    paint->matrix = m * paint->matrix;
  }
  inside.run.push_back(std::move(layer));
}

void ArtReader::readText(const Element& element, Inside& inside) {
  QString text;
  double leading = number(element, "data-leading");
  double size = std::clamp(number(element, "font-size", 24), 1.0, 400.0);
  while (!xml_.atEnd()) {
    xml_.readNext();
    if (xml_.isEndElement() && xml_.name() == u"text") break;
    if (xml_.isStartElement()) {
      // A part with a height of its own is a new line.
      QXmlStreamAttributes attributes = xml_.attributes();
      if (!text.isEmpty() && (attributes.hasAttribute("dy") || attributes.hasAttribute("y"))) {
        text += '\n';
        double dy = svg::number(attributes.value("dy")).value_or(0);
        if (dy > 0) leading = dy - size;
      }
    }
    if (xml_.isCharacters()) text += xml_.text().toString().simplified();
    if (text.size() > MaxLetters) throw ArtError("a text is too long");
  }
  TextStyle style;
  if (!fromOutside_) style.font = element.inherited.value("font-family");
  style.size = size;
  style.color = svg::color(element.inherited.value("fill", "#000000")).value_or(0);
  style.bold = element.inherited.value("font-weight") == "bold";
  style.italic = element.inherited.value("font-style") == "italic";
  style.letterSpacing = std::clamp(number(element, "letter-spacing"), -size, 10 * size);
  style.leading = leading;
  style.multiline = text.contains('\n') || element.own.contains("data-multiline");
  style.width = number(element, "width");
  style.shrink = style.width > 0 && !style.multiline;
  QString anchor = element.inherited.value("text-anchor");
  double x = number(element, "x"), share = 0;
  if (anchor == "middle") {
    style.align = TextStyle::Align::Center;
    share = 0.5;
  } else if (anchor == "end") {
    style.align = TextStyle::Align::Right;
    share = 1;
  }
  // An anchored text must stay in place when the code gives it other words, so it needs a width.
  constexpr double Plenty = 800;
  if (share > 0 && style.width <= 0) style.width = Plenty;
  Matrix place = element.matrix *
                 Matrix::translation(x - style.width * share, number(element, "y") - style.size);
  auto node = nodeFor(element, place);
  node->text = text;
  node->textStyle = style;
  node->complete(budget_);
  add(inside, node);
}

void ArtReader::readImage(const Element& element, Inside& inside) {
  QString link = element.own.value("href");
  if (!link.startsWith("data:image/") || !link.contains(";base64,")) {
    return fail("a picture must be inside the file");
  }
  QImage image = Pixels::decode(QByteArray::fromBase64(link.section(";base64,", 1).toLatin1()),
                                MaxPixels - pixels_);
  if (image.isNull()) return fail("a picture can't be read, or is too large");
  qint64 pixels = qint64(image.width()) * image.height();
  pixels_ += pixels;
  budget_.spend({100 * Effort::Microsecond + 20.0 * pixels, 4.0 * pixels});
  double width = number(element, "width", image.width());
  double height = number(element, "height", image.height());
  Matrix place = element.matrix * Matrix::translation(number(element, "x"), number(element, "y")) *
                 Matrix::scaling(width / image.width(), height / image.height());
  auto node = nodeFor(element, place);
  node->drawing = make<Pixels>(image);
  node->complete(budget_);
  add(inside, node);
}

void ArtReader::readUse(const Element& element, Inside& inside) {
  QString link = element.own.value("href"), id = reference(link);
  QString file = link.section('#', 0, 0);
  if (!file.isEmpty() && (file != commonFile || !mayShare_)) {
    return fail("it refers to " + file + "; only the common parts may be used");
  }
  const ArtFile& source = file.isEmpty() ? file_ : Art::file(commonFile);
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
    own.children = content->children;
    node->stretch = content->stretch;
  } else {
    auto unnamed = std::make_shared<ArtNode>(*content);
    unnamed->name.clear();
    own.children.push_back(unnamed);
    node->className.clear();
    node->timeLine.clear();
  }
  own.timeLine = node->timeLine;
  own.timeLineNumber = node->timeLineNumber;
  finish(*node, own);
  add(inside, node);
}

void ArtReader::readGradient(const Element& element) {
  bool linear = element.tag == "linearGradient";
  Paint paint = file_.paints.value(reference(element.own.value("href")));
  paint.kind = linear ? Paint::Kind::Linear : Paint::Kind::Radial;
  // Lengths are shares of the shape's box unless the file says otherwise; the colour, which a
  // gradient has no use for, remembers that.
  paint.color = element.own.value("gradientUnits") == "userSpaceOnUse" ? 0 : 1;
  auto n = [&](const char* name, double standard) {
    return numberOrShare(element, name, standard);
  };
  if (linear) {
    paint.from = {n("x1", 0), n("y1", 0)};
    paint.to = {n("x2", 1), n("y2", 0)};
  } else {
    paint.to = {n("cx", 0.5), n("cy", 0.5)};
    paint.from = {n("fx", paint.to.x()), n("fy", paint.to.y())};
    paint.radius = n("r", 0.5);
  }
  if (element.own.contains("gradientTransform")) {
    paint.matrix = transformed({}, element.own.value("gradientTransform"));
  }
  QString spread = element.own.value("spreadMethod");
  if (spread == "repeat") paint.spread = Paint::Spread::Repeat;
  if (spread == "reflect") paint.spread = Paint::Spread::Reflect;
  std::vector<Paint::Stop> stops;
  while (xml_.readNextStartElement()) {
    Element stop = start({});
    if (stops.size() == MaxStops) throw ArtError("a gradient has too many colours");
    stops.push_back({std::clamp(numberOrShare(stop, "offset", 0), 0.0, 1.0),
                     svg::color(stop.own.value("stop-color", "#000")).value_or(0),
                     opacity(stop, "stop-opacity")});
    xml_.skipCurrentElement();
  }
  if (!stops.empty()) paint.stops = stops;
  budget_.spend({.bytes = double(sizeof(Paint) + paint.stops.size() * sizeof(Paint::Stop))});
  file_.paints[element.own.value("id")] = paint;
}

void ArtReader::readFilter(const Element& element) {
  // Two averages over this many pixels look like a bell curve of width 1.
  constexpr double Spread = 2.45;
  std::vector<Filter> filters;
  while (xml_.readNextStartElement()) {
    Element effect = start({});
    if (filters.size() == MaxEffects) throw ArtError("a filter has too many effects");
    double blur = std::clamp(number(effect, "stdDeviation", 2), 0.0, 50.0) * Spread;
    if (effect.tag == "feDropShadow") {
      // The picture of what casts it grows by that much on every side.
      constexpr double Furthest = 200;
      if (std::hypot(number(effect, "dx"), number(effect, "dy")) > Furthest) {
        throw ArtError("a shadow falls too far");
      }
      filters.push_back(
          Filter::shadow(number(effect, "dx", 2), number(effect, "dy", 2), blur,
                         svg::color(effect.own.value("flood-color", "#000")).value_or(0),
                         opacity(effect, "flood-opacity")));
      // A strong shadow has a hard edge: that is how texts get an outline.
      filters.back().strength = std::clamp(number(effect, "data-strength", 1), 0., 64.);
    } else if (effect.tag == "feGaussianBlur") {
      filters.push_back(Filter::blur(blur, blur));
    } else {
      fail("<" + effect.tag + "> isn't supported");
    }
    xml_.skipCurrentElement();
  }
  file_.filters[element.own.value("id")] = filters;
}

void ArtReader::readStyles(const QString& text) {
  budget_.spend(Effort{200, 60} * double(text.size()));
  for (const QString& rule : text.split('}', Qt::SkipEmptyParts)) {
    QString name = rule.section('{', 0, 0).trimmed();
    if (name.startsWith('.')) addDeclarations(rule.section('{', 1), file_.styles[name.mid(1)]);
  }
}
