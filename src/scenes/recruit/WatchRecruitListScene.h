#pragma once

#include "model/social/Recruit.h"
#include "scenes/common/ListPage.h"

/// The notices of other players. A row opens its notice.
class WatchRecruitListScene : public ListPage {
 protected:
  void initialize() override;

 private:
  using Notices = std::vector<Ref<Recruit>>;

  void find(const Ref<Node>& ifNone);
  void showNotices(const Notices& notices);
};
