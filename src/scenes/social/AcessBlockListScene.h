#pragma once

#include "scenes/common/ListPage.h"

/// The players whom the player has blocked. A row leads into its player's room, where the block can
/// be lifted.
class AcessBlockListScene : public ListPage {
 public:
  static constexpr int LIMIT = 25;  // the server sees to it

 protected:
  void initialize() override;

 private:
  void showUsers(const Ref<Node>& ifNone);
};
