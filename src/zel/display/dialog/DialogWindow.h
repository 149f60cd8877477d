#pragma once

#include "zel/display/dialog/Window.h"

class Text;

/// A message with one or two buttons below it, as high as it needs. Long messages get smaller, and
/// what still doesn't fit is cut: the buttons always stay on the screen.
class DialogWindow : public Window {
 public:
  struct Button {
    QString label;
    QString art;
  };
  static constexpr double WIDTH = 560;

  static Ref<DialogWindow> build(const QString& title, const QString& message,
                                 const QString& windowArt, const std::vector<Button>& buttons);

  /// The index of the button that closed it; -1 when it was closed by other means.
  int choice() const { return choice_; }
  double dialogHeight() const { return height_; }

  DialogWindow(double height, const QString& title, const QString& art, Ref<Text> message,
               std::vector<Button> buttons);

 protected:
  void setUp() override;

 private:
  double height_;
  Ref<Text> message_;
  std::vector<Button> buttons_;
  int choice_ = -1;
};
