/*
 * Checks that appraised photos load ahead of the one being looked at, and that a photo that cannot
 * load fails by itself without stopping its successors. A local site counts the requests.
 */
#include "platform/display/Pixels.h"
#include "scenes/contest/SerialLoadLoaders.h"
#include "support/Screen.h"
#include "support/Site.h"

namespace {

struct AppraisedPhotos : ScreenTest {};

TEST_F(AppraisedPhotos, ComeAFewAheadOfTheOneThatIsSeen) {
  Site site;
  std::vector<Ref<RoomPhoto>> photos;
  for (int i = 0; i < 6; ++i) {
    QString path = QString("/%1.jpg").arg(i);
    if (i != 1) site.pages[path.toLatin1()] = make<Pixels>(4, 4, 0xFFFF0000)->toJpeg();
    photos.push_back(make<RoomPhoto>());
    photos.back()->url = i == 2 ? "" : site.address(path);
  }
  auto loaders = make<SerialLoadLoaders>(photos);
  loaders->startLoad();
  for (int i = 0; i < 6; ++i) {
    loaders->getPicture(i).then(ear.get(), [&] { heard << "seen"; }, [&] { heard << "failed"; });
    driver.settle();
    EXPECT_EQ(taken(), i == 1 || i == 2 ? "failed" : "seen") << i;
    // Two photos beyond i have been asked for, less photo 2: at i = 1 these are 0, 1 and 3.
    EXPECT_EQ(site.asked.size(), std::min(i + 2, 5)) << i;  // one has no address
    loaders->release(i);
  }
}

}  // namespace
