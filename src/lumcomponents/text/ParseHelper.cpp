/*
 * Reads markup in two independent passes, one collecting the attributes of tags and the other the
 * text around them.
 */
#include "lumcomponents/text/ParseHelper.h"

#include <QStringList>

namespace {

void removeFirst(QString& text, QStringView part) {
  if (qsizetype at = text.indexOf(part); at >= 0) text.remove(at, part.size());
}

}  // namespace

// `<font size="20">` gives "font" with "size" set to "20". Pieces without exactly one "=" are
// ignored.
QHash<QString, ParseHelper::Tag> ParseHelper::parse(const QString& text) {
  QHash<QString, Tag> tags;
  QString tag;
  for (QChar sign : text) {
    if (sign == u'<' || sign == u'>' || !tag.isEmpty()) tag += sign;
    if (sign != u'>') continue;
    QString whole = std::exchange(tag, {});
    if (whole.startsWith(u"</")) continue;
    // "/>" has to go before ">", or the slash of `<br/>` would stay in the name.
    for (QStringView bracket : {u"<", u"/>", u">"}) removeFirst(whole, bracket);
    QStringList pieces = whole.split(u' ');
    Tag& attributes = tags[pieces.takeFirst()] = {};
    for (QString& piece : pieces) {
      removeFirst(piece, u"\"");
      removeFirst(piece, u"\"");
      if (QStringList sides = piece.split(u'='); sides.size() == 2) attributes[sides[0]] = sides[1];
    }
  }
  return tags;
}

QString ParseHelper::outsideTags(const QString& text) {
  QString outside;
  qsizetype at = 0;
  while (true) {
    qsizetype begin = text.indexOf(u'<', at), end = begin < 0 ? -1 : text.indexOf(u'>', begin);
    // A "<" with no ">" after it is text, so "3 < 5" comes back whole.
    if (end < 0) return outside + text.mid(at);
    outside += QStringView(text).sliced(at, begin - at);
    at = end + 1;
  }
}
