#pragma once

#include "zel/core/Scene.h"

class ChoicedWork;
class CompanionChoice;
class SelectCoopWorkSceneView;

/// Who comes along to a job: two with the friend badge, one with the petit one. They are drawn by
/// chance, and a tap on one opens the picker. Confirming pops all screens down to the home with the
/// `ChoicedWork`; closing goes back to the list.
class SelectCoopWorkScene : public Scene {
 public:
  explicit SelectCoopWorkScene(Ref<ChoicedWork> choicedWork);
  ~SelectCoopWorkScene() override;

  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  void initialize() override;

 private:
  void choiceDefaultMembers();
  void refreshUser(int slot);
  void replaceUser(int slot);
  void setOut();
  void showHint();

  Ref<ChoicedWork> choicedWork_;
  bool isInEffectPetitBadge_ = false;
  Ref<CompanionChoice> choice_;
  Ref<SelectCoopWorkSceneView> view_;
};
