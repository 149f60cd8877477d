#pragma once

#include "ui/item/ItemIcon.h"

/// A taller cell with a gauge under the picture, such as the donations up to a material's next
/// bonus.
class ItemIconWithGuage : public ItemIcon {
 public:
  using ItemIcon::ItemIcon;

  /// With -1 for both it is full and has no numbers.
  void refreshMeter(int cur, int max);
  void refreshMeterCurrent(int cur);
  /// Empty, without numbers.
  void refreshMeterBlank();

  double getHeight() const override { return 1.159 * size(); }

 protected:
  Ref<Node> createIconBg(bool equipped) override;

 private:
  void show(int cur, int max, const QString& text);

  Ref<Container> ground_;
};
