/*
 * Sends failures through the guard and nested values through the console dumper, and checks what
 * comes out by means of a sender, a toast and a Qt message handler that collect it.
 */
#include <gtest/gtest.h>

#include "platform/driver/Driver.h"
#include "zel/core/Console.h"
#include "zel/core/GlobalErrorUtil.h"
#include "zel/core/ZELSetting.h"
#include "zel/util/Notice.h"

namespace {

// Guard::run keeps the exception from leaving, so the test can go on after each failure.
void fail(const char* message) {
  Guard::run("test", [&] { throw std::runtime_error(message); });
}

TEST(ErrorReport, TheFirstFewOfARun) {
  Driver driver;
  std::vector<Value> reports;
  QStringList notices;
  ZELSetting::isDevelopment = true;
  GlobalErrorUtil::handle();
  GlobalErrorUtil::setSender([&](const Value& report) { reports.push_back(report); });
  Notice::setToast([&](const QString& text, int) { notices << text; });
  fail("one");
  fail("one");
  fail(R"(no answer to {"access_token": "abc.def", "id": 3} with Authorization: Bearer xyz)");
  ASSERT_EQ(reports.size(), 2u);  // the second one counts, but says nothing new
  EXPECT_EQ(reports[0]["message"].toText(), "one");
  EXPECT_EQ(reports[0]["name"].toText(), "runtime_error");
  EXPECT_EQ(reports[0]["scene"].toText(), "null");
  EXPECT_EQ(reports[0]["ownerId"].toText(), "NULL");
  EXPECT_EQ(reports[1]["message"].toText(),
            R"(no answer to {"access_token": "***", "id": 3} with Authorization: Bearer ***)");
  // Three failures have been counted by now, so even new messages add no report.
  fail("four");
  fail("five");
  driver.run(3.9);
  EXPECT_TRUE(notices.isEmpty());
  driver.run(10);
  // One toast for all five failures, and not before 3.9 s have passed.
  EXPECT_EQ(notices.size(), 1);
  EXPECT_EQ(reports.size(), 2u);
}

// Global because Qt takes a plain function pointer, and a lambda that captures can't become one.
QStringList lines;

TEST(Console, ListsWhatIsInside) {
  qInstallMessageHandler(
      [](QtMsgType, const QMessageLogContext&, const QString& text) { lines << text; });
  Console::dumpArray({1, ValueList{2}});
  EXPECT_EQ(lines.join("|"), "[|\t1|\t,|\t[|\t\t2|\t\t,|\t]|\t,|]");
  lines.clear();
  Console::dump(ValueMap{{"a", 1}, {"b", ValueMap{{"c", "x"}}}}, 0, "data");
  EXPECT_EQ(lines.join("|"), "data{|\ta : 1;|\tb{|\t\tc : x;|\t}|}");
  qInstallMessageHandler(nullptr);
}

}  // namespace
