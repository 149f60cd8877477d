/*
 * Draws from one shared engine, seeded by the system at first use, so setSeed makes later draws of
 * numbers and letters repeatable.
 */
#include "zel/util/RandomUtil.h"

#include <random>
#include <stdexcept>

namespace {
std::mt19937& dice() {
  static std::mt19937 engine(std::random_device{}());
  return engine;
}
}  // namespace

int RandomUtil::generateInt(int min, int max) {
  // The standard distribution has undefined behaviour for swapped bounds.
  if (max < min) throw std::invalid_argument("there is no number between these");
  return std::uniform_int_distribution(min, max)(dice());
}

QString RandomUtil::generateAsciiString(int length) {
  QString text;
  for (int i = 0; i < length; ++i) text += QChar(generateInt('A', 'Z'));
  return text;
}

void RandomUtil::setSeed(unsigned seed) {
  dice().seed(seed);
}
