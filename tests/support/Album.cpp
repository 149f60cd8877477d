/*
 * Gathers the pictures of a test run as PNG files, one folder for each feature, and then binds
 * them into contact sheets and an HTML page. add() and bind() share nothing but the folder, so
 * they can run in different processes. bind() learns a picture's title and shape from its file
 * name alone, so the name that add() builds and the way momentsIn() takes it apart must change
 * together. Flaws travel in a text file beside the picture.
 */
#include "support/Album.h"

#include <QDir>
#include <QImage>
#include <QPainter>
#include <QRegularExpression>
#include <cstdio>
#include <map>

namespace {

// A feature's folder holds "Test.01-name.960x640.png", and beside a picture with flaws a ".txt".

/// One moment of a test: its files, from the narrowest screen to the widest.
using Moments = std::map<QString, std::map<double, QString>>;

// In pixels. Every picture is scaled to RowHeight, so a full sheet is 6 * (30 + 320) + 12 = 2112
// high, while its width follows the widest row.
constexpr int RowHeight = 320, CaptionHeight = 30, Gap = 12, RowsOnASheet = 6;

void writeText(const QString& path, const QString& text) {
  QFile file(path);
  if (!file.open(QIODevice::WriteOnly) || file.write(text.toUtf8()) < 0) {
    throw std::runtime_error("can't write " + path.toStdString());
  }
}

// No text file means no flaws, so a file that can't be opened gives an empty string and not an
// error.
QString flawsOf(const QDir& folder, const QString& picture) {
  QFile file(folder.filePath(picture + ".txt"));
  return file.open(QIODevice::ReadOnly) ? QString::fromUtf8(file.readAll()) : QString();
}

Moments momentsIn(const QDir& folder) {
  Moments moments;
  for (const QString& file : folder.entryList({"*.png"})) {
    // Parts are counted from the end: "Test.01-name.960x640.png" gives the size "960x640", the key
    // 960 / 640 = 1.5 and the title "Test.01-name". The map holds one file for each shape, so of
    // two sizes with the same ratio the later name stays.
    QStringList size = file.section('.', -2, -2).split('x');
    moments[file.section('.', 0, -3)][size.value(0).toDouble() / size.value(1).toDouble()] = file;
  }
  return moments;
}

/// A row for each moment. What has flaws is framed in red.
QImage contactSheet(const QDir& folder, const Moments& moments) {
  // The sheet's size must be known before painting, so the rows are measured first from the shapes
  // alone: one picture of 960x640 takes 12 + 480 + 12 = 504.
  int width = 0;
  for (const auto& [title, files] : moments) {
    int row = Gap;
    for (const auto& [shape, file] : files) row += qRound(shape * RowHeight) + Gap;
    width = std::max(width, row);
  }
  QImage sheet(width, int(moments.size()) * (CaptionHeight + RowHeight) + Gap,
               QImage::Format_RGB32);
  sheet.fill(0xFFF8E6);
  QPainter painter(&sheet);
  QFont font("Noto Sans CJK JP");
  font.setPixelSize(16);
  painter.setFont(font);
  int y = 0;
  for (const auto& [title, files] : moments) {
    painter.setPen(QColor(0x524027));
    painter.drawText(Gap, y + CaptionHeight - 7, title);
    y += CaptionHeight;
    int x = Gap;
    for (const auto& [shape, file] : files) {
      QImage small =
          QImage(folder.filePath(file)).scaledToHeight(RowHeight, Qt::SmoothTransformation);
      painter.drawImage(x, y, small);
      // The frame is painted after the picture, which would cover it. Half of its 6 pixels fall
      // outside the picture, well within the gap.
      painter.setPen(QPen(Qt::red, 6));
      if (!flawsOf(folder, file).isEmpty()) painter.drawRect(QRect({x, y}, small.size()));
      x += small.width() + Gap;
    }
    y += RowHeight;
  }
  return sheet;
}

/// "Shop.png", and "Shop-2.png" and so on for what one wouldn't take in at a glance.
QStringList saveSheets(const QDir& album, const QString& feature, Moments moments) {
  // Takes the moments by value because it empties them, while chapter() still needs its own.
  // Fourteen moments make sheets of 6, 6 and 2: "Shop.png", "Shop-2.png" and "Shop-3.png".
  QStringList names;
  while (!moments.empty()) {
    Moments page;
    while (!moments.empty() && page.size() < RowsOnASheet)
      page.insert(moments.extract(moments.begin()));
    names << feature + (names.isEmpty() ? "" : "-" + QString::number(names.size() + 1)) + ".png";
    contactSheet(album.filePath(feature), page).save(album.filePath(names.last()));
    std::printf("%s\n", qUtf8Printable(album.filePath(names.last())));
  }
  return names;
}

QString chapter(const QDir& album, const QString& feature) {
  QDir folder(album.filePath(feature));
  Moments moments = momentsIn(folder);
  // The id is what the links in bind()'s table of contents point to.
  QString html = QStringLiteral("<h2 id=\"%1\">%1</h2>\n<p>").arg(feature);
  for (const QString& sheet : saveSheets(album, feature, moments)) {
    html += QStringLiteral("<a href=\"%1\">%1</a> ").arg(sheet);
  }
  for (const auto& [title, files] : moments) {
    html += "\n<h3>" + title.toHtmlEscaped() + "</h3>\n";
    QString flaws;
    for (const auto& [shape, file] : files) {
      // Both names are put in with a single arg(), so a percent sign in the first couldn't be
      // taken for a place to fill.
      html += QStringLiteral("<a href=\"%1/%2\"><img src=\"%1/%2\" loading=\"lazy\"></a>\n")
                  .arg(feature, file);
      flaws += flawsOf(folder, file);
    }
    if (!flaws.isEmpty()) html += "<pre>" + flaws.toHtmlEscaped() + "</pre>\n";
  }
  return html;
}

}  // namespace

bool Album::isBeingMade() {
  return qEnvironmentVariableIsSet("ALBUM");
}

QSize Album::screen() {
  // A missing or unreadable part counts as 0, so "960" alone gives a height of 0.
  QStringList size = qEnvironmentVariable("ALBUM_SCREEN", "960x640").split('x');
  return {size.value(0).toInt(), size.value(1).toInt()};
}

void Album::add(const QString& suite, const QString& test, int number, const QString& name,
                const QImage& picture, const QStringList& flaws) {
  // Replaces what would break a path, a link or the name's own format: momentsIn() splits at dots,
  // and a "%3" in a test's name would be filled in by the arg() calls below.
  auto plain = [](QString text) { return text.replace(QRegularExpression("[/. \"#?%]"), "-"); };
  // "ShopTest" and "ShopJourney" both become "Shop", so their pictures share a folder and a
  // chapter.
  QString feature = plain(suite).remove(QRegularExpression("(Journey|Test)$"));
  QDir folder(qEnvironmentVariable("ALBUM") + "/" + feature);
  folder.mkpath(".");
  // The number is padded to two digits, 7 to "07", so that sorting by name keeps the order within
  // a test up to 99.
  QString path = folder.filePath(QStringLiteral("%1.%2-%3.%4x%5.png")
                                     .arg(plain(test))
                                     .arg(number, 2, 10, QChar('0'))
                                     .arg(plain(name))
                                     .arg(picture.width())
                                     .arg(picture.height()));
  // PNG loses nothing, so this changes the size of the file and the time to save it, not the
  // picture.
  constexpr int LightlyPacked = 80;
  if (!picture.save(path, nullptr, LightlyPacked)) {
    throw std::runtime_error("can't write " + path.toStdString());
  }
  if (!flaws.isEmpty()) writeText(path + ".txt", flaws.join('\n') + '\n');
}

bool Album::bind(const QString& folder) {
  QDir album(folder);
  QString contents, chapters;
  // Only folders are taken, so sheets and an index from an earlier binding, which lie beside them,
  // aren't read as features.
  for (const QString& feature : album.entryList(QDir::Dirs | QDir::NoDotAndDotDot)) {
    contents += QStringLiteral("<a href=\"#%1\">%1</a>\n").arg(feature);
    chapters += chapter(album, feature);
  }
  // Each folder gives at least a heading, so this is empty just when the album has no folders, and
  // then no index is written.
  if (chapters.isEmpty()) return false;
  writeText(album.filePath("index.html"),
            "<!doctype html>\n<meta charset=\"utf-8\">\n<title>ぽむる</title>\n<style>\n"
            "body { background: #fff8e6; color: #524027; font-family: sans-serif }\n"
            "img { height: 240px } pre { color: #c00 } h3 { font-weight: normal }\n"
            "</style>\n<h1>ぽむる</h1>\n" +
                contents + chapters);
  std::printf("%s\n", qUtf8Printable(album.filePath("index.html")));
  return true;
}
