#pragma once

#include "async/Future.h"
#include "model/Item.h"
#include "zel/display/TouchButton.h"

/// The row of presents that the guests have brought so far. It takes the taps on it, to no effect.
class GotItemComponent : public TouchButton {
 public:
  explicit GotItemComponent(std::vector<Ref<Item>> items)
      : TouchButton(make<Container>(), nullptr, 0, 0), items_(std::move(items)) {}

  /// Completes when it has slid into its place.
  Future<> addItem(const Ref<Item>& item);
  const std::vector<Ref<Item>>& items() const { return items_; }

 protected:
  void setUp() override;
  double touchedBrightness() const override { return 1; }

 private:
  Ref<Node> addIcon(const Ref<Item>& item);

  std::vector<Ref<Item>> items_;
};
