#pragma once

#include <functional>

#include "platform/art/View.h"
#include "scenes/room/modes/RoomMode.h"
#include "zel/ui/component/TmButton.h"

class ChangeValues;
class Script;
template <class T>
class Future;

/// The buttons with which the player looks after his creature.
// To come: so far a meal, a bath and a stroke, each with a short scene in place of its script.
class MenuMode : public ViewOf<MenuMode>, public RoomMode {
 public:
  static constexpr auto File = "home/short_menu.svg";

  void enterMode() override;
  void exitMode() override;
  void pause() override;
  void resume() override;
  int priority() const override { return 10; }
  bool headerVisible() const override { return true; }
  bool onlyMyRoom() const override { return true; }

 protected:
  void setUp() override;

 private:
  void feed(const Value& choice);
  void bathe(const Value& choice);
  void care(const char* pose, const char* words, std::function<Future<Ref<ChangeValues>>()> call);
  void play(const Ref<Script>& script);
  void leave();

  Part<TmButton> btnFood{this, "btnFood"}, btnBath{this, "btnBath"}, btnNaderu{this, "btnNaderu"};
  Part<Node> menu{this, "menu"};
  bool isPlaying_ = false;
};
