#pragma once

class Chara;

/// Where characters come in and go out: the room's x just beyond what the screen shows of them, or
/// without one, of the edge itself.
class ScriptCommandHelper {
 public:
  ScriptCommandHelper() = delete;

  static double getRightSideX(const Chara* chara = nullptr);
  static double getLeftSideX(const Chara* chara = nullptr);
};
