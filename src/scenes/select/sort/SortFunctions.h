#pragma once

#include <QHash>
#include <optional>

#include "platform/base/Value.h"

class ItemInfo;
class ItemInfoRecipe;
class PartyEventInfo;

/// An element's place in a sorted list: the lower comes first.
struct SortKey {
  double first = 0, tieBreak = 0;
  auto operator<=>(const SortKey&) const = default;
};

/// What holds for one sorting of one list.
struct SortRun {
  bool byReleaseDate = false;
  /// By the indexes of an item's parameters, of which there are few combinations.
  std::map<std::u16string, double> levelTieBreaks = {};
  /// By what they make, the first that the player can use now; filled when a rule first asks.
  QHash<int, const ItemInfoRecipe*> recipes = {};
  /// Where the catalogue was last read. Items are asked for in the order of their ids, so the next
  /// one is seldom far.
  std::optional<std::map<int, Ref<ItemInfo>>::const_iterator> bookmark = {};
};

/// Thrown by a rule for an element that lacks what it reads.
struct Unsortable {};

using SortRule = std::function<SortKey(const Value& element, SortRun& run)>;

/// The rules of the sorts. Each looks at an element once, so that no order can contradict itself.
class SortFunctions {
 public:
  SortFunctions() = delete;

  // Of an item.
  static SortKey rank(const Value& element, SortRun& run);
  static SortKey num(const Value& element, SortRun& run);
  static SortKey needLevel(const Value& element, SortRun& run);
  static SortKey getTime(const Value& element, SortRun& run);
  /// An entry without a date is the oldest.
  static SortKey releaseDateOrItemId(const Value& element, SortRun& run);

  // Of a catalogue entry, or of an item's.
  static SortKey id(const Value& element, SortRun& run);
  static SortKey rare(const Value& element, SortRun& run);

  // Of a recipe, or of an item that is one.
  static SortKey recipeReleaseDate(const Value& element, SortRun& run);
  static SortKey entryNeedLevel(const Value& element, SortRun& run);
  static SortKey unlockLevel(const Value& element, SortRun& run);
  static SortKey needMin(const Value& element, SortRun& run);
  static SortKey collectScore(const Value& element, SortRun& run);

  // For parties. Items without the parameter come last both ways. Of equal ones, those that the
  // player's party level lets him use come first, and then those that need the higher level; the
  // ascending rule turns that round too.
  static SortRule createParamSoftFunc(const QString& key);
  static SortRule createParamSoftFuncAscent(const QString& key);
  /// What the player should make next comes first.
  static SortRule createEventItemOsusumeSortFunc(const Ref<PartyEventInfo>& event);
  /// By item id. An item keeps its first score, so that the list doesn't jump while he makes
  /// things; the event's list empties this when it opens.
  static inline QHash<int, int> partyItemReccomendScore;

  struct Prospect {
    double collectScore;  // of its recipe
    int value;            // for the event's theme
    bool isOwned, isDeco, isRecommended;
  };
  static int recommendScore(const Prospect& item);
};
