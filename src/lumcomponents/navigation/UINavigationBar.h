#pragma once

#include "lumcomponents/navigation/UIBackButton.h"
#include "lumcomponents/widget/UIButton.h"

/// The title bar of a `UINavigation`. All of its buttons are hidden but those that the navigation's
/// element gives a text: `leftButton`, `rightButton`, or in place of that `rightArrow`. `leftArrow`
/// is the back button's text, and `leftLink` takes its chevron away.
class UINavigationBar : public Container {
 public:
  static constexpr double HEIGHT = 46;

  UINavigationBar(Container* parent, LayoutXml xml, const Attributes& attributes);

  /// The title.
  const QString& text() const { return label_->text(); }
  void setText(const QString& text);

  const Ref<UIButton>& leftButton() const { return leftButton_; }
  const Ref<UIButton>& rightButton() const { return rightButton_; }
  const Ref<UIBackButton>& backButton() const { return backButton_; }
  const Ref<UIBackButton>& rightArrow() const { return rightArrow_; }
  /// For the button and the arrow on that side.
  void setLeftButtonText(const QString& text);
  void setRightButtonText(const QString& text);

  /// Shows the item in the bar's middle, in place of the one before.
  const Ref<Container>& centrePanel() const { return centrePanel_; }
  void setCentrePanel(const Ref<Node>& item);

  /// The buttons keep theirs.
  unsigned colour() const { return colour_; }
  void setColour(unsigned colour);
  void setFixwidth(double width);
  double height() const override { return HEIGHT; }
  void destructor() { dropCallbacks(); }

 protected:
  void setUp() override;

 private:
  void makeTitle();
  void makeButtons();
  void drawBar();

  Container* firstParent_;
  LayoutXml xml_;
  double width_;
  bool style7_;
  unsigned colour_;
  Ref<Shape> shape_;
  Ref<UILabel> label_, shadowLabel_;
  Ref<UIButton> leftButton_, rightButton_;
  Ref<UIBackButton> backButton_, rightArrow_;
  Ref<Container> centrePanel_;
};
