#pragma once

#include <QStringList>
#include <deque>
#include <vector>

/// A mark inside a talk text, "*type@value*": "act" makes the speaker do something, and "wt" holds
/// the typing for so many seconds.
struct CommandText {
  QString type, value;
  int line = 0;
  int pos = 0;  // how many letters of that line come before it

  /// Of what stands between the asterisks.
  static CommandText parse(const QString& inside) {
    return {inside.section('@', 0, 0), inside.section('@', 1, 1)};
  }
  /// It never acts again.
  void invalidate() { type = value = {}; }
};

/// How what a character says falls into pages and lines. In a script's text "/" ends a line, "|"
/// a page, and marks stand between asterisks. The names of players are put in after that has been
/// read, so theirs are letters like any other.
class TalkText {
 public:
  TalkText() = delete;

  static constexpr int COLUMNS = 28, LINES = 4;  // a full-width letter takes two columns

  struct Unit {
    enum Kind : unsigned char { Letter, LineBreak, PageBreak, Command, LoneAsterisk };
    Kind kind = Letter;
    QChar letter = {};
    CommandText command = {};
  };
  struct Page {
    std::vector<Unit> units;
    bool endsWithBreak = false;  // nothing of the next page belongs on it
  };
  /// Where the next text goes on.
  struct Cursor {
    int row = 0, column = 0;
  };
  /// At least one page.
  static std::deque<Page> split(const QString& text, Cursor& cursor);

  struct Lines {
    QStringList texts;  // at least one; those beyond `LINES` are empty
    std::vector<CommandText> commands;
  };
  /// Pages count their rows otherwise than lines break, so one may hold too much. That is taken
  /// out of it and put into `rest`.
  static Lines splitBySize(std::vector<Unit>& page, std::vector<Unit>& rest);

 private:
  static std::vector<Unit> read(const QString& text);
};
