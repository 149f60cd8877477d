#pragma once

#include <QHash>
#include <QString>

/// Reads the markup of labels, which is less than XML: an attribute's text can hold no blank and no
/// "=", and a later tag takes the place of an earlier one of the same name.
class ParseHelper {
 public:
  ParseHelper() = delete;

  using Tag = QHash<QString, QString>;
  /// The attributes of each opening tag, by its name.
  static QHash<QString, Tag> parse(const QString& text);
  static QString outsideTags(const QString& text);
};
