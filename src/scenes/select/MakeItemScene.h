#pragma once

#include "model/Item.h"
#include "scenes/common/PlainPage.h"

/// A list of recipes.
class MakeItemScene : public PlainPage {
 public:
  // To come.
  MakeItemScene(std::vector<Ref<Item>> items, QString title)
      : PlainPage(std::move(title)), items(std::move(items)) {}

  std::vector<Ref<Item>> items;
};
