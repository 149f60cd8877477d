#include "helper/system/ReviewHelper.h"
#include "support/Detour.h"
#include "support/Wanderer.h"
#include "util/TransitSceneUtil.h"

namespace {

// What no feature owns, and what seldom comes up by itself.
const Detour toRating("rating", [] { ReviewHelper::showInduceDialog(); });
const Detour toError("error",
                     [] { TransitSceneUtil::transitErrorScene(Error("部屋がありません")); });

struct Wander : Wanderer {
  /// A short walk, unless `./check --wander` asks for another.
  void as(const QString& name, unsigned seed) {
    Walk walk{.time = 90s, .seed = seed};
    if (int minutes = qEnvironmentVariableIntValue("WANDER_MINUTES")) {
      walk = {.time = minutes * 1min, .seed = qEnvironmentVariable("WANDER_SEED").toUInt()};
    }
    wanderAs(name, walk);
  }
};

TEST_F(Wander, AsANewPlayer) {
  as("new", 1);
}
TEST_F(Wander, AsANovice) {
  as("novice", 2);
}
TEST_F(Wander, AsAVeteran) {
  as("veteran", 3);
}

}  // namespace
