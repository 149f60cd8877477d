#pragma once

#include "lumcomponents/container/UIForm.h"

class UIBackButton;

/// A form on a round panel over the tree; `UI::createPopUp` makes it. Its slot is the room for the
/// content, and the panel reaches `curve` beyond that. It never closes by itself:
///
///     auto window = UI::createPopUp(R"(<vertical rightButton="OK"> … </vertical>)", 500, 200);
///     window->rightButton()->sigPointerUp().add(this, [=] { UI::removePopUp(window); });
///
/// Its `background` is the panel's colour, that of its lower end, of the lines and of the shadow.
/// The classic look shines, unless it has `alt="true"`.
class UIWindow : public UIForm {
 public:
  static constexpr double CURVE = 32;

  UIWindow(Container* parent, LayoutXml xml, const Attributes& attributes, double curve = -1,
           bool centre = true);
  ~UIWindow() override;

  double curve() const { return curve_; }
  bool centred() const { return centred_; }

  /// Null until it has been given a text. Without one it is hidden.
  const Ref<UIBackButton>& leftButton() const { return leftButton_; }
  const Ref<UIBackButton>& rightButton() const { return rightButton_; }
  QString leftButtonText() const;
  QString rightButtonText() const;
  void setLeftButtonText(const QString& text) { setButtonText(leftButton_, -curve_, text); }
  void setRightButtonText(const QString& text) {
    setButtonText(rightButton_, attributes_.width / 2, text);
  }

  /// The buttons stay where they are.
  void resize(double width, double height);
  void drawBackground(const Colours& colours = {}) override;
  void destructor() override;

 protected:
  void setUp() override;

 private:
  void setButtonText(Ref<UIBackButton>& button, double x, const QString& text);
  void drawShine(Shape& shape, unsigned colour) const;
  void drawButtonLines(Shape& shape, unsigned colour) const;

  double curve_;
  bool centred_;
  Ref<Shape> clip_;  // the shine needs it
  Ref<UIBackButton> leftButton_, rightButton_;
};
