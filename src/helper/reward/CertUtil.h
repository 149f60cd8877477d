#pragma once

#include "helper/reward/CertCategory.h"
#include "model/player/PlayerSettings.h"
#include "model/player/UserData.h"
#include "model/reward/CertInfo.h"

/// What the screens ask about certificates, and about how far the player is from one.
class CertUtil {
 public:
  CertUtil() = delete;

  using Certs = std::vector<Ref<CertInfo>>;
  /// In place of a rest, for a condition that isn't counted in that way.
  static constexpr int NO_COUNT = -1;

  static bool hasCert(int id) { return UserData::viewer()->certs.get(id); }

  // Lists.

  /// By id; the short ones that are on now come first, either way round.
  static Certs sorted(Certs certs, bool reverse = false);
  static Certs getCertsByCategory(CertCategory::Name category, Certs source, bool reverse = false);
  /// One whose reward begins with that item, or null.
  static Ref<CertInfo> getCertByBonusItem(int itemInfoId);
  /// Those that the player can go for now and that bring king points; the short ones first.
  static Certs getNoHaveKingPointCerts();

  // Kinds.

  static bool isCollectItemCert(const CertInfo& cert);
  /// It is about items: collected, or made.
  static bool isItemCert(const CertInfo& cert);
  /// There for less than 180 days. `CertInfo::isLimited` asks for 60.
  static bool isLimited(const CertInfo& cert);
  /// All that it takes can be made now, and none of it bought.
  static bool isAtelierCategory(const CertInfo& cert);

  // What it gives, and what it takes. A rest is 0 or less once it is done.

  static QString getBonusDisplayText(const CertInfo& cert);
  /// Of deeds, money or a guest's levels. Feeding, bathing, strokes and presents need the counter.
  static int getRestCount(const CertInfo& cert, const Counter& counter = {});
  /// Of items; no count when the catalogue lacks one that is to be collected.
  static int getRestItemNum(const CertInfo& cert);
  /// By their ids as texts; none for other conditions. What is to be made counts in `makeNum`.
  static std::vector<Ref<Item>> getNeedItem(const CertInfo& cert, bool allowShopLevelItems = false);

  // The same, where -1 is a rest like any other.
  static std::optional<int> restCount(const CertInfo& cert, const Counter& counter);
  static std::optional<int> restItemNum(const CertInfo& cert);
  /// Nothing while the player's parties aren't known.
  static std::optional<int> restGuestLevel(const CertInfo& cert);
};
