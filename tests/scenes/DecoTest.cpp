/*
 * Checks how the things of a room are loaded, grouped, baked into bitmaps, stacked, touched and
 * faded. Layouts go through the loaders first and then either become a layer of sprites or are
 * baked into a FrontLayer, whose groups, single items and merged picture are turned into short
 * strings for comparison. All shapes are plain rectangles of known size, so expected pixels and
 * overlaps can be worked out by hand. Loading must be finished before a layer is created or baked,
 * which the fixture's helpers take care of.
 */
#include "model/itemInfo/ItemInfoCase.h"
#include "model/itemInfo/equipment/ItemInfoDeco.h"
#include "platform/display/Pixels.h"
#include "platform/display/Quality.h"
#include "platform/files/Files.h"
#include "scenes/development/DecoDebug.h"
#include "scenes/room/DecoItemsZOrderManager.h"
#include "scenes/room/RoomParams.h"
#include "scenes/room/deco/DecoItemHelper.h"
#include "scenes/room/deco/MaterialDecoItemHolder.h"
#include "scenes/room/deco/RoomViewHelper.h"
#include "service/CacheService.h"
#include "support/Screen.h"
#include "support/StandIn.h"
#include "support/World.h"
#include "zel/loader/Cache.h"

namespace {

/// A catalogue of plain shapes, which lie in the device's cache.
struct DecoTest : ScreenTest {
  // The values are the ids in the catalogue below and must change together with it. LostCase is
  // 50002, whose picture is not put in the cache.
  enum { Box = 1, Cup, Frame, Rug, Shifted, Giant, Gem = 20, Case = 50001, LostCase };

  DecoTest() {
    startServices();
    World::items(R"({
      '1': {'type':'ItemInfoSmallObj', 'swfName':'box', 'name':'はこ'},
      '2': {'type':'ItemInfoSmallObj', 'swfName':'cup', 'name':'../cup'},
      '3': {'type':'ItemInfoSmallObj', 'swfName':'frame'},
      '4': {'type':'ItemInfoSmallObj', 'swfName':'box', 'overfloor':true},
      '5': {'type':'ItemInfoSmallObj', 'swfName':'box', 'width':80, 'offsetX':10, 'offsetY':3,
            'enableCustomTouchArea':true, 'touchAreaOffsetX':5, 'touchAreaOffsetY':-10},
      '6': {'type':'ItemInfoSmallObj', 'swfName':'giant'},
      '20': {'type':'ItemInfoMaterial', 'icon':'gem'},
      '50001': {'type':'ItemInfoCase', 'swfName':'box', 'iconSize':50, 'offsetX':4, 'offsetY':-2},
      '50002': {'type':'ItemInfoCase', 'swfName':'../box'}})");
    // Box, Rug and Shifted share this drawing of 50 by 30, and the cup is 20 by 20. Nearly all
    // numbers in the tests come from these two sizes.
    keep("smallobj", "/item/smallobj/box", "<rect width='50' height='30'/>");
    keep("smallobj", "/item/smallobj/cup", "<rect width='20' height='20'/>");
    keep("smallobj", "/item/smallobj/giant", "<rect width='90000' height='20'/>");
    // A faint pane with a solid strip 2 wide at its left, so that a cup at x 10 overlaps only the
    // faint part.
    keep("smallobj", "/item/smallobj/frame",
         "<rect width='50' height='30' fill-opacity='.19'/><rect width='2' height='30'/>");
    keep("case", "/item/case/box", "<rect width='50' height='30'/>");
    keep("icon", "/icon/icon_material_gem", "<rect x='-10' y='-10' width='20' height='20'/>");
  }
  static void keep(const char* cache, const QString& path, const QByteArray& shapes) {
    $cache().getOrCreateCache(cache)->put(path + ".svg", "<svg>" + shapes + "</svg>");
  }

  /// The texts of the errors.
  QString load(const DecoLayout::Layer& layer) {
    QString errors;
    // Counts the placements still pending. Success and failure both lower it, so a failed picture
    // cannot leave the wait hanging.
    size_t open = layer.size();
    for (const AnyFuture& one : DecoItemHelper::decoPlacementsToFutures(layer, *loaders)) {
      one.then(
          ear.get(), [&] { --open; },
          [&](const Error& error) {
            errors += error.message;
            --open;
          });
    }
    until([&] { return open == 0; });
    return errors;
  }
  Ref<DecoItemSpriteContainer> layerOf(const DecoLayout::Layer& layer) {
    load(layer);
    return DecoItemHelper::createDecoContainer(layer, *loaders);
  }
  // Puts the layer in as smallObjFrontPlacements and leaves the rest of the layout empty, so the
  // result depends on these things alone.
  FrontLayer bake(const DecoLayout::Layer& layer) {
    load(layer);
    DecoLayout layout;
    layout.smallObjFrontPlacements = layer;
    return FrontLayer::bake(layout, *loaders);
  }
  /// By their places in the layout: "0(1 2) 3" is a group and a single one.
  static QString told(const FrontLayer& front) {
    QStringList all;
    for (const auto& group : front.itemGroups) {
      QStringList children;
      for (const auto& child : group->childItems) children << QString::number(child->layoutIndex);
      all << QString("%1(%2)").arg(group->parentItem->layoutIndex).arg(children.join(" "));
    }
    for (const auto& item : front.bottomAreaItems) all << QString::number(item->layoutIndex);
    if (front.smallObjFrontUpper) all << "merged";
    return all.join(" ");
  }
  /// The x of each sprite, from the back.
  static QString told(const DecoItemSpriteContainer& layer) {
    QStringList all;
    for (const auto& one : layer.sprites()) all << QString::number(one->x());
    return all.join(" ");
  }

  StandIn standIn;
  World world;
  Ref<DecoLoaders> loaders = make<DecoLoaders>();
};

TEST_F(DecoTest, WhatStandsOnAnotherThingGoesWithItOnEveryScreen) {
  // A thing stands on an earlier one if its bottom edge lies strictly between the other's top and
  // bottom and enough of it overlaps. The box spans 320 to 350: a cup at 305 ends at 325 and
  // counts, while ends at 320 or 350 do not. At (40, 301) the overlap is 10 by 1 of 400, or 2.5 %,
  // and suffices; at x 41 it is 2.25 % and does not. Things are merged if they end above 305 and
  // reach no further right than 208, and one child beyond that keeps its whole group out.
  const std::tuple<const char*, DecoLayout::Layer, const char*> cases[] = {
      {"nothing", {}, ""},
      {"a cup on a box", {{Box, 0, 320}, {Cup, 10, 305}}, "0(1)"},
      {"stacked under it", {{Cup, 10, 305}, {Box, 0, 320}}, "1 0"},
      {"ends where it begins", {{Box, 0, 320}, {Cup, 10, 300}}, "0 1"},
      {"ends where it ends", {{Box, 0, 320}, {Cup, 10, 330}}, "0 1"},
      {"5 % beside it", {{Box, 0, 320}, {Cup, 49, 325}}, "0(1)"},
      {"2.5 % above it", {{Box, 0, 320}, {Cup, 40, 301}}, "0(1)"},
      {"less above it", {{Box, 0, 320}, {Cup, 41, 301}}, "0 1"},
      {"on what can hardly be seen", {{Frame, 0, 320}, {Cup, 10, 325}}, "0 1"},
      {"what it holds comes next",
       {{Box, 0, 330}, {Cup, 0, 312}, {Cup, 30, 315}, {Cup, 0, 295}},
       "0(1 3 2)"},
      {"unknown, and lying", {{99, 0, 320}, {Box, 0, 320}, {Rug, 0, 305}}, "1"},
      {"ends on the line", {{Box, 0, 275}}, "0"},
      {"ends above it", {{Box, 0, 274}}, "merged"},
      {"touches the creature's way", {{Box, 158, 274}}, "merged"},
      {"in its way", {{Box, 159, 274}}, "0"},
      {"a group far back", {{Box, 0, 270}, {Cup, 10, 255}}, "merged"},
      {"its child in the way", {{Box, 158, 270}, {Cup, 195, 262}}, "0(1)"},
  };
  // Grouping must not depend on the resolution, so both sizes expect the same strings.
  for (QSize screen : {QSize(960, 640), QSize(2000, 1125)}) {
    driver.resize(screen);
    for (const auto& [what, layer, expected] : cases)
      EXPECT_EQ(told(bake(layer)), expected) << what;
  }
  DecoLayout::Layer tower;
  // Each cup ends 5 inside the one below, so all 13 form one chain. A group takes ten children at
  // most, and the eleventh starts a new one.
  for (int i = 0; i < 13; ++i) tower.push_back({Cup, 0, 500 - 15 * i});
  EXPECT_EQ(told(bake(tower)), "0(1 2 3 4 5 6 7 8 9 10) 11(12)");
}

TEST_F(DecoTest, BakesAtTheSizeOfTheScreen) {
  auto layer = layerOf({{Box, 10, 200}});
  for (int fine : {1, 2}) {
    driver.resize(QSize(960, 640) * fine);
    auto picture = RoomViewHelper::createSmallObjBitmap(*layer);
    // The box at (10, 200) with a margin of 6 on each side: 50 by 30 becomes 62 by 42.
    EXPECT_EQ(picture->bounds(), QRectF(4, 194, 62, 42));
    EXPECT_EQ(picture->pixels()->width(), 124 * fine);

    auto shifted = bake({{Shifted, 0, 320}, {Shifted, 100, 320}, {Shifted, 200, 320, -1, true}});
    // Equal things share a bitmap, so three placements need two: one plain and one mirrored, with
    // the mirroring in the key.
    ASSERT_EQ(shifted.bottomAreaItemBitmaps.size(), 2u);
    const DecoItemBitmap& mirrored = shifted.bottomAreaItemBitmaps.at("5_true");
    EXPECT_EQ(mirrored.cornerAt({Shifted, 200, 320}), QPointF(216, 323));
    EXPECT_EQ(mirrored.bitmap->pixels()->width(), 100 * fine);

    auto wall = RoomViewHelper::createWallAndFloorBitmap(make<Loader>(), nullptr, {layer});
    EXPECT_EQ(wall->pixels()->width(), 1190 * fine);
    auto at = [&](int x) { return wall->pixels()->pixel(x * fine, 360 * fine); };
    // The room starts at 168 in this picture and is scaled by 1.73, so the box's left edge lies
    // 17.3 further on: white at 16, black at 18.
    EXPECT_EQ(at(168 + 16), 0xFFFFFFFF);
    EXPECT_EQ(at(168 + 18), 0xFF000000);
  }
  EXPECT_EQ(RoomViewHelper::createSmallObjBitmap(*layerOf({}))->bounds(), QRectF(0, 0, 100, 100));
  // Things at the limits of int must not stretch the picture to span them, so the width stays
  // small.
  auto scattered = layerOf({{Box, INT_MIN, INT_MIN}, {Box, 10, 200}, {Box, INT_MAX, INT_MAX}});
  EXPECT_LT(RoomViewHelper::createSmallObjBitmap(*scattered)->width(), 1000);
  // With the same offsets at ordinary coordinates the cup would stand on the box. At the limit of
  // int they remain two single things.
  EXPECT_EQ(told(bake({{Box, INT_MAX, INT_MAX}, {Cup, INT_MAX, INT_MAX - 5}})), "0 1");
  // The quality is global state, so the bakes above must leave it at Medium.
  EXPECT_EQ(RenderQuality::current(), Quality::Medium);
}

// Only a file that fails to load can give way to the error picture, so baking must take all others.
TEST_F(DecoTest, WhatHasLoadedCanBeBaked) {
  // Empty, without area, far away, very large, scaled to nothing or beyond all numbers, and with
  // huge strokes or blurs: each is used as the cup and then as the wall.
  const char* oddOnes[] = {
      "",
      "<rect width='0' height='30'/>",
      "<rect x='1e12' y='-1e12' width='50' height='30'/>",
      "<rect width='1999' height='1999'/>",
      "<rect width='50' height='30' transform='scale(0)'/>",
      "<rect width='50' height='30' transform='scale(1e300) scale(1e300)'/>",
      "<path d='M0 0H9' stroke='red' stroke-width='1e9'/>",
      ("<filter id='f'><feGaussianBlur stdDeviation='1e6'/></filter>"
       "<rect width='50' height='30' filter='url(#f)'/>"),
  };
  for (const char* shapes : oddOnes) {
    SCOPED_TRACE(shapes);
    keep("smallobj", "/item/smallobj/cup", shapes);
    // New loaders for each drawing, so that the cup loaded in the round before is not used again.
    loaders = make<DecoLoaders>();
    DecoLayout::Layer layer{{Box, 0, 320}, {Cup, 10, 305}, {Cup, 10, 100, -1, true}};
    // If the drawing could not be loaded, the cup is given up before baking, and the bake must
    // still go through.
    if (!load(layer).isEmpty()) loaders->giveUp(layer[1]);
    EXPECT_NO_THROW(bake(layer));
    EXPECT_NO_THROW(RoomViewHelper::createSmallObjBitmap(*layerOf(layer)));

    auto wall = make<Loader>();
    wall->loadBytes(QByteArray("<svg>") + shapes + "</svg>");
    pass(0.1s);
    EXPECT_NO_THROW(RoomViewHelper::createWallAndFloorBitmap(wall, nullptr));
  }
}

TEST_F(DecoTest, BackgroundsOfOutingsSufficeForAnyScreenAndMayBeBlurred) {
  auto layer = layerOf({{Box, 100, 100}});
  auto wide = RoomViewHelper::createTravelBgBitmap(*layer, {})->pixels();
  EXPECT_EQ(wide->width(), 1190);
  // The picture keeps its scale of 1 here, unlike the room's: the box at 100 begins at 168 + 100 =
  // 268.
  EXPECT_EQ(wide->pixel(267, 110), 0xFFFFFFFF);
  EXPECT_EQ(wide->pixel(268, 110), 0xFF000000);

  auto blurred = RoomViewHelper::createWallAndFloorBitmap(make<Loader>(), nullptr, {layer}, true);
  // Comes to 324, where the box's left edge lies in the blurred picture. Blurring turns the step
  // from white to black into a middle grey there, hence 128 with some tolerance.
  int edge = qRound(100 * 1.73 * 1.05 - 25.62 + 168);
  EXPECT_NEAR(blurred->pixels()->pixel(edge, 192) & 255, 128, 25);
}

TEST_F(DecoTest, ADeveloperSeesWhyThingsAreGrouped) {
  // Switched on before baking, because the pictures and figures checked below come from the
  // grouping itself.
  DecoDebug::setEnableDebugBitmap(true);
  auto room = make<CachedRoomContainer>();
  room->setItemGroups(bake({{Box, 0, 320}, {Cup, 10, 305}}).itemGroups);
  // The cup ends at 325 and the box starts at 320, so 5 of the cup's 20 rows overlap.
  see("25%");
  EXPECT_TRUE(Files::documents("bitmap_debug/はこ_ID1.png").exists());
  EXPECT_EQ(Files::documents("intersection_debug").list().size(), 3u);
  EXPECT_TRUE(DecoDebug::debugDrawBottomLines(*room, "はこ"));
  EXPECT_FALSE(DecoDebug::debugDrawBottomLines(*room, "../cup"));
  seeNo("25%");
}

TEST_F(DecoTest, AMaterialStandsInItsCase) {
  auto layer = layerOf({{Gem, 0, 0, Case}, {Gem, 0, 0, Case, true}, {Gem, 0, 0, -1}});
  auto sprites = layer->sprites();
  ASSERT_EQ(sprites.size(), 3u);
  // iconSize 50 halves the gem to 10 by 10. The case's centre (25, 15) moved by its offset (4, -2)
  // is (29, 13), which puts the corner at (24, 8). Mirroring turns the x offset round: centre 21,
  // corner 16.
  EXPECT_EQ(sprites[0]->childAt(1)->bounds(), QRectF(24, 8, 10, 10));
  EXPECT_EQ(sprites[1]->childAt(1)->bounds(), QRectF(16, 8, 10, 10));
  EXPECT_EQ(sprites[1]->bounds(), QRectF(0, 0, 50, 30));
  EXPECT_EQ(layer->createPlacements()[2].caseId, Case) << "the one that everybody has";

  EXPECT_NE(load({{Gem, 0, 0, LostCase}}), "");
  // A gem without its case gives no sprite at all, while the oversized picture below still gives
  // one that holds noPicture.
  EXPECT_FALSE(loaders->createSprite({Gem, 0, 0, LostCase}));
  EXPECT_NE(load({{Giant}}), "");
  EXPECT_TRUE(loaders->createSprite({Giant})->find("noPicture"));

  for (int places : {0, 3}) {
    auto donation = UserData::viewer()->museumDonations[Gem] = make<MuseumDonation>();
    donation->decoPlaceNum = places;
    auto items = MaterialDecoItemHolder::items();
    // Stops the test when the list is unexpectedly empty, since the first element is read next.
    ASSERT_EQ(items.empty(), places == 0);
    if (places > 0) EXPECT_EQ(items[0]->num, places);
  }
}

TEST_F(DecoTest, ALayerIsSavedAsItIsStacked) {
  auto layer = layerOf({{Rug, 1}, {Rug, 2}, {Box, 3}, {Box, 4}});
  // A copy of the order at the start: one[0] stays the rug at x 1 however the layer is rearranged.
  auto one = layer->sprites();
  // Rugs stay behind the boxes: most front means in front of the other rug only, and moveFront
  // below finds nothing further to pass.
  layer->moveMostFront(one[0]);
  EXPECT_EQ(told(*layer), "2 1 3 4");
  layer->moveFront(one[0]);
  layer->moveBehind(one[3]);
  EXPECT_EQ(told(*layer), "2 1 4 3");
  // A box may go to the very back, even behind the rugs. The rug moved next passes the other rug
  // but stays in front of that box.
  layer->moveMostBehind(one[2]);
  layer->moveMostBehind(one[0]);
  EXPECT_EQ(told(*layer), "3 1 2 4");

  layer->removeByItemId(Rug);
  layer->add(loaders->createSprite({Box, 5}));
  EXPECT_EQ(told(*layer), "3 4 5");
  // Saving cuts the fraction off toward zero, so -3.5 is written as -3.
  one[2]->setX(-3.5);
  EXPECT_EQ(Json::write(layer->createPlacements()),
            json("[[1,-3,0,-1,-1,0], [1,4,0,-1,-1,0], [1,5,0,-1,-1,0]]"));
}

TEST_F(DecoTest, TheFrontmostTakesTheTouchWhileItsLayerListens) {
  auto room = Director::runningScene()->addChild(make<CachedRoomContainer>());
  room->setScale(1.73);
  auto layer = room->addChild(layerOf({{Box, 100, 100}, {Cup, 110, 100}, {Shifted, 200, 100}}));
  // The layer has to hear of the room's x, because its touch areas are kept in screen coordinates,
  // as the last check shows.
  room->sigSetX.add(layer.get(), &DecoItemSpriteContainer::onChangeRoomX);
  layer->sigTouch.add(ear.get(), [this](const Ref<DecoItemSprite>& sprite, const auto&) {
    heard << QString::number(sprite->itemInfo->id);
  });
  room->setX(-20);
  tapAt({180, 180});
  EXPECT_EQ(taken(), "");
  layer->setEnableTouch(true);
  // Enabled twice on purpose: a tap must still be heard only once.
  layer->setEnableTouch(true);
  settle();
  tapAt({180, 180});
  layer->moveMostBehind(layer->sprites()[1]);
  // The room moves by 120 and so does the tap, which therefore meets the same spot, about (115.6,
  // 104) in the room. Now the box lies in front of the cup.
  room->setX(100);
  tapAt({300, 180});
  EXPECT_EQ(taken(), "2 1");
  QRectF area = layer->sprites()[2]->getTouchArea()->rect;
  // The left edge is 200 plus offsetX 10 plus touchAreaOffsetX 5, the top 100 + 3 - 10, and the
  // width comes from the item's 80, not from the drawing's 50.
  EXPECT_EQ(area.toRect(), QRectF(100 + 215 * 1.73, 93 * 1.73, 80 * 1.73, 30 * 1.73).toRect());
}

TEST_F(DecoTest, TheCreatureStandsByItsFeetAndTheNearestThingsFadeForIt) {
  auto params = make<RoomParams>();
  params->wallAndFloor = make<Bitmap>();
  // They end at 360, 310, 335 with a cup on it, and 334.
  params->front =
      bake({{Box, 0, 330}, {Box, 60, 280}, {Box, 120, 305}, {Cup, 130, 290}, {Box, 400, 304}});
  auto room = Director::runningScene()->addChild(make<CachedRoomContainer>());
  room->furnish(*params, {});
  room->addChara(make<Chara>(make<Loader>()), 249, 335);
  auto depth = make<DecoItemsZOrderManager>(room, room->chara);
  depth->initializeDynamicForeground();
  // Lists the visible nodes from the back: @ for the creature, otherwise the third part of the
  // node's name, which is the x of the thing.
  auto stack = [&] {
    QStringList all;
    for (const Ref<Node>& node : room->dynamicForegroundContainer->children()) {
      if (node->visible())
        all << (node == room->charaContainer ? "@" : node->name().section('_', 2, 2));
    }
    return all.join(" ");
  };
  // The creature comes in front of whatever ends at or above its y, so 310 passes the box ending
  // there and 309.9 does not. The cup at 130 ends at 310 itself but keeps the place of the box it
  // stands on, 335.
  const std::pair<double, const char*> cases[] = {{309.9, "@ 60 400 120 130 0"},
                                                  {370, "60 400 120 130 0 @"},
                                                  {310, "60 @ 400 120 130 0"},
                                                  {334.8, "60 400 @ 120 130 0"},
                                                  {335, "60 400 120 130 @ 0"}};
  for (const auto& [y, expected] : cases) {
    room->chara->setY(y);
    depth->updateDynamicForeground();
    EXPECT_EQ(stack(), expected) << y;
  }
  depth->hideForegroundItemBitmaps();
  pass(0.4s);
  // The creature still stands at 335 from the last case. The box at 120 with its cup and the one
  // at 0 have faded, while 60 and 400 remain.
  EXPECT_EQ(stack(), "60 400 @");
  depth->showForegroundItemBitmaps();
  // Hiding is broken off after 0.1 s, before the fade is over. The later call must win and leave
  // everything visible.
  depth->hideForegroundItemBitmaps();
  pass(0.1s);
  depth->showForegroundItemBitmaps();
  pass(0.4s);
  EXPECT_EQ(stack(), "60 400 120 130 @ 0");
  room->dispose();
}

}  // namespace
