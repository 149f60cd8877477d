#pragma once

#include "lumcomponents/text/UILabel.h"

class TextInput;

/// The field inside an input: a label that shows a value, or a prompt while it has none. While it
/// has the focus, the device's own text field lies over it and takes the typing.
class UIBlueText : public UILabel {
 public:
  static constexpr auto ENTER = "enter";  // sent by the field's parent
  static constexpr unsigned GREY = 0x999999;

  /// In prompt mode the text is its prompt, and otherwise its first value. A field with a maximum
  /// width never gets wider than that, until it is given a width.
  UIBlueText(Container* parent, double x, double y, QString text = " ", int maxWidth = -1,
             TextFormat format = FORMAT, bool promptMode = false, unsigned promptColour = GREY);
  ~UIBlueText() override;

  /// The value, and never the prompt.
  const QString& text() const { return value_; }
  void setText(const QString& text);
  /// The look that it gives is that of the value.
  void setHtmlText(const QString& markup);
  void setStyleOf(const LayoutXml& xml);
  Signal<> sigEdit;  // the player has typed

  /// The prompt shows.
  bool initial() const { return promptMode_ && value_.isEmpty() && !input_; }
  void setInitialText() { setText({}); }
  /// Turns prompt mode on.
  void setDefaultext(const QString& prompt);
  /// The value shows as one mark for each character.
  bool password() const { return displayAsPassword; }
  void setPassword(bool password);
  void setFixwidth(double width);

  void focus();
  void destructor() { dropCallbacks(); }
  void dropCallbacks() override;

 protected:
  void setUp() override;

 private:
  void show();
  void restyle(const std::function<void()>& change);
  void beginTyping();
  void followField();
  void endTyping();
  void enter();

  QString value_, prompt_;
  bool promptMode_;
  int maxWidth_;
  unsigned promptColour_, valueColour_ = 0;
  Ref<TextInput> input_;  // while it has the focus
};
