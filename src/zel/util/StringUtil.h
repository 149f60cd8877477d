#pragma once

#include <QStringList>

/// Japanese texts are measured in columns: a full-width character takes two, a Latin one takes one.
class StringUtil {
 public:
  StringUtil() = delete;

  static int getMultiByteLength(QStringView text);
  /// Cuts a text into pieces of at most `size` columns. Its line feeds end a piece too, or are left
  /// out when `breakLines` is off; there are no empty pieces.
  static QStringList splitBySize(QStringView text, int size, bool breakLines = true);

  /// Every kind of line end becomes a line feed.
  static QString unifyLineFeedCode(QString text);
  /// Keeps the first two line feeds alone, and of the text its first `limit` + 1 characters.
  static QString restrictTwoBreaklineAndLimitSize(QStringView text, int limit);
  /// Puts full-width blanks in front until the text has that many characters.
  static QString fillSpacePrefix(const QString& text, int size) {
    return text.rightJustified(size, QChar(0x3000));
  }
};
