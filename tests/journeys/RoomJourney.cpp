/*
 * Opens rooms through the real loading scene and checks what stands in them, what music plays and
 * what happens when files can't be had. open() goes all the way to the finished room, while
 * setOutFor() stops at the loading scene so that a test can answer its errors. outcomeOf() turns a
 * future into a value or an error that can be checked at once. Music and caches outlive a room, so
 * a test about loading has to clear them first.
 */
#include "helper/player/OwnerDataLocator.h"
#include "model/Master.h"
#include "platform/display/Pixels.h"
#include "scenes/room/RoomLoadingUtil.h"
#include "service/CacheService.h"
#include "service/UserDataService.h"
#include "support/Journey.h"
#include "support/TrialRoom.h"

namespace {

struct RoomJourney : Journey {
  // Runs the game until the future has either a value or an error. The callbacks write into a
  // local variable, so the method mustn't return before one of them has come. Dereference the
  // result only where success is expected.
  template <class T>
  Result<T> outcomeOf(const Future<T>& future) {
    std::optional<Result<T>> outcome;
    future.then(
        &$userData(), [&](const T& value) { outcome.emplace(value); },
        [&](const Error& error) { outcome.emplace(error); });
    until([&] { return outcome.has_value(); });
    return *outcome;
  }
  void setOutFor(const Ref<UserData>& owner) {
    bool isHome = owner == UserData::viewer();
    // Null stands for the viewer's own home. It is set before the loading scene is made, so that
    // the scene starts out with the right owner.
    OwnerDataLocator::set(isHome ? nullptr : owner);
    Director::replaceScene(make<TrialRoom::Loading>(owner, isHome));
    reach<TrialRoom::Loading>();
  }
  Ref<CachedRoomContainer> open(const Ref<UserData>& owner) {
    setOutFor(owner);
    return reach<TrialRoom>()->room;
  }
  // Children later in the list are drawn over earlier ones, so the creature is in front when its
  // index is the higher one. The first node of that item decides.
  bool isCreatureBefore(const CachedRoomContainer& room, const QString& item) {
    const Container& stack = *room.dynamicForegroundContainer;
    for (const Ref<Node>& node : stack.children()) {
      // The closing underscore matters: without it, looking for item_1 would also find item_12.
      if (!node->name().startsWith(QString("item_%1_").arg(player.itemId(item)))) continue;
      return stack.indexOf(room.charaContainer.get()) > stack.indexOf(node.get());
    }
    fail(item + " doesn't stand by itself");
  }
  // Waits for the first error, then taps OK until none is left, as several files can fail in one
  // round. settle() lets the next dialog come before the condition is looked at again.
  void dismissErrors() {
    see("エラー");
    for (; shows("エラー"); settle()) tap("OK");
  }
};

TEST_F(RoomJourney, TheCreatureWalksBetweenThePlayersThings) {
  startAs("veteran");
  auto room = open(UserData::viewer());
  picture("home");
  EXPECT_EQ(XSoundManager::currentBgm()->name(), "komorebi");

  Ref<Chara> chara = room->chara;
  auto walked = [&] { until([&] { return !chara->isWalking(); }); };
  chara->walkYoko(150);
  walked();
  EXPECT_FALSE(isCreatureBefore(*room, "きのこのランプ"));
  picture("behind the lamp");
  chara->walkYoko(350);
  walked();
  EXPECT_TRUE(isCreatureBefore(*room, "テディベア"));
  picture("before the bear");
  chara->walkTate(300);
  walked();
  // The bear was behind the creature a moment ago; walkTate() alone has turned the order round.
  EXPECT_FALSE(isCreatureBefore(*room, "テディベア"));
  picture("behind the bear");

  // The same room, drawn without opening it.
  chara->setPosition(249, 350);
  pass(0.1s);
  Ref<UserData> owner = UserData::viewer();
  auto still =
      *outcomeOf(make<RoomLoadingUtil>(owner->equipments, owner->decoLayout)->createImage());
  ASSERT_EQ(still->bounds(), QRectF(0, 0, 498, 372));
  auto live = make<Pixels>(498, 372, 0xFFFFFFFF);
  live->draw(*room, Matrix::scaling(1.01, 1.01));
  int other = 0;
  // Every third pixel both ways gives 166 times 124, or 20,584 samples. Fewer than 400 may differ,
  // which is just under two in a hundred.
  for (int y = 0; y < 372; y += 3) {
    for (int x = 0; x < 498; x += 3) {
      auto green = [&](const Ref<Pixels>& pixels) { return int(pixels->pixel(x, y) >> 8 & 255); };
      other += std::abs(green(live) - green(still->pixels())) > 60;
    }
  }
  EXPECT_LT(other, 400) << "of 20,000; outlines and what moves may differ";
  Director::runningScene()->addChild(still)->setPosition(20, 20);
  picture("as a picture");

  // Coming back, the music goes on.
  Ref<XSound> music = XSoundManager::currentBgm();
  open(owner);
  // Compares the sound object itself, not its name: a track loaded and started afresh would fail
  // here.
  EXPECT_EQ(XSoundManager::currentBgm(), music);
}

TEST_F(RoomJourney, EveryNeighbourHasARoomOfHisOwn) {
  startAs("novice");
  Ref<XSound> theme = RoomBgmLocator::bgm();
  open(UserData::viewer());
  EXPECT_EQ(XSoundManager::currentBgm(), theme) << "the title's music is that of the first CD";
  picture("a beginner's");

  for (const char* id : {"aoi", "hinata", "ren", "sora", "tsumugi", "haruto", "yui", "minato",
                         "koharu", "chiyo", "tekipomul", "kuragepomul"}) {
    Ref<UserData> owner = *outcomeOf($userData().getOther(id));
    const DecoLayout& layout = owner->decoLayout;
    for (const auto* layer :
         {&layout.overWallPlacements, &layout.ceilingPlacements, &layout.smallObjPlacements,
          &layout.smallObjBehindObjPlacements, &layout.smallObjFrontPlacements}) {
      // A neighbour with an empty layer would leave that kind of placement untried.
      EXPECT_FALSE(layer->empty()) << id;
    }
    open(owner);
    picture(id);
  }
  // The last neighbour visited brings music of its own, unlike a beginner's home.
  EXPECT_EQ(XSoundManager::currentBgm()->name(), "app:/sound/bgm/kurage.mp3");
}

TEST_F(RoomJourney, TheHomeOpensInTheEndWithoutItsBrokenFiles) {
  startAs("veteran");
  $cache().deleteCaches();  // his room has been here
  // Dropped along with the caches; a track still in hand wouldn't have to be fetched, and its
  // failure couldn't be tried.
  RoomBgmLocator::disposeBgm();
  // An absent network is no reason to do without.
  standIn.drop("/item/");
  setOutFor(UserData::viewer());
  for (int round = 0; round < 3; ++round) {
    Ref<Scene> loading = Director::runningScene();
    dismissErrors();
    // Compared by identity, since a retry replaces the loading scene with another of the same
    // type. After each of the three rounds there must be a loading scene again and not the room.
    until([&] { return Director::runningScene() != loading; });
    ASSERT_TRUE(Director::runningScene().as<TrialRoom::Loading>());
  }
  dismissErrors();

  standIn.behave();
  // An answer of 404 or 403, or content that makes no sense, counts as a broken file, unlike a
  // dropped connection. Two rounds of errors are dismissed, and then the room opens without these
  // files.
  standIn.fail(404, "smallobj/teddy");
  standIn.fail(404, "bgm/komorebi");
  standIn.fail(403, "chara/acorn");
  standIn.talkNonsense("table/stump");
  dismissErrors();
  dismissErrors();
  auto room = reach<TrialRoom>()->room;
  EXPECT_TRUE(room->table->find("noPicture"));
  // Even without its own clip the creature needs one with the usual labels, or it couldn't walk.
  EXPECT_TRUE(room->chara->mc->hasLabel("walk_left"));
  EXPECT_FALSE(XSoundManager::isPlayingBgm());
  picture("without them", {{Flaw::ErrorPicture, "noPicture"}});

  Ref<UserData> owner = UserData::viewer();
  // Drawing a room as a picture is stricter than opening it: the same broken files make it fail.
  EXPECT_FALSE(
      outcomeOf(make<RoomLoadingUtil>(owner->equipments, owner->decoLayout)->createImage()));
  standIn.behave();
  // The gaps aren't remembered: once the server answers properly, the next opening has the real
  // things.
  EXPECT_FALSE(open(owner)->table->find("noPicture"));
  EXPECT_TRUE(XSoundManager::isPlayingBgm());
}

}  // namespace
