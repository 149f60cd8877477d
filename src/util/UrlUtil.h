#pragma once

#include <QMap>
#include <QString>

/// The parameters of a link that opens the game, such as "pomul://?roomId=12&mode=photo".
class UrlUtil {
 public:
  UrlUtil() = delete;

  /// What follows the first "//?", as it stands there. Of two with the same name the last counts.
  static QMap<QString, QString> parseParameters(const QString& url) {
    QMap<QString, QString> parameters;
    for (const QString& pair : url.section("//?", 1, 1).split('&')) {
      if (pair.contains('=')) parameters[pair.section('=', 0, 0)] = pair.section('=', 1, 1);
    }
    return parameters;
  }
};
