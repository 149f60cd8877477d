#pragma once

#include <QString>
#include <vector>

/// The attributes of an element, or what a style declares. They are few and asked for by literal
/// names, so a list is several times as quick as a hash table.
class SvgProperties {
 public:
  struct Entry {
    QString name, value;
  };

  /// Throws an `ArtError` when there are more than any picture needs.
  void set(QString name, QString value);
  QString take(const char* name);

  bool contains(const char* name) const { return find(name); }
  QString value(const char* name, const QString& standard = {}) const {
    const QString* found = find(name);
    return found ? *found : standard;
  }
  const QString* find(const char* name) const;

  auto begin() const { return entries_.begin(); }
  auto end() const { return entries_.end(); }
  size_t size() const { return entries_.size(); }

 private:
  std::vector<Entry> entries_;
};
