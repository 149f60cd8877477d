#pragma once

#include "lumcomponents/widget/UIButton.h"

/// One tab of `UITabPages`: a square button with an icon over a small caption. While it is selected
/// it looks pressed, and its icon is tinted. A click selects it, and unselects the tabs beside it.
class UITabButton : public UIButton {
 public:
  static constexpr auto CLEAR = "clear";  // on the bar: all of its tabs are unselected
  static constexpr double TAB_HEIGHT = 26;

  UITabButton(Container* parent, double x, double y, QString text, unsigned colour,
              bool tiny = false, bool style7 = false);

  bool state() const { return state_; }
  void setState(bool selected);
  /// As it is, and without a shadow.
  void setText(const QString& text) override;
  /// By a name of `UIImage::addPicture`. Any other, or null, takes the icon away.
  void setImage(const QString& name);
  void setIcon(const Ref<Node>& picture);
  /// Centres the icon above the caption, on whole pixels and that much lower.
  void pixelSnapImage(double offset);
  void setFixwidth(double width) override;

 protected:
  void setUp() override;
  void init() override;
  void drawButton(bool pressed = false) override;
  double sizeY() const override { return alt_ ? UIButton::sizeY() : TAB_HEIGHT; }
  void onClick() override;

 private:
  bool state_ = false, snaps_ = false;
  Ref<Container> icon_;
};
