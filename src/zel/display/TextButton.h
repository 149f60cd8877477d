#pragma once

#include "platform/display/Container.h"

/// A text on a button's picture, for the framework's own windows. It answers to pointer events.
class TextButton : public Container {
 public:
  /// Without a background of its own it takes the art of that name.
  explicit TextButton(QString text, double fontSize = 36, unsigned fontColor = 0,
                      Ref<Node> background = nullptr, QString art = {})
      : text_(std::move(text)),
        fontSize_(fontSize),
        fontColor_(fontColor),
        background_(std::move(background)),
        art_(std::move(art)) {}

  Signal<> sigTouch;

 protected:
  void setUp() override;

 private:
  QString text_;
  double fontSize_;
  unsigned fontColor_;
  Ref<Node> background_;
  QString art_;
};
