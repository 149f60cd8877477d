/*
 * Tests that the saved login outlives damage, sudden ends and changes of layout. It is kept in two
 * copies, a SecretStore item and a backup file, and loading takes the newest one it can read; the
 * key is kept twice as well. The tests save through QuorbiConfig, change the files beneath it and
 * load again. A login whose key can't be read is out of reach: saving leaves it alone until
 * clear() gives it up. OwnServer adds a start that is told from outside which login played last.
 */
#include <gtest/gtest.h>
#include <signal.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <QDataStream>
#include <QDir>
#include <QTemporaryDir>

#include "platform/files/ObjectStore.h"
#include "platform/secret/SecretStore.h"
#include "support/LinkTest.h"

namespace {

const QString Server = "https://example.test:80/";
// Must be the name under which QuorbiConfig keeps its item, since the tests read and replace that
// item directly.
const QString Item = "Nelu" + Server;

Ref<QuorbiConfig> load() {
  return QuorbiConfig::loadQuorbiConfig("Tamvelo", Server);
}

File backup() {
  return Files::documents("QuorbiConfig_example.test_80_");
}

// Loads first, so the save meets whatever state the files are in, even a login out of reach.
void save(const QString& authToken) {
  auto config = load();
  auto tokens = make<AppTokens>();
  tokens->authToken = authToken;
  config->setTokens(tokens);
  config->save();
}

struct LoginState : testing::Test {
  Driver driver;
};

TEST_F(LoginState, TakesTheNewerCopy) {
  EXPECT_FALSE(load()->appTokens);
  save("first");
  QByteArray first = *SecretStore::get(Item), firstBackup = *backup().read();
  // The copies are told apart by their time, so the second save has to come later than the first.
  driver.run(1);
  save("second");
  EXPECT_EQ(load()->appTokens->authToken, "second");

  // At first only the item is old, and the backup wins. Then both are old, and after that one of
  // them at a time is damaged while the other has to serve.
  ASSERT_TRUE(SecretStore::set(Item, first));
  EXPECT_EQ(load()->appTokens->authToken, "second");
  ASSERT_TRUE(backup().write(firstBackup));
  EXPECT_EQ(load()->appTokens->authToken, "first");
  ASSERT_TRUE(SecretStore::set(Item, "damaged"));
  EXPECT_EQ(load()->appTokens->authToken, "first");
  ASSERT_TRUE(SecretStore::set(Item, first));
  ASSERT_TRUE(backup().write("damaged"));
  EXPECT_EQ(load()->appTokens->authToken, "first");
}

TEST_F(LoginState, ReadsEarlierLayouts) {
  save("new");
  auto tokens = make<AppTokens>();
  tokens->authToken = "old";
  auto person = make<Person>();
  person->id = "p1";
  // Layout 1 has two parts more than layout 2: a value after the tokens, and a count of 3 with as
  // many bytes after the person. Both must be skipped, or the providers would be read from the
  // wrong place.
  for (int layout : {1, 2}) {
    QByteArray bytes;
    QDataStream stream(&bytes, QIODevice::WriteOnly);
    stream << qint32(layout) << ObjectStore::toBytes(tokens);
    if (layout == 1) stream << ObjectStore::toBytes(Value("gone"));
    stream << ObjectStore::toBytes(person);
    if (layout == 1) stream << quint16(3) << quint8('a') << quint8('b') << quint8('c');
    stream << ObjectStore::toBytes(std::map<QString, AuthProvider>{{"mixi", {}}}) << true;
    // The backup still holds "new", so getting "old" shows that an item in an earlier layout goes
    // before it.
    ASSERT_TRUE(SecretStore::set(Item, bytes));
    auto config = load();
    ASSERT_TRUE(config->appTokens);
    EXPECT_EQ(config->appTokens->authToken, "old");
    EXPECT_EQ(config->user->id, "p1");
    EXPECT_EQ(config->authProviders.count("mixi"), 1u);
    EXPECT_TRUE(config->needRefreshAppTokens);
  }
}

TEST_F(LoginState, IsReadableToNobodyElse) {
  save("a-very-secret-token");
  int files = 0;
  std::function<void(const File&)> look = [&](const File& folder) {
    for (const File& file : folder.list()) {
      if (file.isFolder()) {
        look(file);
        continue;
      }
      ++files;
      EXPECT_FALSE(file.read()->contains("secret-token"));
      struct stat info {};
      ::stat(QFile::encodeName(file.path()).constData(), &info);
      EXPECT_EQ(info.st_mode & 0777, 0600u) << file.name().toStdString();
    }
  };
  look(Files::documents());
  EXPECT_EQ(files, 4);  // two copies, and their key twice
}

TEST_F(LoginState, OutlivesAnyDamagedFile) {
  save("mine");
  for (const char* name : {"secret/key", "key"}) {
    File file = Files::documents(name);
    // Half a key is left in one file, and the other has to help out. In the second round that
    // other is the file cut in the first, so load() must have mended it in between.
    ASSERT_TRUE(file.write(file.read()->first(16))) << name;
    ASSERT_TRUE(load()->appTokens) << name;
  }
}

// Written in place of a key, this puts the login out of reach, as does a whole key that is the
// wrong one.
const QByteArray InSystem = "in the system's secret store";

TEST_F(LoginState, IsNeverReplacedWhileItCantBeRead) {
  save("mine");
  QByteArray key = *Files::documents("key").read();
  for (const QByteArray& other : {InSystem, QByteArray(32, 'x')}) {
    for (const char* name : {"secret/key", "key"}) ASSERT_TRUE(Files::documents(name).write(other));
    EXPECT_TRUE(load()->isOutOfReach());
    // This must change nothing: once the right key is back, "mine" has to be there still.
    save("new");
    for (const char* name : {"secret/key", "key"}) ASSERT_TRUE(Files::documents(name).write(key));
    EXPECT_EQ(load()->appTokens->authToken, "mine");
  }
}

TEST_F(LoginState, CanBeGivenUp) {
  save("mine");
  for (const char* name : {"secret/key", "key"}) Files::documents(name).write(InSystem);
  auto config = load();
  config->clear();
  // After clear() the save may replace copies that can't be read; without it, this would be the
  // case of the test above.
  config->save();
  EXPECT_FALSE(load()->appTokens);
  save("new");
  EXPECT_EQ(load()->appTokens->authToken, "new");
}

/// A game that `./play` has started, with the player's own folder.
struct OwnServer : LinkTest {
  QTemporaryDir home;

  OwnServer() {
    // The data folder is moved before the game starts, so the test keeps away from the files of
    // whoever runs it.
    qputenv("XDG_DATA_HOME", home.path().toLocal8Bit());
    Files::setRoot({});
    startGame();
  }

  /// The account that a start finds when that login was the last one.
  QString startAfter(const QString& login) {
    qputenv("POMUL_LOGIN", login.toUtf8());
    startGame();
    return must(quorbi->connect())->id;
  }
};

TEST_F(OwnServer, KnowsWhoPlayedLast) {
  File systemsKey = Files::documents("secret/key");
  ASSERT_TRUE(systemsKey.write(InSystem));  // another server's login may need it
  const QString id = must(quorbi->connect())->id, login = quorbi->config()->appTokens->authToken;
  EXPECT_EQ(startAfter(""), id);

  // The files can't be read with this key, so only POMUL_LOGIN can lead to the account.
  ASSERT_TRUE(Files::documents("secret/own-key").write(QByteArray(32, 'x')));
  EXPECT_EQ(startAfter(login), id) << "with another key";
  ASSERT_TRUE(Files::documents().remove());
  EXPECT_EQ(startAfter(login), id) << "without any files";
  quorbi->config()->appTokens->authToken = quorbi->config()->appTokens->accessToken = "other";
  quorbi->config()->save();
  EXPECT_EQ(startAfter(login), id) << "with the files of another game";
  EXPECT_EQ(alerts, QStringList());

  quorbi->disconnect();
  // The login is still handed over, but disconnect() has to be remembered and outweigh it.
  EXPECT_NE(startAfter(login), id) << "he wants to be somebody else";
  ASSERT_TRUE(Files::documents("secret/own-key").write(QByteArray(32, 'x')));
  EXPECT_NE(startAfter(""), id) << "nobody has played there yet";
}

/// Another program saves without a pause and is killed at some moment, again and again.
TEST(LoginStateKilled, KeepsGoodCopies) {
  save("0");
  for (int round = 0; round < 40; ++round) {
    pid_t child = ::fork();
    if (child == 0) {
      // The child never leaves this loop. It is killed after 3 ms in round 0 and after 30.3 ms in
      // round 39 (3'000 + 700 * 39 µs), and the changing length of the token varies what is being
      // written.
      for (int i = 0;; ++i) save(QString(i % 1000, 'x'));
    }
    ::usleep(3'000 + 700 * round);
    ::kill(child, SIGKILL);
    ::waitpid(child, nullptr, 0);
    ASSERT_TRUE(load()->appTokens);
    // load() would be content with one whole copy, so each is opened by itself too.
    ASSERT_TRUE(SecretStore::get(Item)) << round;
    ASSERT_TRUE(SecretStore::unlock(*backup().read())) << round;
  }
}

TEST_F(LoginState, TellsThePlayerWhenNothingCanBeSaved) {
  QTemporaryDir full;
  Files::setRoot(full.path());
  // A file stands where the folder should be, so nothing can be written below it.
  QFile inTheWay(full.filePath("documents"));
  ASSERT_TRUE(inTheWay.open(QIODevice::WriteOnly));
  QStringList alerts;
  Notice::setAlert([&](const QString& title, const QString&) { alerts << title; });
  auto config = load();
  config->save();
  // The player is told between 14 and 16 seconds after the first failure. While that trouble
  // lasts, the next failed save is told at once.
  driver.run(14);
  EXPECT_TRUE(alerts.isEmpty());
  driver.run(2);
  EXPECT_EQ(alerts, QStringList(QStringLiteral("警告")));
  config->save();
  EXPECT_EQ(alerts.size(), 2);

  ASSERT_TRUE(inTheWay.remove());
  EXPECT_TRUE(std::isnan(load()->updatedTime()));
  // Nobody calls save() here: with the way free again, the game's own next attempt has to write
  // the config, which gives it a time.
  driver.run(61);
  EXPECT_FALSE(std::isnan(load()->updatedTime()));
  ASSERT_TRUE(QDir(inTheWay.fileName()).removeRecursively());
  ASSERT_TRUE(inTheWay.open(QIODevice::WriteOnly));
  config->save();
  EXPECT_EQ(alerts.size(), 2) << "new trouble is tried away first";
}

}  // namespace
