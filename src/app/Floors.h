#pragma once

/// Ties the floors of the program together: lower ones declare what they need of higher ones, and
/// here it's given to them.
class Floors {
 public:
  Floors() = delete;

  /// Once, before the first scene.
  static void connect();
};
