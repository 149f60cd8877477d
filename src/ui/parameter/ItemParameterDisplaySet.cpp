#include "ui/parameter/ItemParameterDisplaySet.h"

#include "helper/party/PartyEventUtil.h"
#include "model/itemInfo/ItemInfo.h"

void ItemParameterDisplaySet::setParameters(const ItemInfo& info, int divisor) {
  std::vector<ItemParameter> parameters;
  for (const auto& [key, value] : info.getParams()) parameters.push_back({key, value / divisor});
  setKeyAndValues(std::move(parameters));
}

void ItemParameterDisplaySet::setKeyAndValues(std::vector<ItemParameter> parameters, bool doSort) {
  reset();
  std::erase_if(parameters, [valid = PartyEventUtil::getValidParameters()](const auto& parameter) {
    return std::ranges::count(valid, parameter.key) == 0;
  });
  if (doSort) std::ranges::stable_sort(parameters, std::greater(), &ItemParameter::value);
  currentNum_ = 0;
  for (const auto& [key, value, bonus] : parameters) setOrAdd(currentNum_++, key, value, bonus);
}

void ItemParameterDisplaySet::setOrAdd(int index, const QString& key, int value, int add) {
  if (index >= maxDisplayNum) return;
  Ref<ItemParameterDisplay>& tag = tags_[index];
  if (!tag) {
    tag = make<ItemParameterDisplay>(bgWhite);
    auto [row, column] = std::div(index, colNum);
    tag->setPosition(origin_.x() + column * horizontalGap, origin_.y() + row * verticalGap);
  }
  tag->refresh(key, value, add);
  if (!tag->parent()) container_.addChild(tag);
}

void ItemParameterDisplaySet::reset() {
  for (const auto& [index, tag] : tags_) tag->removeFromParent();
}

void ItemParameterDisplaySet::fillCompactly(Container& container, const Ref<ItemInfo>& info) {
  container.removeAllChildren();
  if (!info) return;
  size_t count = info->getValidParams().size();
  container.setScale(count >= 3 ? 0.6 : count == 2 ? 0.85 : 1);
  ItemParameterDisplaySet(container, 0, 0, count >= 3 ? 2 : 1).setParameters(*info);
}
