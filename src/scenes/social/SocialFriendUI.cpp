/*
 * Splits a list of players into pages and turns each page into rows for the list. SocialFriendData
 * holds all the players, and createListData makes the rows from the ones it is given.
 */
#include "scenes/social/SocialFriendUI.h"

#include "scenes/common/ListPage.h"
#include "ui/list/SyncedPaginationData.h"

namespace {

class SocialFriendData : public SyncedPaginationData {
 public:
  explicit SocialFriendData(UserRow::Users users) : users_(std::move(users)) {}
  // With 60 players there are three pages, of 25, 25 and 10.
  int lengthPerPage() const override { return 25; }

 protected:
  ValueList createAllData() override { return ValueList(users_.begin(), users_.end()); }

 private:
  UserRow::Users users_;
};

}  // namespace

SocialFriendUI::SocialFriendUI(const Ref<Container>& container, const UserRow::Users& users)
    : AbstractPaginationHelper(
          ListPage::createList(container, "list1", UserRow::LAYOUT, ListPage::PAGED_HEIGHT),
          make<SocialFriendData>(users)) {}

ValueList SocialFriendUI::createListData(const ValueList& datas) {
  ValueList rows;
  for (const Value& data : datas) {
    auto user = data.toObject<UserData>();
    ValueMap row = UserRow::record(user);
    // Replaces the name from the common record: "Hana" on mixi and "momo" in the game give "Hana
    // (momo)".
    row["name"] = user->socialNames.mixi + " (" + user->userName + ")";
    rows.push_back(row);
  }
  return rows;
}
