#pragma once

#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "platform/text/TextInput.h"
#include "zel/ui/component/TmButton.h"

struct TextInputOptions {
  QString text;
  int limit = 0;  // shown and counted, but never enforced: who asked for the text checks it
  QString blankMessage;
  bool multiline = false;
  bool displayAsPassword = false;
  TextInput::Keyboard keyborardType = TextInput::Keyboard::Default;
  /// A text over the limit can't be confirmed.
  bool autoLimitAlert = false;
};

class StageTextInputSceneView : public ViewOf<StageTextInputSceneView> {
 public:
  static constexpr auto File = "ui/text_input.svg";

  Part<TmButton> btnOk{this, "btnOk"};
  Part<Text> tfTextLength{this, "tfTextLength"}, tfAlertText{this, "tfAlertText"};
};

/// The sheet on which all typing happens: a native text field, a count of its characters, and a
/// button to finish. `StageTextInputScene` and `StageTextInpuComponent` put it on the screen.
class StageTextInputPanel : public StageTextInputSceneView {
 public:
  /// `warnsAlways`: over the limit it says so whatever the options, and the button keeps working.
  StageTextInputPanel(TextInputOptions options, bool warnsAlways)
      : options_(std::move(options)), warnsAlways_(warnsAlways) {}

  /// The player has finished, by the button or by sending the keyboard away. Comes once.
  Signal<QString> sigFinish;

  /// The screen that it's on is in front now: the keyboard comes up, and native fields hear
  /// touches.
  void activate();
  void deactivate();

  void dispose() override;

  /// Where the field stands so that the keys don't cover it; `normal` once they leave that free.
  static QRectF besideKeyboard(const QRectF& now, const QRectF& normal, const QRectF& keyboard);

 protected:
  void setUp() override;

 private:
  QRectF normalPlace() const;
  void place() { placeAt(normalPlace()); }
  void placeAt(const QRectF& viewPort);
  void refresh();
  void watchKeyboard();
  void finish();

  TextInputOptions options_;
  bool warnsAlways_;
  Ref<TextInput> input_;
  bool finished_ = false;
};
