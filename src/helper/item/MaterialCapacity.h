#pragma once

#include <functional>

#include "platform/base/Object.h"

class Scene;
class XSound;

/// What the player can do when he has no room for more materials.
class MaterialCapacity {
 public:
  MaterialCapacity() = delete;

  /// Offers room for five more, for K-money, and buys it. The music comes back after a visit to the
  /// K-money shop. Nothing more happens once the owner is disposed of.
  static void offer(Object* owner, Scene& scene, const Ref<XSound>& music,
                    std::function<void()> onExpanded);
  /// The bag is full: asks whether he wants to tidy it, and leads to the list of materials.
  static void askToTidy(Object* owner);
};
