/*
 * Measures, cuts and cleans texts unit by unit, keeping the two halves of a surrogate pair
 * together wherever a text is cut.
 */
#include "zel/util/StringUtil.h"

#include <algorithm>

namespace {
int width(QChar unit) {
  return unit.unicode() > 255 ? 2 : 1;
}

/// The character at a place. Rare ones have two units, which must stay together.
QStringView characterAt(QStringView text, qsizetype at) {
  bool pair = text[at].isHighSurrogate() && at + 1 < text.size() && text[at + 1].isLowSurrogate();
  return text.mid(at, pair ? 2 : 1);
}
}  // namespace

int StringUtil::getMultiByteLength(QStringView text) {
  int sum = 0;
  for (QChar unit : text) sum += width(unit);
  return sum;
}

QStringList StringUtil::splitBySize(QStringView text, int size, bool breakLines) {
  QStringList pieces;
  QString piece;
  int columns = 0;
  auto endPiece = [&] {
    if (!piece.isEmpty()) pieces << piece;
    piece.clear();
    columns = 0;
  };
  for (qsizetype at = 0; at < text.size();) {
    QStringView character = characterAt(text, at);
    at += character.size();
    if (character[0] == '\n') {
      if (breakLines) endPiece();
      continue;
    }
    int wide = getMultiByteLength(character);
    // A character wider than the size still gets a piece of its own: endPiece adds nothing while
    // the piece is empty.
    if (columns + wide > size) endPiece();
    piece += character;
    columns += wide;
  }
  endPiece();
  return pieces;
}

QString StringUtil::unifyLineFeedCode(QString text) {
  // The pair must go first, or "\r\n" would become two line feeds.
  return text.replace("\r\n", "\n").replace('\r', '\n');
}

QString StringUtil::restrictTwoBreaklineAndLimitSize(QStringView text, int limit) {
  QString kept;
  int feeds = 0;
  for (qsizetype at = 0; at < text.size() && at <= limit;) {
    QStringView character = characterAt(text, at);
    at += character.size();
    // The limit counts UTF-16 units. With limit 3, a pair starting at 3 would end at 5, past the 4
    // allowed, and is dropped whole.
    if (at > limit + 1) break;
    // Line feeds left out here still use up the limit.
    if (character[0] != '\n' || ++feeds <= 2) kept += character;
  }
  return kept;
}
