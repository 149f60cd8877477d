/*
 * Feeds the platform content and numbers that it doesn't control, and checks that it stays within
 * bounds of time, drawing budget and memory. The other half of the bargain is tested too: rich
 * art, packaged art and sloppily written pages must still come through. Art is charged to an
 * ArtBudget, whose share() tells how much of the allowance is used up. The tests that parse or
 * draw art create a Driver first and keep it until they end.
 */
#include <gtest/gtest.h>

#include <QDirIterator>
#include <QFile>
#include <QImage>
#include <ctime>

#include "async/Futures.h"
#include "platform/art/Art.h"
#include "platform/art/ArtReader.h"
#include "platform/clip/Loader.h"
#include "platform/display/Pixels.h"
#include "platform/display/Shape.h"
#include "platform/driver/Driver.h"
#include "platform/files/Assets.h"
#include "platform/web/TamePage.h"
#include "support/Outside.h"

namespace {

// The parameter is an index into outside::attacks(), from which the test takes its input and the
// suite its length and names.
struct OutsideAttack : testing::TestWithParam<size_t> {};

/// The processor's time, with the slack that this build's checks need; `./measure outside` has the
/// real time and memory.
TEST_P(OutsideAttack, EndsSoon) {
  Driver driver;
  const outside::Attack& attack = outside::attacks()[GetParam()];
  // Made before the clock starts, so that only the handling is measured. Some inputs are expected
  // to be shown and others refused, as isShown tells; either must be settled within six seconds.
  QByteArray bytes = attack.bytes();
  std::clock_t before = std::clock();
  EXPECT_EQ(attack.show(bytes), attack.isShown);
  EXPECT_LT(double(std::clock() - before) / CLOCKS_PER_SEC, 6);
}

// GoogleTest needs these names to be unique and made of letters, digits and underscores only.
INSTANTIATE_TEST_SUITE_P(Outside, OutsideAttack,
                         testing::Range<size_t>(0, outside::attacks().size()),
                         [](const auto& info) { return outside::attacks()[info.param].name; });

TEST(Outside, PackagedArtTakesLittleOfItsBudget) {
  Driver driver;
  int files = 0;
  QDirIterator walk(Assets::path("art"), {"*.svg"}, QDir::Files, QDirIterator::Subdirectories);
  for (; walk.hasNext(); ++files) {
    QFile file(walk.next());
    ASSERT_TRUE(file.open(QIODevice::ReadOnly));
    // A new budget for each file, passed through reading and then showing, so that the share
    // covers both. The limit of 0.6 keeps 40 percent in reserve.
    ArtBudget budget;
    ArtReader reader(budget);
    auto root = reader.read(file.readAll(), walk.fileName()).root;
    ASSERT_EQ(reader.error().toStdString(), "") << file.fileName().toStdString();
    budget.spendOnShowing(*root);
    EXPECT_LT(budget.share(), 0.6) << file.fileName().toStdString();
  }
  // Without this, a wrong folder would yield no files and the test would pass without checking
  // anything.
  EXPECT_GT(files, 10);
}

TEST(Outside, RichArtIsWelcome) {
  Driver driver;
  for (const auto& [name, bytes] : outside::richArt()) {
    ArtBudget budget;
    QString error;
    EXPECT_TRUE(Art::parse(bytes, &error, &budget)) << name << ": " << error.toStdString();
    EXPECT_LT(budget.share(), 0.6) << name;
  }
}

// Fails only when its built node is handed over, after the markup has been accepted. That is why
// Art::parse succeeds on the same bytes below, while loading them fails.
struct Unbuildable : Container, ArtPart {
  void onArtBuilt(const ArtNode&) override { throw ArtError("it falls apart"); }
};

TEST(Outside, WhoWaitsForArtHearsThatItCannotBeBuilt) {
  Driver driver;
  Art::addClass<Unbuildable>("Unbuildable", true);
  const QByteArray bytes = "<svg><g class='Unbuildable'><rect width='9' height='9'/></g></svg>";
  ASSERT_TRUE(Art::parse(bytes, nullptr));

  auto loader = make<Loader>();
  std::vector<Error::Kind> heard;
  auto hear = [&](const Error& error) { heard.push_back(error.kind); };
  loader->sigError.add(loader.get(), hear);
  loader->loadBytes(bytes);
  // The same bytes go two ways, through the loader's signal and through a future, and both report
  // to `hear`. Each must report exactly once, hence two errors of kind Data after settle() has let
  // the work finish.
  Futures::loaderLoadBytes(bytes).then(loader.get(), [](const Ref<Node>&) {}, hear);
  driver.settle();
  EXPECT_EQ(heard, std::vector(2, Error::Kind::Data));
  EXPECT_TRUE(loader->hasFailed());
}

TEST(Outside, NoPlaceSetByCodeHarmsThePicture) {
  Driver driver;
  // 3e9 doesn't fit a signed 32-bit integer. 2147483640 does, but the circle's left edge at 11
  // already takes the sum past the maximum of 2147483647. NaN fails every ordered comparison, so
  // range checks can miss it.
  for (double wild : {3e9, -3e9, 2147483640.0, 1e308, std::nan(""), double(INFINITY)}) {
    for (bool shadow : {false, true}) {
      for (auto set : {&Node::setX, &Node::setY, &Node::setScaleX}) {
        auto all = make<Container>();
        auto shape = all->addChild(make<Shape>());
        shape->fill(0xFF0000).circle(20, 20, 9);
        // A shadow reaches beyond its shape, so the area to draw is worked out differently with
        // it.
        if (shadow) shape->setFilters({Filter::shadow(2, 2, 4, 0, 1)});
        (shape.get()->*set)(wild);
        auto pixels = make<Pixels>(40, 40);
        pixels->draw(*all);
        EXPECT_TRUE(pixels->usedArea().isEmpty()) << wild;
      }
    }
  }
}

TEST(Outside, SmallArtThatTheCodeEnlargesStaysWithinBounds) {
  Driver driver;
  auto all = make<Container>();
  // Each circle spans 0 to 2, which the scaling turns into 0 to 800. Cut to the picture that is
  // 800 by 640 pixels, about 2 MB at four bytes each, so 2000 separate rasters would take some 4
  // GB against the 210 MiB allowed below.
  for (int i = 0; i < 2000; ++i) all->addChild(make<Shape>())->fill(0xFF0000).circle(1, 1, 1);
  auto pixels = make<Pixels>(960, 640);
  pixels->draw(*all, Matrix::scaling(400, 400));
  EXPECT_EQ(pixels->pixel(400, 400), 0xFFFF0000);
  EXPECT_LT(Drawing::rasterBytes(), 210u << 20);
}

TEST(Outside, APageKeepsWhatHonestPagesSay) {
  auto page = TamePage::fromHtml(
      "<!DOCTYPE html><link rel=stylesheet href='a.css?x&amp;y'><script>if (a<b) go()</script>"
      "<BODY bgcolor=#fff8e6 onload=go()><ul><li>1 < 2<li><a href='b?c&amp;d'>次</ul>"
      "<table><td colspan=2 style='color: rgb(1,2,3); position:fixed'><img src=e.png></table>",
      [](const QString& link) {
        // The link arrives with its entities decoded: `&amp;` in the markup is `&` here.
        EXPECT_EQ(link, "a.css?x&y");
        return "/* {x} */ @media print { p { color: red } } h1, ul > li { margin: 4px 0 }";
      });
  ASSERT_TRUE(page);
  // Script, onload and position are gone, and so are the print rules. The missing end tags and the
  // table row are filled in, the bare `<` is escaped, and the selector list is split into one rule
  // for each selector.
  EXPECT_EQ(
      page->html.toStdString(),
      "<html><head><title></title><style>h1{margin:4px 0}ul > li{margin:4px 0}</style></head>"
      "<body bgcolor=\"#fff8e6\"><ul><li>1 &lt; 2</li><li><a href=\"b?c&amp;d\">次</a></li></ul>"
      "<table><tr><td colspan=\"2\" rowspan=\"1\" style=\"color:rgb(1,2,3)\">"
      "<img src=\"picture:0\" /></td></tr></table></body></html>");
  // The picture's address leaves the markup and goes into this list; `picture:0` is its index
  // here.
  EXPECT_EQ(page->pictures, QStringList{"e.png"});
}

}  // namespace
