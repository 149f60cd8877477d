#pragma once

#include "scenes/collab/CollabPage.h"

/// What a collaboration asks for and what that earns, with a mark on what the player has reached.
class CollabRewardScene : public CollabPage {
 public:
  /// Without a status nothing is marked.
  CollabRewardScene(Ref<CollabInfo> info, Ref<CollabStatus> status)
      : CollabPage(std::move(info)), status_(status ? status : make<CollabStatus>()) {}

 protected:
  struct Entry {
    Value description;
    Ref<Node> picture;
    bool isCleared;
    std::function<void()> onTouch;
  };
  void showList(const QString& title, const QString& explainUrl, int count,
                std::function<Entry(int)> entryAt);

  Ref<CollabStatus> status_;
};

/// Done in the other game and earned here. It is marked once the rewards have been handed out.
class CollabPomulAppRewardScene : public CollabRewardScene {
 public:
  using CollabRewardScene::CollabRewardScene;

 protected:
  void initialize() override;
};

/// Done here and earned there. Until the rewards have been handed out it marks what he has done,
/// and then what he has got.
class CollabOtherAppRewardScene : public CollabRewardScene {
 public:
  using CollabRewardScene::CollabRewardScene;

 protected:
  void initialize() override;
};
