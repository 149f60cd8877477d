#pragma once

#include "scenes/common/ListPage.h"
#include "ui/list/UserRow.h"

class SocialFriendUI;
struct SearchFriendBySnsSceneView;

/// Those of the player's friends on mixi who play too, page by page.
class SearchFriendBySnsScene : public ListPage {
 public:
  SearchFriendBySnsScene();
  ~SearchFriendBySnsScene() override;

 protected:
  void initialize() override;

 private:
  void onFound(const UserRow::Users& users);
  void showUsers(const UserRow::Users& users);

  Ref<SearchFriendBySnsSceneView> view_;
  Ref<SocialFriendUI> pages_;
};
