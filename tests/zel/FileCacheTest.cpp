/*
 * Checks the two file caches by putting things, running the driver so that they reach the device,
 * and opening a second cache on the same folder to see what is left.
 */
#include <gtest/gtest.h>

#include "platform/driver/Driver.h"
#include "zel/loader/LRUFileCache.h"
#include "zel/loader/SimpleFileCache.h"

namespace {

using Bytes = std::optional<QByteArray>;

struct FileCacheTest : testing::Test {
  Driver driver;
  File folder = Files::caches(".lru/icons");

  /// With a moment between two uses, as their order counts.
  Bytes use(Cache& cache, const QString& key) {
    driver.run(0.01);
    return cache.get(key);
  }
};

TEST_F(FileCacheTest, KeepsWhatWasUsedLast) {
  auto cache = make<LRUFileCache>("icons", 3);
  for (const char* key : {"a", "b", "c"}) {
    cache->put(key, key);
    EXPECT_EQ(use(*cache, key), key);  // before it can be on the device
  }
  // Makes the order b, c, a from oldest to newest, so with room for three it is b that goes when d
  // comes.
  EXPECT_TRUE(use(*cache, "a"));
  driver.run(0.01);
  cache->put("d", "d");
  // c is held already: its value changes and nothing has to leave.
  cache->put("c", "new");
  EXPECT_FALSE(cache->has("b"));
  driver.run(2);

  cache = make<LRUFileCache>("icons", 3);
  EXPECT_EQ(use(*cache, "c"), "new");
  EXPECT_EQ(use(*cache, "a"), "a");
  EXPECT_EQ(folder.list().size(), 4) << "three things and the index";

  cache->deleteAll();
  cache->put("e", "e");
  driver.run(2);
  EXPECT_EQ(folder.list().size(), 2);
  EXPECT_EQ(make<LRUFileCache>("icons", 3)->get("e"), "e");
}

TEST_F(FileCacheTest, BeginsAnewWhenItsFilesAreDamaged) {
  auto cache = make<LRUFileCache>("icons");
  cache->put("a", "a");
  cache->put("b", "b");
  driver.run(2);
  (folder / "0").remove();
  cache = make<LRUFileCache>("icons");
  // File 0 held a, the first one put; losing it costs that entry and not b.
  EXPECT_FALSE(cache->get("a"));
  EXPECT_EQ(cache->get("b"), "b");

  (folder / "index").write("broken");
  cache = make<LRUFileCache>("icons");
  // Without a readable index even b, whose own file wasn't touched, is gone.
  EXPECT_FALSE(cache->get("b"));
  cache->put("c", "c");
  EXPECT_EQ(cache->get("c"), "c");
}

TEST_F(FileCacheTest, TheSimpleOneKeepsAll) {
  auto cache = make<SimpleFileCache>("icons");
  for (int i = 0; i < 100; ++i) cache->put(QString::number(i), "icon");
  driver.run(2);
  EXPECT_EQ(make<SimpleFileCache>("icons")->get("0"), "icon");
}

}  // namespace
