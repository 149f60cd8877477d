/*
 * Plays all talks of each personality with every answer they offer, and follows the change talks
 * from one personality to the next. The talk files are read twice: as text, to learn the answers,
 * and by the script loader, to run them. The answers to the change talks also yield a map of which
 * personality leads where, and the last part walks that map to see that the same one doesn't
 * return too soon.
 */
#include <QFile>

#include "platform/files/Assets.h"
#include "script/PomulFeeling.h"
#include "script/ScriptLoader.h"
#include "script/ScriptRuntime.h"
#include "support/Journey.h"
#include "support/ScriptedRoom.h"

namespace {

const QString Talks = "script/talk/personality/";

/// The arguments of each line of that file with this keyword.
QList<QStringList> linesOf(const QString& file, const QString& keyword) {
  QFile text(Assets::path(file));
  EXPECT_TRUE(text.open(QFile::ReadOnly)) << file.toStdString();
  QList<QStringList> found;
  // The tab belongs to the comparison, so a longer keyword with the same beginning doesn't match.
  // The keyword itself is cut off: "select", a, b and "x,y" become a, b and "x,y".
  for (const QString& line : QString::fromUtf8(text.readAll()).split('\n')) {
    if (line.startsWith(keyword + '\t')) found << line.split('\t').mid(1);
  }
  return found;
}

struct PersonalityJourney : Journey {
  Ref<ScriptedRoom> room;
  // One picture of a question is enough for the whole run.
  bool hasLooked = false;

  /// A talk asks one question at most. Without one, its only answer is empty.
  static QStringList answersOf(const QString& file) {
    // The third argument holds the answers with commas between them, so "x,y" means hearing the
    // talk twice, once for each.
    QList<QStringList> questions = linesOf(file, "select");
    return questions.isEmpty() ? QStringList{""} : questions.first().at(2).split(',');
  }

  /// Taps through it to its end, and the server must have counted it.
  void hear(const QString& file, const QString& answer, const QString& personality, int points) {
    SCOPED_TRACE((file + " " + answer).toStdString());
    // He gets exactly one talk point, and the talk has to use it up. Its clock starts now, so that
    // none is due in the meantime.
    player.change(QString("{'talkPoint': 1, 'own': {'since': {'talkPoint': '+0s'}},"
                          " 'personality': '%1', 'personalityChangePoint': %2}")
                      .arg(personality)
                      .arg(points));
    Ref<Script> talk;
    ScriptLoader::load("app:/" + file).then(room.get(), [&](const Ref<Script>& s) { talk = s; });
    until([&] { return bool(talk); });
    room->scriptRuntime->run(talk);
    // A talk without a question counts as asked from the start. For the others this turns true
    // when the answer is tapped, so a question that never comes fails the check after the loop.
    bool isAsked = answer.isEmpty();
    for (int taps = 0; room->scriptRuntime->isRunning(); ++taps) {
      // 200 taps at 0.3 seconds are a minute of talk, after which it is taken to be stuck.
      if (taps > 200) fail(file + " never ends");
      if (!isAsked && canTap(answer)) {
        EXPECT_TRUE(Flaw::onStage().empty());
        if (!std::exchange(hasLooked, true)) glimpse("question");
        tap(answer);
        isAsked = true;
      } else {
        tapAt({480, 120});
      }
      pass(0.3s);
    }
    EXPECT_TRUE(isAsked);
    EXPECT_EQ(player.number("talkPoint"), 0);
    *PomulFeeling::current = PomulFeeling::NORMAL;
  }
};

TEST_F(PersonalityJourney, EveryTalkPlaysToItsEndWithEveryAnswer) {
  startAs("veteran");
  Director::replaceScene(make<ScriptedRoom::Loading>());
  room = reach<ScriptedRoom>();
  until([&] { return room->rests(); });

  // Whatever a change talk leads to is heard in its turn.
  QStringList reached{"hiyokko"};
  std::map<QString, QStringList> ways;
  // The list grows while it is walked, hence the index. The name is copied, because appending may
  // move the elements.
  for (int i = 0; i < reached.size(); ++i) {
    const QString name = reached[i];
    const QStringList files = Assets::list(Talks + name, ".tlk");
    EXPECT_GT(files.size(), 8) << name.toStdString();
    for (const QString& file : files) {
      const QString path = Talks + name + "/" + file;
      for (const QString& answer : answersOf(path)) hear(path, answer, name, 0);
    }
    const QString change = Talks + "_change/" + name + ".tlk";
    for (const QString& answer : answersOf(change)) {
      // With 8 points the change talk may run, and it must bring them back to 0.
      hear(change, answer, name, 8);
      EXPECT_EQ(player.number("personalityChangePoint"), 0) << change.toStdString();
      const QString next = player.text("personality");
      EXPECT_NE(next, name);
      ways[name] << next;
      if (!reached.contains(next)) reached << next;
    }
  }
  // As many personalities are reached from the first as there are change talks, so none is left
  // out.
  EXPECT_EQ(reached.size(), Assets::list(Talks + "_change", ".tlk").size());

  // Who always taps the first answer, or the last, meets a dozen before one comes again.
  for (bool isLast : {false, true}) {
    for (const QString& name : reached) {
      QStringList met{name};
      while (met.size() < 100) met << (isLast ? ways[met.back()].back() : ways[met.back()].front());
      // The same tap from the same personality always leads on to the same one, so the walk ends
      // up in a loop. Searching backwards from the last but one finds the previous meeting with
      // the last: at index 87 of 100 names the distance is 100 - 1 - 87 = 12, just enough.
      EXPECT_GE(met.size() - 1 - met.lastIndexOf(met.back(), -2), 12) << name.toStdString();
    }
  }
}

}  // namespace
