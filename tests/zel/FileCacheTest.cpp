#include <gtest/gtest.h>

#include "platform/driver/Driver.h"
#include "zel/loader/LRUFileCache.h"
#include "zel/loader/SimpleFileCache.h"

namespace {

struct FileCacheTest : testing::Test {
  Driver driver;
  File folder = Files::caches(".lru/icons");
};

TEST_F(FileCacheTest, KeepsWhatWasUsedLast) {
  auto cache = make<LRUFileCache>("icons", 3);
  for (const char* key : {"a", "b", "c"}) {
    cache->put(key, key);
    EXPECT_EQ(cache->get(key), key);  // before it can be on the device
  }
  EXPECT_TRUE(cache->get("a"));
  cache->put("d", "d");
  cache->put("c", "new");
  EXPECT_FALSE(cache->getCacheIndex("b"));
  driver.settle();

  cache = make<LRUFileCache>("icons", 3);
  EXPECT_EQ(cache->get("c"), "new");
  EXPECT_EQ(cache->get("a"), "a");
  EXPECT_EQ(folder.list().size(), 4) << "three things and the index";

  cache->deleteAll();
  cache->put("e", "e");
  driver.settle();
  EXPECT_EQ(folder.list().size(), 2);
  EXPECT_EQ(make<LRUFileCache>("icons", 3)->get("e"), "e");
}

TEST_F(FileCacheTest, BeginsAnewWhenItsFilesAreDamaged) {
  auto cache = make<LRUFileCache>("icons");
  cache->put("a", "a");
  cache->put("b", "b");
  driver.settle();
  (folder / "0").remove();
  cache = make<LRUFileCache>("icons");
  EXPECT_FALSE(cache->get("a"));
  EXPECT_EQ(cache->get("b"), "b");

  driver.settle();
  (folder / "index").write("broken");
  cache = make<LRUFileCache>("icons");
  EXPECT_FALSE(cache->get("b"));
  cache->put("c", "c");
  EXPECT_EQ(cache->get("c"), "c");
}

TEST_F(FileCacheTest, TheSimpleOneKeepsAll) {
  auto cache = make<SimpleFileCache>("icons");
  for (int i = 0; i < 100; ++i) cache->put(QString::number(i), "icon");
  driver.settle();
  EXPECT_EQ(make<SimpleFileCache>("icons")->get("0"), "icon");
}

}  // namespace
