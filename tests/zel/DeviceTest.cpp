/*
 * Checks what the utilities make of a device described by hand: its names and versions, free
 * space, screen measures, ad settings and saved pictures. A Device is set directly or handed to a
 * Driver, and the utilities then read it from there. It is shared state, so each case sets its own
 * before it asks. Notice is given functions that record the messages, which lets the tests compare
 * texts and their order.
 */
#include <gtest/gtest.h>

#include <QDir>

#include "helper/ad/AdmobSetVolume.h"
#include "platform/ads/AdService.h"
#include "platform/display/Pixels.h"
#include "platform/driver/Driver.h"
#include "platform/stage/Stage.h"
#include "zel/util/CameraRollUtil.h"
#include "zel/util/DeviceUtil.h"
#include "zel/util/Notice.h"
#include "zel/util/OsUtil.h"
#include "zel/util/ScreenUtil.h"
#include "zel/util/StatfsUtil.h"

namespace {

// Opening for writing empties an old file, so a second call replaces the text. A failed assertion
// leaves only this function, not the test that called it.
void write(const QString& path, const QByteArray& text) {
  QFile file(path);
  ASSERT_TRUE(file.open(QIODevice::WriteOnly));
  file.write(text);
}

TEST(DeviceUtil, NamesTheDevice) {
  QTemporaryDir folder;
  QString properties = folder.filePath("build.prop");
  // The carriage return must not end up in the version, and a value ends at a second equals sign:
  // "M 1=2" is read as "M 1". The two date keys begin alike and must be told apart from each
  // other.
  write(properties,
        "# a remark\r\nro.build.version.release=12\r\nro.build.date=Mon\nro.build.date.utc=77\n"
        "ro.product.model=M 1=2\n");
  struct Case {
    Device device;
    const char *os, *name, *simple;
    // Off iOS the version is not a number, and off Android it is 1. Only the leading part counts:
    // 14.5.1 gives 14.5 and 12.1.0 gives 12, while "beta" gives -1.
    double ios, android;
  } cases[] = {
      {{}, "etc", "unknown", "unknown", NAN, 1},
      {{.system = "iPhone OS 14.5.1 iPad8,1"}, "iOS", "iPhone OS 14.5.1 iPad8,1", "iPad", 14.5, 1},
      {{.system = "Linux 5", .version = "12.1.0", .model = "M", .buildProperties = properties},
       "Android",
       "M 1  ver12",
       "M",
       NAN,
       12},
      {{.system = "Linux 5", .version = "beta", .model = "M", .buildProperties = properties},
       "Android",
       "M 1  ver12",
       "M",
       NAN,
       -1},
  };
  for (const Case& c : cases) {
    Device::set(c.device);
    EXPECT_EQ(OsUtil::osName(), c.os);
    EXPECT_EQ(DeviceUtil::getName(), c.name);
    EXPECT_EQ(DeviceUtil::getSimpleName(), c.simple);
    // NaN is unequal even to itself, so it can't be compared like the other values.
    EXPECT_TRUE(std::isnan(c.ios) ? std::isnan(OsUtil::iOsVersion())
                                  : OsUtil::iOsVersion() == c.ios);
    EXPECT_EQ(OsUtil::androidVersion(), c.android);
  }
  // The last device calls its version "beta", so this 12 comes from the properties file.
  EXPECT_EQ(DeviceUtil::getAndroidOsVersion(), "12");
}

TEST(DeviceUtil, AnUnreadableBuildHasNoName) {
  Device::set({.system = "Linux", .buildProperties = "/nowhere/build.prop"});
  EXPECT_EQ(DeviceUtil::getName(), "unknown android");
  EXPECT_EQ(DeviceUtil::getAndroidOsVersion(), "unknown");
}

TEST(StatfsUtil, WarnsOfAFullPhone) {
  constexpr qint64 megabyte = 1024 * 1024;
  QStringList titles;
  Notice::setAlert([&](const QString& title, const QString&) { titles << title; });
  struct Case {
    const char* system;
    qint64 space;
    // The limits from both sides: Android warns at 150 megabytes but not at 151, an iPhone just
    // below 500 but not at 500. A space of -1 never warns, and neither does the desktop, even at
    // 0.
    QStringList alert;
  } cases[] = {
      {"Linux", 150 * megabyte, {"内部メモリ不足"}},
      {"Linux", 151 * megabyte, {}},
      {"Linux", -1, {}},
      {"iPhone", 500 * megabyte - 1, {"ストレージ不足"}},
      {"iPhone", 500 * megabyte, {}},
      {"iPhone", -1, {}},
      {"Desktop", 0, {}},
  };
  for (const Case& c : cases) {
    titles.clear();
    Device::set({.system = c.system, .space = c.space});
    StatfsUtil::alertLowCapacity();
    EXPECT_EQ(titles, c.alert) << c.system << c.space;
  }
  Device::set({});
  EXPECT_GT(Device::freeSpace(), 0);
}

TEST(ScreenUtil, MeasuresEveryScreen) {
  struct Case {
    QSize screen;
    Device device;
    double scale, marginX, marginY, dp;
  } cases[] = {
      {{960, 640}, {}, 1, 0, 0, 1},
      {{2048, 1536}, {.system = "iPad", .dpi = 264}, 2048 / 960.0, 0, 1536 - 640 * 2048 / 960.0, 2},
      {{2340, 1080}, {.system = "Linux", .dpi = 420}, 1.6875, 720, 0, 2.625},
  };
  for (const Case& c : cases) {
    Driver driver({.screen = c.screen, .device = c.device});
    EXPECT_DOUBLE_EQ(ScreenUtil::scaleFactor(), c.scale);
    EXPECT_NEAR(ScreenUtil::marginSizeInPixel().width(), c.marginX, 1e-9);
    EXPECT_NEAR(ScreenUtil::marginSizeInPixel().height(), c.marginY, 1e-9);
    // Half of the margin lies on each side, so the stage begins at 360 in the last case.
    EXPECT_NEAR(ScreenUtil::stageSizeInPixel().x(), c.marginX / 2, 1e-9);
    EXPECT_DOUBLE_EQ(ScreenUtil::dpFactor(), c.dp);
    // Through pixels and back to stage units: 50 × 2.625 / 1.6875 is about 77.8 in the last case.
    EXPECT_NEAR(ScreenUtil::dpRectToStageRect({0, 0, 320, 50}).height(), 50 * c.dp / c.scale, 1e-9);
  }
}

TEST(ScreenUtil, ABannerFillsItsPlaceOnAFinerScreen) {
  for (const char* system : {"Linux", "iPhone"}) {
    Driver driver({.device = {.system = system}});
    auto banner = make<AdBannerView>(40);
    for (double fineness : {1.25, 1.5, 2.0}) {
      // Pixels and fineness grow together, so 40 dp stay 40 stage points, for 1.25 and 1.5 as much
      // as for 2.
      Stage::get().setScreen({QSizeF(960 * fineness, 640 * fineness).toSize(), fineness});
      banner->show();
      EXPECT_NEAR(driver.get("practiceBanner")->height(), 40, 1e-9) << system << fineness;
      EXPECT_NEAR(ScreenUtil::dpToStagePoint(40), 40, 1e-9) << system << fineness;
    }
    // Disposed of while the driver it was shown on still lives.
    banner->dispose();
  }
}

TEST(AdmobSetVolume, AndroidAloneHasItsSettings) {
  Device device{.backgroundRestricted = true, .activities = {"android.settings.X"}};
  // The same settings are given to both systems, and only Android may report them. It comes last,
  // so the check after the loop still runs on Android, with an activity that isn't listed.
  for (bool android : {false, true}) {
    device.system = android ? "Linux" : "iPhone";
    Device::set(device);
    EXPECT_EQ(AdmobSetVolume::isBackgroundRestricted(), android);
    EXPECT_EQ(AdmobSetVolume::isAvailableActivity("android.settings.X"), android);
  }
  EXPECT_FALSE(AdmobSetVolume::startActivity("android.settings.Y"));
}

/// A home folder of its own, in which pictures can be saved or not.
struct CameraRoll : testing::Test {
  QTemporaryDir home;
  QStringList log;

  void save(const Device& device, bool writable) {
    QString pictures = home.filePath("Pictures");
    // A plain file where the folder should be keeps pictures from being saved there.
    if (!writable) write(pictures, "in the way");
    // Qt on Linux takes the two folders from this file in XDG_CONFIG_HOME, so both are set before
    // the driver starts and no real home is touched.
    write(home.filePath("user-dirs.dirs"),
          ("XDG_PICTURES_DIR=\"" + pictures + "\"\nXDG_DOCUMENTS_DIR=\"" +
           home.filePath("Documents") + "\"\n")
              .toUtf8());
    qputenv("XDG_CONFIG_HOME", home.path().toLocal8Bit());
    Driver driver({.device = device});
    Notice::setToast(
        [this](const QString& text, int seconds) { log << text + QString::number(seconds); });
    auto picture = make<Pixels>(40, 30, 0xffff8800);
    auto saved = CameraRollUtil::save(picture);
    saved.then(
        picture.get(), [this] { log << "saved"; },
        [this](const Error& error) { log << error.message; });
    // Runs until the save is over and its messages are in the log, while driver and picture are
    // still alive.
    driver.settle();
  }
  QImage onlyPicture(const QString& folder) {
    QDir dir(home.filePath(folder));
    QStringList files = dir.entryList(QDir::Files);
    // With no file or with several, the image is null and has no size, so the caller's check
    // fails.
    return files.size() == 1 ? QImage(dir.filePath(files[0])) : QImage();
  }
};

TEST_F(CameraRoll, AddsThePictureToTheLibrary) {
  save({}, true);
  // The toast comes first, then the future is fulfilled.
  EXPECT_EQ(log, QStringList({"画像を保存しました1", "saved"}));
  EXPECT_EQ(onlyPicture("Pictures").pixel(5, 5), 0xffff8800);
}

TEST_F(CameraRoll, AndroidFallsBackToAFile) {
  save({.system = "Linux"}, false);
  ASSERT_EQ(log.size(), 2) << log.join(", ").toStdString();
  EXPECT_TRUE(
      QRegularExpression("/Documents/\\d{17}\\.jpgとして保存しました3$").match(log[0]).hasMatch())
      << log[0].toStdString();
  EXPECT_EQ(log[1], "saved");
  // Only the size is compared, since JPEG doesn't keep colours exactly.
  EXPECT_EQ(onlyPicture("Documents").size(), QSize(40, 30));
}

TEST_F(CameraRoll, TellsWhyItFailed) {
  // Each save logs two entries, the toast and then the error. The one that blocks the folder comes
  // last, as the file would still be in the way of the others. Unlike Android, the iPhone doesn't
  // fall back to a file.
  save({.photos = Device::Photos::None}, true);
  save({.photos = Device::Photos::Refused}, true);
  save({.system = "iPhone"}, false);
  ASSERT_EQ(log.size(), 6) << log.join(", ").toStdString();
  EXPECT_EQ(log[0], "端末保存に対応していない機種です1");
  EXPECT_EQ(log[1], "端末保存に対応していない機種です");
  EXPECT_EQ(log[2], "保存権限を取得出来ませんでした。1");
  EXPECT_EQ(log[3], "権限なし");
  EXPECT_EQ(log[4], "画像を保存に失敗しました1");
}

}  // namespace
