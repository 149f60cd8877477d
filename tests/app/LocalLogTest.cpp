#include "model/AppVersion.h"
#include "model/DebugConfig.h"
#include "platform/time/Clock.h"
#include "support/Screen.h"
#include "util/LocalLogUtil.h"

namespace {

struct LocalLogTest : ScreenTest {
  LocalLogTest() {
    // 9:05 in the device's own time.
    Clock::setDate(QDateTime(QDate(2024, 3, 5), QTime(9, 5)));
    LocalLogUtil::setDevelopers({"12"}, {"34"});
  }
  QStringList read() {
    auto texts = LocalLogUtil::readLog(LocalLogUtil::logRootDirectory() / "202403050905.txt");
    return texts ? *texts : QStringList{"none"};
  }
};

TEST_F(LocalLogTest, WritesForDevelopersAlone) {
  LocalLogUtil::log("before");
  LocalLogUtil::initialize("34");  // a developer, but not of this build
  LocalLogUtil::log("not written");
  EXPECT_FALSE(DebugConfig::enableDebugConsole || driver.shows("開発ログ"));
  EXPECT_EQ(read(), QStringList{"none"});

  LocalLogUtil::initialize("12");
  LocalLogUtil::log("広告");
  LocalLogUtil::breakline();
  driver.run(0.1);
  EXPECT_TRUE(driver.shows("開発ログ記録モードで起動しました"));
  QStringList boot{"boot 2024/3/5 9:05\n", QString(23, '=') + "\n"};
  EXPECT_EQ(read(), boot + QStringList({"9:05> 広告\n", "\n"}));

  // A text that no record can hold is cut between two characters; a cut file keeps its whole lines.
  LocalLogUtil::initialize("12");
  LocalLogUtil::log(QString(30'000, QChar(u'あ')));
  File file = LocalLogUtil::logRootDirectory() / "202403050905.txt";
  file.append(QByteArray("\0\x09half", 6));
  QStringList lines = read();
  ASSERT_EQ(lines.size(), 7);
  EXPECT_EQ(lines.mid(4, 2), boot);
  EXPECT_EQ(lines[6], "9:05> " + QString((65'535 - 6) / 3, QChar(u'あ')));

  LocalLogUtil::initialize("99");  // another player on the same phone
  LocalLogUtil::log("not written");
  EXPECT_EQ(read().size(), 7);
}

}  // namespace
