/*
 * Runs one scene in a hidden window and compares the processor time of five seconds with the five
 * seconds themselves.
 */
#include "Measures.h"
#include "platform/stage/Stage.h"
#include "platform/time/Clock.h"
#include "platform/window/Application.h"
#include "scenes/title/ExplainAdScene.h"
#include "zel/core/Director.h"
#include "zel/core/ZelRootSprite.h"

namespace {
class IdleRoot : public ZelRootSprite {
  void start() override { Director::run(make<ExplainAdScene>()); }
};
}  // namespace

/// What the game costs while nothing moves, in percent of one core.
static AddMeasure idle(
    "idle.cpu",
    [] {
      int argc = 1;
      char name[] = "pomul";
      char* argv[] = {name, nullptr};
      Application application(argc, argv, {.screen = {960, 640}, .hidden = true});
      auto room = Stage::get().addChild(make<IdleRoot>());
      constexpr double Seconds = 5;
      double before = 0;
      // The first second belongs to the start and stays out of the figure.
      Clock::after(room.get(), 1, [&] { before = processorMs(); });
      Clock::after(room.get(), 1 + Seconds, [] { Application::quit(); });
      application.run();
      double used = processorMs() - before;
      Stage::get().removeChild(room);
      // 50 ms of processor time in 5,000 ms are 1 percent. Several busy threads can add up to more
      // than 100.
      return used / (Seconds * 1000) * 100;
    },
    "%");
