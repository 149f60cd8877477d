#pragma once

#include "scenes/common/ListPage.h"
#include "ui/list/UserRow.h"

class TabButtonGroup;
struct FriendSceneView;

/// The player's friends in three tabs: all, those whom he can stroke now, and his favourites. A row
/// leads into its player's room.
class FriendScene : public ListPage {
 public:
  FriendScene();
  ~FriendScene() override;

 protected:
  void initialize() override;

 private:
  using Users = UserRow::Users;

  void displayTab(const QString& tab);
  void reload();
  void displayFriend(bool reload);
  void displayNaderare();
  void displayFavo();

  /// Shows them when they have come, unless the player has asked for others meanwhile.
  void await(const Future<Users>& users, const QString& ifNone, bool offersSearch);
  void initializeUI(const Users& users);
  /// In place of the list; the empty text takes it away.
  void showStatus(const QString& text, bool offersSearch = false);

  Ref<FriendSceneView> view_;
  Ref<TabButtonGroup> tabs_;
  std::optional<Users> strokeable_;
  int request_ = 0;
};
