#pragma once

#include "scenes/development/DevelopmentListScene.h"

class ChoiceGuestScriptSceneView;
class Guest;

/// Plays a guest's first greeting or his invitation, as at any of his levels. Until it is closed,
/// talks take the chosen guest for the current one. Open it after `TestParties::load`.
class ChoiceGuestScriptScene : public DevelopmentListScene {
 public:
  /// The second page has the scripts of the guest who was chosen before.
  explicit ChoiceGuestScriptScene(bool startAtSecondPage = false);
  ~ChoiceGuestScriptScene() override;

  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  void initialize() override;
  void fillLists() override;

 private:
  void choose(const Guest& guest);
  void changeLevel(int by);
  void showTitle();
  void playFirstGreeting(const Ref<Guest>& guest);
  void playRoomInvite(const Ref<Guest>& guest);

  const bool startAtSecondPage_;
  Ref<ChoiceGuestScriptSceneView> view_;
};
