/*
 * Makes a QFont from a text style. The style's comma-separated list of fonts, or the standard list
 * if it names none, becomes a list of families for Qt to try in turn, and that work is kept for
 * later texts.
 */
#include "platform/text/Fonts.h"

#include <QFont>
#include <QFontDatabase>

#include "platform/text/TextStyle.h"

namespace {

const QString gothic = "Noto Sans CJK JP";
const QString roundFace = "MotoyaLMaru";

const QString& standardList() {
  static const QString list = roundFace + "," + gothic;
  return list;
}

/// The families of a list in the order in which the device should try them.
const QStringList& familiesOf(const QString& list) {
  // References into a QHash hold only until the next insertion, so use what is returned at once.
  static QHash<QString, QStringList> known;
  auto at = known.find(list);
  if (at != known.end()) return *at;
  QStringList names;
  for (const QString& part : list.split(',', Qt::SkipEmptyParts)) {
    QString name = part.trimmed();
    if (name == u"_ゴシック") name = gothic;
    if (name == u"_等幅") name = "Noto Sans Mono CJK JP";
    if (name == roundFace) {
      names.prepend(name);
    } else {
      names.append(name);
    }
  }
  // "Foo, MotoyaLMaru" becomes MotoyaLMaru, Foo, Noto Sans CJK JP.
  if (!names.contains(gothic)) names.append(gothic);
  return *known.insert(list, names);
}

}  // namespace

QStringList Fonts::families() {
  return QFontDatabase::families();
}

const QString& Fonts::standard() {
  return standardList();
}

QFont Fonts::of(const TextStyle& style) {
  QFont font;
  font.setFamilies(familiesOf(style.font.isEmpty() ? standardList() : style.font));
  // Qt wants a pixel size above 0, but 0.4 would round to 0.
  font.setPixelSize(std::max(1, qRound(style.size)));
  font.setBold(style.bold);
  font.setItalic(style.italic);
  font.setUnderline(style.underline);
  font.setHintingPreference(QFont::PreferNoHinting);
  if (style.letterSpacing != 0) {
    font.setLetterSpacing(QFont::AbsoluteSpacing, style.letterSpacing);
  }
  return font;
}
