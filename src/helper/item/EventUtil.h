#pragma once

#include "model/Master.h"

/// What belongs to the events that are on now: lists put those items first.
class EventUtil {
 public:
  EventUtil() = delete;

  /// The items that a running event lets the player make or get.
  static std::vector<int> eventItems();
  static bool isEventDuring() { return !eventItems().empty(); }

  /// Event items first; each part keeps its order.
  static std::vector<Ref<Item>> sortEventItemsHead(std::vector<Ref<Item>> items);

  static std::vector<int> getAchivedEventCertIds();  // of the player
  static std::vector<Ref<CertInfo>> getCurrentEventCerts();
  /// The recipes for coins of characters that those certificates bring, achieved or not.
  static std::vector<Ref<ItemInfoRecipe>> getCurrentEventCharaCoinRecipes();
};
