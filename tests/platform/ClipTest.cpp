/*
 * Checks Clip, which plays a time line written as text in an SVG's metadata, and Loader, which
 * fetches bytes and shows them as a picture or a clip. The clip tests parse a small drawing, move
 * through it with gotoAndStop or by running stage frames, and look at the children that are shown.
 * The loader tests count its signals. Loading ends later than the call that began it, so they let
 * driver.settle() run before they look at the outcome.
 */
#include <gtest/gtest.h>

#include <QBuffer>
#include <QImage>

#include "async/Futures.h"
#include "platform/clip/Clip.h"
#include "platform/clip/Loader.h"
#include "platform/display/Bitmap.h"
#include "platform/display/Pixels.h"
#include "platform/driver/Driver.h"
#include "platform/stage/Stage.h"
#include "scenes/room/Chara.h"

namespace {

// The class on the root is what makes build() return a Clip; without it the cast in makeClip would
// have nothing to give.
QByteArray clip(const QByteArray& inside) {
  return "<svg xmlns='http://www.w3.org/2000/svg' class='Clip'>" + inside + "</svg>";
}

// Throws with the parser's message, so a mistake in a test's time line shows up as such and not as
// a null clip further on.
Ref<Clip> makeClip(const QByteArray& inside) {
  QString error;
  auto art = Art::parse(clip(inside), &error);
  if (!art) throw std::runtime_error(error.toStdString());
  return art->build().as<Clip>();
}

// "rest" has no frames and serves as a pose for "like". "walk" takes one frame, on which a clip of
// 4 frames loops. "bow" takes frames 2 to 4 and "last" 5 and 6. The numbers before the colons
// count from 0 within their label, so the hat turns up on frame 4.
const QByteArray character = R"(
<metadata>
  rest 0
    ear r5
  walk loop 4 like rest
    body 0: y0 2: y-4
  bow 3
    hat off 2: on
    body 0: x0 3: x30
  last 2
</metadata>
<g id='body'><rect width='10' height='10'/><g id='ear'><rect width='2' height='2'/></g></g>
<g id='hat' class='Clip'><metadata>5</metadata><rect width='4' height='4'/></g>
)";

// Runs the frames directly, one after the other, without waiting for a clock.
void frames(int count) {
  for (int i = 0; i < count; ++i) Stage::get().runFrame();
}

TEST(Clip, ShowsTheFrameAtOnce) {
  Driver driver;
  auto clip = makeClip(character);
  EXPECT_EQ(clip->totalFrames(), 6);
  EXPECT_EQ(clip->currentLabel(), "walk");
  ASSERT_EQ(clip->numChildren(), 1);
  auto loop = clip->childAt(0).as<Clip>();
  EXPECT_EQ(loop->totalFrames(), 4);
  // The turned ear is written under "rest" alone and reaches the loop through "like".
  EXPECT_EQ(loop->find("ear")->rotation(), 5);

  clip->gotoAndStop("bow");
  EXPECT_EQ(clip->currentFrame(), 2);
  EXPECT_EQ(clip->numChildren(), 1);
  Ref<Node> body = clip->childByName("body");
  clip->nextFrame();
  // This is halfway from x0 to x30, so the part must already have left its first place.
  EXPECT_GT(body->x(), 0);
  clip->nextFrame();
  EXPECT_EQ(clip->currentLabel(), "bow");
  EXPECT_EQ(clip->numChildren(), 2);
  // The clip moves one and the same node from frame to frame, so references that the game holds
  // stay good.
  EXPECT_EQ(clip->childByName("body"), body);
  clip->gotoAndStop(99);
  // A frame number past the end is cut to the last frame, while an unknown label throws.
  EXPECT_EQ(clip->currentFrame(), 6);
  EXPECT_THROW(clip->gotoAndPlay("sing"), std::invalid_argument);
}

TEST(Clip, StepsOnceAFrameOnStageOnly) {
  Driver driver;
  auto clip = makeClip(character);
  clip->gotoAndPlay("last");
  auto hat = clip->childByName("hat").as<Clip>();
  frames(2);
  // Playing has been asked for, but off the stage nothing steps: the clip still stands on the
  // first frame of "last".
  EXPECT_EQ(clip->currentFrame(), 5);
  // The inner one is added first here and must still wait for its parent.
  Stage::get().addChild(clip);
  frames(1);
  EXPECT_EQ(clip->currentFrame(), 6);
  EXPECT_EQ(hat->currentFrame(), 2);
  clip->stop();
  frames(5);
  EXPECT_EQ(clip->currentFrame(), 6);
  // The hat has 5 frames, and stop() on its parent doesn't hold it: 3, 4, 5, 1, 2.
  EXPECT_EQ(hat->currentFrame(), 2);  // gone round
  clip->play();
  frames(1);
  EXPECT_EQ(clip->currentFrame(), 1);
  auto loop = clip->childAt(0).as<Clip>();
  EXPECT_EQ(loop->currentFrame(), 1);  // it appeared in this very frame
  clip->gotoAndStop(1);
  frames(5);
  // Five steps through the loop's 4 frames: 2, 3, 4, 1, 2. The outer clip stands still meanwhile.
  EXPECT_EQ(loop->currentFrame(), 2);
  clip->stopAll();
  frames(3);
  EXPECT_EQ(loop->currentFrame(), 2);
  clip->playAll();
  // Only the outer clip is stopped again, so the inner loop must be the one that goes on.
  clip->stop();
  frames(1);
  EXPECT_EQ(loop->currentFrame(), 3);
  clip->removeFromParent();
  frames(3);
  EXPECT_EQ(loop->currentFrame(), 3);
}

TEST(Clip, KeepsWhatTheGameDoesToItsParts) {
  Driver driver;
  auto clip = makeClip(character);
  clip->gotoAndStop("last");
  auto guest = make<Container>();
  clip->find<Container>("body")->addChild(guest);
  clip->childByName("hat")->setAlpha(0.5);
  Ref<Node> body = clip->childByName("body");
  clip->gotoAndStop("walk");
  // "walk" shows its loop in place of the parts, so the body leaves the tree. It is kept all the
  // same, with the guest in it, and returns for "bow".
  EXPECT_EQ(body->parent(), nullptr);
  clip->gotoAndStop("bow");
  EXPECT_EQ(guest->parent(), clip->childByName("body").get());
  clip->gotoAndStop("last");
  EXPECT_EQ(clip->childByName("hat")->alpha(), 0.5);
  auto elsewhere = make<Container>();
  elsewhere->addChild(clip->childByName("hat"));
  // This passes the frames on which the hat would be shown. A part that has been given to another
  // parent must not be fetched back.
  for (int frame = 1; frame <= clip->totalFrames(); ++frame) clip->gotoAndStop(frame);
  EXPECT_EQ(elsewhere->numChildren(), 1);
}

TEST(Clip, GroupsAreTheFramesOfASymbol) {
  Driver driver;
  // Without a time line, each group at the top is one frame, and an id starts a label. The second
  // group has no id and so still belongs to "off".
  auto clip = makeClip(
      "<g id='off'><rect width='1' height='1'/></g>"
      "<g><rect width='2' height='1'/></g>"
      "<g id='on' display='none'><rect width='3' height='1'/></g>");
  Stage::get().addChild(clip);
  frames(3);
  EXPECT_EQ(clip->width(), 1);
  clip->gotoAndStop(2);
  EXPECT_EQ(clip->width(), 2);
  EXPECT_EQ(clip->currentLabel(), "off");
  clip->gotoAndStop("on");
  EXPECT_EQ(clip->width(), 3);
  EXPECT_EQ(clip->numChildren(), 1);
  // The drawing program's display='none' merely hid the other frames while drawing; it must not
  // hide the frame that is shown.
  EXPECT_TRUE(clip->childAt(0)->visible());
}

TEST(Clip, MovesSmoothly) {
  Driver driver;
  // A key at 8 in a label of 8 frames lies just behind the last one. For the turning it is the
  // value at which the loop starts anew, so each frame adds 80 / 8 = 10 degrees.
  auto clip = makeClip(
      "<metadata>loop 8\n p 0: r0 y0 4: y-8 8: r80\nfall 8\n p 0: y0 8!: y64</metadata>"
      "<g id='p'><rect width='1' height='1'/></g>");
  Ref<Node> part = clip->childByName("p");
  // One step before the start, so that the first frame passes the same check as the others.
  double last = -10;
  for (int frame = 1; frame <= 8; ++frame) {
    clip->gotoAndStop(frame);
    EXPECT_NEAR(part->rotation() - last, 10, 1e-9);  // round and round at an even pace
    last = part->rotation();
    EXPECT_GE(part->y(), -8);
    EXPECT_LE(part->y(), 0);
  }
  // Frame 8 lies three quarters of the way from y-8 back to y0. A smooth step is 0.84375 there,
  // which leaves -8 * 0.15625 = -1.25.
  EXPECT_NEAR(part->y(), -1.25, 0.01);  // on its way back to the first frame
  for (int frame = 0; frame < 8; ++frame) {
    clip->gotoAndStop(9 + frame);
    // The mark "!" lets the part arrive at full speed: 64 * (frame / 8)^2 is frame * frame.
    EXPECT_NEAR(part->y(), frame * frame, 1e-9);
  }
}

TEST(Clip, SaysWhatIsWrongAndWhere) {
  // Lines are counted within the file, and the metadata starts on its first. "ynan" is listed
  // since number parsers commonly accept nan, which would then spoil every position computed from
  // it.
  struct Case {
    const char *timeLine, *error;
  } cases[] = {
      {"walk 4\n body 0: y1\n nose 0: y1", "line 3: there is no part nose"},
      {"walk 4\n body 5: y1", "line 2: frame 5 lies outside of the label"},
      {"walk 4\n body 0: q1", "line 2: q1 can't be read"},
      {"walk 4\n body 0: ynan", "line 2: ynan can't be read"},
      {"walk 4\nwalk 4", "line 2: walk is there twice"},
      {"walk 4 like run", "line 1: \"like\" needs the name of a label further up"},
      {"walk 999999999", "line 1: a label can't have 999999999 frames"},
      {"body 0: y1", "line 1: a label must come first"},
      {"walk 0", "line 1: a time line without frames"},
  };
  Driver driver;
  for (const Case& bad : cases) {
    QString error;
    Art::parse(clip("<metadata>" + QByteArray(bad.timeLine) + "</metadata><g id='body'/>"), &error);
    EXPECT_EQ(error.toStdString(), bad.error);
  }
}

TEST(Clip, TheCreatureHasItsActions) {
  Driver driver;
  auto creature = Art::make<Clip>("chara/pomul.svg");
  for (const char* action :
       {"stop_front", "walk_left", "walk_right", "walk_front", "walk_back", "run_left", "run_right",
        "run_back", "fastwalk_front", "eat02", "yorokobi", "tehehe"}) {
    ASSERT_TRUE(creature->hasLabel(action)) << action;
  }
  // An action that plays once has frames of its own; all others stand on one frame with a loop.
  const auto& labels = creature->currentLabels();
  for (size_t i = 0; i < labels.size(); ++i) {
    // A label reaches up to the next one; the last reaches to one past the final frame.
    int end = i + 1 < labels.size() ? labels[i + 1].frame : creature->totalFrames() + 1;
    bool isLong = end - labels[i].frame > 1;
    EXPECT_EQ(isLong, Chara::isGraphicSymbol(labels[i].name)) << labels[i].name.toStdString();
    creature->gotoAndStop(labels[i].frame);
    // The loop is a Clip that stands alone on its frame, whereas a long action has the creature's
    // parts there directly.
    EXPECT_EQ(static_cast<bool>(creature->childAt(0).as<Clip>()), !isLong);
    QRectF box = creature->contentBounds();
    EXPECT_NEAR(box.bottom(), 8, 4) << labels[i].name.toStdString();  // feet at the origin
    EXPECT_NEAR(box.center().x(), 0, 20) << labels[i].name.toStdString();
  }
}

struct Outcome {
  int complete = 0, failed = 0;
  QString message;
};

// The outcome is held by reference, so it has to live as long as the loader may still report.
void watch(Loader& loader, Outcome& outcome) {
  loader.sigComplete.add(&loader, [&] { ++outcome.complete; });
  loader.sigError.add(&loader, [&](const Error& error) {
    ++outcome.failed;
    outcome.message = error.message;
  });
}

QByteArray picture() {
  QImage image(8, 6, QImage::Format_ARGB32);
  image.fill(0xFFCC8844);
  QByteArray bytes;
  QBuffer buffer(&bytes);
  buffer.open(QIODevice::WriteOnly);
  image.save(&buffer, "PNG");
  return bytes;
}

TEST(Loader, ShowsPicturesAndClipsByContent) {
  Driver driver;
  // The endings lie on purpose: a.svg delivers a PNG and b.png a clip, so only the content can
  // tell the loader what it has got.
  Loader::setFetcher([](const QString& address) {
    if (address.endsWith("gone")) {
      return Futures::error<QByteArray>(Error(Error::Kind::Http, "not found", 404));
    }
    return Futures::success(address.endsWith("a.svg") ? picture() : clip(character));
  });
  auto loader = make<Loader>();
  Outcome outcome;
  watch(*loader, outcome);
  loader->load("https://example.com/a.svg");
  EXPECT_TRUE(loader->isLoading());
  driver.settle();
  EXPECT_EQ(outcome.complete, 1);
  EXPECT_EQ(loader->content().as<Bitmap>()->width(), 8);

  loader->load("https://example.com/b.png");
  driver.settle();
  EXPECT_EQ(outcome.complete, 2);
  EXPECT_EQ(loader->numChildren(), 1);
  EXPECT_TRUE(loader->content().as<Clip>()->hasLabel("bow"));

  // The copy must finish by itself, though the original is emptied before anything has settled.
  auto copy = loader->copy();
  loader->unload();
  EXPECT_EQ(loader->numChildren(), 0);
  driver.settle();
  EXPECT_TRUE(copy->isComplete() && copy->content().as<Clip>());

  loader->load("https://example.com/gone");
  driver.settle();
  EXPECT_EQ(outcome.failed, 1);
  EXPECT_EQ(outcome.message, "not found");
  loader->load("app:/chara/pomul");
  driver.settle();
  EXPECT_TRUE(loader->content().as<Clip>());
  // The fetcher would answer this address with a clip. The failure thus shows that app: addresses
  // are looked up without it.
  loader->load("app:/chara/nobody");
  driver.settle();
  EXPECT_EQ(outcome.failed, 2);
}

TEST(Loader, ReportsOnlyTheLoadThatIsWanted) {
  Driver driver;
  auto loader = make<Loader>();
  Outcome outcome;
  watch(*loader, outcome);
  // Each load replaces the one before, so just the last of the three reports. Below, unload()
  // drops a pending load without any signal, not even an error.
  loader->loadBytes(picture());
  loader->loadBytes(clip(character));
  loader->loadBytes(picture());
  driver.settle();
  EXPECT_EQ(outcome.complete, 1);
  EXPECT_EQ(loader->numChildren(), 1);
  loader->loadBytes(picture());
  loader->unload();
  driver.settle();
  EXPECT_EQ(outcome.complete, 1);
  EXPECT_EQ(outcome.failed, 0);
}

TEST(Loader, DamagedContentIsAnError) {
  Driver driver;
  QByteArray image = picture(), drawing = clip(character);
  std::vector<QByteArray> contents{"", "<html>404</html>", "garbage", "<svg"};
  // Cuts the drawing at every twentieth of its length, which hits tags, values, metadata and the
  // places between tags.
  for (int i = 1; i < 20; ++i) contents.push_back(drawing.left(drawing.size() * i / 20));
  for (int i = 1; i < 6; ++i) contents.push_back(image.left(image.size() * i / 8));
  for (const QByteArray& bytes : contents) {
    // A fresh loader each time, so that exactly one failure can be expected for each content.
    auto loader = make<Loader>();
    Outcome outcome;
    watch(*loader, outcome);
    loader->loadBytes(bytes);
    driver.settle();
    EXPECT_EQ(outcome.failed, 1) << bytes.toStdString();
    EXPECT_EQ(outcome.complete, 0);
  }
}

}  // namespace
