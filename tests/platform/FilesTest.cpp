/*
 * Checks that files stay within their folders and hold whole contents, both when a write is waited
 * for and when save returns before the disk is done. The FilesTest cases work on a temporary root,
 * where killed processes, threads and a held lock disturb the writing. What save has taken can be
 * read through File at once, while a plain QFile may not find it until the saving is finished.
 */
#include <fcntl.h>
#include <gtest/gtest.h>
#include <signal.h>
#include <sys/file.h>
#include <sys/wait.h>
#include <unistd.h>

#include <QTemporaryDir>
#include <thread>

#include "platform/files/Assets.h"
#include "platform/files/Files.h"

namespace {

class FilesTest : public testing::Test {
 protected:
  // folder_ is built before this body runs, although it is declared below, so its path is ready.
  // Each test gets its own root.
  FilesTest() { Files::setRoot(folder_.path()); }
  QTemporaryDir folder_;
};

QStringList names(const File& folder) {
  QStringList names;
  for (const File& file : folder.list()) names << file.name();
  return names;
}

TEST_F(FilesTest, KeepsThreeFoldersApart) {
  File status = Files::documents("ClientStatus");
  EXPECT_FALSE(status.exists());
  EXPECT_FALSE(status.read());
  ASSERT_TRUE(status.write("first and longer"));
  ASSERT_TRUE(status.write("second"));
  ASSERT_TRUE(status.append(" line"));
  EXPECT_EQ(*status.read(), "second line");
  EXPECT_EQ(*status.read(7, 2), "li");
  // A length beyond the end is cut, a start beyond the end gives empty bytes, and a negative start
  // is a failure.
  EXPECT_EQ(*status.read(7, 100), "line");
  EXPECT_EQ(*status.read(100, 1), "");
  EXPECT_FALSE(status.read(-1, 5));
  EXPECT_EQ(status.size(), 11);
  EXPECT_LT(std::abs(status.date().secsTo(QDateTime::currentDateTime())), 5);
  EXPECT_FALSE(Files::caches("ClientStatus").exists());
  EXPECT_FALSE(Files::temporary("ClientStatus").exists());

  File cache = Files::caches(".lru/bgm");
  for (const char* name : {"b", "10", "9", "a/x"}) ASSERT_TRUE((cache / name).write("x"));
  // Names are sorted as text, so 10 comes before 9, and the folder a stands among the files.
  EXPECT_EQ(names(cache), QStringList({"10", "9", "a", "b"}));
  EXPECT_EQ(*cache.list()[0].read(), "x");
  ASSERT_TRUE((cache / "9").remove());
  ASSERT_TRUE((cache / "9").remove());
  EXPECT_EQ(names(cache), QStringList({"10", "a", "b"}));
  ASSERT_TRUE(Files::caches().remove());
  EXPECT_FALSE(cache.exists());
  EXPECT_TRUE(status.exists());
}

TEST_F(FilesTest, RefusesNamesThatLeadOut) {
  ASSERT_TRUE(Files::documents("secret").write("mine"));
  ASSERT_TRUE(Files::caches("a/b").write("x"));
  for (QString name : {"../documents/secret", "a/../../documents/secret", "..", "/etc/passwd"}) {
    EXPECT_FALSE(Files::caches(name).exists()) << qPrintable(name);
    EXPECT_FALSE(Files::caches(name).read()) << qPrintable(name);
    EXPECT_FALSE(Files::caches(name).write("x")) << qPrintable(name);
    EXPECT_FALSE(Files::caches(name).append("x")) << qPrintable(name);
    EXPECT_FALSE(Files::caches(name).remove()) << qPrintable(name);
    EXPECT_FALSE((Files::caches("a") / name).exists()) << qPrintable(name);
  }
  EXPECT_EQ(*Files::documents("secret").read(), "mine");
  // Seen from a folder, that folder is the bound, even if the way leads back into it. Seen from
  // caches, the same detour stays inside and is allowed.
  EXPECT_FALSE((Files::caches("a") / "../a/b").exists());
  EXPECT_TRUE(Files::caches("a/../a/b").exists());
  EXPECT_FALSE(Files::caches("a").write("a folder stands there"));
  EXPECT_TRUE(Files::caches("a/b").exists());
}

/// Whenever the program is killed, the file holds one of the contents that were written, and the
/// next run can write it.
TEST_F(FilesTest, IsWholeAfterAKill) {
  File file = Files::documents("record");
  // A mixture of two writes would hold a second letter, and a broken write would have the wrong
  // size. The size is compared first, so bytes[0] is not reached when the file is empty.
  auto isWhole = [&] {
    QByteArray bytes = *file.read();
    return bytes.size() == 3'000'000 && bytes.count(bytes[0]) == bytes.size();
  };
  ASSERT_TRUE(file.write(QByteArray(3'000'000, 'a')));
  // The kill comes after 2000 microseconds in the first run and 2000 + 1500 * 19 = 30500 in the
  // last, so it can hit the writing at different points.
  for (int run = 0; run < 20; ++run) {
    pid_t writer = ::fork();
    if (writer == 0) {
      for (char letter = 'b';; ++letter) file.write(QByteArray(3'000'000, letter));
    }
    ::usleep(2000 + 1500 * run);
    ::kill(writer, SIGKILL);
    ::waitpid(writer, nullptr, 0);
    ASSERT_TRUE(isWhole());
    ASSERT_EQ(names(Files::documents()), QStringList("record"));
  }
  std::vector<std::thread> writers;
  for (char letter : {'1', '2', '3', '4'}) {
    writers.emplace_back([&file, letter] {
      for (int i = 0; i < 5; ++i) file.write(QByteArray(3'000'000, letter));
    });
  }
  for (std::thread& writer : writers) writer.join();
  EXPECT_TRUE(isWhole());
}

/// The disk takes its time: another writer holds the first file.
TEST_F(FilesTest, SavedFilesAreKnownBeforeTheDiskHasThem) {
  File first = Files::documents("first"), second = Files::documents("second");
  auto exitAfterSaving = [&] {
    first.save(QByteArray(3'000'000, 'a'));
    std::exit(0);
  };
  // The saving and the exit happen in a child process, so the size seen here afterwards can come
  // only from the disk.
  EXPECT_EXIT(exitAfterSaving(), testing::ExitedWithCode(0), "");
  EXPECT_EQ(first.size(), 3'000'000);

  // A flock belongs to the open file, so this one also holds up a writer in the same process. The
  // save of first waits for it, and second waits behind first.
  QByteArray held = QFile::encodeName(first.path() + ".unfinished");
  int holder = ::open(held.constData(), O_CREAT | O_WRONLY, 0600);
  ASSERT_EQ(::flock(holder, LOCK_EX), 0);
  first.save("old");
  first.save("newest");
  second.save("later");
  EXPECT_EQ(*first.read(), "newest");
  EXPECT_EQ(*first.read(3, 2), "es");
  EXPECT_TRUE(second.exists());
  EXPECT_FALSE(QFile::exists(second.path()));
  ::close(holder);

  ASSERT_TRUE(second.append(" still"));
  EXPECT_EQ(*second.read(), "later still");
  // A save under a name that leads out must not hold up the next one.
  Files::documents("none/../../out").save("x");
  first.save("last");
  Files::finishSaving();
  QFile onDisk(first.path());
  ASSERT_TRUE(onDisk.open(QIODevice::ReadOnly));
  EXPECT_EQ(onDisk.readAll(), "last");
}

TEST(Assets, ListsAFolderInOrder) {
  QStringList art = Assets::list("art", ".svg");
  EXPECT_TRUE(art.contains("common.svg") && std::ranges::is_sorted(art));
  EXPECT_TRUE(Assets::list("art", ".tlk").isEmpty());
  EXPECT_FALSE(Assets::list("sound").contains("se"));
  for (const char* folder : {"nowhere", "..", "/etc"}) EXPECT_TRUE(Assets::list(folder).isEmpty());
}

}  // namespace
