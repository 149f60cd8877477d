/*
 * Keeps one child node scaled to the room it has. A text is split into a size and a name: the size
 * goes to `drawBox`, the name to the virtual `setValue`, and nodes, pixels, classes and names all
 * end in `setImage`. Two sizes limit the picture, `box_` from the text and `slot_` from the
 * layout, and `fit` runs again whenever one of them or the picture changes. Named pictures come
 * from a table of makers that all images share.
 */
#include "lumcomponents/picture/UIImage.h"

#include "lumcomponents/UI.h"
#include "lumcomponents/text/Markup.h"
#include "platform/display/Bitmap.h"
#include "platform/display/Pixels.h"

namespace {

constexpr unsigned BoxColour = 0xEEEEEE;
constexpr double Border = 2, RoundedCorner = 6;

// The table is made on first use, so `addPicture` may run while other files' statics are still
// being initialised, in whatever order.
auto& namedPictures() {
  static QHash<QString, std::function<Ref<Node>()>> pictures;
  return pictures;
}

}  // namespace

UIImage::UIImage(Container* parent, LayoutXml xml, const Attributes& attributes)
    : LumSprite(parent, attributes),
      xml_(std::move(xml)),
      slot_(attributes.widthH(), attributes.heightV()) {}

// The text is read here and not in the constructor, from which the virtual `setValue` would not
// reach a subclass.
void UIImage::setUp() {
  LumSprite::setUp();
  setPosition(attributes_.x, attributes_.y);
  setMouseEnabled(false);
  setMouseChildren(false);
  setClickable(false);
  setText(xml_.text());
}

// Whatever is neither node nor pixels is read as text, so the number 64 becomes "64" and sets the
// box's size, and a null value empties the box.
void UIImage::showValue(const Value& value) {
  Ref<Object> object = value.isObject() ? value.toObject<Object>() : nullptr;
  if (auto node = object.as<Node>()) return setImage(node);
  if (auto pixels = object.as<Pixels>()) return setPixels(pixels);
  setText(Markup::plainText(value));
}

// "64" gives a box of 64 by 64 and leaves the picture in place, "64,32,shop" gives 64 by 32 and
// then shows "shop", and "shop" alone leaves the box as it was.
void UIImage::setText(const QString& text) {
  if (text.isEmpty()) return setImage(nullptr);
  if (!text.front().isDigit() && text.front() != u' ') return setValue(text);
  QStringList parts = text.split(u',');
  drawBox(parts);
  // An address may have commas of its own.
  if (parts.size() > 2) setValue(text.section(u',', 2).trimmed());
}

double UIImage::borderWidth() const {
  return xml_.isOn("border") && !xml_["border"].isEmpty() ? Border : 0;
}

void UIImage::drawBox(const QStringList& size) {
  auto side = [](const QString& text) {
    double number = text.toDouble();
    return number > 0 && number < 1e6 ? number : std::max(LayoutXml::leadingInteger(text), 0);
  };
  box_ = QSizeF(side(size.front()), side(size.value(1, size.front())));
  double border = borderWidth();
  bool hasColour = xml_.has("background");
  Shape& shape = graphics().clear().fill(
      hasColour ? UI::toColourVector(xml_["background"]).front() : BoxColour,
      hasColour || border > 0 ? 1 : 0);
  // The border lies outside the box: 64 by 64 with a border is drawn as 68 by 68, while `box_`
  // stays 64 by 64 for `fit`.
  QSizeF outer = *box_ + QSizeF(2 * border, 2 * border);
  if (xml_.says("border", "rounded")) {
    shape.roundRect(0, 0, outer.width(), outer.height(), RoundedCorner);
  } else {
    shape.rect(0, 0, outer.width(), outer.height());
  }
  fit();
}

// `onReplaced` comes first, so a pending load is dropped even when the new picture is then
// refused. An image without a parent, or a destroyed one, takes no new picture, but null still
// clears it.
void UIImage::setImage(const Ref<Node>& picture) {
  onReplaced();
  if (picture && (!parent() || isDestroyed())) return;
  Ref<Node> before = std::exchange(image_, picture);
  // The old picture may have been moved to another container since, and must then stay there.
  if (before && before->parent() == this) removeChild(before);
  if (!image_) return;
  addChild(image_)->setPosition(borderWidth(), borderWidth());
  fit();
}

void UIImage::setPixels(const Ref<Pixels>& pixels) {
  setImage(pixels ? make<Bitmap>(pixels) : nullptr);
}

void UIImage::setImageClass(const ClassInfo* pictureClass) {
  setImage(pictureClass ? pictureClass->create().as<Node>() : nullptr);
}

void UIImage::setImageClassName(const QString& name) {
  setImage(makePicture(name));
}

Ref<Node> UIImage::makePicture(const QString& name) {
  auto maker = namedPictures().value(name);
  return maker ? maker() : nullptr;
}

bool UIImage::addPicture(const QString& name, std::function<Ref<Node>()> make) {
  namedPictures().insert(name, std::move(make));
  return true;
}

void UIImage::fit() {
  if (!image_ || image_->parent() != this || xml_.says("scale", "false")) return;
  // The size has to be measured unscaled, or each call would build on the scale of the one before.
  image_->setScale(1);
  QSizeF own(image_->width(), image_->height());
  if (own.isEmpty()) return;  // such as a loader that has nothing yet
  double across = (box_ ? std::min(box_->width(), slot_.width()) : slot_.width()) / own.width();
  if (xml_.says("stretch", "true")) {
    double height = box_ ? std::min(box_->height(), slot_.height()) : slot_.height();
    image_->setScale(across, height / own.height());
  } else {
    image_->setScale(std::min({across, box_ ? box_->height() / own.height() : 1, 1.0}));
  }
}

void UIImage::layout(const Attributes& attributes) {
  LumSprite::layout(attributes);
  slot_ = {attributes.widthH(), attributes.heightV()};
  fit();
}

// This holds until the next `layout`, which sets both sides of the slot again.
void UIImage::setAttributesWidth(double width) {
  slot_.setWidth(width);
  fit();
}

void UIImage::setAttributesHeight(double height) {
  slot_.setHeight(height);
  fit();
}

// The ratio is applied after mapping to the stage. For a box of 100 by 100 there, a ratio of 2
// gives 100 by 50, starting 25 below the top.
QRectF UIImage::stageRect(double aspectRatio) const {
  QRectF box = stageMatrix().map(QRectF(QPointF(), box_.value_or(slot_)));
  if (aspectRatio <= 0) return box;
  QRectF inner(QPointF(), QSizeF(aspectRatio, 1).scaled(box.size(), Qt::KeepAspectRatio));
  inner.moveCenter(box.center());
  return inner;
}
