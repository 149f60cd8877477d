#pragma once

#include "scenes/common/ListPage.h"

/// Players whose level is near the player's. A row leads into its player's room.
class SearchFriendByLevelScene : public ListPage {
 protected:
  void initialize() override;

 private:
  void search(const Ref<Node>& ifNone);
};
