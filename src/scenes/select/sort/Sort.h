#pragma once

#include "scenes/select/sort/SortFunctions.h"

/// One way to order a list of items: an id that the device's settings keep, the words on its
/// button, and a rule that gives each element its place.
class Sort : public Object {
 public:
  using List = std::vector<Ref<Sort>>;

  Sort(QString id, QString displayText, SortRule rule, QString data = {})
      : id(std::move(id)),
        displayText(std::move(displayText)),
        data(std::move(data)),
        rule_(std::move(rule)) {}
  /// By what items do for a room in that respect, the most first.
  static Ref<Sort> ofParam(const QString& id, const QString& displayText, const QString& key);

  const QString id, displayText;
  const QString data;  // the parameter, of a sort by one

  /// Equal elements keep their order. False, with the list as it was, when an element lacks what
  /// the rule reads. `byReleaseDate` makes the sorts by item id go by the date first.
  bool doSort(ValueList& elements, bool byReleaseDate = false) const;

  /// Null for an unknown id. Those of a party event are known once its list was asked for.
  static Ref<Sort> get(const QString& id);
  /// One for each parameter that counts in the event.
  static const List& getEventItemSorts(const Ref<PartyEventInfo>& event);
  /// For the event's list of things to collect: as recommended, and by its theme both ways.
  static const List& getPartyEventItemSceneSorts(const Ref<PartyEventInfo>& event);

  // For lists of items.
  static const Ref<Sort> RANK_DESCENT, RANK_ASCENT, ITM_ID_DESCENT, ITM_ID_ASCENT, HAS_NUM_DESCENT,
      HAS_NUM_ASCENT, LEVEL_DESCENT, LEVEL_ASCENT, GOT_NEW, GOT_OLD;
  // For lists of recipes.
  static const Ref<Sort> RELASE_DATE_DESCENT, RELASE_DATE_ASCENT, INFO_LEVEL_DESCENT,
      INFO_LEVEL_ASCENT, ATELIER_LEVEL_DESCENT, ATELIER_LEVEL_ASCENT, NEED_MIN_DESCENT,
      NEED_MIN_ASCENT, COLLECT_SCORE_ASCENT, COLLECT_SCORE_DESCENT;
  // For lists of catalogue entries.
  static const Ref<Sort> ID_DESCENT, ID_ASCENT, RARERITY_DESCENT, RARERITY_ASCENT;
  // For the valentine event.
  static const Ref<Sort> V2018_VALENTINE, V2018_SIMPLE, V2018_JAPAN, V2018_COOL, V2018_CUTE,
      V2018_DELICIOUS, V2018_ANTIQUE, V2018_NATURAL, V2018_ANIMAL, V2018_BRILLIANT, V2018_INTELI;

 private:
  SortRule rule_;
};
