#pragma once

#include "lumcomponents/text/UILabel.h"

class Shape;

/// The back button and the forward arrow of a navigation bar, and the buttons of a pop-up. In the
/// classic look it is a pointed body, and in the flat one a blue text beside a chevron. It sends
/// nothing: listen to its `sigPointerUp`.
class UIBackButton : public Container {
 public:
  static inline double ADJUSTMENT = 0;  // slants the blunt end of bodies that point back
  struct Look {
    bool forward = false;
    bool classic = true;
    bool arrow = true;  // the flat look's chevron
  };

  /// The colour is the classic look's; the flat one begins blue.
  UIBackButton(Container* parent, double x, double y, QString text, unsigned colour, Look look);
  ~UIBackButton() override;

  const QString& text() const { return label_->text(); }
  /// In the classic look it may carry markup.
  void setText(const QString& text);
  void setTextFormat(const TextFormat& format) { label_->setTextFormat(format); }
  void setColour(unsigned colour);
  void setArrow(bool arrow);
  /// Of what takes the press.
  void setFixwidth(double width);

  double width() const override;
  double height() const override;
  void destructor() { dropCallbacks(); }

 protected:
  void setUp() override;

 private:
  void mouseDown();
  void mouseUp();
  void drawButton(bool pressed = false);
  void drawBody(unsigned colour);
  void drawFlat(unsigned colour);
  void traceArrow(double x, double y, double width, double height);

  Container* firstParent_;
  QString firstText_;
  unsigned colour_;
  Look look_;
  double fixwidth_ = -1;
  Ref<Shape> shape_;
  Ref<UILabel> label_;
};
