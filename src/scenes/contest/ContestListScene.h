#pragma once

#include "model/campaign/Campaign.h"
#include "zel/core/Scene.h"

class UIList;

/// The contests that have ended, in the Other menu.
class ContestListScene : public Scene {
 public:
  explicit ContestListScene(std::vector<Ref<RoomContest>> contests);
  ~ContestListScene() override;

 protected:
  void initialize() override;
  void finalize() override;

 private:
  void showList();

  std::vector<Ref<RoomContest>> contests_;
  Ref<Container> listArea_;
  Ref<UIList> list_;
};
