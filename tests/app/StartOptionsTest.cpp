/*
 * Checks the functions that judge start options, which return an empty string for a good text and
 * a message for a bad one, and that the usual screen is wide enough on a phone with a notch.
 */
#include <gtest/gtest.h>

#include "app/StartOptions.h"
#include "platform/driver/Driver.h"
#include "zel/screen/ScreenResolutionUtil.h"

namespace {

TEST(StartOptions, WhatCantBeMeantIsTold) {
  using namespace StartOptions;
  struct Case {
    QString (*fault)(const QString&);
    QStringList good, bad;
  } cases[] = {
      {screenFault,
       {"1280x720", "320x240"},
       {"1280X720", "abc", "0x0", "30000x30000", "319x240", ""}},
      {serverFault,
       {"https://example.com", "http://127.0.0.1:8640/", "http://[::1]:80"},
       {"example.com", "localhost:8640", "http://example.com", "ftp://example.com", "https://"}},
      {systemFault, {"android", "iOS"}, {"windows", ""}},
  };
  for (const Case& option : cases) {
    for (const QString& text : option.good)
      EXPECT_TRUE(option.fault(text).isEmpty()) << qPrintable(text);
    for (const QString& text : option.bad)
      EXPECT_FALSE(option.fault(text).isEmpty()) << qPrintable(text);
  }
}

TEST(StartOptions, APhoneWithANotchShowsTheWholeStage) {
  Driver driver({.device = {.system = "iPhone OS 17.0 iPhone14,5"}});
  driver.resize(StartOptions::usualScreen());
  EXPECT_FALSE(ScreenResolutionUtil::isNarrowScreen());
}

}  // namespace
