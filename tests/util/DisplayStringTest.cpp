/*
 * Compares formatted times, dates, numbers and input complaints with the exact Japanese text
 * expected, and checks that the built-in names pass the input validator.
 */
#include <gtest/gtest.h>

#include "support/World.h"
#include "util/DisplayStringUtil.h"
#include "util/InitialNameHelper.h"
#include "util/InputTextValidator.h"

namespace {

TEST(DisplayStringTest, TimesDatesAndNumbers) {
  using Say = DisplayStringUtil;
  const QDateTime morning({2026, 3, 7}, {9, 5}), night({2027, 1, 3}, {23, 59});
  // time takes minutes, hourAndMinAndSec milliseconds: 3'725'000 is 3600 + 120 + 5 seconds. Spans
  // leave out the year of the end, even when it differs. shortJpNum cuts and doesn't round, so
  // 19'999 gives 1万. The rice ball takes two UTF-16 units, which makes its text 4 long and too
  // much for a limit of 3.
  const std::pair<QString, const char*> cases[] = {
      {Say::time(0), "0分"},
      {Say::time(120), "2時間"},
      {Say::time(125), "2時間5分"},
      {Say::time(-3), ""},
      {Say::hourAndMinAndSec(3'725'000), "1時間2分5秒"},
      {Say::hourAndMinAndSec(59'999), "0分59秒"},
      {Say::hourAndMinAndSec(-1500), "0分0秒"},
      {Say::date_HHMM(morning), "09:05"},
      {Say::date_MDYHMM(morning), "3/7(土) 9:05"},
      {Say::date_MDY(night), "1/3(日)"},
      {Say::during(morning, night), "2026/3/7 〜 1/3"},
      {Say::duringYYYYMDHMM(morning, night), "2026/3/7 9:05 〜 1/3 23:59"},
      {Say::increaseAndDecreaseValue(5), "+5"},
      {Say::increaseAndDecreaseValue(0), "0"},
      {Say::shortJpNum(9999), "9999"},
      {Say::shortJpNum(19'999), "1万"},
      {Say::percentToFactor(125), "1.25倍"},
      {InputTextValidator::validate("", 5, "名前"), "名前が入力されていません。"},
      {InputTextValidator::validate("", 5, "名前", true), ""},
      {InputTextValidator::validate("あいう", 3), ""},
      {InputTextValidator::validate("あい🍙", 3), "メッセージは3文字以内で入力してください。"}};
  for (const auto& [said, meant] : cases) EXPECT_EQ(said, meant);
}

TEST(DisplayStringTest, EveryDefaultNameMayBeTyped) {
  // The limits differ: 6 for these names, 7 for the user names below.
  for (const QString& name : InitialNameHelper::pomulNames()) {
    EXPECT_EQ(InputTextValidator::validate(name, 6), "") << name;
  }
  for (const QString& name : InitialNameHelper::userNames()) {
    EXPECT_EQ(InputTextValidator::validate(name, 7), "") << name;
  }
}

}  // namespace
