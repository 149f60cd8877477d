#pragma once

#include <QRectF>
#include <memory>

#include "platform/base/Signal.h"
#include "platform/text/TextStyle.h"

/// A native text field over the stage, with the device's input method. It lies above everything
/// that the game draws, until it is disposed of.
class TextInput : public Object {
 public:
  /// The keys that a phone shows.
  enum class Keyboard : unsigned char { Default, Number, Email };

  explicit TextInput(bool multiline = false);
  ~TextInput() override;

  /// Where it stands, in stage units. An empty rectangle takes it off the screen.
  void setViewPort(const QRectF& rect);
  const QRectF& viewPort() const { return viewPort_; }
  void setVisible(bool visible);
  bool visible() const { return visible_; }

  QString text() const;
  void setText(const QString& text);
  void setStyle(const TextStyle& style);  // its font, size, colour and alignment
  void setMaxChars(int count);            // 0 for any number
  /// Only these characters can be typed: a set as in a regular expression, such as "0-9a-z".
  void setRestrict(const QString& characters);
  void setKeyboard(Keyboard keyboard);
  void setPassword(bool hidden);  // after the keyboard, which would let words be converted again
  void setEditable(bool editable);
  void setPrompt(const QString& text);
  void assignFocus();
  void selectAll();

  Signal<> sigChange;  // the player typed
  Signal<> sigSubmit;  // Enter in a single line
  Signal<> sigFocusIn, sigFocusOut;
  Signal<> sigKeyboardHidden;  // the keys on the screen have gone; on a computer also amid typing

  /// What those keys cover of the stage.
  static QRectF keyboardArea();

  void dispose() override;

 protected:
  void setUp() override;

 private:
  class Field;
  void place();

  bool multiline_;
  QRectF viewPort_;
  bool visible_ = true;
  TextStyle style_;
  std::unique_ptr<Field> field_;
};
