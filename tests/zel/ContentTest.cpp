/*
 * Checks how data, pictures and sounds are fetched, kept and refused, with a server that can be
 * told to fail, hang or talk nonsense. get() turns a Future into a plain yes or no by running the
 * driver until it is settled, and leaves a failure in error. What the server is told lasts until
 * it is told otherwise, so the order of steps within a test matters.
 */
#include <gtest/gtest.h>

#include "platform/clip/Loader.h"
#include "platform/display/Pixels.h"
#include "platform/driver/Driver.h"
#include "platform/files/Files.h"
#include "platform/stage/Stage.h"
#include "platform/web/WebView.h"
#include "support/StandIn.h"
#include "zel/loader/ImageLoader.h"
#include "zel/loader/ResourceUrl.h"
#include "zel/loader/SoundLoader.h"
#include "zel/sound/SeAssets.h"

namespace {

struct ContentTest : testing::Test {
  // A new folder for each test, so a picture kept by one isn't found by the next.
  ContentTest() { Files::setRoot(folder.path()); }

  /// Waits for the future; false when it failed, with the error in `error`.
  template <class T>
  bool get(const Future<T>& future, T* result = nullptr) {
    // 0 while waiting, 1 with a value, 2 after a failure. The driver has to run meanwhile, or no
    // answer would arrive.
    int outcome = 0;
    future.then(
        owner.get(),
        [&](const T& value) {
          if (result) *result = value;
          outcome = 1;
        },
        [&](const Error& failure) {
          error = failure;
          outcome = 2;
        });
    EXPECT_TRUE(driver.until([&] { return outcome != 0; }));
    return outcome == 1;
  }

  Driver driver;
  StandIn server;
  QTemporaryDir folder;
  Ref<Object> owner = make<Object>();
  Error error;
};

TEST_F(ContentTest, TheBucketHelpsOut) {
  // The first address fails, so the same path is asked for at the second, once each.
  server.fail(404, "/cdn");
  EXPECT_TRUE(get(ResourceUrl::loadByteArray("/icon/apple.svg")));
  EXPECT_EQ(server.seen("/cdn/icon/apple.svg"), 1);
  EXPECT_EQ(server.seen("/bucket/icon/apple.svg"), 1);

  server.fail(403, "/bucket");
  server.trouble({{"status", 404}}, "/cdn");
  // Both places fail now, and the error told is that of the last one asked, 403 and not 404.
  EXPECT_FALSE(get(ResourceUrl::loadString("/icon/apple.svg")));
  EXPECT_EQ(error.code, 403);

  server.behave();
  ResourceUrl::cloudfront = false;
  EXPECT_TRUE(get(ResourceUrl::loadByteArray("/icon/apple.svg")));
  // The switch is static, so it is put back for the tests that follow.
  ResourceUrl::cloudfront = true;
  EXPECT_EQ(server.seen("/cdn/icon/apple.svg"), 0);
}

TEST_F(ContentTest, LoadersTakePathsAndAddresses) {
  // Lets a Loader take a bare path such as /icon/apple.svg as well as a full address.
  ResourceUrl::connectLoaders();
  for (const QString& address : {QString("/icon/apple.svg"), server.url("/cdn/icon/apple.png")}) {
    auto loader = make<Loader>();
    loader->load(address);
    EXPECT_TRUE(driver.until([&] { return loader->isComplete(); })) << address.toStdString();
  }
  auto loader = make<Loader>();
  bool failed = false;
  loader->sigError.add(owner.get(), [&] { failed = true; });
  server.stop();
  loader->load("/icon/apple.svg");
  EXPECT_TRUE(driver.until([&] { return failed; }));
}

TEST_F(ContentTest, PicturesStayOnTheDevice) {
  QString url = server.url("/cdn/cert_icon/a.png?x=1");
  EXPECT_FALSE(ImageLoader::hasImage(url));
  Ref<Bitmap> picture;
  ASSERT_TRUE(get(ImageLoader::getImage(url), &picture));
  EXPECT_EQ(picture->pixels()->width(), 100);

  server.fail(500);
  EXPECT_TRUE(get(ImageLoader::getImage(url)));
  // The first fetch did reach the server, but fail() starts the count anew: 0 means that the
  // second picture came from the device.
  EXPECT_EQ(server.seen("/cdn/cert_icon/a.png"), 0);

  // A damaged file counts as not there.
  for (const File& file : Files::caches().list()) file.write("damaged");
  // The kept file can't be read as a picture, so the server is asked again, and it still answers
  // 500.
  EXPECT_FALSE(get(ImageLoader::getImage(url)));
  EXPECT_TRUE(error.message.startsWith("image fetch failed   target:"));
  server.behave();
  EXPECT_TRUE(get(ImageLoader::getImage(url)));
  ImageLoader::removeCache(url);
  EXPECT_FALSE(ImageLoader::hasImage(url));
}

TEST_F(ContentTest, WhatIsNoPictureIsntKept) {
  struct Case {
    const char* what;
    std::function<void()> trouble;
  };
  // All three cases share one address, so anything kept by one would show up in the next.
  QString url = server.url("/cdn/cert_icon/b.png");
  for (const Case& test :
       {Case{"nonsense", [&] { server.talkNonsense(); }},
        Case{"error page", [&] { server.fail(404); }}, Case{"too late", [&] { server.hang(); }}}) {
    test.trouble();
    EXPECT_FALSE(get(ImageLoader::getImage(url))) << test.what;
    EXPECT_FALSE(ImageLoader::hasImage(url)) << test.what;
  }
}

class MemoryCache : public Cache {
 public:
  void put(const QString& key, const QByteArray& bytes) override { all[key] = bytes; }
  std::optional<QByteArray> get(const QString& key) override {
    return all.contains(key) ? std::optional(all[key]) : std::nullopt;
  }
  void remove(const QString& key) override { all.erase(key); }
  void deleteAll() override { all.clear(); }
  // Open to the tests, which look into it and plant entries of their own.
  std::map<QString, QByteArray> all;
};

TEST_F(ContentTest, Music) {
  auto cache = make<MemoryCache>();
  SoundLoader::setCache(cache);
  EXPECT_TRUE(get(SoundLoader::load("app:/item/bgm/pomul_theme.mp3")));
  // Music that comes with the app isn't put into the cache.
  EXPECT_TRUE(cache->all.empty());

  const QString path = "/item/bgm/kept.mp3";
  server.fail(404);
  EXPECT_FALSE(get(SoundLoader::load("kept")));
  EXPECT_EQ(error.code, 404);
  // Planted under the path that the name "kept" turns into. The server still answers 404, so
  // success can only come from the cache, and passing true goes past the cache and fails.
  cache->all[path] = (*Sound::fromAsset("sound/se/sit.ogg"))->bytes();
  EXPECT_TRUE(get(SoundLoader::load("kept")));
  EXPECT_FALSE(get(SoundLoader::load("kept", true)));
  // A damaged entry is no better than none: the load falls back on the server and fails with it.
  cache->all[path] = "damaged";
  EXPECT_FALSE(get(SoundLoader::load("kept")));
  // The cache is shared by all of SoundLoader, so it must not outlast the test.
  SoundLoader::setCache(nullptr);
}

TEST_F(ContentTest, EffectsByName) {
  // Names aren't known before initialize(), not even those that exist.
  EXPECT_FALSE(SeAssets::getXSound("sys_money"));
  SeAssets::initialize();
  EXPECT_TRUE(SeAssets::getXSound("sys_money"));
  EXPECT_TRUE(SeAssets::getXSound("guest_levelup"));
  EXPECT_FALSE(SeAssets::getXSound("unknown"));
}

}  // namespace
