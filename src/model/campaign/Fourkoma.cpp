/*
 * Builds the addresses of a strip's four panels and of its web page from the record's fields,
 * without loading anything.
 */
#include "model/campaign/Fourkoma.h"

#include <QUrl>

#include "platform/net/Servers.h"

std::array<QString, 4> Fourkoma::urls() const {
  // Dots are escaped too, and slashes by default, so the name stays one step of the path: "a.b/c"
  // becomes "a%2Eb%2Fc".
  QString folder = Servers::comicPictures() + QUrl::toPercentEncoding(s3ItemName, "", ".");
  auto panel = [&](int number) -> QString {
    return folder + "/pc/" + QString::number(number) + ".gif";
  };
  return {panel(1), panel(2), panel(3), panel(4)};
}

QString Fourkoma::webUrl() const {
  // 20150307 gives y=2015, m=3 and d=7; toInt drops the leading zeros.
  QString digits = QString::number(view_date);
  return Servers::comicSite() + QStringLiteral("/cgi-bin/4koma/view_log.cgi?y=%1&m=%2&d=%3")
                                    .arg(digits.left(4).toInt())
                                    .arg(digits.mid(4, 2).toInt())
                                    .arg(digits.mid(6, 2).toInt());
}
