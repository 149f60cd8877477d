/*
 * Turns layout elements into records and orders, numbers and searches them for the lists. sort()
 * and number() change the records they are given, while matching() returns copies of those that
 * fit. A list numbers before it matches, so that a found record still tells its place among all of
 * them.
 */
#include "lumcomponents/list/ListRecords.h"

#include "lumcomponents/text/Markup.h"

namespace {

// Modes are looked for as parts of the text, so "numeric descending" sets both.
int compareValues(const Value& a, const Value& b, const QString& mode) {
  QString first = Markup::plainText(a), second = Markup::plainText(b);
  int order = 0;
  if (mode.contains(u"numeric")) {
    auto numberOf = [](const QString& text) {
      double number = text.toDouble();
      // NaN would be equal to every number and upset the sort, so it counts as 0, as does text
      // that is no number.
      return std::isnan(number) ? 0 : number;
    };
    order = (numberOf(first) > numberOf(second)) - (numberOf(first) < numberOf(second));
  } else {
    order = first.compare(
        second, mode.contains(u"caseInsensitive") ? Qt::CaseInsensitive : Qt::CaseSensitive);
  }
  return mode.contains(u"descending") ? -order : order;
}

}  // namespace

ValueList ListRecords::fromXml(const LayoutXml& xml) {
  ValueList records;
  for (const LayoutXml& child : xml.children()) {
    ValueMap record(child.attributes().begin(), child.attributes().end());
    if (record.empty()) record["label"] = child.tag();
    records.emplace_back(std::move(record));
  }
  return records;
}

void ListRecords::sort(ValueList& records, const QString& keys, const QString& modes) {
  QStringList keyList = keys.split(u','), modeList = modes.split(u',');
  std::ranges::stable_sort(records, [&](const Value& a, const Value& b) {
    for (qsizetype i = 0; i < keyList.size(); ++i) {
      // A key beyond the end of several modes gets an empty mode: ascending, as text, with case.
      QString key = keyList[i].trimmed(), mode = modeList.value(modeList.size() == 1 ? 0 : i);
      if (int order = compareValues(a[key], b[key], mode)) return order < 0;
    }
    return false;
  });
}

void ListRecords::number(ValueList& records) {
  for (size_t i = 0; i < records.size(); ++i) {
    if (!records[i].isMap() || records[i]["$index"] == Value(i)) continue;
    ValueMap numbered = records[i].toMap();
    numbered["$index"] = i;
    records[i] = std::move(numbered);
  }
}

ValueList ListRecords::matching(const ValueList& records, const QString& text, const QString& key,
                                bool caseSensitive, bool begins) {
  ValueList found;
  for (const Value& record : records) {
    QString own = Markup::plainText(record[key]);
    // Only the record's text is lowered, so `text` must come in lower case.
    if (!caseSensitive) own = own.toLower();
    if (begins ? own.startsWith(text) : own.contains(text)) found.push_back(record);
  }
  return found;
}
