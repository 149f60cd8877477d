/*
 * Breaks a talk text into pages, and a page into lines. read() turns the text into units; split()
 * counts rows over them, cuts a page at a page break or after four rows, and leaves in the cursor
 * where a later text goes on. splitBySize() lays out a single page, notes the line and position of
 * each command, and hands back what falls past the fourth line. Both measure by columnsOf().
 */
#include "ui/talk/TalkText.h"

#include "script/TalkTextConverter.h"

namespace {
int columnsOf(const TalkText::Unit& unit) {
  return unit.kind == TalkText::Unit::Letter && unit.letter.unicode() > 255 ? 2 : 1;
}
}  // namespace

std::vector<TalkText::Unit> TalkText::read(const QString& text) {
  std::vector<Unit> units;
  QString words;
  auto addWords = [&] {
    // Conversion comes after the marks have been split off, so a "/" or "*" that it puts in stays
    // a letter. A line feed that it puts in becomes a space.
    for (QChar letter : TalkTextConverter::convert(std::exchange(words, {}))) {
      units.push_back({Unit::Letter, letter == '\n' ? QChar(' ') : letter});
    }
  };
  for (qsizetype at = 0; at < text.size(); ++at) {
    if (!QStringView(u"/\n|*").contains(text[at])) {
      words += text[at];
      continue;
    }
    addWords();
    if (text[at] != '*') {
      units.push_back({text[at] == '|' ? Unit::PageBreak : Unit::LineBreak});
    } else if (qsizetype end = text.indexOf('*', at + 1); end >= 0) {
      units.push_back({Unit::Command, {}, CommandText::parse(text.mid(at + 1, end - at - 1))});
      at = end;
    } else {
      units.push_back({Unit::LoneAsterisk});
    }
  }
  addWords();
  return units;
}

std::deque<TalkText::Page> TalkText::split(const QString& text, Cursor& cursor) {
  std::vector<Unit> units = read(text), buffer;
  std::deque<Page> pages;
  for (size_t at = 0; at < units.size(); ++at) {
    const Unit& unit = units[at];
    if (unit.kind == Unit::LoneAsterisk) continue;
    if (unit.kind == Unit::PageBreak) {
      pages.push_back({std::exchange(buffer, {}), true});
      cursor = {};
      continue;
    }
    buffer.push_back(unit);
    // Commands take no room, but stay in the page at their place.
    if (unit.kind == Unit::Command) continue;
    cursor.column += columnsOf(unit);
    // Looks ahead, so that a wide letter isn't split over the edge: at column 27 a next one of two
    // columns would make 29, more than 28, and the row ends.
    int next = at + 1 < units.size() ? columnsOf(units[at + 1]) : 1;
    bool endsRow = unit.kind == Unit::LineBreak || cursor.column + next > COLUMNS;
    // A break itself counts as one column. Right at the start of a row it brings the column just
    // to 1, and so opens no further row.
    if (endsRow && cursor.column > 1) cursor = {cursor.row + 1, 0};
    if (cursor.row == LINES) {
      pages.push_back({std::exchange(buffer, {})});
      cursor.row = 0;
    }
  }
  // Even an empty text gives one page, as callers take the first without asking.
  if (!buffer.empty() || pages.empty()) pages.push_back({buffer});
  return pages;
}

TalkText::Lines TalkText::splitBySize(std::vector<Unit>& page, std::vector<Unit>& rest) {
  Lines lines{{QString()}, {}};
  int count = 0;
  size_t lineStart = 0;
  auto startLine = [&](size_t at) {
    // Nothing follows, so no empty line is opened at the end.
    if (at == page.size()) return;
    lines.texts << QString();
    count = 0;
    lineStart = at;
  };
  for (size_t at = 0; at < page.size(); ++at) {
    const Unit& unit = page[at];
    if (unit.kind == Unit::LineBreak) {
      // A break on an empty line does nothing. So "/" just after a full line of 28 columns leaves
      // no blank one.
      if (count > 0) startLine(at + 1);
    } else if (unit.kind == Unit::Command) {
      lines.commands.push_back({unit.command.type, unit.command.value, int(lines.texts.size()) - 1,
                                int(lines.texts.last().size())});
    } else {
      if (count + columnsOf(unit) > COLUMNS) startLine(at);
      if (lines.texts.size() > LINES) {
        // This letter would stand on a fifth line. Everything from that line's start goes to
        // `rest`, commands included, so they are dropped from this page's list and will play on
        // the next.
        rest.assign(page.begin() + lineStart, page.end());
        page.resize(lineStart);
        lines.texts.removeLast();
        std::erase_if(lines.commands, [](const CommandText& each) { return each.line == LINES; });
        break;
      }
      lines.texts.last() += unit.letter;
      count += columnsOf(unit);
      if (count == COLUMNS) startLine(at + 1);
    }
  }
  return lines;
}
