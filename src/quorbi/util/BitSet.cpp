/*
 * Packs flags eight to a byte: bit i lies in byte i / 8, at place i % 8 from the lowest. Writing
 * beyond the end, even an off, lengthens the bytes first, and compact() trims such zeros again.
 */
#include "quorbi/util/BitSet.h"

#include <stdexcept>

BitSet BitSet::fromBase64(const QString& text) {
  return BitSet(QByteArray::fromBase64(text.toLatin1()));
}

bool BitSet::readJson(const QJsonValue& json) {
  if (!json.isString() && !json.isNull()) return false;
  *this = fromBase64(json.toString());
  return true;
}

bool BitSet::get(int index) const {
  return index >= 0 && index < length() && (data_[index / 8] >> (index % 8) & 1);
}

bool BitSet::set(int index, bool value) {
  if (index < 0) throw std::out_of_range("a bit set has no bit " + std::to_string(index));
  bool before = get(index);
  // Bit 17 of an empty set asks for 17 / 8 + 1 - 0 = 3 bytes.
  if (index >= length()) data_.append(index / 8 + 1 - data_.size(), '\0');
  auto bit = static_cast<char>(1 << (index % 8));
  char& byte = data_[index / 8];
  byte = static_cast<char>(value ? byte | bit : byte & ~bit);
  return before;
}

void BitSet::compact() {
  while (data_.endsWith('\0')) data_.chop(1);
}
