#pragma once

#include "scenes/common/RowListPage.h"
#include "scenes/work/ChoicedWork.h"

/// Picks another companion for a job. It pops nothing: it fills the record's place `lastIndex`, and
/// sets `isChanged`.
class SelectMemberScene : public RowListPage {
 public:
  SelectMemberScene(Ref<ChoicedWork> choicedWork, std::vector<Ref<UserData>> candidates)
      : choicedWork_(std::move(choicedWork)), candidates_(std::move(candidates)) {}

 protected:
  void initialize() override;
  void onRow(const Value& row) override;

 private:
  Ref<ChoicedWork> choicedWork_;
  std::vector<Ref<UserData>> candidates_;
};
