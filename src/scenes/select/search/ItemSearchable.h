#pragma once

#include "model/ItemInfoManager.h"

class TabButtonGroup;

/// A grid that is also this has a search. It has a tab "tabSearch" that calls
/// `addSearchTabContent`, while its other tabs call `removeSearchTabContent` before they show their
/// items; and its `initialize` ends with `setupSearchMode`.
class ItemSearchable {
 public:
  virtual ~ItemSearchable() = default;

  /// They make room for the keyword while its finds are shown.
  virtual const Ref<TabButtonGroup>& tabs() const = 0;
  /// What is searched, whichever tab was open.
  virtual ItemInfoManager::Classes itemTypes() const = 0;
  /// Whether something that was found, and that the player has, is among his choices.
  virtual bool offers(const Item& item) const = 0;
};
