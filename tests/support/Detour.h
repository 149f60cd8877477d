#pragma once

#include <QString>
#include <functional>
#include <vector>

#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"

/// Takes the wanderer to a screen or window that nothing leads to yet, or only seldom. It is taken
/// from the player's room, once the tutorial is over. It stands in the feature's journey:
///
///     const Detour toShop("shop", [] { Director::pushScene(make<ShopScene>()); });
struct Detour {
  Detour(const char* name, std::function<void()> open) : name(name), open(std::move(open)) {
    all().push_back(this);
  }
  Detour(const Detour&) = delete;
  ~Detour() { std::erase(all(), this); }

  static std::vector<const Detour*>& all() {
    static std::vector<const Detour*> known;
    return known;
  }

  /// For one that must load something first. He waits as any player does, so that it leads on from
  /// where he took it. A failure leaves him there.
  template <class T, class Open>
  static void openAfter(const Future<T>& loading, Open open) {
    HandleFutureUtil::syncQuietly(loading).then(Director::runningScene().get(), std::move(open),
                                                [] {});
  }

  QString name;
  std::function<void()> open;
};
