#pragma once

#include <optional>

#include "model/player/UserData.h"

/// What the airport lists, says and refuses.
class AirportRules {
 public:
  AirportRules() = delete;

  /// Those that are open or will be within a day; what closes first comes first.
  static std::vector<Ref<TravelInfo>> destinations();

  /// Of a destination's name.
  static int getFontSize(const QString& name);

  struct Caption {
    QString text;
    unsigned color = 0;
  };
  /// Until or from when a limited destination is open; empty for the others.
  static Caption periodCaption(const TravelInfo& info);
  static bool isOpen(const TravelInfo& info);

  enum class Fare : std::uint8_t { Kmoney, Mile, Free };
  /// Why the player can't go, in words. K-money and room in his bag are looked at after these.
  static std::optional<QString> refusal(Fare fare, const TravelInfo& info);
  static QString kmoneyQuestion();
  static QString dailyCountText();

  /// Whether that player's creature may be put into a slot unasked.
  static bool qualifies(const UserData& user);
  /// What he lacks of that place's souvenirs, as a line for the list of companions; or nothing.
  static QString wishedGiftsText(const Ref<UserData>& user, const TravelInfo& info);
  static constexpr int CompanionLevel = 9;
};
