#pragma once

class ColorUtil {
 public:
  ColorUtil() = delete;

  /// One colour of its parts, each from 0 to 255.
  static constexpr unsigned rgb(unsigned r, unsigned g, unsigned b) { return r << 16 | g << 8 | b; }
};
