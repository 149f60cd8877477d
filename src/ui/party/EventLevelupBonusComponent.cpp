#include "ui/party/EventLevelupBonusComponent.h"

#include "ui/item/ItemIcon.h"
#include "ui/parameter/ItemParameterDisplay.h"
#include "zel/display/LayoutConst.h"

void EventLevelupBonusComponent::show(const Ref<Node>& picture, QPointF place, const QString& name,
                                      const QString& explain) {
  addChild(picture)->setPosition(place.x(), place.y());
  tfName->setText(name);
  tfExplain->setText(explain);
}

void EventLevelupBonusComponent::putInRow(
    Container& window, const std::vector<Ref<EventLevelupBonusComponent>>& cards) {
  constexpr double Gap = 25, Step = Width + Gap;
  double x = (LayoutConst::MAIN_SCREEN_WIDTH - (Step * double(cards.size()) - Gap)) / 2;
  for (const auto& card : cards)
    window.addChild(card)->setPosition(std::exchange(x, x + Step), 118);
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
