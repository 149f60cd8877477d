/*
 * Checks how script text is read before it is played: arguments, lines, labels, faults, and the
 * resources and addresses a script may name. Most tests feed short texts to the parser and look at
 * the commands, label positions and fault messages it leaves. The last test reads every script
 * file in two project folders and demands that they parse without faults and that their talk fits
 * the balloon.
 */
#include <gtest/gtest.h>

#include <QDirIterator>
#include <QRegularExpression>

#include "model/AppVersion.h"
#include "platform/driver/Driver.h"
#include "platform/files/Assets.h"
#include "platform/net/Servers.h"
#include "script/Script.h"
#include "script/ScriptPaths.h"
#include "script/ScriptToken.h"
#include "ui/talk/TalkText.h"

namespace {

TEST(ScriptTextTest, AnArgumentBecomesWhatItsCommandNeeds) {
  struct Case {
    QString token, text;
    int whole;
    bool flag;
  };
  // Plain numbers lose needless zeros, but a negative one keeps its text. Whole numbers are cut
  // toward zero, and 4294967295 wraps to -1 in 32 bits. The flag is false for the empty and the
  // zero tokens; text that is no number, even the word false, counts as true.
  for (const Case& one : {Case{"007", "7", 7, true},
                          {"", "0", 0, false},
                          {"0.0", "0", 0, false},
                          {"1.50", "1.5", 1, true},
                          {".5", "0.5", 0, true},
                          {"5.", "5", 5, true},
                          {"-10", "-10", -10, true},
                          {"-1.90", "-1.90", -1, true},
                          {"1e3", "1e3", 1000, true},
                          {"1.2.3", "1.2.3", 0, true},
                          {"4294967295", "4294967295", -1, true},
                          {"false", "false", 0, true}}) {
    ScriptToken token(one.token);
    SCOPED_TRACE(one.token.toStdString());
    EXPECT_EQ(token.toText(), one.text);
    EXPECT_EQ(token.toInt(), one.whole);
    EXPECT_EQ(token.toFlag(), one.flag);
  }
}

TEST(ScriptTextTest, LinesAreCommandsLabelsOrNothing) {
  Ref<Script> script = *Script::createFromString(
      "// talk\r\nlabel:a\r\n\r\n \n\tend\rwait_time\t1\t\nlabel:2:rest\tmore\ngoto\t02\n"
      "talk\t// said\nlabel:a");
  ASSERT_EQ(script->commands.size(), 3u);
  EXPECT_EQ(script->commands[1]->line, 8);
  // Positions count commands, not lines. The second label a replaces the first and points to 3,
  // just past the last command.
  EXPECT_EQ(script->label_positions, (QHash<QString, int>{{"a", 3}, {"2", 1}}));
  EXPECT_EQ(script->faults, QStringList());
}

TEST(ScriptTextTest, MistakesAreToldWithFileAndLine) {
  struct Case {
    const char *line, *fault;
    bool isReadInRelease, isReadOtherwise;
  };
  // A wrong number of arguments stops the reading in either build. An unknown command stops it in
  // development but not in a release. The other mistakes are noted as faults and the script is
  // still read. The select row has two answers and one label, so the second answer has an empty
  // one.
  for (const Case& one :
       {Case{"wait_time\t1\t\t", "script command 'wait_time' takes 1 arguments, not 2", false,
             false},
        {"load", "script command 'load' takes 2 arguments, not 0", false, false},
        {"Talk\tはい", "script command 'Talk' is not defined", true, false},
        {"  ", "script command '  ' is not defined", true, false},
        {"goto\taway", "no label 'away'", true, true},
        {"select\t0\t0\tはい,いいえ\ttop", "no label ''", true, true},
        {"set_scale\tbig", "an argument of set_scale is no number", true, true},
        {"show_sprite\tTmButton\t0\t0\t0", "no picture 'TmButton'", true, true},
        {"se_play\tstep", "no sound 'step'", true, true},
        {"add_chara\t../a\t1\t0\t0", "nothing may be loaded from '/item/chara/../a'", true, true},
        {"info_page\tfile:///etc", "no safe address", true, true}}) {
    for (bool isRelease : {false, true}) {
      AppVersion::build = isRelease ? AppVersion::Build::Release : AppVersion::Build::Development;
      auto script = Script::createBlankScript();
      script->path = "/script/a.tlk";
      bool isRead = bool(script->loadFromString(QString("label:top\nalert\tあ\n") + one.line));
      EXPECT_EQ(isRead, isRelease ? one.isReadInRelease : one.isReadOtherwise) << one.line;
      EXPECT_EQ(script->isReady, isRead);
      // A script that could not be read keeps no commands, not even those of its good lines.
      EXPECT_EQ(script->commands.empty(), !isRead);
      EXPECT_EQ(script->faults, QStringList{QString("/script/a.tlk:3: ") + one.fault});
      // A resource with a refused name must not be queued for loading either.
      EXPECT_EQ(script->attachedResourcesLength(), 0);
    }
  }
}

TEST(ScriptTextTest, EachLineNamesWhatItNeedsLoaded) {
  Ref<Script> script = *Script::createFromString(
      "show_loader\t/a\t0\t0\nshow_loader_in_room_right\t/a\t0\t0\t0\nadd_chara_at\tkuma\t1\t0\t0\t0\n"
      "add_chara_left_side\tneko\t2\t0\nshow_pomul_special_eat\t/food\nexternal_bgm_play\t/b.mp3");
  // Paths keep the order of the lines and repeat when named twice. Character names are completed
  // to a path under /item/chara, and the special meal adds a packaged loader to the one it names.
  EXPECT_EQ(script->attachedLoaderPaths.join(' '),
            "/a /a /item/chara/kuma /food app:/etc/eat_special");
  EXPECT_EQ(script->attachedSoundPaths, QStringList{"/b.mp3"});
}

TEST(ScriptTextTest, NoPathLeadsAstray) {
  for (auto* good : {"/script/a-1.tlk", "app:/etc/eat_special", "/item/bgm/うた.mp3"}) {
    EXPECT_TRUE(ScriptPaths::isResource(good)) << good;
  }
  // A path needs one leading slash, optionally after app:, and a name behind it. Two slashes would
  // name a host, and climbing up is refused in its percent-encoded form as well.
  for (auto* bad : {"", "/", "a", "//host/a", "/a/../b", "/%2e%2e/b", "/a\\b", "app://etc/passwd",
                    "app:/../a", "file:///a", "https://host/a", "@host/a"}) {
    EXPECT_FALSE(ScriptPaths::isResource(bad)) << bad;
  }
  // A local name at the front is not enough: the host that counts is the whole name, and what
  // stands before an @ is a user, not a host.
  for (auto* bad : {"http://example.com/", "http://127.0.0.1.example.com/", "javascript:a",
                    "http://localhost@example.com/", "https:a"}) {
    EXPECT_FALSE(ScriptPaths::isSafeAddress(bad)) << bad;
  }
  Servers::set("https://game.test");
  // 443 is the default port of https, so this is the same server. Another scheme, host or port is
  // not.
  EXPECT_TRUE(ScriptPaths::isOwnAddress("https://game.test:443/a.tlk"));
  for (auto* other : {"http://game.test/a", "https://game.test.example.com/a",
                      "https://game.test:8/a", "http://127.0.0.1/a"}) {
    EXPECT_FALSE(ScriptPaths::isOwnAddress(other)) << other;
  }
}

/// A line that is too long breaks anywhere, even before its full stop.
bool fitsBalloon(QString talk) {
  static const QRegularExpression Mark(R"(\*[^*]*\*)"), Name(R"(\$[a-z]+_name)"), Break("[/|]");
  const QString LongestName(8, u'あ');
  // Marks go first, so that a slash inside one does not break the line. A name placeholder is
  // measured as eight wide letters, which is 16 columns.
  QStringList lines = talk.remove(Mark).replace(Name, LongestName).split(Break);
  return std::ranges::all_of(lines, [](const QString& line) {
    auto isWide = [](QChar letter) { return letter.unicode() > 255; };
    // A wide letter takes two columns: it counts once in the size and once more here, so きいて。
    // measures 8.
    return line.size() + std::ranges::count_if(line, isWide) <= TalkText::COLUMNS;
  });
}

TEST(ScriptTextTest, EveryScriptOfThePackageAndTheStandInIsWithoutFault) {
  Driver driver;
  // The parent of art is the assets folder, and one step further up is the project that holds both
  // folders.
  QDir project = QFileInfo(Assets::path("art")).dir();
  ASSERT_TRUE(project.cdUp());
  int count = 0;
  for (auto* folder : {"assets", "standin"}) {
    QDirIterator files(project.filePath(folder), {"*.tlk"}, QDir::Files,
                       QDirIterator::Subdirectories);
    for (; files.hasNext(); ++count) {
      QFile file(files.next());
      ASSERT_TRUE(file.open(QFile::ReadOnly));
      auto script = make<Script>();
      script->path = project.relativeFilePath(file.fileName());
      QString text = QString::fromUtf8(file.readAll());
      EXPECT_TRUE(script->loadFromString(text));
      for (const QString& line : text.split('\n')) {
        // A small balloon has one line, and would show the slash.
        EXPECT_FALSE(line.startsWith("speak") && line.contains('/')) << line.toStdString();
        EXPECT_TRUE(!line.startsWith("talk") || fitsBalloon(line.section('\t', 1)))
            << script->path.toStdString() << ": " << line.toStdString();
      }
      EXPECT_FALSE(script->commands.empty()) << script->path.toStdString();
      EXPECT_EQ(script->faults.join('\n').toStdString(), "");
    }
  }
  // Without this, a wrong path would find no files and the test would pass unnoticed.
  EXPECT_GT(count, 0);
}

}  // namespace
