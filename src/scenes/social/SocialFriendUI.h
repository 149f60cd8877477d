#pragma once

#include "ui/list/AbstractPaginationHelper.h"
#include "ui/list/UserRow.h"

/// Found players by the social service on which they have a name.
struct FindUsers {
  explicit FindUsers(UserRow::Users users) : mixi(std::move(users)) {
    std::erase_if(mixi, [](const auto& user) { return user->socialNames.mixi.isEmpty(); });
  }
  UserRow::Users mixi;
};

/// Pages of players under their names on mixi. A row leads into its player's room.
class SocialFriendUI : public AbstractPaginationHelper {
 public:
  SocialFriendUI(const Ref<Container>& container, const UserRow::Users& users);

 protected:
  ValueList createListData(const ValueList& datas) override;
  void onSelected(int, const Value& data) override { UserRow::visit(data); }
};
