/*
 * Keeps one entry per name: setting a name again replaces its value in place, so only a new name
 * can meet the limit, and taking a value removes its entry.
 */
#include "platform/art/SvgProperties.h"

#include "platform/art/Art.h"

void SvgProperties::set(QStringView name, QStringView value) {
  for (Entry& entry : entries_) {
    if (entry.name != name) continue;
    entry.value = value;
    return;
  }
  constexpr qsizetype Most = 64;
  if (entries_.size() == Most) throw ArtError("an element has too many attributes");
  entries_.push_back({name, value});
}

QStringView SvgProperties::take(std::string_view name) {
  const Entry* found = find(name);
  if (!found) return {};
  QStringView taken = found->value;
  entries_.erase(found);
  return taken;
}
