#pragma once

#include "scenes/common/RowListPage.h"
#include "scenes/travel/ChoicedTravel.h"

/// The list of those who could come along, with what they wish for from that place. It puts the
/// one who is tapped into the record's slot `lastIndex`, and pops nothing.
class SelectTravelMemberScene : public RowListPage {
 public:
  SelectTravelMemberScene(Ref<ChoicedTravel> record, std::vector<Ref<UserData>> candidates)
      : record_(std::move(record)), candidates_(std::move(candidates)) {}

 protected:
  void initialize() override;
  void onRow(const Value& row) override;

 private:
  Value rowOf(const Ref<UserData>& user) const;

  Ref<ChoicedTravel> record_;
  std::vector<Ref<UserData>> candidates_;
};
