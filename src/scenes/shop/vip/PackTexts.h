#pragma once

#include "model/shop/Products.h"

class Node;
class Text;

/// What the buttons and popups of packs say of them.
class PackTexts {
 public:
  PackTexts() = delete;

  static QString yen(int price) { return QString::number(price) + "円"; }
  /// Makes the line through a former price as long as that is.
  static void strikeOut(const Text& price, Node& line);

  // How often the player may still buy it; empty when there is no limit.
  static QString shortLimit(int bought, int most);
  static QString limit(int bought, int most);
  /// With the end of a short sale.
  static QString limitAndEnd(const PurchaseShopItem& item);

  /// Until when there are no ads, before and after a purchase of some days.
  struct AdFree {
    QString before, after, message;
  };
  /// `until` is null while ads show.
  static AdFree adFree(const QDateTime& until, int days, const QDateTime& deviceNow,
                       const QDateTime& gameNow);
};
