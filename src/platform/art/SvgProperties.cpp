#include "platform/art/SvgProperties.h"

#include "platform/art/Art.h"

void SvgProperties::set(QString name, QString value) {
  for (Entry& entry : entries_) {
    if (entry.name == name) return entry.value.swap(value);
  }
  constexpr size_t Usual = 8, Most = 64;
  if (entries_.size() == Most) throw ArtError("an element has too many attributes");
  entries_.reserve(Usual);
  entries_.push_back({std::move(name), std::move(value)});
}

QString SvgProperties::take(const char* name) {
  QString taken = value(name);
  std::erase_if(entries_, [&](const Entry& entry) { return entry.name == QLatin1String(name); });
  return taken;
}

const QString* SvgProperties::find(const char* name) const {
  QLatin1String wanted(name);
  for (const Entry& entry : entries_) {
    if (entry.name.size() == wanted.size() && entry.name == wanted) return &entry.value;
  }
  return nullptr;
}
