#pragma once

#include <QString>
#include <optional>

/// One argument of a script's line. Digits, with one full stop at most, are a number, and so is
/// nothing at all; anything else is text. A command takes either in the type that it needs.
class ScriptToken {
 public:
  explicit ScriptToken(QStringView text);

  /// Of a text that is no number, not-a-number.
  double toNumber() const;
  /// Without its fraction, in 32 bits; of what is no number, 0.
  int toInt() const;
  /// A number in its shortest form: "007" is "7".
  QString toText() const;
  /// Every text is true, "false" too.
  bool toFlag() const { return !number_ || *number_ != 0; }

 private:
  QStringView text_;
  std::optional<double> number_;
};
