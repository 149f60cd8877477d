#pragma once

#include "scenes/common/RowListPage.h"
#include "scenes/party/start/ChoicedPartyMember.h"

/// Picks another member for a party. It pops nothing: it fills the record's place `lastIndex`, and
/// sets `isChanged`. Those who can't come are listed too, and refused with the reason.
class SelectPartyMemberScene : public RowListPage {
 public:
  SelectPartyMemberScene(Ref<ChoicedPartyMember> choice, std::vector<Ref<UserData>> candidates)
      : choice_(std::move(choice)), candidates_(std::move(candidates)) {}

  /// Why he can't be a member; no text when he can.
  static QString refusalOf(const UserData& user);

 protected:
  void initialize() override;
  void onRow(const Value& row) override;

 private:
  Ref<ChoicedPartyMember> choice_;
  std::vector<Ref<UserData>> candidates_;
};
