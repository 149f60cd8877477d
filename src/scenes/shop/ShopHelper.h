#pragma once

#include "async/Future.h"

class Shop;
class ShopItem;

/// Whether the player can have what is on sale, and if not, what to tell him.
struct CheckShopItemResult {
  enum Code : std::uint8_t {
    SUCCESS = 1,
    NOT_ENOUGH_MONEY,
    NOT_ENOUGH_LEVEL,
    NOT_ENOUGH_RARE_ITEM,
  };
  Code code = SUCCESS;
  QString message = {};

  bool isSucess() const { return code == SUCCESS; }
};

/// The rules of the town's shop.
class ShopHelper {
 public:
  ShopHelper() = delete;

  /// The shop has had new things since the player was last there. They come at five in the morning,
  /// by the device's time zone.
  static bool isRefreshNewDay();
  /// Only tolmi count: K-money is the server's matter, and he may buy what he can't use yet.
  static CheckShopItemResult checkShopItem(const ShopItem& item);
  /// False, after telling him, when that many more would be more than he can hold.
  static bool checkRoomFor(const ShopItem& item);
  /// How long the busy screen waits for a purchase.
  static constexpr double BusySeconds = 60;
  /// What it has today, as one line.
  static QString createItemNames(const Shop& shop);
};
