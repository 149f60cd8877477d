/*
 * Keeps icons under a key and hands out those that no cell uses. `iconOf` asks `get` first and
 * adds a new wrapper only when none is free, so a key gets several wrappers when its item shows in
 * several cells at once.
 */
#include "ui/image/LoaderWrapperPool.h"

#include "helper/item/ItemInfoUtil.h"
#include "model/itemInfo/ItemInfo.h"
#include "model/itemInfo/ItemInfoHatena.h"

Ref<LoaderWrapper> LoaderWrapperPool::get(const QString& key) const {
  for (auto [at, end] = wrappers_.equal_range(key); at != end; ++at) {
    if (at->second->isFree() && !at->second->isError()) return at->second;
  }
  return nullptr;
}

void LoaderWrapperPool::add(const QString& key, const Ref<LoaderWrapper>& wrapper) {
  wrapper->disableDispose = true;
  wrappers_.emplace(key, wrapper);
}

Ref<LoaderWrapper> LoaderWrapperPool::iconOf(const ItemInfo& info) {
  // A question mark has the id of the item that it hides.
  QString key = classOf<ItemInfoHatena>().isInstance(info) ? "?" : QString::number(info.id);
  if (auto free = get(key)) return free;
  auto wrapper = LoaderWrapper::createIcon(ItemInfoUtil::getIconClassName(info));
  add(key, wrapper);
  return wrapper;
}

void LoaderWrapperPool::dispose() {
  for (const auto& [key, wrapper] : std::exchange(wrappers_, {})) {
    // Has to come first, since `dispose` returns at once while the flag is set.
    wrapper->disableDispose = false;
    wrapper->dispose();
  }
  Object::dispose();
}
