#pragma once

#include "scenes/common/StageTextInputPanel.h"
#include "ui/component/BorderedTextField.h"
#include "zel/ui/component/TouchSprite.h"

/// The game's text entry box. A tap on it opens the sheet for typing, and what was typed stands in
/// the box afterwards. Whoever uses the text checks its length.
class StageTextField : public TouchSprite {
 public:
  using Look = BorderedTextField::Look;

  StageTextField(QString text, int limit, Look look, bool autoLimitAlert = false)
      : autoLimitAlert(autoLimitAlert),
        text_(std::move(text)),
        limit_(limit),
        look_(std::move(look)) {}

  const QString& text() const { return text_; }
  void setText(const QString& text);

  // Before the player taps it.
  bool displayAsPassword = false;
  TextInput::Keyboard keyborardType = TextInput::Keyboard::Default;
  /// The sheet lies over the running scene instead of taking its place. `sigChanged` keeps silent.
  bool notSceneTransit = false;
  bool autoLimitAlert;

  Signal<QString> sigChanged;  // the player typed another text

 protected:
  void setUp() override;
  void onUp(QPointF place) override;
  void updateDisplay() override;

 private:
  TextInputOptions options() const;
  void showText();
  void openScene();
  void openAbove();

  QString text_;
  int limit_;
  Look look_;
  Ref<Node> shown_;
  bool alreadyTapped_ = false;
};
