#pragma once

#include "platform/clip/Loader.h"
#include "script/Command.h"

// A special meal.

/// A clip of the package takes the target's place, and eats the ten pieces "food1" to "food10" of
/// the food's clip.
class ShowPomulSpecialEatCommand : public CommandWith<QString> {
 public:
  using CommandWith::CommandWith;
  /// Whom it has hidden is back.
  void endMeal();

 private:
  void run(QString foodPath) override;
  void onConverted(Script& script) override;
  void onScriptEnd() override { endMeal(); }
  std::vector<Ref<Node>> piecesOf(const Loader& food) const;

  Ref<Chara> hidden_;
  Ref<Loader> eating_;
};

class HidePomulSpecialEatCommand : public CommandWith<> {
  using CommandWith::CommandWith;
  void run() override;
};

/// Tells the server that the food in the runtime's `data` is eaten.
class EatSpecialCommand : public CommandWith<> {
  using CommandWith::CommandWith;
  void run() override;
};
