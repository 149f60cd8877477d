#pragma once

/// The three layers of small objects, from the front.
enum class SmallObjOrder { FRONT_TABLE = 0, BEHIND_TABLE = 1, BEHIND_OBJ = 2 };
