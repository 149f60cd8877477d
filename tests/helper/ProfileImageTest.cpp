#include "helper/player/ProfileImageHelper.h"
#include "platform/display/Bitmap.h"
#include "platform/display/Pixels.h"
#include "platform/stage/Stage.h"
#include "quorbi/ProfileImages.h"
#include "support/LinkTest.h"
#include "ui/parts/ProfileImageSprite.h"

namespace {

struct ProfileImageTest : LinkTest {
  // The connection must stand before the first picture is asked for.
  ProfileImageTest() { wait(quorbi->connect()); }

  Ref<Node> get(const QString& id, bool enableUnnei = false) {
    return *wait(ProfileImageHelper::getProfileImage(id, enableUnnei));
  }
  int asked() const { return standIn.seen("people getProfileImages"); }
  // Counts only images from the two default addresses; a picture chosen elsewhere is not included.
  int loaded() const {
    int count = 0;
    for (const char* id : {"ann", "bob"}) {
      count += standIn.seen(QStringLiteral("/profileImage/%1/twitter,mixi").arg(id));
    }
    return count;
  }
};

TEST_F(ProfileImageTest, ThereIsAlwaysAPicture) {
  EXPECT_EQ(ProfileImageHelper::fallbackName("abc"), "no_profile4");
  // For no id, and for the game's own creature, something that isn't a Bitmap comes back, and no
  // image is requested.
  EXPECT_FALSE(get("").as<Bitmap>() || get("", true).as<Bitmap>() ||
               get("kuragepomul").as<Bitmap>());
  EXPECT_EQ(loaded(), 0);
  EXPECT_TRUE(get("ann").as<Bitmap>());

  standIn.fail(500, "/profileImage");
  ProfileImageHelper::preloadProfileImages({"bob"});
  driver.settle();
  EXPECT_FALSE(get("bob").as<Bitmap>());
  standIn.behave();
  // The failure is remembered: even with the server well again, bob keeps the fallback until the
  // helper is reset.
  EXPECT_FALSE(get("bob").as<Bitmap>());
  EXPECT_EQ(loaded(), 0);
  ProfileImageHelper::reset();
  EXPECT_TRUE(get("bob").as<Bitmap>());
}

TEST_F(ProfileImageTest, ManyAreAskedForAtOnceAndOnce) {
  ProfileImageHelper::preloadProfileImages({"ann", "bob", "tekipomul", "kuragepomul", ""});
  driver.settle();
  EXPECT_EQ(asked(), 1);
  EXPECT_EQ(loaded(), 2);
  // Both are known by now, and a different order of ids makes no new request.
  ProfileImageHelper::preloadProfileImages({"bob", "ann", "tekipomul"});
  driver.settle();
  EXPECT_EQ(asked(), 1);
}

TEST_F(ProfileImageTest, TheFormerPictureComesTooLate) {
  standIn.slow(5, "/profileImage/ann");
  ProfileImageHelper::preloadProfileImages({"ann"});
  driver.run(1);
  // Set one second into a load that takes five. The old image arrives during the next ten seconds
  // and must not take the place of the new address.
  ProfileImageHelper::setPreloadProfileImage("ann", ProfileImages::getIconUrl("bob"));
  driver.run(10);
  // Empties the images only, so the next load reveals which address is kept for ann.
  ProfileImages::deleteCache();
  standIn.behave();
  EXPECT_TRUE(get("ann").as<Bitmap>());
  EXPECT_EQ(standIn.seen("/profileImage/ann/twitter,mixi"), 0);
}

TEST_F(ProfileImageTest, WhatHeHasChosenElsewhereShowsOnceItIsAskedForAnew) {
  ProfileImageHelper::preloadProfileImages({"ann"});
  driver.settle();
  const QString chosen = "/cdn/profile_images/initial/44x44/0003.png";
  answer("people getProfileImages", "{'ann': '" + standIn.url(chosen) + "'}");
  get("ann");
  EXPECT_EQ(standIn.seen(chosen), 0);
  // The plain call before it used the known address. Only noCache asks for the address anew.
  wait(ProfileImageHelper::getProfileImage("ann", false, /*noCache=*/true));
  EXPECT_EQ(standIn.seen(chosen), 1);
  ProfileImages::deleteCache();
  get("ann");
  EXPECT_EQ(standIn.seen(chosen), 2) << "other screens show the former one";

  standIn.fail(500, "people getProfileImages");
  EXPECT_TRUE((*wait(ProfileImageHelper::getProfileImage("ann", false, true))).as<Bitmap>());
}

TEST_F(ProfileImageTest, EachHolderHasAPictureOfItsOwn) {
  auto one = Stage::get().addChild(ProfileImageHelper::createProfileImage("ann", 66));
  auto other = Stage::get().addChild(
      ProfileImageHelper::createProfileImage("ann", 88, {.friendMark = true}));
  ProfileImageHelper::addFromIcon(other, "bob");
  driver.settle();
  // The children are reached by index below, so the test has to stop here if they are missing.
  ASSERT_TRUE(one->numChildren() == 1 && other->numChildren() == 4);
  EXPECT_EQ(one->childAt(0)->width(), 66);
  one->setChecked(true);
  EXPECT_EQ(one->numChildren(), 2);
  one->removeFromParent();
  // Leaving the stage frees the pixels of this holder. The other shows the same person and must
  // keep its own.
  EXPECT_FALSE(one->childAt(0).as<Bitmap>()->pixels());
  EXPECT_FALSE(other->childAt(0).as<Bitmap>()->pixels()->isFreed());
}

}  // namespace
