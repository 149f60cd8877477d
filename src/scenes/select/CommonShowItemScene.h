#pragma once

#include "model/Item.h"
#include "scenes/common/PlainPage.h"

/// Any items under a title, to look at.
class CommonShowItemScene : public PlainPage {
 public:
  // To come.
  CommonShowItemScene(const std::vector<Ref<Item>>& /*items*/, QString title)
      : PlainPage(std::move(title)) {}
};
