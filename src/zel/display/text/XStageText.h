#pragma once

#include <QString>

#include "platform/display/Container.h"
#include "platform/text/TextInput.h"

/// A box in which the player types. The device's own text field lies over it while its scene is in
/// front. It stands where the box stood when the scene came to the front: after a move, call
/// `refreshStageText`.
class XStageText : public Container {
 public:
  /// Without a height the box fits one line. Without a view it is white with a black edge.
  XStageText(const QString& text, int fontSize, int width, int height = -1, int marginWidth = 6,
             int marginHeight = 6, Ref<Node> view = nullptr);

  QString text() const { return stageText ? stageText->text() : text_; }
  void setText(const QString& text);
  int textAsInt() const;        // without the fraction; 0 when the text is no number
  double textAsNumber() const;  // NaN when it is none

  bool multiline() const { return multiline_; }
  void setMultiline(bool multiline) { multiline_ = multiline; }  // for the next native field
  int fontSize() const { return fontSize_; }
  void setFontSize(int size);
  bool displayAsPassword() const { return password_; }
  void setDisplayAsPassword(bool password);
  bool editable() const { return editable_; }
  void setEditable(bool editable);

  /// Makes the native field anew, with the text that was last set.
  void refreshStageText();

  /// The native field; null while the scene isn't in front.
  Ref<TextInput> stageText;

  void dispose() override;

 protected:
  void setUp() override;
  void onAddedToStage() override;
  void onRemovedFromStage() override;

 private:
  void addStageText();
  void removeStageText();

  QString text_;
  int fontSize_, width_, height_, marginWidth_, marginHeight_;
  Ref<Node> view_;
  bool multiline_ = false, password_ = false, editable_ = true;
};
