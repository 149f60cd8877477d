#pragma once

#include <optional>

#include "platform/base/Value.h"
#include "scenes/select/sort/IdTable.h"

class ItemInfo;
class PartyEventInfo;
struct Sortee;
struct SortRun;

/// An element's place in a sorted list: the lower comes first.
struct SortKey {
  double first = 0, tieBreak = 0;
};

/// Thrown by a rule for an element that lacks what it reads.
struct Unsortable {};

using SortRule = std::function<SortKey(const Sortee& element, SortRun& run)>;

/// The rules of the sorts. Each looks at an element once, so that no order can contradict itself.
class SortFunctions {
 public:
  SortFunctions() = delete;

  // Of an item.
  static SortKey rank(const Sortee& element, SortRun& run);
  static SortKey num(const Sortee& element, SortRun& run);
  static SortKey needLevel(const Sortee& element, SortRun& run);
  static SortKey getTime(const Sortee& element, SortRun& run);
  /// An entry without a date is the oldest.
  static SortKey releaseDateOrItemId(const Sortee& element, SortRun& run);

  // Of a catalogue entry, or of an item's.
  static SortKey id(const Sortee& element, SortRun& run);
  static SortKey rare(const Sortee& element, SortRun& run);

  // Of a recipe, or of an item that is one.
  static SortKey recipeReleaseDate(const Sortee& element, SortRun& run);
  static SortKey entryNeedLevel(const Sortee& element, SortRun& run);
  static SortKey unlockLevel(const Sortee& element, SortRun& run);
  static SortKey needMin(const Sortee& element, SortRun& run);
  static SortKey collectScore(const Sortee& element, SortRun& run);

  // For parties. Items without the parameter come last both ways. Of equal ones, those that the
  // player's party level lets him use come first, and then those that need the higher level; the
  // ascending rule turns that round too.
  static SortRule createParamSoftFunc(const QString& key);
  static SortRule createParamSoftFuncAscent(const QString& key);
  /// What the player should make next comes first, and of equal things what does most for the
  /// event's theme.
  static SortRule createEventItemOsusumeSortFunc(const Ref<PartyEventInfo>& event);
  /// By item id. An item keeps its first score, so that the list doesn't jump while he makes
  /// things; the event's list empties this when it opens.
  static inline PerProgram<IdTable<std::optional<int>>> partyItemReccomendScore;

  struct Prospect {
    double collectScore;  // of its recipe
    int value;            // for the event's theme
    bool isOwned, isDeco, isRecommended;
  };
  static int recommendScore(const Prospect& item);
};
