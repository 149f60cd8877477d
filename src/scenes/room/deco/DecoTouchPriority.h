#pragma once

/// Where the touch priorities of each layer of decorations begin. The number also tells a
/// decoration which layer it stands in.
struct DecoTouchPriority {
  static constexpr int CONTAINER_OVERWALL = 100;
  static constexpr int CONTAINER_CEILING = 200;
  static constexpr int CONTAINER_SMALLOBJ_BEHIND_OBJ = 250;
  static constexpr int CONTAINER_SMALLOBJ_BEHIND_TABLE = 300;
  static constexpr int CONTAINER_SMALLOBJ_FRONT = 400;
};

/// The three layers of small objects, from the front.
enum class SmallObjOrder { FRONT_TABLE = 0, BEHIND_TABLE = 1, BEHIND_OBJ = 2 };
