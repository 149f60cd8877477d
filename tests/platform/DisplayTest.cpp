/*
 * Checks the display tree from its structure to its pixels: bounds, events, painting and the
 * laying of texts. Many tests paint the same thing in two ways and compare, such as a renderer
 * that goes on from its last picture against a new one, or a reused part against a fresh one.
 * Others write down the events that reach a node and compare the log as one string. Tests with
 * texts or the stage make a Driver first; trees drawn into Pixels alone can do without.
 */
#include <gtest/gtest.h>

#include <QImage>
#include <QPainter>
#include <random>

#include "platform/art/Art.h"
#include "platform/display/Bitmap.h"
#include "platform/display/Container.h"
#include "platform/display/Easel.h"
#include "platform/display/Pixels.h"
#include "platform/display/Quality.h"
#include "platform/display/Raster.h"
#include "platform/display/Renderer.h"
#include "platform/display/Shape.h"
#include "platform/display/VectorDrawing.h"
#include "platform/driver/Driver.h"
#include "platform/stage/Stage.h"
#include "platform/text/LineBreaks.h"
#include "platform/text/Text.h"
#include "platform/text/TextBlock.h"

namespace {

/// Notes what it is told about the stage.
class Witness : public Container {
 public:
  Witness(QStringList& log, QString name) : log_(log) { setName(name); }

 protected:
  void onAddedToStage() override { log_ << "+" + name(); }
  void onRemovedFromStage() override {
    log_ << "-" + name();
    // Each witness has a box at x 100 somewhere below it. The bounds can be measured against the
    // stage only while the node is still attached, so the call has to come before the parent is
    // cleared.
    EXPECT_EQ(boundsIn(Stage::get()).x(), 100);  // its place still holds
  }

 private:
  QStringList& log_;
};

// A filled rectangle; the numbers are in the shape's own coordinates, so the node itself stays at
// (0, 0).
Ref<Shape> box(double x, double y, double width, double height, unsigned color = 0xFF0000,
               double alpha = 1) {
  auto shape = make<Shape>();
  shape->fill(color, alpha).rect(x, y, width, height);
  return shape;
}

TEST(Display, TellsTheWholeSubtreeInsideTheCall) {
  Driver driver;
  QStringList log;
  auto parent = make<Witness>(log, "parent");
  for (const char* name : {"back", "front"}) {
    // addChild returns the child, so the box lands inside the new witness and not beside it.
    parent->addChild(make<Witness>(log, name))->addChild(box(100, 0, 10, 10));
  }
  Stage::get().addChild(parent);
  EXPECT_EQ(log.join(" "), "+parent +back +front");
  log.clear();
  // A move within the same parent is neither a removal nor an addition. It does change the order,
  // though, which is why the farewell below names front before back.
  parent->addChildAt(parent->childAt(1), 0);  // only moves
  EXPECT_TRUE(log.isEmpty());
  Stage::get().removeChild(parent);
  EXPECT_EQ(log.join(" "), "-parent -front -back");
  // A node can't be put below itself; the tree would become a ring.
  EXPECT_THROW(parent->childAt(0).as<Container>()->addChild(parent), std::logic_error);
}

TEST(Display, LargeDrawingsThatArePaintedSideBySideHaveNoSeams) {
  // It hides all that is behind it, but for a notch in its last band.
  auto wall = make<Shape>();
  // The notch is the right half below y 600. Whoever takes the wall for a full cover there would
  // leave out the white behind it.
  wall->fill(0x0000FF).rect(0, 0, 1200, 600).rect(0, 600, 600, 40);
  auto moon = make<Shape>();
  moon->fill(0xFF0000, 0.5).circle(320, 320, 310);
  auto both = make<Container>();
  both->addChild(wall);
  both->addChild(moon);
  auto seen = make<Pixels>(1200, 640, 0xFFFFFFFF);
  seen->draw(*both, Matrix());
  // Half of the red over the blue wall gives 128.
  EXPECT_NEAR(qRed(seen->pixel(320, 20)), 128, 1);
  // The column runs through the middle of the moon, whose colour must be the same in every row. A
  // row painted twice or left out where two bands meet would differ.
  for (int y = 20; y < 620; ++y) ASSERT_EQ(seen->pixel(320, y), seen->pixel(320, 20)) << y;
  EXPECT_EQ(seen->pixel(320, 635), 0xFF0000FF);
  EXPECT_EQ(seen->pixel(900, 620), 0xFFFFFFFF);
}

TEST(Display, DashesMeetBetweenTheBandsOfALargeDrawing) {
  // Dashes are given in line widths: 10/3 and 7/3 of 3 are 10 and 7. Each round end adds half a
  // width, 1.5, to the ink and takes it from the gap, which makes 13 and 4.
  constexpr double Scale = 6.5, Dash = 13 * Scale, Gap = 4 * Scale;  // with their round ends
  QPainterPath frame({24, 4});
  frame.lineTo(176, 4);
  frame.quadTo(196, 4, 196, 24);
  frame.lineTo(196, 128);
  frame.quadTo(196, 148, 176, 148);
  frame.lineTo(24, 148);
  frame.quadTo(4, 148, 4, 128);
  frame.lineTo(4, 24);
  frame.quadTo(4, 4, 24, 4);
  Paint black{.kind = Paint::Kind::Color};
  auto dashed = make<VectorDrawing>(std::vector<VectorDrawing::Layer>{
      {.path = frame, .line = black, .lineWidth = 3, .dashes = {10 / 3.0, 7 / 3.0}}});
  Effort plenty{1000 * Effort::Millisecond, 100 * Effort::Megabyte};
  const Raster* raster =
      dashed->raster(Matrix::scaling(Scale, Scale), {}, {0, 0, 1400, 1000}, plenty);
  Easel::finish();
  // Down the straight part of each side, whole dashes and whole gaps take turns.
  for (double side : {4 * Scale, 196 * Scale}) {
    auto isInk = [&](int y) {
      // The raster covers just a part of the plane, so a place is moved by its offset before the
      // image is read.
      return qAlpha(raster->image.pixel(QPoint(qRound(side), y) - raster->offset)) > 127;
    };
    // Zero means that no edge has been met yet. The stretch before the first edge may be cut by
    // the corner and isn't measured.
    int began = 0;
    for (int y = qRound(24 * Scale); y < 128 * Scale; ++y) {
      if (isInk(y) == isInk(y - 1)) continue;
      // An edge ends the stretch before it: where ink begins now, a gap has just ended.
      if (began) EXPECT_NEAR(y - began, isInk(y) ? Gap : Dash, 1.5) << side << ", " << y;
      began = y;
    }
    // Without this, a side with no dashes at all would pass.
    EXPECT_NE(began, 0);
  }
}

TEST(Display, APartThatKeepsTurningAndGrowingLooksAsIfItWerePaintedAnew) {
  // Gives a new shape at each call, which can have nothing kept from earlier drawings. The one
  // called moving is drawn again and again and may reuse what it has.
  auto part = [] {
    auto shape = make<Shape>();
    shape->fill(0xFFCC88).line(2, 0x524027).ellipse(-35, -10, 70, 37).circle(20, -20, 9);
    return shape;
  };
  auto moving = part();
  for (int step = 0; step < 24; ++step) {
    double size = 0.7 + 0.04 * step;
    // The position lies between whole pixels, the size grows from 0.7 to 1.62, and every fifth
    // step is mirrored, so each drawing needs another matrix than the last.
    Matrix matrix = Matrix::translation(80.3, 80.6) * Matrix::rotation(7 * step) *
                    Matrix::scaling(step % 5 ? size : -size, size);
    auto seen = make<Pixels>(160, 160, 0xFFFFFFFF), painted = make<Pixels>(160, 160, 0xFFFFFFFF);
    seen->draw(*moving, matrix);
    painted->draw(*part(), matrix);
    int worst = 0;
    for (int i = 0; i < 160 * 160; ++i) {
      auto green = [&](const Ref<Pixels>& one) { return qGreen(one->pixel(i % 160, i / 160)); };
      worst = std::max(worst, std::abs(green(seen) - green(painted)));
    }
    EXPECT_LT(worst, 64) << step;  // half a pixel off would be 95
  }
}

TEST(Display, BoundsCountWhatIsHiddenAndClear) {
  auto outer = make<Container>();
  outer->setPosition(10, 20);
  auto inner = outer->addChild(make<Container>());
  inner->addChild(box(-5, 0, 20, 10, 0, 0));
  auto hidden = inner->addChild(box(0, 0, 40, 10));
  hidden->setVisible(false);
  inner->setScale(-2, 1);
  // The children span -5 to 40, the clear box and the hidden one included. Scaled by -2 that is
  // -80 to 10, and the outer position adds 10: -70 to 20, a width of 90.
  EXPECT_EQ(outer->bounds(), QRectF(-70, 20, 90, 10));
  outer->setWidth(45);
  // Setting a width works through the scale: 45 of 90 is a half.
  EXPECT_EQ(outer->scaleX(), 0.5);
  EXPECT_EQ(hidden->boundsIn(*outer), QRectF(-80, 0, 80, 10));
  // Measured in the hidden child's coordinates, the parent's scale is undone and the plain -5 to
  // 40 comes back.
  EXPECT_EQ(inner->boundsIn(*hidden), QRectF(-5, 0, 45, 10));
}

/// Whatever changes, drawing only the changed places must look like drawing everything.
TEST(Display, ChangedPlacesLookLikeAFullDrawing) {
  Driver driver;
  // The seed is fixed, so a failing step fails again in the next run.
  std::mt19937 random(7);
  auto pick = [&](int end) { return static_cast<int>(random() % end); };
  auto root = make<Container>();
  std::vector<Ref<Container>> groups{root};
  std::vector<Ref<Node>> nodes;
  for (int i = 0; i < 40; ++i) {
    Ref<Node> node;
    if (i % 4 == 0) {
      auto group = make<Container>();
      groups.push_back(group);
      node = group;
    } else if (i % 4 == 1) {
      node = make<Text>("ぽむる" + QString::number(i), TextStyle{.size = 20, .color = 0x224466});
    } else {
      auto shape = make<Shape>();
      shape->fill(0x303030 * (i % 5) + 0x4080, i % 3 ? 1 : 0.5);
      i % 2 ? shape->rect(0, 0, 60, 30) : shape->circle(20, 20, 25);
      node = shape;
    }
    // A new group is already the last in the list. Leaving it out of the choice keeps it from
    // becoming its own parent.
    groups[pick(static_cast<int>(groups.size()) - (i % 4 == 0))]->addChild(node);
    nodes.push_back(node);
  }
  Renderer renderer;
  QImage screen(300, 200, QImage::Format_RGB32);
  for (int step = 0; step < 300; ++step) {
    Ref<Node> node = nodes[pick(static_cast<int>(nodes.size()))];
    switch (pick(9)) {
      case 0:
        node->setVisible(!node->visible());
        break;
      case 1:
        node->setAlpha(pick(3) / 2.0);
        break;
      case 2:
        node->setRotation(pick(360));
        break;
      case 3:
        node->setScale(0.5 + pick(3), 1);
        break;
      case 4:
        // Every node has a parent, since the setup gives it one and the changes below only replace
        // it.
        node->parent()->moveToFront(node.get());
        break;
      case 5:
        node->setColors(ColorMatrix::brightness(static_cast<float>(pick(3)) / 2));
        break;
      case 6:
        // A glow reaches beyond the node's own box, so the changed place is larger than the node.
        node->setFilters(pick(2) ? std::vector{Filter::glow(0xFF, 1, 4, 2)}
                                 : std::vector<Filter>());
        break;
      case 7:
        // Only leaves change their parent. A group could be put below one of its own descendants,
        // which throws.
        if (!node->asContainer()) groups[pick(static_cast<int>(groups.size()))]->addChild(node);
        break;
      default:
        node->setPosition(pick(250), pick(150));
    }
    // This renderer and its screen live through all steps and may repaint just what has changed.
    // The one below is new each time, has to paint everything, and starts on black. Comparing
    // after every step names the first change that was missed.
    renderer.update(*root, {}, screen, screen.rect());
    QImage anew(screen.size(), QImage::Format_RGB32);
    anew.fill(Qt::black);
    Renderer().update(*root, {}, anew, anew.rect());
    ASSERT_EQ(screen, anew) << "after step " << step;
  }
}

TEST(Display, PicturesOfAnySubtreeReadPixelByPixel) {
  Driver driver;
  auto group = make<Container>();
  group->setPosition(500, 500);  // its own place doesn't count
  group->addChild(box(0, 0, 20, 20, 0x800000));
  group->addChild(box(5, 5, 10, 10, 0x0000FF, 0.5));
  auto window = box(5, 0, 10, 20);
  group->addChild(window);
  group->setMask(window);
  group->setColors(ColorMatrix::brightness(2));

  auto pixels = make<Pixels>(40, 40);
  pixels->draw(*group, Matrix::scaling(2, 2));
  // The mask leaves x 5 to 15 of the 20, doubled by the matrix to 10 to 30.
  EXPECT_EQ(pixels->usedArea(), QRect(10, 0, 20, 40));
  // This is (6, 1) in the group, where only the dark red lies. It is still 80 and not FF: the
  // group's own colours count as little as its own position when it is drawn directly.
  EXPECT_EQ(pixels->pixel(12, 2), 0xFF800000u);
  EXPECT_NEAR(static_cast<int>(pixels->pixel(20, 20) & 0xFF), 0x80, 1);
  EXPECT_EQ(pixels->pixel(0, 0), 0u);
  // Reading outside of the picture gives clear and is no error.
  EXPECT_EQ(pixels->pixel(99, 0), 0u);

  auto parent = make<Container>();
  parent->addChild(group);
  pixels->fill({0, 0, 40, 40}, 0);
  // As a child the group is drawn with its place and colours, so the matrix has to take back the
  // 500, and twice 80 is cut off at FF.
  pixels->draw(*parent, Matrix::translation(-500, -500));
  EXPECT_EQ(pixels->pixel(6, 1), 0xFFFF0000u);  // twice as bright

  auto bitmap = make<Bitmap>(pixels);
  QImage back = Pixels::decode(pixels->toPng());
  EXPECT_EQ(back, *pixels->image());
  EXPECT_EQ(qRed(Pixels::decode(pixels->toJpeg(95)).pixel(39, 39)),
            255);  // white where it was clear
  // The bitmap shares the pixels and doesn't keep a copy: it shrinks to nothing, and drawing it
  // afterwards must do no harm.
  pixels->free();
  EXPECT_EQ(bitmap->width(), 0);
  make<Pixels>(10, 10)->draw(*bitmap);
  EXPECT_THROW(make<Pixels>(100000, 1), std::invalid_argument);
  EXPECT_TRUE(Pixels::decode("no picture").isNull());
}

TEST(Display, TextsStandOnFixedLines) {
  Driver driver;
  TextBlock* block = nullptr;
  auto lay = [&](const QString& text, TextStyle style) {
    // The block is passed on as a plain pointer, so this reference keeps it alive until the next
    // text is laid.
    static Ref<TextBlock> kept;
    kept = make<TextBlock>(text, style);
    block = kept.get();
  };
  lay("一\n二\r\n三", {.size = 24, .leading = 8, .multiline = true});
  ASSERT_EQ(block->lines().size(), 3u);
  // The first baseline lies one size below the top, and each further line adds size and leading,
  // 24 + 8. The \r\n counts as a single break.
  for (int i = 0; i < 3; ++i) EXPECT_EQ(block->lines()[i].baseline, 24 + 32 * i);
  // Three lines of 24 with two gaps of 8; there is no leading after the last.
  EXPECT_EQ(block->height(), 88);

  lay("ぽむるのお部屋へようこそ", {.size = 24, .width = 100, .multiline = true});
  // Twelve signs of 24 each: four take 96 of the 100.
  EXPECT_EQ(block->lines().size(), 3u);  // four signs a line
  EXPECT_LE(block->width(), 100);
  lay("ぽむるのお部屋へようこそ", {.size = 24, .width = 200, .shrink = true});
  EXPECT_EQ(block->lines().size(), 1u);
  EXPECT_EQ(block->lines()[0].length, 12);
  // All twelve signs must fit into 200, which allows 16.67 for each, taken down to a whole 16.
  EXPECT_EQ(block->size(), 16);
  lay("右", {.size = 20, .align = TextStyle::Align::Right, .width = 100});
  // One sign of 20 at the right end of 100 starts at 80.
  EXPECT_NEAR(block->lines()[0].x, 80, 1);
}

TEST(Display, ALongTextShowsWhereverItIsScrolled) {
  Driver driver;
  TextStyle style{.size = 20, .color = 0xFFFFFF, .multiline = true};
  auto text = Stage::get().addChild(make<Text>(QString("onClick\n").repeated(5000), style));
  // With 5000 lines of at least 20 the text is some 100,000 high. It is looked at from the top and
  // about its middle, far more than one picture could hold.
  for (double y : {0., -50'000.}) {
    text->setY(y);
    QImage picture = driver.picture();
    int written = 0;
    for (int row = 0; row < picture.height(); ++row) {
      const QRgb* pixels = reinterpret_cast<const QRgb*>(picture.constScanLine(row));
      // A row counts as written if any of its first 60 pixels is bright.
      written += std::any_of(pixels, pixels + 60, [](QRgb pixel) { return qGray(pixel) > 128; });
    }
    EXPECT_GT(written, picture.height() / 3) << y;
  }
}

TEST(Display, LinesBreakBetweenWords) {
  Driver driver;
  // In the wanted text a slash stands where a line must wrap by itself, and \n is a break that the
  // text brings along.
  struct Case {
    int letters;  // that fit into a line
    QString wanted;
    bool keepsWords = false;
  };
  for (const Case& test : std::vector<Case>{
           {11, "ボクのショップへ/ようこそ。"},
           {12, "フフフ…\nボクのショップへ/ようこそ。"},
           {14, "持っていないアイテムを/みつけたら、どんどん/ゲットした方がいいと思うよ。"},
           {10, "新しいお知らせが/3件あります。\n見てね"},
           {5, "ドキドキ/パーティー"},
           {6, "きょうは/シャッフル"},
           {22, "200友情ポイントを使って、つかれを/50へらすことができるよ。"},
           {22, "9つのチャレンジをクリアして、ゲームの/遊び方をマスターしよう！"},
           {.letters = 22,
            .wanted = "他のユーザーのぽむるてきろをなでると、/"
                      "なでられたユーザーは友情ポイントが/もらえるよ。",
            .keepsWords = true},
           {.letters = 11,
            .wanted = "ショップレベルが/上がると、どんどん/貴重なアイテムが/販売されるように/"
                      "なるよ。フフフ…",
            .keepsWords = true},
           {13, "画像を/読み込めませんでした。"},
           {12, "おもちゃのにおいが/のこっている。"},
           {14, "なかの人のぶんも、/ひとつください。"},
           {13, "これからぽむる友の/お気に入りを見ます。"},
           {9, "ボーナスが、＋8%/になりました。"},
           {9, "大事な服が/引き出しにあった。"},
           {11, "押すと「ごほうび」が/もらえるよ。"},
       }) {
    QString text = test.wanted;
    // remove() changes text itself, so the positions in the lines below refer to the string
    // without slashes.
    TextBlock block(text.remove('/'), {.size = 20,
                                       .width = test.letters * 20.0,
                                       .multiline = true,
                                       .keepsWords = test.keepsWords});
    QString laid;
    for (const TextBlock::Line& line : block.lines()) {
      // A line that starts after a \n was broken by the text and gets no slash. The \n itself
      // comes along with the line it ends, as its length includes it.
      if (line.start > 0 && text[line.start - 1] != '\n') laid += '/';
      laid += text.mid(line.start, line.length);
    }
    EXPECT_EQ(laid.toStdString(), test.wanted.toStdString());
    EXPECT_LE(block.width(), test.letters * 20.0);
  }
  // These are the places where a break would tear a phrase. Missing are 2 and 6, where new phrases
  // begin, and 5 and 11, which lie before punctuation.
  EXPECT_EQ(LineBreaks::insidePhrases("店が開くと、もらえるよ。"),
            (std::vector{1, 3, 4, 7, 8, 9, 10}));
}

TEST(Display, PointersBubbleAndStop) {
  Driver driver;
  Stage& stage = Stage::get();
  auto back = stage.addChild(make<Container>());
  back->setName("back");
  auto button = back->addChild(box(10, 10, 100, 50));
  auto cover = back->addChild(box(60, 10, 100, 50));
  // The cover lies over the button at (80, 20), but with its mouse switched off the tap must go
  // through to the button.
  cover->setMouseEnabled(false);
  QStringList log;
  button->sigClick().add(button.get(), [&] { log << "button"; });
  back->sigClick().add(back.get(), [&](PointerEvent& event) {
    // The handler stops the event here, so the stage hears just the tap that misses back
    // altogether.
    log << (event.target == button ? "back" : "other");
    event.stop();
  });
  stage.sigClick().add(&stage, [&] { log << "stage"; });
  driver.tap(QPointF(80, 20));
  EXPECT_TRUE(log.isEmpty());  // switched off
  stage.setPointerEvents(true);
  driver.tap(QPointF(80, 20));
  driver.tap(QPointF(500, 500));
  driver.drag({80, 20}, {500, 500});  // let go elsewhere: no click
  // Now the button no longer counts as a target, and a tap on it arrives with back itself as the
  // target: "other".
  back->setMouseChildren(false);
  driver.tap(QPointF(20, 20));
  EXPECT_EQ(log.join(" "), "button back stage other");
}

/// A named pane with a button on it, and a log of what reaches the stage.
struct PointerTest : testing::Test {
  PointerTest() {
    stage.setPointerEvents(true);
    pane->setName("pane");
    pane->addChild(box(0, 0, 400, 400));
    button->setName("button");
    pane->addChild(button)->setPosition(100, 100);
    button->addChild(box(0, 0, 100, 50));
    button->addChild(box(20, 10, 30, 30));
  }
  // The handler holds the fixture and writes what it is called with and the name of the event's
  // target, which is not always the node that listens.
  auto note(const QString& what) {
    return [this, what](TreeEvent& event) { log << what + ":" + event.target->name(); };
  }
  // Empties the log as it reads it, so each expectation sees just what happened since the last
  // one.
  QString taken() { return std::exchange(log, {}).join(" "); }

  Driver driver;
  Stage& stage = Stage::get();
  Ref<Container> pane = stage.addChild(make<Container>()), button = make<Container>();
  QStringList log;
};

TEST_F(PointerTest, ShapesCountAsTheirContainer) {
  stage.sigClick().add(pane.get(), note("click"));
  // The press lands on the small box, which ends at x 150, and the release on the large one. Both
  // are shapes of the button, so this is still a click.
  driver.drag({148, 120}, {152, 120});  // from the label on to the face
  EXPECT_EQ(taken(), "click:button");

  auto cover = pane->addChild(make<Container>());
  cover->setName("cover");
  cover->addChild(box(0, 0, 500, 500));
  auto targets = [&] {
    return stage.pointerTarget({110, 110}).name() + " " + stage.pointerTarget({450, 450}).name();
  };
  EXPECT_EQ(targets(), "cover cover");
  cover->setMouseEnabled(false);
  // At (450, 450) there is only the cover's box. With the cover switched off it counts for the
  // pane above it in the tree, and once the cover's children are off as well, nothing but the
  // stage is left.
  EXPECT_EQ(targets(), "button pane");
  cover->setMouseChildren(false);
  EXPECT_EQ(targets(), "button stage");
}

TEST_F(PointerTest, TheFirstFingerIsThePointerAndItsPressAlwaysEnds) {
  stage.sigPointerDown().add(pane.get(), note("down"));
  stage.sigClick().add(pane.get(), note("click"));
  stage.sigPointerUp().add(
      pane.get(), [&](PointerEvent& event) { log << (event.cancelled ? "cancelled" : "up"); });
  driver.press({110, 110}, 2);
  // The second finger is ignored from press to release, though its number is lower; what counts is
  // who came first.
  driver.press({10, 10}, 0);
  driver.moveTo({115, 112}, 2);
  driver.release(0);
  // The pointer is given in the button's own coordinates, (115, 112) less its place at (100, 100).
  EXPECT_EQ(button->pointer(), QPointF(15, 12));
  driver.release(2);
  EXPECT_EQ(taken(), "down:button up click:button");

  driver.press({110, 110});
  stage.setPointerEvents(false);
  driver.release();
  // Switching the events off in the middle of a press ends it as cancelled. The later release adds
  // neither a second end nor a click.
  EXPECT_EQ(taken(), "down:button cancelled");
  // An event sent by hand arrives even while pointer events are off.
  stage.sendPointer(PointerEvent::Type::Down, *pane);
  EXPECT_EQ(taken(), "down:pane");
}

TEST_F(PointerTest, NamedEventsBubbleUntilStopped) {
  button->sigEvent("clicked").add(pane.get(), note("own"));
  // This listener has to be added before the one that notes "pane". Stopping also skips the later
  // listeners of the same node, while clearing bubbles lets them run and merely keeps the event
  // from the stage.
  pane->sigEvent("clicked").add(pane.get(), [](NamedEvent& event) {
    if (event.data == Value("stop")) event.stop();
    if (event.data == Value("stay")) event.bubbles = false;
  });
  pane->sigEvent("clicked").add(pane.get(), note("pane"));
  stage.sigEvent("clicked").add(pane.get(), note("stage"));
  button->bubbleEvent("other");
  // dispatchEvent stays with its node, and bubbleEvent climbs to the stage.
  button->dispatchEvent("clicked");
  EXPECT_EQ(taken(), "own:button");
  button->bubbleEvent("clicked");
  EXPECT_EQ(taken(), "own:button pane:button stage:button");
  button->bubbleEvent("clicked", "stay");
  EXPECT_EQ(taken(), "own:button pane:button");
  button->bubbleEvent("clicked", "stop");
  EXPECT_EQ(taken(), "own:button");
}

TEST_F(PointerTest, TheFocusGetsKeysAndGoesWithItsNode) {
  pane->sigFocusIn().add(pane.get(), note("in"));
  pane->sigFocusOut().add(pane.get(), note("out"));
  button->sigFocusKeyUp().add(pane.get(), note("key"));
  auto key = [&] {
    KeyEvent event;
    stage.press(event, false);
  };
  stage.setFocus(button);
  driver.tap(QPointF(110, 110));
  key();
  driver.tap(QPointF(10, 10));
  // A tap on the focused button changes nothing; the one beside it takes the focus away. The next
  // key then reaches nobody.
  EXPECT_EQ(log.size(), 3);
  key();
  EXPECT_EQ(taken(), "in:button key:button out:button");
  stage.setFocus(button);
  button->removeFromParent();
  // A node that is off the stage can't take the focus, so no second "in" appears.
  stage.setFocus(button);
  EXPECT_EQ(taken(), "in:button out:button");
  EXPECT_FALSE(stage.focus());
}

TEST(Display, TheScreenFollowsTheQualityAtOnce) {
  Driver driver;
  auto group = Stage::get().addChild(make<Container>());
  group->setFilters({Filter::colors(ColorMatrix::brightness(0.9f))});
  group->addChild(box(100, 100, 99, 99))->setRotation(10);
  auto photo = make<Pixels>(200, 200, 0xFFFFFFFF);
  // Stripes one pixel wide turn out differently with each way of scaling them, so the levels of
  // quality can be told apart by the picture.
  for (int x = 0; x < 200; x += 2) photo->fill({x, 0, 1, 200}, 0xFF000000);
  group->addChild(make<Bitmap>(photo))->setScale(0.4, 1);
  group->addChild(make<Bitmap>(photo))->setScale(0.8, 0.8);
  QList<QImage> pictures;
  for (const char* name : {"medium", "low", "high", "best"}) {
    RenderQuality::set(RenderQuality::named(name));
    QImage picture = driver.picture();
    // Nothing in the tree changes between the pictures. Each new quality must therefore make the
    // screen repaint by itself, or the old picture would come back.
    EXPECT_FALSE(pictures.contains(picture)) << name;
    pictures << picture;
  }
  {
    // The guard ends with this block and must give back the quality that was set before, so the
    // last picture appears again.
    QualityGuard rough(Quality::Low);
  }
  EXPECT_EQ(driver.picture(), pictures.last());
}

TEST(Display, AMaskOutsideTheTreeMovesWhatShows) {
  Driver driver;
  auto mask = box(0, 0, 50, 50);
  // The mask isn't on the stage itself, so its move has to be noticed through the node that uses
  // it.
  Stage::get().addChild(box(0, 0, 200, 50))->setMask(mask);
  EXPECT_NE(driver.picture().pixelColor(120, 20), QColor(Qt::red));
  mask->setX(100);
  EXPECT_EQ(driver.picture().pixelColor(120, 20), QColor(Qt::red));
}

TEST(Display, SmallPicturesArePaintedLikeLargeOnes) {
  Driver driver;
  const char* shapes[] = {
      "<path d='M9 5L55 50H4L50 9Q70 60 20 58' fill='#c84' fill-opacity='.6'/>",
      "<path d='M5 5H55V55H5ZM15 15H45V45H15Z' fill-rule='evenodd'/>",
      "<path d='M5 5H55V55H5ZM15 15H45V45H15Z' transform='rotate(4)'/>",
      "<circle cx='30' cy='30' r='21' fill='url(#line)' stroke='#524027' stroke-width='5'/>",
      "<ellipse cx='30' cy='30' rx='29' ry='12' fill='url(#round)' stroke='red' stroke-width='.5'/>",
      ("<path d='M8 8L50 12L9 50' fill='none' stroke='url(#line)' stroke-width='9'/>"
       "<path d='M8 30H55' stroke='blue' stroke-width='3' stroke-dasharray='5 7'/>")};
  const QByteArray stops =
      "<stop offset='.2' stop-color='#f00'/><stop offset='.5' stop-color='#0f8' stop-opacity='.3'/>"
      "<stop offset='.9' stop-color='#22f'/>";
  for (const char* shape : shapes) {
    auto art = Art::parse("<svg><linearGradient id='line' y2='.7'>" + stops + "</linearGradient>" +
                              "<radialGradient id='round'>" + stops + "</radialGradient>" + shape +
                              "</svg>",
                          nullptr);
    // Paints with the same matrix into a picture of the given side and cuts out the same 100 by
    // 100. Only the size of the target differs, so any difference comes from how it was painted.
    auto painted = [&](int side) {
      QImage picture(side, side, QImage::Format_ARGB32_Premultiplied);
      picture.fill(Qt::transparent);
      QPainter painter(&picture);
      painter.setRenderHint(QPainter::Antialiasing);
      painter.setTransform(QTransform(1.4, 0.1, -0.1, 1.3, 10.3, 2.6));
      art->children.at(0)->drawing->paint(painter);
      return picture.copy(0, 0, 100, 100);
    };
    QImage small = painted(100), large = painted(600);
    int furthest = 0;
    for (qsizetype i = 0; i < small.sizeInBytes(); ++i) {
      // Compares every byte, thus each colour channel and the alpha; a difference of 4 out of 255
      // is let through as rounding.
      furthest = std::max(furthest, std::abs(small.constBits()[i] - large.constBits()[i]));
    }
    EXPECT_LE(furthest, 4) << shape;
  }
}

}  // namespace
