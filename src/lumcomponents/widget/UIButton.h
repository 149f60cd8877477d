#pragma once

#include "lumcomponents/core/LumSprite.h"
#include "lumcomponents/text/UILabel.h"

/// The toolkit's push button: a round plate with a caption, or a picture stretched to its size. A
/// label always counts as 200 wide, so no button is narrower than 220.
///
/// A list of colours takes the place of the shaded faces: the plate, the inner face, the inner face
/// while it is pressed, and the size of the corners. Of five or more only the corners count.
class UIButton : public LumSprite {
 public:
  static constexpr auto CLICKED = "buttonClicked";

  UIButton(Container* parent, double x, double y, QString text,
           unsigned colour = Attributes::COLOUR, Colours colours = {}, bool tiny = false,
           bool style7 = false);

  /// A press has ended on it without turning into a scroll.
  Signal<NamedEvent&>& sigClicked() { return sigEvent(CLICKED); }
  /// A click first turns the nearest pages around it that have a page of that id.
  void setGoTo(const QString& goTo, const QString& transition = {});

  /// It may carry markup.
  virtual void setText(const QString& text);
  void showValue(const Value& value) override;
  const Ref<UILabel>& label() const { return label_; }
  const Ref<UILabel>& shadowLabel() const { return shadowLabel_; }

  /// 0 lets the caption decide.
  virtual void setFixwidth(double width);
  void setSkinHeight(double height);
  void setColour(unsigned colour);
  double curve() const { return curve_; }
  void setCurve(double curve);
  /// A tiny button has a thinner rim, and its skin keeps its own width.
  void setAlt(bool tiny);
  /// One of the pictures of `UIImage::addPicture`. Any other name changes nothing.
  void setSkin(const QString& name);
  void setSkinPicture(const Ref<Node>& picture);

  double width() const override { return size_.width(); }
  double height() const override { return size_.height(); }
  void touchCancel() override { endPress(); }

 protected:
  static constexpr double CURVE = 16, SIZE_X = 10, SIZE_Y = 7;

  void setUp() override;
  /// Runs before the labels are made.
  virtual void init();
  virtual void drawButton(bool pressed = false);
  /// What the face is higher than its caption.
  virtual double sizeY() const { return 2 * SIZE_Y; }
  /// The press was let go of on the button itself.
  virtual void onClick();

  TextFormat format_;
  Ref<UILabel> label_, shadowLabel_;
  unsigned colour_;
  double fixwidth_ = 0;
  double border_;
  bool alt_, style7_;

 private:
  void mouseDown();
  void mouseUp(PointerEvent& event);
  void endPress();
  void changePage();
  unsigned shadowColour() const;
  void drawFaces(bool pressed);
  void drawSkin(bool pressed);

  QString firstText_;
  Colours colours_;
  double gap_ = SIZE_X, curve_ = CURVE, skinHeight_ = -1;
  QSizeF size_;
  bool enabled_ = false;  // a press that began here is under way
  Ref<Container> skin_;   // holds the picture, and does the stretching
  QString goTo_, transition_;
};
