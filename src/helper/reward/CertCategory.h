#pragma once

#include <array>
#include <optional>

class CertInfo;

/// The shelves on which the book keeps achieved certificates.
class CertCategory {
 public:
  CertCategory() = delete;

  enum Name : unsigned char {
    OSEWA,
    ITEM,
    ATELIER,
    WORK,
    SHOMEISHO,
    LIMITED,
    LIMITED_WORK,
    COMPLETE,
    MUSEUM,
    PARTY,
    ROOM_CONTEST,
    ETC,
  };
  /// In the order of the names.
  static constexpr std::array LABELS{"お世話",         "アイテム",         "製造",
                                     "バイト",         "証明書",           "期間限定",
                                     "期間限定バイト", "コンプリート",     "そざい博物館",
                                     "パーティー",     "お部屋コンテスト", "その他"};

  /// One for collecting moves to `ATELIER` once the player can make all that it takes.
  static std::optional<Name> getCategory(const CertInfo& cert);
};
