#pragma once

#include "model/v2018/V2018Master.h"

struct DecoLayout;
struct Equipments;

/// Something that makes a party room count for more: many kinds of things with one parameter, or a
/// combination of things.
struct V2018LayoutBonus {
  enum class Type : std::uint8_t { Kind, Combination };
  template <class Number>
  struct Parameter {
    QString key;
    Number value = 0;
  };

  Type type = Type::Kind;
  QString name;  // of the combination
  int num = 0;   // the step that the kinds have reached
  QString icon;
  std::vector<Ref<Item>> items;
  Parameter<double> multipleParameter;  // for kinds
  Parameter<int> addParameter;          // for a combination
};

/// What a valentine party room is worth, and whom it attracts.
class V2018RoomStatus : public Object {
 public:
  static constexpr auto VALENTINE = "バレンタイン";

  struct GuestWeight {
    Ref<V2018GuestInfo> guest;
    int weight = 0;
  };

  static Ref<V2018RoomStatus> calc(const V2018Master& master, const Equipments& equipments,
                                   const DecoLayout& decoLayout);

  std::vector<V2018LayoutBonus> bonus;    // those for kinds first
  std::vector<GuestWeight> guestWeights;  // of those who may come, in the master's order
  int totalWeight = 0;
  std::map<QString, int> paramValues;          // of the things alone
  std::map<QString, int> effectedParamValues;  // with the bonuses

  int valentinePoint() const { return getEffectedParamValue(VALENTINE); }
  int getParamValue(const QString& key) const;
  int getEffectedParamValue(const QString& key) const;
  int getBonusValue(const QString& key) const {
    return getEffectedParamValue(key) - getParamValue(key);
  }
  /// His chance to come is this of `totalWeight`.
  int getGuestWeight(int guestId) const;

 private:
  void addKindBonus(const QString& key, const std::vector<int>& itemIds);
  void addCombinationBonus(const V2018ItemCombinationInfo& combination);
  int calcWeight(const V2018GuestInfo& guest) const;
};
