#pragma once

#include <map>

#include "ui/image/LoaderWrapper.h"

class ItemInfo;

/// The icons that a paged grid has loaded, so that a page which comes back stands at once. Its
/// screen disposes of it at the end.
///
///     ItemIconButton::create(item, 100, {.wrapper = pool_->iconOf(*item->itemInfo())});
class LoaderWrapperPool : public Object {
 public:
  /// One that no cell shows or is about to show, or null. Those that failed don't come back.
  Ref<LoaderWrapper> get(const QString& key) const;
  void add(const QString& key, const Ref<LoaderWrapper>& wrapper);
  /// A free icon of that item, or a new one. Give it to its cell before asking again.
  Ref<LoaderWrapper> iconOf(const ItemInfo& info);

  void dispose() override;

 private:
  std::multimap<QString, Ref<LoaderWrapper>> wrappers_;
};
