#include "ui/party/EventLevelupBonusComponent.h"

#include "ui/item/ItemIcon.h"
#include "ui/parameter/ItemParameterDisplay.h"

void EventLevelupBonusComponent::show(const Ref<Node>& picture, QPointF place, const QString& name,
                                      const QString& explain) {
  addChild(picture)->setPosition(place.x(), place.y());
  tfName->setText(name);
  tfExplain->setText(explain);
}

void party::GetItemBonusComponent::setUp() {
  EventLevelupBonusComponent::setUp();
  QString name = item_->displayName();
  show(ItemIcon::create(item_), {82, 31}, name,
       name + (isGot_ ? "をゲットした！" : "をゲットできます。"));
}

void AvailableParameterComponent::setUp() {
  EventLevelupBonusComponent::setUp();
  show(ItemParameterDisplay::createKeyOnly(key_), {82, 61}, "アイテム設置可能",
       "『" + key_ +
           (isGot_ ? "』の属性をもつアイテムが、パーティールームに設置できるようになりました。"
                   : "』の属性をもつアイテムが、パーティールームに設置できるようになります。"));
}
