#pragma once

#include "zel/core/Scene.h"

class EventLevelComponent;
class Loader;
class NextGoalPanelButton;
class PartyEventInfo;
class PartyTopSceneUiView;

/// The page of a running party event, from which all its screens are reached. From its making on,
/// that is the event at which the player looks (`PartyEventInfoLocator`). It closes to the town.
class PartyTopScene : public Scene {
 public:
  PartyTopScene(Ref<PartyEventInfo> eventInfo, Ref<Loader> bg);
  ~PartyTopScene() override;

  Ref<EventLevelComponent> levelComponent;

  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  void initialize() override;
  void finalize() override;

 private:
  void connectButtons();
  void onActive();

  // The next goal drops in for four seconds whenever the page comes to the front.
  void showNextGoal();
  void watchNextGoal();
  void openNextGoal();
  void hideNextGoal();

  Ref<PartyEventInfo> eventInfo_;
  Ref<Loader> bg_;
  Ref<PartyTopSceneUiView> view_;
  Ref<NextGoalPanelButton> nextGoal_;
};
