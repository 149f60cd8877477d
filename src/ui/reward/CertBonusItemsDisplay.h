#pragma once

#include "model/Item.h"
#include "zel/display/MSprite.h"

class ItemInfo;

/// The items of a reward with their names, in two columns, for a dark ground.
class CertBonusItemsDisplay : public MSprite {
 public:
  explicit CertBonusItemsDisplay(std::vector<Ref<Item>> items = {}) : items_(std::move(items)) {}

  /// One more, under any name.
  void add(const Ref<ItemInfo>& info, const QString& name);

 protected:
  void setUp() override;

 private:
  std::vector<Ref<Item>> items_;
  int count_ = 0;
};
