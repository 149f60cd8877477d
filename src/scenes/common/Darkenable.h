#pragma once

/// A screen that steps back while something is celebrated above it: it goes dark and takes no
/// touches.
class Darkenable {
 public:
  virtual void darken() = 0;
  virtual void undarken() = 0;

 protected:
  ~Darkenable() = default;
};
