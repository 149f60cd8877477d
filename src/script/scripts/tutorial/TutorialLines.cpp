/*
 * Reads three text files into named passages, once, at the first use, and turns a passage into a
 * function that writes its rows into a script builder. Parsing is strict about speakers: one
 * unknown name throws and no passage is available. While a passage is written, the last speaker is
 * remembered, so that target and pose change only when needed.
 */
#include "script/scripts/tutorial/TutorialLines.h"

#include "platform/files/Assets.h"
#include "script/ScriptBuilder.h"

namespace {

using Lines = TutorialLines;

Lines::Row readRow(const QString& line) {
  static const QHash<QString, Lines::Speaker> speakers{
      {"pomul", Lines::Creature}, {"teki", Lines::Creature},     {"kurage", Lines::Jellyfish},
      {"nise", Lines::Jellyfish}, {"universe", Lines::Universe}, {"answer", Lines::Answer}};
  auto cell = [&](int index) { return line.section('|', index, index).trimmed(); };
  if (!speakers.contains(cell(0))) throw std::logic_error("who says " + line.toStdString());

  Lines::Row row{.speaker = speakers[cell(0)], .pose = cell(1), .words = cell(2)};
  // "(1.5) Hi" gives a balloon life of 1.5 and the words "Hi". Brackets without a number give 0,
  // which makes it an ordinary page.
  if (row.words.startsWith('(')) {
    row.balloonLife = row.words.mid(1).section(')', 0, 0).toDouble();
    row.words = row.words.section(')', 1).trimmed();
  }
  row.goesOn = row.words.endsWith('+');
  if (row.goesOn) row.words.chop(1);
  return row;
}

}  // namespace

const QHash<QString, std::vector<Lines::Row>>& TutorialLines::all() {
  static const auto passages = [] {
    QHash<QString, std::vector<Row>> read;
    QString name;
    for (const char* file : {"opening", "teki", "town"}) {
      QString text = QString::fromUtf8(Assets::read(QString("script/tutorial/%1.txt").arg(file)));
      // Only lines of length zero are skipped; one with just spaces reaches readRow and throws.
      // The name outlives each file, so rows above a file's first heading join the passage before
      // them.
      for (const QString& line : text.split('\n', Qt::SkipEmptyParts)) {
        if (line.startsWith('[')) {
          name = line.mid(1).section(']', 0, 0);
        } else if (!line.startsWith('#')) {
          read[name].push_back(readRow(line));
        }
      }
    }
    return read;
  }();
  return passages;
}

// The name is checked here, while the script is being put together, and not first when the passage
// is played.
std::function<void(ScriptBuilder&)> TutorialLines::say(const QString& passage) {
  if (!all().contains(passage)) throw std::logic_error("no passage " + passage.toStdString());
  return [passage](ScriptBuilder& script) {
    std::optional<Speaker> last;
    int questions = 0;
    for (const Row& row : *all().find(passage)) {
      if (row.speaker == Answer) {
        // In "whence" the first question leads to the label "whence1" for both answers, the second
        // to "whence2".
        QString next = passage + QString::number(++questions);
        script.select(row.words, next + "," + next).label(next);
        continue;
      }
      // This must come before setTarget, since it is meant for the one who spoke before. Answers
      // don't count as speakers, so the same creature goes on after a question without being
      // addressed anew.
      if (last && last != row.speaker) script.action("stop_front");
      if (std::exchange(last, row.speaker) != row.speaker) script.setTarget(row.speaker);
      if (!row.pose.isEmpty()) script.action(row.pose);
      if (row.balloonLife > 0) {
        script.speak(row.balloonLife, row.words);
      } else {
        row.goesOn ? script.talkUnclose(row.words) : script.talk(row.words);
      }
    }
  };
}
