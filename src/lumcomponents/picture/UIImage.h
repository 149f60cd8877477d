#pragma once

#include <functional>

#include "lumcomponents/core/LumSprite.h"

class Pixels;

/// The tag "image": a box that shows one picture, made smaller to fit it but never larger, unless
/// it has `stretch="true"`. The tag's text is the box's size, "64" or "316,28"; a third part, or a
/// text that is no size, names a picture. It takes no presses.
class UIImage : public LumSprite {
 public:
  UIImage(Container* parent, LayoutXml xml, const Attributes& attributes);

  /// The picture stands at the box's origin. Null empties the box.
  const Ref<Node>& image() const { return image_; }
  void setImage(const Ref<Node>& picture);
  void setPixels(const Ref<Pixels>& pixels);
  /// A new node of that class, or with null none.
  void setImageClass(const ClassInfo* pictureClass);
  /// By a name that was given to `addPicture`. Any other shows nothing.
  void setImageClassName(const QString& name);
  static bool addPicture(const QString& name, std::function<Ref<Node>()> make);
  /// A new one of those pictures, or null. Skins, icons and headings are named so too.
  static Ref<Node> makePicture(const QString& name);

  /// As the tag's text. The empty text empties the box, and leaves its size.
  void setText(const QString& text);
  /// What names a picture.
  virtual void setValue(const QString& value) { setImageClassName(value); }
  /// A node, pixels, a text as above, or nothing.
  void showValue(const Value& value) override;

  void layout(const Attributes& attributes) override;
  void setAttributesWidth(double width);
  void setAttributesHeight(double height);
  /// The box on the stage; or, in its middle, the largest rectangle of that width for a height
  /// of 1.
  QRectF stageRect(double aspectRatio = -1) const;

 protected:
  void setUp() override;
  /// Something else is to show from now on.
  virtual void onReplaced() {}

  LayoutXml xml_;

 private:
  double borderWidth() const;
  void drawBox(const QStringList& size);
  void fit();

  std::optional<QSizeF> box_;
  QSizeF slot_;
  Ref<Node> image_;
};
