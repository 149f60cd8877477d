#pragma once

#include <QString>
#include <vector>

/// What the server wants to hear for the page after this one; null after an empty page.
template <class Record, class Field>
QString keyAfter(const std::vector<Record>& page, Field key) {
  return page.empty() ? QString() : (*page.back()).*key;
}
