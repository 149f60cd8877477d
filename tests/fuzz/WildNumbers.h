#pragma once

#include <QByteArray>
#include <cctype>
#include <cstring>
#include <random>

extern "C" size_t LLVMFuzzerMutate(char* bytes, size_t size, size_t room);

/// For fuzzers of text. Most changes of bytes only break its form, so every second change leaves
/// the form alone and puts a number from the edges in the place of another.
extern "C" size_t LLVMFuzzerCustomMutator(char* bytes, size_t size, size_t room, unsigned seed) {
  static const char* const wild[] = {"0",    "1",    "-1",   "7",      "20",    "72",  "300",
                                     "-300", "1999", "9999", "-32768", "99999", "1e6", "-1e6",
                                     ".01",  "1e-4", "1e-8", "3e9",    "1e308", "nan"};
  std::minstd_rand random(seed);
  size_t from = random() % (size + 1);
  while (from < size && !std::isdigit(static_cast<unsigned char>(bytes[from]))) ++from;
  if (from == size || random() % 2) return LLVMFuzzerMutate(bytes, size, room);
  auto inNumber = [&](size_t at) { return bytes[at] && std::strchr("0123456789.-", bytes[at]); };
  size_t to = from;
  while (from > 0 && inNumber(from - 1)) --from;
  while (to < size && inNumber(to)) ++to;
  QByteArray text(bytes, static_cast<qsizetype>(size));
  text.replace(from, to - from, wild[random() % std::size(wild)]).truncate(room);
  std::memcpy(bytes, text.constData(), text.size());
  return text.size();
}
