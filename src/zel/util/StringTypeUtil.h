#pragma once

#include <QStringView>
#include <algorithm>

/// What the fields of a talk script are made of.
class StringTypeUtil {
 public:
  StringTypeUtil() = delete;

  /// Nothing but the digits 0 to 9; true for an empty text.
  static bool isDigit(QStringView text) { return std::all_of(text.begin(), text.end(), isFigure); }
  /// Digits and exactly one point, which may stand anywhere.
  static bool isDecimal(QStringView text) {
    return text.count(u'.') == 1 &&
           std::all_of(text.begin(), text.end(), [](QChar c) { return c == u'.' || isFigure(c); });
  }

 private:
  static bool isFigure(QChar c) { return c >= u'0' && c <= u'9'; }
};
