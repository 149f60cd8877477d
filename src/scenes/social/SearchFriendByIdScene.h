#pragma once

#include "zel/core/Scene.h"

/// Finds the player with an id, and goes to his room. It shows the player's own id, to pass on.
class SearchFriendByIdScene : public Scene {
 public:
  static constexpr int LIMIT = 100;

 protected:
  void initialize() override;

 private:
  void search(const QString& id);
  void onFound(const Ref<class UserData>& user);
};
