#pragma once

#include "scenes/etc/names/AbstractInputScene.h"

/// Renaming, from the settings. The name changes only when the server has taken it.
class EditNameScene : public AbstractInputScene {
 protected:
  using AbstractInputScene::AbstractInputScene;

  void initialize() override;
  void updateName(const QString& name) override;
};

class EditPomulNameScene : public EditNameScene {
 public:
  EditPomulNameScene() : EditNameScene(Whose::Pomul) {}
};

class EditUserNameScene : public EditNameScene {
 public:
  EditUserNameScene() : EditNameScene(Whose::User) {}
};
