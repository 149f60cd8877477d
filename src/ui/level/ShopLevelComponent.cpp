/*
 * Drives the shop's level gauge from the number of collected kinds. That number is a running
 * total, so the methods here subtract the total at which the level began to get the progress
 * within it. A change of level plays in stages: the old level's gauge, a rest, the new figures,
 * then the level-up animation.
 */
#include "ui/level/ShopLevelComponent.h"

#include "async/Futures.h"
#include "model/Lookups.h"
#include "model/Master.h"
#include "model/player/UserData.h"
#include "platform/art/Art.h"
#include "task/levelup/ShopLevelupTask.h"
#include "ui/gain/GainClip.h"
#include "zel/core/Scene.h"
#include "zel/display/LayoutConst.h"

namespace {

/// So many collected kinds end that level.
int endOfShopLevel(int level) {
  return atPosition(Master::shopLvlUpNeedNum(), level);
}

}  // namespace

ShopLevelComponent::ShopLevelComponent(Scene& scene, Parts parts, Ref<Container> expTextContainer,
                                       Start start)
    : PlayerLevelComponent(scene, std::move(parts), start, &ChangeValues::shopLevel,
                           &ChangeValues::collectedItems),
      expTextContainer_(std::move(expTextContainer)) {}

ShopLevelComponent::~ShopLevelComponent() = default;

Future<> ShopLevelComponent::addWithChangeValues(const Ref<ChangeValues>& change) {
  auto rest = [] { return Futures::delayed(1.2); };
  if (change->shopLevel.isChanged()) {
    // Everything here is measured on the old level, as the gauge first has to finish that one; the
    // new level's figures wait for `setValue` below.
    int level = getPrevLevel(*change), full = getMaxValue(level);
    return addWithLevelupAnime(
               {level, level, getPrevValue(*change), full, getAddValue(*change), full})
        .chain(this, rest)
        .chain(this, [this, change] {
          setValue(*change);
          return showLevelupAnime(change->shopLevel.current);
        });
  }
  // Nothing to play, so the caller goes on at once, without the rest.
  if (!change->collectedItems.isChanged()) return Futures::success();
  return addValue(*change).chain(this, rest);
}

void ShopLevelComponent::showGain(int amount) {
  // A timer left from the previous gain would otherwise take the new texts away too early.
  if (prevDelayFunc_) scene_.removeDelay(prevDelayFunc_);
  addText(*expTextContainer_, Art::make("ui/level/text_item_get.svg"), {20, 72});
  addText(*expTextContainer_, GainClip::createExp(amount), {252, 64});
  prevDelayFunc_ = scene_.delay(this, 1.3, [this] {
    // Forgotten once it has fired, so that the next gain doesn't try to cancel a finished timer.
    prevDelayFunc_ = nullptr;
    removeAddCollectedItemsText();
  });
}

int ShopLevelComponent::initialLevel() const {
  return UserData::viewer()->shopLevel;
}

int ShopLevelComponent::currentDataValue() const {
  return UserData::viewer()->collectedItems - UserData::viewer()->currentShopLvNeedItems();
}

int ShopLevelComponent::maxDataValue() const {
  return UserData::viewer()->nextShopLvNeedItems() - UserData::viewer()->currentShopLvNeedItems();
}

bool ShopLevelComponent::isMaxLevel() const {
  return UserData::viewer()->isMaxShopLevel();
}

int ShopLevelComponent::getMaxValue(int level) const {
  // If level 3 ends at 30 kinds and level 4 at 50, level 4 is 20 long.
  return endOfShopLevel(level) - endOfShopLevel(level - 1);
}

int ShopLevelComponent::maxLevel() const {
  return Master::maxShopLevel();
}

int ShopLevelComponent::getCurrentValue(const Object& change) const {
  // Counts from the start of the level in the player's record, so that record must already hold
  // the level which the change leads to.
  return PlayerLevelComponent::getCurrentValue(change) -
         UserData::viewer()->currentShopLvNeedItems();
}

int ShopLevelComponent::getPrevValue(const Object& change) const {
  // Counts from the start of the old level named in the change, as the record may have moved on:
  // with level 3 ending at 30, a total of 45 in level 4 gives 15.
  return PlayerLevelComponent::getPrevValue(change) - endOfShopLevel(getPrevLevel(change) - 1);
}

Future<> ShopLevelComponent::showLevelupAnime(int level) {
  return make<ShopLevelupTask>(scene_, level, -LayoutConst::GLOBAL_TAB_WIDTH / 2)
      ->start()
      .withoutValue();
}
