/*
 * Tests the room that holds furniture and characters: where pieces are placed, how they pause, how
 * far the room pans, how characters are stacked and how fades cover it. The fixture adds one room
 * to the running scene and disposes of it at the end. furniture() builds a small clip from a
 * timeline written as text, and join() adds a character at a given depth.
 */
#include "async/Tween.h"
#include "platform/art/Art.h"
#include "scenes/room/CachedRoomContainer.h"
#include "support/Screen.h"
#include "support/World.h"

namespace {

struct RoomContainerTest : ScreenTest {
  ~RoomContainerTest() override { room->dispose(); }

  static Ref<Loader> furniture(const QByteArray& timeLine = "loop 10") {
    QString problem;
    auto art =
        Art::parse("<svg class='Clip'><metadata>" + timeLine + "</metadata></svg>", &problem);
    // A mistake in a timeline stops the test with the parser's message instead of giving an empty
    // piece.
    if (!art) throw ArtError(problem);
    return Loader::showing(art);
  }
  Ref<Chara> join(int id, double y) {
    auto other = make<Chara>(make<Loader>());
    other->id = id;
    room->addAdditionalChara(other, 0, y);
    return other;
  }

  World world;
  Ref<CachedRoomContainer> room = Director::runningScene()->addChild(make<CachedRoomContainer>());
};

TEST_F(RoomContainerTest, TheSlotDecidesXAndTheKindY) {
  World::items(R"({'1': {'type':'ItemInfoTable', 'offsetX':2, 'offsetY':3},
                   '2': {'type':'ItemInfoObj', 'offsetX':5, 'offsetY':7, 'immovable':true}})");
  auto place = [](const Ref<Loader>& piece) { return QPointF(piece->x(), piece->y()); };
  // A table lies in the object's slot and an object in the table's. The slot gives x: 284 + 100 +
  // 2. The kind gives y: 207 + 3 for the table. The other piece is immovable, so its tableX of -40
  // is ignored and 6 + 5 remains.
  Equipments swapped{.objId = 1, .tableId = 2, .objX = 100, .tableX = -40};
  room->placeObject(furniture(), swapped);
  room->placeTable(furniture(), swapped);
  EXPECT_EQ(place(room->object), QPointF(284 + 102, 207 + 3));
  EXPECT_EQ(place(room->table), QPointF(6 + 5, 124 + 7));

  Ref<Loader> before = room->object;
  EXPECT_EQ(room->replaceObject(furniture(), 0, 0), before);
  EXPECT_EQ(room->childAt(0), room->object);
  EXPECT_EQ(place(room->object), QPointF(284, 124));
  // The old loader is handed back still loaded, so the caller can go on using it.
  EXPECT_TRUE(before->isComplete());
}

TEST_F(RoomContainerTest, FurnitureStandsStillWhileItIsPaused) {
  room->addObject(furniture("moving 1\nstill 1"), 0, 0);
  room->addTable(furniture("turn 10"), 0, 0);
  pass(0.2s);
  EXPECT_EQ(room->object->content().as<Clip>()->currentFrame(), 1);
  room->pauseAnimation();
  // A piece that arrives during the pause has to stand still too. The clips are fetched after
  // this, as the old table's clip is no longer in the room.
  room->replaceTable(furniture("turn 10"), 0, 0);
  auto object = room->object->content().as<Clip>(), table = room->table->content().as<Clip>();
  pass(0.2s);
  // A clip with the labels moving and still changes to the second while paused; one without them
  // stops where it is.
  EXPECT_EQ(object->currentLabel(), "still");
  EXPECT_EQ(table->currentFrame(), 1);
  room->resumeAnimation();
  pass(0.2s);
  EXPECT_EQ(object->currentFrame(), 1);
  EXPECT_FALSE(object->isPlaying());
  EXPECT_GT(table->currentFrame(), 1);
}

TEST_F(RoomContainerTest, PansNoFurtherThanTheRoomReaches) {
  // The limits fit a room 1296 wide: half of 1296 - 960 is 168, and half of 1296 - 1107 is 94.5,
  // cut to 94. At 1400 nothing is left to pan.
  for (auto [width, limit] : {std::pair(960, 168), {1107, 94}, {1400, 0}}) {
    driver.resize({width, 640});
    auto panned = Director::runningScene()->addChild(make<CachedRoomContainer>());
    panned->sigSetX.add(ear.get(), [this](double x) { heard << QString::number(x); });
    for (double x : {500, 500, limit, -500}) panned->setX(x);
    // The signal carries the limited value and is sent even when x stays the same.
    EXPECT_EQ(taken(), QString("%1 %1 %1 %2").arg(limit).arg(-limit));
    Tween::to(panned.get(), 0.1, {.x = 900});
    pass(0.2s);
    EXPECT_EQ(panned->x(), limit);
    driver.resize({1400, 640});
    EXPECT_EQ(panned->x(), 0) << "a wider window leaves nothing to pan";
    panned->sigSetX.removeAll();
    // Drops what was heard during the tween and the resizing, which would otherwise be counted in
    // the next round.
    taken();
  }
}

TEST_F(RoomContainerTest, CharactersComeAndGoAndAreStackedByDepth) {
  room->addChara(make<Chara>(make<Loader>()), 249, 335);
  Ref<Chara> nearest = join(1, 350), twin = join(0, 300), guest = join(3, 310);
  room->refreshCharaOrder();
  // A greater y is nearer and drawn later: 300, 310, 335, 350.
  EXPECT_EQ(std::vector(room->children().end() - 4, room->children().end()),
            (std::vector<Ref<Node>>{twin, guest, room->chara, nearest}));
  auto tub = make<Container>();
  room->addChildBackChara(tub);
  EXPECT_EQ(room->indexOf(tub.get()) + 1, room->indexOf(room->chara.get()));

  EXPECT_FALSE(room->removeAdditionalChara(2));
  EXPECT_TRUE(room->removeAdditionalChara(1));
  room->removeCharasExcludesMainChara();
  // The character with id 0 stays while guest 3 is removed. The one passed in is left out of the
  // list.
  EXPECT_EQ(room->getCharas(room->chara), std::vector{twin});
  EXPECT_FALSE(guest->parent() || guest->mc);

  twin->setScale(3);
  // Setting y also sets the scale that belongs to this depth, so the 3 from before is lost.
  twin->setY(300);
  EXPECT_NEAR(twin->scaleX(), 0.9445, 1e-9);
}

TEST_F(RoomContainerTest, OneFadeAtATime) {
  auto seen = [this] { return driver.picture().pixel(400, 300) & 0xFFFFFF; };
  room->setScale(1.73);
  room->fadeOut(0, 255, 0, 0, 1);
  EXPECT_EQ(seen(), 0xFF0000u);
  room->fadeIn(1);
  // Comes while the fade in is running and is ignored. Had it been taken, the green cover would
  // still be a child of the room after 1.1 seconds.
  room->fadeOut(0, 0, 255, 0, 1);
  pass(1.1s);
  EXPECT_EQ(room->numChildren(), 0);

  room->addChara(make<Chara>(make<Loader>()), 249, 335);
  room->fadeOut(0.5, 0, 0, 255, 1, true);
  pass(0.6s);
  EXPECT_EQ(seen(), 0x0000FFu);
  // With the last argument true the cover goes into the characters' container beneath the main
  // one, which moves up to index 1.
  EXPECT_EQ(room->charaContainer->indexOf(room->chara.get()), 1);
}

}  // namespace
