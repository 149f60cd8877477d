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

  /// A page of the game's makers: of their accounts elsewhere, their blog or their stickers.
  static QString ofMakers(const QString& page) {
    return Servers::content() + "/makers.html#" + page;
  }
  static QString store() {
    return OsUtil::isIos() ? "https://apps.apple.com/jp/app/id" + appStoreId
                           : "https://play.google.com/store/apps/details?id=" + playPackageId;
  }
  /// Tells strangers of the game.
  static QString introduction() { return Servers::content() + "/index.html"; }
  /// The form on which the player says what he thinks.
  static QString feedback() { return Servers::web() + "#/tm/voice"; }
};
