/*
 * Walks the headers and sources below src/, picks out their quoted includes, and checks that each
 * leads to the same row of a table or a lower one. Both rows come from the first folder of a path,
 * so an include has to be written from src/ on.
 */
#include <gtest/gtest.h>

#include <QDir>
#include <QDirIterator>
#include <QFile>
#include <QRegularExpression>

#include "platform/files/Assets.h"

namespace {

/// The rooms of the program from the bottom up. A file includes only what lies in its own row or
/// further down.
const std::vector<QStringList> rooms{{"platform"},
                                     {"async"},
                                     {"zel"},
                                     {"quorbi"},
                                     {"model"},
                                     {"service"},
                                     {"ui", "lumcomponents", "script", "task", "util", "helper"},
                                     {"scenes"},
                                     {"app"}};

// The row's index, 0 at the bottom: "ui/a.h" gives 6. A bare "a.h" is its own first section,
// matches no folder and gives -1.
int rowOf(const QString& path) {
  for (size_t row = 0; row < rooms.size(); ++row) {
    if (rooms[row].contains(path.section('/', 0, 0))) return static_cast<int>(row);
  }
  return -1;
}

TEST(RoomsTest, FilesIncludeOnlyWhatLiesBelow) {
  QDir source(Assets::path("art") + "/../../src");
  static const QRegularExpression include("^#include \"([^\"]+)\"",
                                          QRegularExpression::MultilineOption);
  int files = 0;
  QDirIterator walk(source.path(), {"*.h", "*.cpp"}, QDir::Files, QDirIterator::Subdirectories);
  while (walk.hasNext()) {
    QFile file(walk.next());
    ASSERT_TRUE(file.open(QIODevice::ReadOnly));
    QString name = source.relativeFilePath(file.fileName()), text = file.readAll();
    ASSERT_GE(rowOf(name), 0) << name.toStdString() << " is in a room that nobody knows";
    ++files;
    for (auto at = include.globalMatch(text); at.hasNext();) {
      QString included = at.next().captured(1);
      int row = rowOf(included);
      // Without the first half an unknown folder would pass, as -1 is below each row.
      EXPECT_TRUE(row >= 0 && row <= rowOf(name))
          << name.toStdString() << " includes " << included.toStdString();
    }
  }
  // A wrong path would find no files and so no faults; this keeps such a run from passing.
  EXPECT_GT(files, 100);
}

}  // namespace
