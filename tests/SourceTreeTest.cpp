/*
 * Holds the source tree to rules that would otherwise break silently: which folders may include
 * which, that the actions and sounds named in code and scripts exist, and that no two paths differ
 * by case alone. The tests find the tree from the place of the art folder and read it from disk.
 * Each ends with a least count, so that a walk through a wrong or empty folder fails.
 */
#include <gtest/gtest.h>

#include <QDir>
#include <QDirIterator>
#include <QFile>
#include <QRegularExpression>
#include <set>

#include "platform/art/Art.h"
#include "platform/clip/Clip.h"
#include "platform/driver/Driver.h"
#include "platform/files/Assets.h"
#include "zel/sound/SeAssets.h"

namespace {

/// The floors of the program from the bottom up, each with its folders.
const std::vector<QStringList> floors{{"platform"},
                                      {"async"},
                                      {"zel"},
                                      {"quorbi", "lumcomponents"},
                                      {"model", "service"},
                                      {"scenes", "script", "ui", "task", "helper", "util"},
                                      {"app"}};

// The floor's index, 0 at the bottom, or -1 for an unknown folder: "ui/a.h" gives 5.
int floorOf(const QString& path) {
  for (size_t floor = 0; floor < floors.size(); ++floor) {
    if (floors[floor].contains(path.section('/', 0, 0))) return static_cast<int>(floor);
  }
  return -1;
}

// The second part of the path decides, whatever the first: "scenes/development/a.h" counts, while
// "util/Development.h" doesn't.
bool isForDevelopment(const QString& path) {
  return path.section('/', 1, 1) == "development" || path.endsWith("/pomul_development.cpp");
}

/// Which rule forbids that one file includes the other; empty when none does.
std::string brokenRule(const QString& file, const QString& included) {
  // This has to come before the comparison of floors, which -1 would pass.
  if (floorOf(included) < 0) return "includes name a file from src/ on";
  if (floorOf(included) > floorOf(file)) return "a file includes its own floor and those below";
  // The floors alone would let this through, since ui/ and scenes/ share one. The same holds for
  // the rule on headers below.
  if (isForDevelopment(included) && !isForDevelopment(file)) {
    return "the game reaches the development screens through util/Development.h";
  }
  bool mayShowScreens = file.startsWith("scenes/") || file.startsWith("app/");
  if (included.startsWith("scenes/") && file.endsWith(".h") && !mayShowScreens) {
    return "outside scenes/ and app/ a header only declares a screen, and its .cpp includes it";
  }
  return {};
}

QDir sourceFolder() {
  // Takes the ".." out of the path as text, so that names relative to it come out as "ui/a.h".
  return QDir(QDir::cleanPath(Assets::path("art") + "/../../src"));
}

TEST(SourceTreeTest, FilesIncludeOnlyWhatTheirFloorMay) {
  static const QRegularExpression include("^#include \"([^\"]+)\"",
                                          QRegularExpression::MultilineOption);
  QDir source = sourceFolder();
  int files = 0;
  QDirIterator walk(source.path(), {"*.h", "*.cpp"}, QDir::Files, QDirIterator::Subdirectories);
  while (walk.hasNext()) {
    QFile file(walk.next());
    ASSERT_TRUE(file.open(QIODevice::ReadOnly));
    QString name = source.relativeFilePath(file.fileName()), text = file.readAll();
    ASSERT_GE(floorOf(name), 0) << name.toStdString() << " is in a folder that nobody knows";
    ++files;
    for (auto at = include.globalMatch(text); at.hasNext();) {
      QString included = at.next().captured(1);
      // Comparing the text with an empty one makes a failure print the broken rule itself.
      EXPECT_EQ(brokenRule(name, included), "")
          << name.toStdString() << " includes " << included.toStdString();
    }
  }
  EXPECT_GT(files, 100);
}

/// Where one is misspelt, the creature stands still or is silent, and no error tells.
TEST(SourceTreeTest, ActionsAndSoundsThatCodeAndScriptsNameExist) {
  // The first group tells what kind of name follows, the second is the name. It stands after (" in
  // code or after a tab in a script. "etAction" also catches the end of "setAction", while the
  // word boundary keeps "reaction" out.
  static const QRegularExpression named(
      R"re((\baction|etAction|playSe|getXSound|se_play)(?:\("|\t)(\w+))re");
  Driver driver;
  std::vector<Ref<Clip>> characters;
  for (const char* art :
       {"chara/pomul.svg", "item/chara/kurage.svg", "item/chara/chara_teki.svg"}) {
    characters.push_back(Art::make<Clip>(art));
  }
  int names = 0;
  for (const char* folder : {"src", "assets/script"}) {
    QDirIterator walk(sourceFolder().filePath("../") + folder, {"*.cpp", "*.tlk"}, QDir::Files,
                      QDirIterator::Subdirectories);
    while (walk.hasNext()) {
      QFile file(walk.next());
      ASSERT_TRUE(file.open(QIODevice::ReadOnly));
      QString text = file.readAll();
      // Counts each mention, so a name used twice counts twice towards the least number.
      for (auto at = named.globalMatch(text); at.hasNext(); ++names) {
        auto match = at.next();
        QString name = match.captured(2);
        auto knows = [&](const Ref<Clip>& character) { return character->hasLabel(name); };
        // Both spellings of action end in "ction" and are looked up as labels; one of the three
        // characters knowing the label is enough. The other words name sounds.
        bool exists = match.captured(1).endsWith("ction") ? std::ranges::any_of(characters, knows)
                                                          : SeAssets::has(name);
        EXPECT_TRUE(exists) << file.fileName().toStdString() << ": " << name.toStdString();
      }
    }
  }
  EXPECT_GT(names, 1000);
}

/// Most desktops' disks can't hold two such files.
TEST(SourceTreeTest, NoTwoNamesDifferByCaseAlone) {
  // Holds whole paths in lower case, so equal file names in different folders don't clash, but
  // "ui/Tab.h" and "ui/tab.h" do.
  std::set<QString> names;
  for (const char* folder : {"src", "tests", "bench", "assets", "standin", "tools"}) {
    QDirIterator walk(sourceFolder().filePath("../") + folder,
                      QDir::AllEntries | QDir::NoDotAndDotDot, QDirIterator::Subdirectories);
    while (walk.hasNext()) {
      QString name = walk.next();
      EXPECT_TRUE(names.insert(name.toLower()).second) << name.toStdString();
    }
  }
  EXPECT_GT(names.size(), 100u);
}

}  // namespace
