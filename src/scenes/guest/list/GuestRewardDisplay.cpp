/*
 * Shows a guest's presents as icons over ten fixed slots, the whole being one button. The slots
 * are drawn once in setUp(); each refresh throws the old icons away and builds new ones from his
 * own presents followed by those of the event. Slots and icons share one placing rule, so they
 * stay aligned.
 */
#include "scenes/guest/list/GuestRewardDisplay.h"

#include "helper/item/ItemInfoUtil.h"
#include "helper/party/GuestHelper.h"
#include "helper/party/PartyEventUtil.h"
#include "model/Master.h"
#include "platform/art/Art.h"
#include "ui/item/ItemIcon.h"
#include "ui/party/PartyEventDisplayHelper.h"
#include "zel/display/Layouter.h"

namespace {

constexpr int RewardSlots = 10;

}  // namespace

GuestRewardDisplay::GuestRewardDisplay(int numPerRow)
    : TouchButton(make<Container>(), nullptr, 12, 22), numPerRow_(numPerRow) {}

GuestRewardDisplay::~GuestRewardDisplay() = default;

// With 5 per row, slot 7 falls in column 2 of row 1, at x 110 and y 66. The number per row must
// not be 0.
QPointF GuestRewardDisplay::placeOf(int slot) const {
  return QPoint(55 * (slot % numPerRow_), 58 * (slot / numPerRow_) + 8);
}

void GuestRewardDisplay::setUp() {
  setName("rewards");
  for (int slot = 0; slot < RewardSlots; ++slot) {
    $(Art::make("guest/parts.svg#rewardSlot"))
        .pos(placeOf(slot).x(), placeOf(slot).y())
        .addTo(spriteNormal().as<Container>());
  }
  TouchButton::setUp();
}

void GuestRewardDisplay::refreshIcons(const Guest& guest) {
  // The exchange leaves the list empty, so its size can count the slots from 0 again below.
  for (const Ref<ItemIcon>& old : std::exchange(icons_, {})) {
    old->removeFromParent();
    old->dispose();
  }
  for (const Ref<GuestReward>& reward : rewardsOf(guest)) {
    // The number of icons made so far is the next free slot; presents after the tenth aren't
    // shown.
    if (icons_.size() == RewardSlots) break;
    Ref<ItemInfo> item = Master::getItemInfoById(reward->itemInfoId);
    QPointF place = placeOf(int(icons_.size()));
    ItemIconOptions options{.noNum = true, .hatena = isSecret(*item, guest)};
    icons_.push_back($(make<ItemIcon>(item, 50, options))
                         .pos(place.x(), place.y())
                         .addTo(spriteNormal().as<Container>()));
    markSatisfaction(*icons_.back(), *reward, {3, -4});
  }
}

std::vector<Ref<GuestReward>> GuestRewardDisplay::rewardsOf(const Guest& guest) {
  Ref<GuestInfo> info = guest.guestInfo();
  // A copy, because the event's presents are added and entries erased below, while the guest info
  // must keep its own list.
  std::vector<Ref<GuestReward>> rewards = info->rewards;
  std::ranges::copy(PartyEventUtil::getEventGuestReward(*info), std::back_inserter(rewards));
  // Drops null entries and those whose item the master data doesn't know, so that callers can use
  // the item without a check.
  std::erase_if(rewards, [](const Ref<GuestReward>& reward) {
    return !reward || !Master::getItemInfoById(reward->itemInfoId);
  });
  return rewards;
}

bool GuestRewardDisplay::isSecret(const ItemInfo& item, const Guest& guest) {
  // Other kinds of present are shown openly even when the guest hasn't been met.
  return (ItemInfoUtil::isCharaCoin(item) || ItemInfoUtil::isGuestCard(item)) &&
         !GuestHelper::checkFoundGuest(guest);
}

void GuestRewardDisplay::markSatisfaction(ItemIcon& icon, const GuestReward& reward,
                                          QPointF offset) {
  int grade = PartyEventUtil::calcDropStatisfied(reward);
  // Grades 0 and 1 get no mark.
  if (grade < 2) return;
  icon.attachDisplayObject(PartyEventDisplayHelper::createSatisfiedIcon(grade), VAlign::TOP,
                           HAlign::RIGHT, offset.x(), offset.y());
}
