#pragma once

/// What some work will cost, told before it is done. The figures are rough and the same on every
/// machine, so that what is too much for one is too much for all.
struct Effort {
  static constexpr double Microsecond = 1e3, Millisecond = 1e6, Megabyte = 1 << 20;

  double time = 0;  // nanoseconds of a desktop's processor
  double bytes = 0;

  /// Making a picture of so many pixels, and looking through it once.
  static Effort ofPicture(double pixels) { return {2 * pixels, 4 * pixels}; }

  Effort operator+(const Effort& other) const { return {time + other.time, bytes + other.bytes}; }
  Effort operator*(double times) const { return {time * times, bytes * times}; }

  /// Takes the cost from this allowance; false, and nothing is taken, when it is more.
  bool pay(const Effort& cost) {
    if (!(cost.time <= time && cost.bytes <= bytes)) return false;
    time -= cost.time;
    bytes -= cost.bytes;
    return true;
  }
};
