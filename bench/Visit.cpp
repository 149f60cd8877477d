#include <QElapsedTimer>

#include "HomeGame.h"
#include "helper/ad/AdInterstitialManager.h"
#include "model/player/ClientFlagId.h"
#include "model/player/ClientStatus.h"
#include "scenes/visit/OtherUserFreeMode.h"
#include "scenes/visit/OtherUserRoomScene.h"
#include "util/TransitSceneUtil.h"

namespace {

/// The stroke round, without ads between its rooms and without the jellyfish's lessons.
struct Round : HomeGame {
  int rooms = 0;

  Round() {
    goHome();
    tapThroughTo("btnCamera");
    AdInterstitialManager::giveGrace(86'400);
    for (auto lesson :
         {ClientFlagId::DONE_EXPLAIN_STROKE_OTHERS, ClientFlagId::DONE_EXPLAIN_STROKE_BONUS,
          ClientFlagId::DONE_EXPLAIN_FRIEND}) {
      ClientStatus::instance().setFlag(lesson);
    }
  }

  template <class Condition>
  void framesUntil(Condition condition) {
    for (int frames = 0; !condition(); frame()) {
      if (++frames > 480) throw std::runtime_error("the round doesn't go on");
    }
  }

  /// Goes to the next room and strokes. Gives back the time until its first frame was drawn.
  double step() {
    if (++rooms % 8 == 0) driver.skip(3700);  // power and neighbours are there again
    auto room = [] { return Director::runningScene().as<OtherUserRoomScene>(); };
    WeakRef<OtherUserRoomScene> last = room();
    QElapsedTimer time;
    time.start();
    TransitSceneUtil::transitNademawari();
    framesUntil([&] { return room() && room().get() != last.get(); });
    double ms = time.nsecsElapsed() / 1e6;
    framesUntil([&] { return bool(room()->currentMode().as<OtherUserFreeMode>()); });
    return ms;
  }
  void goOnTo(int room) {
    while (rooms < room) step();
  }
};

double visitNext() {
  Round round;
  round.goOnTo(24);  // all neighbours' pictures are in the cache
  std::vector<double> times;
  while (times.size() < 11) times.push_back(round.step());
  std::ranges::sort(times);
  return times[times.size() / 2];
}

double visitGrowth() {
  Round round;
  round.goOnTo(5);
  double early = residentMb();
  round.goOnTo(50);
  return residentMb() - early;
}

AddMeasure visitGoesOn("visit.next", visitNext);
AddMeasure visitGrows("visit.memory_growth", visitGrowth, "MB");

}  // namespace
