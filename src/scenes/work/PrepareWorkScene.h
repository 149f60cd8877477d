#pragma once

#include "zel/core/Scene.h"

class BadgeShowTask;
class MiniKurage;
class PrepareWorkSceneView;

/// Comes before the list of jobs: here the player uses a badge, with which friends work along, and
/// looks which jobs he could unlock. Closing pops null; the list pops this screen too.
class PrepareWorkScene : public Scene {
 public:
  PrepareWorkScene();
  ~PrepareWorkScene() override;

  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  void initialize() override;

 private:
  void refreshBadgeDisplay();
  void offerSearch();

  /// Calls when the player has said yes.
  void confirmUse(int badgeId, void (PrepareWorkScene::*use)());
  void useFriendBadge();
  void usePetitBadge();
  void playShow(const Ref<BadgeShowTask>& show, const QString& success);

  void bringMiniKurage();
  void offerFreeBadge();

  Ref<PrepareWorkSceneView> view_;
  Ref<MiniKurage> kurage_;
  AnyFuture freeBadgeCall_;
};
