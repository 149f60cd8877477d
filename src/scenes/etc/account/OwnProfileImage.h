#pragma once

#include "platform/display/Container.h"

class Scene;

/// The picture of the player's account, 66 square. One that arrives while its scene isn't in front
/// is dropped.
class OwnProfileImage : public Container {
 public:
  explicit OwnProfileImage(const Scene* scene) : scene_(scene) {}

  /// Asks which one it is now: he may have chosen another.
  void reload() { load(true); }

 protected:
  void setUp() override;

 private:
  void load(bool noCache);

  const Scene* scene_;  // holds this
  int lastRequest_ = 0;
};
