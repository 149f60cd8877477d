#pragma once

#include "platform/net/Servers.h"
#include "zel/util/OsUtil.h"

/// Pages outside of the game to which it sends the player's browser.
class WebAddresses {
 public:
  WebAddresses() = delete;

  // The game's own ids in the two stores.
  static inline const QString appStoreId = "000000000";
  static inline const QString playPackageId = "jp.co.tolmi.tamvelo";
  /// Where the stickers of the game's maker are sold.
  static inline const QString stickerShop = "https://stickers.example/tolmi";
  // Where the game and its makers are found elsewhere.
  static inline const QString lineAccount = "https://line.example/tolmi";
  static inline const QString gameTwitter = "https://twitter.example/pomul";
  static inline const QString kurageTwitter = "https://twitter.example/kurage_pomul";
  static inline const QString platformTwitter = "https://twitter.example/quorbi";
  static inline const QString gameFacebook = "https://facebook.example/pomul";
  static inline const QString platformFacebook = "https://facebook.example/quorbi";
  static inline const QString blog = "https://blog.example/pomul";

  static QString store() {
    return OsUtil::isIos() ? "https://apps.apple.com/jp/app/id" + appStoreId
                           : "https://play.google.com/store/apps/details?id=" + playPackageId;
  }
  /// Tells strangers of the game.
  static QString introduction() { return Servers::content() + "/index.html"; }
  /// The form on which the player says what he thinks.
  static QString feedback() { return Servers::web() + "#/tm/voice"; }
};
