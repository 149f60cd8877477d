/*
 * Checks the drawings that the game loads while it runs, as opposed to those it has packaged. The
 * names come from the content folder on disk, while the bytes are fetched through StandIn's
 * addresses, parsed and built, so a test covers the file and the way to it. For clothes and
 * characters the tests also check the labels of their clips and the size of their icons.
 */
#include <gtest/gtest.h>

#include <QDir>
#include <QDirIterator>

#include "async/Futures.h"
#include "platform/clip/Clip.h"
#include "platform/driver/Driver.h"
#include "platform/files/Assets.h"
#include "support/StandIn.h"

namespace {

struct ContentArt : testing::Test {
  Driver driver;
  StandIn standIn;

  // Makes an asynchronous request look like a plain call by running the driver until an answer is
  // there. The optional tells "no answer yet" from an empty one, and a failed request gives empty
  // bytes. The owner has to live until then, as the callbacks belong to it.
  QByteArray fetch(const QString& path) {
    std::optional<QByteArray> bytes;
    auto owner = make<Object>();
    Futures::loadByteArray(standIn.url(path))
        .then(
            owner.get(), [&](const QByteArray& got) { bytes = got; },
            [&](const Error&) { bytes = QByteArray(); });
    driver.until([&] { return bytes.has_value(); });
    return bytes.value_or(QByteArray());
  }

  // Throws with the drawing's name, so a failure within a loop over many files tells which one it
  // was.
  Ref<Node> picture(const QString& name) {
    QString error;
    auto art = Art::parse(fetch("/cdn/" + name), &error);
    if (!art) throw ArtError(name + ": " + error);
    return art->build();
  }

  /// The drawings below one folder of the content, named from there.
  static QStringList drawings(const QString& folder) {
    QDir dir(Assets::path("art") + "/../../standin/content/" + folder);
    QStringList names;
    // Names are taken relative to the folder, since the tests put them into addresses and don't
    // open the files themselves.
    for (QDirIterator at(dir.path(), {"*.svg"}, QDir::Files, QDirIterator::Subdirectories);
         at.hasNext();) {
      names << dir.relativeFilePath(at.next());
    }
    return names;
  }
};

TEST_F(ContentArt, TheGameCanReadEveryDrawing) {
  for (const QString& name : drawings("")) {
    const QString folder = name.section('/', 0, 0);
    // Clothes and characters are tried below, under the addresses by which they are asked for.
    if (folder == "shapes" || folder == "clothes" || folder == "characters") continue;
    EXPECT_NO_THROW(picture(name)) << name.toStdString();
  }
}

TEST_F(ContentArt, ClothesAreTheCreatureWithAllItsActionsAndTheirIconsFit) {
  const auto creature = Art::make<Clip>("chara/pomul.svg");
  const QByteArray naked = fetch("/cdn/icon/icon_clothes_pomul.svg");
  for (const QString& name : drawings("clothes")) {
    SCOPED_TRACE(name.toStdString());
    auto dressed = picture("item/chara/" + name).as<Clip>();
    ASSERT_TRUE(dressed);
    EXPECT_EQ(dressed->totalFrames(), creature->totalFrames());
    // An icon equal to the one without clothes would mean that the garment wasn't drawn at all.
    EXPECT_NE(fetch("/cdn/icon/icon_clothes_" + name), naked);
    const QRectF icon = picture("icon/icon_clothes_" + name)->contentBounds();
    // The icon must stay within 35 of its origin on each side, and the height below keeps it from
    // being tiny.
    EXPECT_TRUE(QRectF(-35, -35, 70, 70).contains(icon));
    EXPECT_GT(icon.height(), 50);
  }
}

TEST_F(ContentArt, CharactersKnowTheActionsOfTheirOwn) {
  for (const QString& name : drawings("characters")) {
    SCOPED_TRACE(name.toStdString());
    auto character = picture("item/chara/guest_" + name).as<Clip>();
    ASSERT_TRUE(character);
    for (const char* action : {"stop_front", "hello", "point", "lie", "run_front", "special",
                               "refuse", "inoru", "silent", "silenting"}) {
      EXPECT_TRUE(character->hasLabel(action)) << action;
    }
    const QRectF icon = picture("icon/icon_guest_" + name)->contentBounds();
    EXPECT_TRUE(QRectF(-4, -4, 138, 138).contains(icon));
  }
}

TEST_F(ContentArt, ThePackagedCharactersAreThoseThatWereDrawn) {
  for (QString name : {"kurage", "chara_teki", "metal", "guest_nise_kurage"}) {
    const QString file = "item/chara/" + name + ".svg";
    const QByteArray drawn = fetch("/cdn/" + file);
    // The packaged file may have something in front of the drawing, so only its end is compared.
    // Emptiness is tested first because any file ends with nothing, and a failed fetch gives just
    // that.
    EXPECT_TRUE(!drawn.isEmpty() && Assets::read("art/" + file).endsWith(drawn))
        << name.toStdString() << " is out of date: run tools/art pack";
  }
}

// The icons of walls and floors are samples cut out of something much wider.
TEST(ClippedArt, IsAsLargeAsWhatIsSeen) {
  Driver driver;
  auto art = Art::parse(
      "<svg><clipPath id='c'><rect width='20' height='50'/></clipPath><g clip-path='url(#c)' "
      "transform='translate(5,0)'><rect x='-100' width='300' height='30'/></g></svg>",
      nullptr);
  ASSERT_TRUE(art);
  // The rect reaches from -100 to 200 but the clip leaves 20 of its width. Its height of 30 is
  // less than the clip's 50 and stays. The move by 5 comes last.
  EXPECT_EQ(art->build()->contentBounds().toRect(), QRect(5, 0, 20, 30));
}

TEST_F(ContentArt, WhatNobodyHasDrawnIsListed) {
  // Even a name that nobody has drawn must deliver a readable picture, or picture() would throw
  // here. The list is fetched afterwards, when both requests have been noted.
  picture("item/obj/unheard_of.svg");
  picture("icon/icon_clothes_pomul.svg");
  const QByteArray undrawn = fetch("/_control/undrawn");
  EXPECT_TRUE(undrawn.contains("item/obj/unheard_of.svg"));
  EXPECT_FALSE(undrawn.contains("icon_clothes_pomul"));
}

}  // namespace
