/*
 * Gives the cell a ground with a meter and a text field, and sets the two together through `show`,
 * so they can't drift apart.
 */
#include "ui/item/ItemIconWithGuage.h"

#include "platform/art/Art.h"
#include "ui/component/CachedTextField.h"
#include "ui/component/Meter.h"

Ref<Node> ItemIconWithGuage::createIconBg(bool) {
  if (!ground_) ground_ = Art::make("ui/item/cell.svg#IconBgWithGuage");
  return ground_;
}

// `createIconBg` must have run before this, since it is what fills `ground_`.
void ItemIconWithGuage::show(int cur, int max, const QString& text) {
  ground_->find<Meter>("guage.meterLevel")->initialize(cur, max);
  ground_->find<CachedTextField>("ctfNum")->setValue(text);
}

void ItemIconWithGuage::refreshMeter(int cur, int max) {
  if (cur == -1 && max == -1) return show(1, 1, "  -  ");
  show(cur, max, QStringLiteral("%1  /  %2").arg(cur).arg(max));
}

void ItemIconWithGuage::refreshMeterCurrent(int cur) {
  // The maximum is read back from the meter, as this class keeps no copy.
  refreshMeter(cur, ground_->find<Meter>("guage.meterLevel")->max);
}

void ItemIconWithGuage::refreshMeterBlank() {
  show(0, 1, "  -  ");
}
