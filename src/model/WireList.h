#pragma once

#include <QJsonArray>
#include <QJsonObject>

#include "platform/base/Record.h"

/// For a list whose elements aren't just the record's `LIST_FIELDS`. Reads the fields from the
/// elements in their order; those that a shorter list lacks stay as they were. False when it's no
/// list.
template <class... Fields>
bool readWireList(const QJsonValue& json, Fields&... fields) {
  if (!json.isArray()) return false;
  const QJsonArray list = json.toArray();
  qsizetype at = 0;
  auto next = [&](auto& field) {
    if (at < list.size()) Json::read(list[at], field);
    ++at;
  };
  (next(fields), ...);
  return true;
}

/// Tables travel as lists too, and are kept as maps: the same records, each under the field that
/// names it. Of two with the same name the later one stays.
inline QJsonValue keyedBy(const char* field, const QJsonValue& records) {
  QJsonObject keyed;
  auto file = [&](const QJsonValue& record) {
    const QJsonValue key = record[field];
    if (!key.isUndefined()) keyed.insert(key.toVariant().toString(), record);
  };
  const QJsonArray list = records.toArray();
  for (const QJsonValue& record : list) file(record);
  const QJsonObject map = records.toObject();
  for (const QJsonValue& record : map) file(record);
  return keyed;
}

/// For a list in which an element is known by its place: none was dropped as unreadable.
template <class T>
bool keptPlaces(const QJsonValue& json, const std::vector<T>& read) {
  return json.isArray() ? json.toArray().size() == std::ssize(read)
                        : json.isUndefined() || json.isNull();
}
