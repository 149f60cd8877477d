#pragma once

#include "model/player/PlayerSettings.h"
#include "zel/core/Scene.h"

class Text;

/// The levels that strangers need to send the player a present or a friend request. Nothing changes
/// until he decides.
class ConfigActionRestrictionScene : public Scene {
 protected:
  void initialize() override;

 private:
  void edit(int& level, const Ref<Text>& field, const QString& title);
  void decide();

  ActionRestriction actionRestriction_;
};
