#pragma once

#include "zel/display/MSprite.h"

/// What is on just now, along the right edge of the title: a campaign, and the outings and jobs
/// that are open for a while.
class TitleNotices : public MSprite {
 protected:
  void setUp() override;

 private:
  template <class Info>
  void addLimited(const std::vector<Ref<Info>>& infos);

  double y_ = 72;  // where the next one goes
};
