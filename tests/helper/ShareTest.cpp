/*
 * Checks sharing and the request for a store rating on a desktop and on a played phone. Sharing
 * answers through a promise, whose two ends are noted as words and compared.
 */
#include "helper/system/ReviewHelper.h"
#include "helper/system/ShareUtil.h"
#include "platform/device/Device.h"
#include "platform/display/Pixels.h"
#include "support/Screen.h"

namespace {

struct ShareTest : ScreenTest {
  explicit ShareTest(const QString& system = "Desktop") : ScreenTest(system) {}

  QString share() {
    ShareUtil::share("へや", make<Pixels>(8, 8))
        .then(ear.get(), [this] { heard << "sent"; }, [this] { heard << "not sent"; });
    // The promise is answered later, so time has to pass before the words are taken.
    pass(0.5s);
    return taken();
  }
};

struct PlayedPhoneShareTest : ShareTest {
  PlayedPhoneShareTest() : ShareTest("iPhone13,2") {}
};

TEST_F(ShareTest, ADesktopSharesNothing) {
  EXPECT_FALSE(ShareUtil::isSupported());
  EXPECT_EQ(share(), "not sent");
  EXPECT_EQ(Device::clipboard(), "");
}

TEST_F(PlayedPhoneShareTest, LeavesTextAndPictureOnTheDesktopAndClaimsNothing) {
  EXPECT_TRUE(ShareUtil::isSupported());
  EXPECT_EQ(share(), "not sent");
  // The text is on the clipboard even though the result is "not sent": nobody can tell whether he
  // posts it.
  EXPECT_EQ(Device::clipboard(), "へや");
  see(".jpgとして保存しました");
  EXPECT_FALSE(ShareUtil::sharePost({.text = "へや"}, "twitter"));
}

TEST_F(ShareTest, TheStoreAsksOnlyThoseWhoNeverRated) {
  int asked = 0;
  StoreReview::system = [&] { return ++asked > 0; };
  ReviewHelper::induceReview();
  // A noted version marks him as asked, so the second call doesn't reach the store.
  ClientStatus::instance().lastReviewAppVersion = 1;
  ReviewHelper::induceReview();
  EXPECT_EQ(asked, 1);
}

}  // namespace
