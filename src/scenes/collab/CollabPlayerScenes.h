#pragma once

#include "scenes/collab/CollabPage.h"

class CollabCollabAppSceneView;

// The pages of a collaboration for its two kinds of players, while it runs and afterwards.

/// For this game's players: their id, to be entered in the other game, and the way to that.
class CollabPomulAppScene : public CollabPage {
 public:
  using CollabPage::CollabPage;

 protected:
  void initialize() override;
};

/// Tells them whether their rewards have been sent, or when they will be.
class CollabExpirePomulAppScene : public CollabPage {
 public:
  using CollabPage::CollabPage;

 protected:
  void initialize() override;
};

/// For those who have come from the other game: they register the id that they have there.
class CollabCollabAppScene : public CollabPage {
 public:
  explicit CollabCollabAppScene(Ref<CollabInfo> info);
  ~CollabCollabAppScene() override;

 protected:
  void initialize() override;

 private:
  void showRegistration();
  void onUpdate(const QString& id);

  Ref<CollabCollabAppSceneView> view_;
};

/// Shows them the id that they have registered.
class CollabExpireCollabAppScene : public CollabPage {
 public:
  using CollabPage::CollabPage;

 protected:
  void initialize() override;
};
