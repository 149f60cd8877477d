#pragma once

#include "model/Item.h"
#include "scenes/common/PlainPage.h"

/// What has yet to be made for a certificate.
class NeedMakeItemScene : public PlainPage {
 public:
  // To come.
  NeedMakeItemScene(const std::vector<Ref<Item>>& /*items*/, QString title)
      : PlainPage(std::move(title)) {}
};
