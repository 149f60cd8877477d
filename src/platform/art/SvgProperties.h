#pragma once

#include <QStringView>
#include <QVarLengthArray>
#include <algorithm>
#include <string_view>

/// The attributes of an element, or what a style declares: views into a text that someone else
/// keeps. They are few and asked for by literal names, so a list is several times as quick as a
/// hash table.
class SvgProperties {
 public:
  struct Entry {
    QStringView name, value;
  };

  /// Throws an `ArtError` when there are more than any picture needs.
  void set(QStringView name, QStringView value);
  QStringView take(std::string_view name);

  bool contains(std::string_view name) const { return find(name); }
  QStringView value(std::string_view name, QStringView standard = {}) const {
    const Entry* found = find(name);
    return found ? found->value : standard;
  }
  const Entry* find(std::string_view name) const {
    for (const Entry& entry : entries_) {
      if (spells(entry.name, name)) return &entry;
    }
    return nullptr;
  }

  auto begin() const { return entries_.begin(); }
  auto end() const { return entries_.end(); }
  size_t size() const { return entries_.size(); }

  /// Whether the text is that word. With a literal it comes down to a few instructions.
  static bool spells(QStringView text, std::string_view word) {
    return size_t(text.size()) == word.size() && std::equal(word.begin(), word.end(), text.utf16());
  }

 private:
  QVarLengthArray<Entry, 10> entries_;
};
