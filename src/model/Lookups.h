#pragma once

#include <QString>
#include <map>
#include <vector>

/// The element at that place; an empty one outside the list.
template <class T>
T atPosition(const std::vector<T>& list, long long position) {
  return position >= 0 && position < std::ssize(list) ? list[position] : T();
}

/// The count under that key; 0 when there is none.
template <class Key>
int countOf(const std::map<Key, int>& counts, const Key& key) {
  auto found = counts.find(key);
  return found == counts.end() ? 0 : found->second;
}

/// What to call an entry of a master table, also when the table lacks it.
template <class Entry>
QString nameOrUnknown(const Entry& entry, int id) {
  return entry ? entry->name : "不明" + QString::number(id);
}
