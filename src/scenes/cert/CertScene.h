#pragma once

#include "scenes/cert/CertListScene.h"

class CertSceneView;
class TabButtonGroup;

/// The book of certificates: those yet to be won, those that the player has, and his records.
class CertScene : public CertListScene {
 public:
  CertScene();
  ~CertScene() override;

 protected:
  void initialize() override;
  void showList(int page, double scrollY) override;

 private:
  void showKingPoints();

  Ref<CertSceneView> view_;
  Ref<TabButtonGroup> tabs_;
  QString tab_ = "tabUnachieved";
};
