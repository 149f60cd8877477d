#include "ui/party/EventLevelupUi.h"

#include "model/guest/PartyEventInfoLocator.h"
#include "platform/art/Art.h"
#include "ui/party/EventLevelupBonusComponent.h"
#include "zel/display/Layouter.h"
#include "zel/display/TransparentTouchButton.h"

namespace {

/// A line for each limit that is higher than before.
QString raisedLimits(const PartyEventLevelInfo& level, const PartyEventLevelInfo& before) {
  QString lines;
  for (auto [kind, most] : {std::pair("こもの ", &PartyEventLevelInfo::maxSmallObj),
                            std::pair("かべはり ", &PartyEventLevelInfo::maxOverWall),
                            std::pair("てんじょう ", &PartyEventLevelInfo::maxCeiling)}) {
    if (level.*most <= before.*most) continue;
    lines += "\n" + QString(kind) + QString::number(level.*most) + "個まで。";
  }
  return lines;
}

}  // namespace

void EventLevelupUi::setUp() {
  ViewOf::setUp();
  addChildAt(TransparentTouchButton::createPane(0.7), 0);
  btnOk->sigTouch.add(this, [this] { sigComplete.dispatch(); });
  // The list of levels has no navigation bar beside it.
  frame->setX(isGot_ ? 0 : 53);

  Ref<PartyEventInfo> event = PartyEventInfoLocator::targetEventInfo();
  if (!event) return;
  tfLevel->setText(event->level + " " + QString::number(level_));
  EventLevelupBonusComponent::putInRow(*frame, createCards());
}

std::vector<Ref<EventLevelupBonusComponent>> EventLevelupUi::createCards() const {
  Ref<PartyEventInfo> event = PartyEventInfoLocator::targetEventInfo();
  Ref<PartyEventLevelInfo> level = event->getLevelInfo(level_);
  Ref<PartyEventLevelInfo> before = event->getLevelInfo(level_ - 1);
  std::vector<Ref<EventLevelupBonusComponent>> cards;
  if (!level) return cards;
  if (level->bonus) cards.push_back(make<party::GetItemBonusComponent>(level->bonus, isGot_));
  if (!level->availableParam.isEmpty()) {
    cards.push_back(make<AvailableParameterComponent>(level->availableParam, isGot_));
  }
  if (QString limits = before ? raisedLimits(*level, *before) : QString(); !limits.isEmpty()) {
    cards.push_back(make<EventLevelupBonusComponent>());
    cards.back()->show(Art::make("party/item_limit.svg#IconPartyRoomItemLimit"), {82, 31},
                       "アイテム配置数増加",
                       (isGot_ ? "ルームに配置できるアイテムの数が増えました。"
                               : "ルームに配置できるアイテムの数が増えます。") +
                           limits);
  }
  return cards;
}
