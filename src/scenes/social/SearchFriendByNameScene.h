#pragma once

#include "zel/core/Scene.h"

/// Finds players by their name.
class SearchFriendByNameScene : public Scene {
 public:
  static constexpr int LIMIT = 100;

 protected:
  void initialize() override;

 private:
  void search(const QString& name);
};
