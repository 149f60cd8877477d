#pragma once

#include <functional>

#include "platform/base/Object.h"

class Scene;
class XSound;

/// Room for five more materials, for K-money: the list of materials and the museum both offer it.
class MaterialCapacity {
 public:
  MaterialCapacity() = delete;

  /// Asks the player and buys. The music comes back after a visit to the K-money shop. Nothing
  /// more happens once the owner is disposed of.
  static void offer(Object* owner, Scene& scene, const Ref<XSound>& music,
                    std::function<void()> onExpanded);
};
