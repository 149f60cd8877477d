#pragma once

#include "scenes/common/ListPage.h"
#include "ui/list/UserRow.h"

/// The players whom a search by name has found. A row leads into its player's room.
class SearchByNameResultScene : public ListPage {
 public:
  explicit SearchByNameResultScene(UserRow::Users users) : users_(std::move(users)) {}

 protected:
  void initialize() override;

 private:
  void initializeUI();

  UserRow::Users users_;
};
