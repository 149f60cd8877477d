#pragma once

#include <array>

#include "model/Item.h"
#include "task/FutureTask.h"

class Container;

/// The presents that the pomul and the two members have taken home from a party. The window drops
/// in, and leaves at a tap.
class GetPartyRewardWindowTask : public FutureTask {
 public:
  using Items = std::vector<Ref<Item>>;

  /// Nulls among the items are left out.
  GetPartyRewardWindowTask(Container* container, Items viewerItems, Items memberItems,
                           std::array<QString, 2> memberNames)
      : container_(container),
        viewerItems_(std::move(viewerItems)),
        memberItems_(std::move(memberItems)),
        memberNames_(std::move(memberNames)) {}

 protected:
  void run(const Value&) override;

 private:
  Container* container_;
  Items viewerItems_, memberItems_;
  std::array<QString, 2> memberNames_;
};
