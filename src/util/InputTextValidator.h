#pragma once

#include <QString>

/// Looks at what the player has typed before it is sent.
class InputTextValidator {
 public:
  InputTextValidator() = delete;

  /// What to tell him; empty when the text will do.
  static QString validate(const QString& text, int maxLength,
                          const QString& fieldName = "メッセージ", bool allowBlank = false) {
    if (text.isEmpty() && !allowBlank) return fieldName + "が入力されていません。";
    if (text.size() <= maxLength) return {};
    return fieldName + "は" + QString::number(maxLength) + "文字以内で入力してください。";
  }
  /// False after telling him.
  static bool check(const QString& text, int maxLength, const QString& fieldName = "メッセージ");
};
