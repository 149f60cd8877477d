#pragma once

#include <QString>
#include <functional>
#include <vector>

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

  QString name;
  std::function<void()> open;
};
