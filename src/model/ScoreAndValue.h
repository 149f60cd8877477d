#pragma once

/// Something that a search found, and how well it fits.
template <class T>
struct ScoreAndValue {
  int score = 0;
  T value{};
};
