/*
 * Checks how clips are found inside other clips and plain containers, stopped together, and
 * stepped by label or in a loop, on trees built by hand and from SVG art.
 */
#include <gtest/gtest.h>

#include "platform/driver/Driver.h"
#include "zel/util/MovieClipUtil.h"

namespace {

QStringList names(const std::vector<Ref<Clip>>& clips) {
  QStringList list;
  for (const Ref<Clip>& clip : clips) list << clip->name();
  return list;
}

TEST(MovieClipUtil, ReachesTheClipsInsideClips) {
  Driver driver;
  auto top = make<Clip>();
  auto add = [](Container& parent, const char* name) {
    auto clip = parent.addChild(make<Clip>());
    clip->setName(name);
    return clip;
  };
  auto a = add(*top, "a"), b = add(*top, "b"), inner = add(*a, "a1");
  auto grouped = add(*top->addChild(make<Container>()), "grouped");
  // Plain containers are looked through at once, the insides of clips only later: grouped comes
  // before a1, which lies inside a. top itself isn't listed.
  EXPECT_EQ(names(MovieClipUtil::getChildrenMC(*top)), QStringList({"a", "b", "grouped", "a1"}));
  MovieClipUtil::stopAllMovieClips(*top);
  EXPECT_FALSE(inner->isPlaying());
  EXPECT_FALSE(grouped->isPlaying());

  QString error;
  auto art = Art::parse(
      "<svg xmlns='http://www.w3.org/2000/svg'><clipPath id='pane'><rect width='5' height='5'/>"
      "</clipPath><g id='window' clip-path='url(#pane)'><g id='rain' class='Clip'>"
      "<g><rect width='9' height='9'/></g></g></g></svg>",
      &error);
  ASSERT_TRUE(art) << error.toStdString();
  b->addChild(art->build());
  // window has a clip-path, yet only the group with the class Clip counts.
  EXPECT_EQ(names(MovieClipUtil::getChildrenMC(*b)), QStringList("rain"));
}

TEST(MovieClipUtil, StepsRoundAndFindsLabels) {
  Driver driver;
  QString error;
  auto art = Art::parse(
      "<svg xmlns='http://www.w3.org/2000/svg'><g id='face' class='Clip'>"
      "<g id='calm'><rect width='9' height='9'/></g><g id='glad'><rect width='9' height='9'/></g>"
      "</g></svg>",
      &error);
  ASSERT_TRUE(art) << error.toStdString();
  auto face = art->build().as<Container>()->find<Clip>("face");
  face->play();
  // An unknown label gives -1 and leaves the clip playing.
  EXPECT_EQ(MovieClipUtil::getFrameNumberByLabel(*face, "sad"), -1);
  EXPECT_TRUE(face->isPlaying());
  EXPECT_EQ(MovieClipUtil::getFrameNumberByLabel(*face, "glad"), 2);
  // Finding the label also stops the clip on that frame, 2 of 2, so the step after it wraps round
  // to 1.
  EXPECT_FALSE(face->isPlaying());
  MovieClipUtil::nextFrameWithLoop(*face);
  EXPECT_EQ(face->currentFrame(), 1);
}

}  // namespace
