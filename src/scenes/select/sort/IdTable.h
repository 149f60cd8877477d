#pragma once

#include <array>
#include <unordered_map>

/// A value for each item id, `T()` at first. Ids come in runs, and neighbours lie side by side
/// here: going through thousands takes a fraction of what it does in a plain hash table.
template <class T>
class IdTable {
 public:
  T& operator[](int id) { return pages_[unsigned(id) / PageSize][unsigned(id) % PageSize]; }
  void clear() { pages_.clear(); }

 private:
  static constexpr unsigned PageSize = 64;
  std::unordered_map<unsigned, std::array<T, PageSize>> pages_;
};
