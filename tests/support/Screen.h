#pragma once

#include "app/Floors.h"
#include "helper/system/GameStart.h"
#include "platform/stage/Stage.h"
#include "quorbi/model/QuorbiApplication.h"
#include "quorbi/model/Setting.h"
#include "service/Services.h"
#include "support/Playing.h"
#include "zel/core/Director.h"
#include "zel/core/ZelRootSprite.h"

/// The running game with an empty scene, for windows and messages to show on. It has no server and
/// no player, and all the words of `Playing`: `push<ZukanScene>(); picture("empty");`
struct ScreenTest : Playing {
  class Root : public ZelRootSprite {
    void start() override {
      Floors::connect();
      Director::run(make<Scene>());
    }
  };

  explicit ScreenTest(const QString& system = "Desktop") : Playing({.device = {.system = system}}) {
    GameStart::reach(GameStart::Begun);
    Stage::get().addChild(make<Root>());
    driver.settle();
  }
  /// For windows that call the server; make a `StandIn` first.
  static void startServices() {
    Services::init({.id = "Tamvelo", .defaultApplication = make<QuorbiApplication>()});
  }
  /// What was heard since the last time.
  QString taken() { return std::exchange(heard, {}).join(" "); }
  static const Ref<TopLayer>& top() { return Director::topLayerSprite(); }

  Ref<Object> ear = make<Object>();
  QStringList heard;
};
