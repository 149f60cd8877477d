#pragma once

#include "scenes/etc/names/AbstractInputScene.h"

/// The first naming, in the tutorial. The only way out is a name. It is in the player's record when
/// the scene goes, so the talk can go on with it; the server hears of it meanwhile. A toast
/// tells when that fails, and it is sent anew until it has arrived.
class InputNameScene : public AbstractInputScene {
 public:
  bool globalTabEnabled() const override { return false; }

 protected:
  using AbstractInputScene::AbstractInputScene;

  void initialize() override;
  void updateName(const QString& name) override;

 private:
  bool isNamed_ = false;
};

class InputPomulNameScene : public InputNameScene {
 public:
  InputPomulNameScene() : InputNameScene(Whose::Pomul) {}
};

class InputUserNameScene : public InputNameScene {
 public:
  InputUserNameScene() : InputNameScene(Whose::User) {}
};
