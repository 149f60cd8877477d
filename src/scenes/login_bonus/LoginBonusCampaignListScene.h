#pragma once

#include "zel/core/Scene.h"

class UIList;

/// The login campaigns that are on; a tap on one shows its card.
class LoginBonusCampaignListScene : public Scene {
 public:
  LoginBonusCampaignListScene();
  ~LoginBonusCampaignListScene() override;

 protected:
  void initialize() override;
  void finalize() override;

 private:
  void showList();

  Ref<Container> container_;
  Ref<UIList> list_;
};
