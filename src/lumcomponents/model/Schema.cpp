/*
 * Walks a tree of data and a schema side by side, matches them by tag and gathers the leaves in
 * records. For XML, rows and form both end in readFields, while readPlain copies the data when
 * there is no schema. Values from JSON go through readEntries, which builds dotted keys instead.
 * These readers add to a record that is passed along, so fields from several levels end in one
 * flat map.
 */
#include "lumcomponents/model/Schema.h"

#include "lumcomponents/text/Markup.h"

namespace {

LayoutXml childLike(const LayoutXml& data, const LayoutXml& wanted) {
  return data.child(wanted.tag().toStdString());
}

void addField(ValueMap& record, const LayoutXml& leaf, const QString& text) {
  Value& field = record[leaf.text().isEmpty() ? leaf.tag() : leaf.text()];
  // With "Ann" already there, "Lee" makes it "Ann Lee". A field without text is simply set.
  field = field.isText() ? field.toText() + u' ' + text : text;
}

void readAttributes(const LayoutXml& data, const LayoutXml& schema, ValueMap& record) {
  for (const auto& [name, key] : schema.attributes()) {
    if (const QString* text = data.find(name.toStdString())) {
      record[key.isEmpty() ? name : key] = *text;
    }
  }
}

void readFields(const LayoutXml& data, const LayoutXml& schema, ValueMap& record) {
  for (const LayoutXml& wanted : schema.children()) {
    LayoutXml found = childLike(data, wanted);
    // A tag that the data lack is skipped together with the part of the schema below it.
    if (!found) continue;
    readAttributes(found, wanted, record);
    wanted.children().empty() ? addField(record, wanted, found.text())
                              : readFields(found, wanted, record);
  }
}

ValueMap readPlain(const LayoutXml& data) {
  ValueMap record;
  if (data.children().empty() && !data.text().isEmpty()) record[data.tag()] = data.text();
  for (const LayoutXml& child : data.children()) {
    // Of two children with the same tag the later one stays. A child with children of its own
    // becomes a nested map.
    record[child.tag()] = child.children().empty() ? Value(child.text()) : readPlain(child);
  }
  return record;
}

/// The schema's children describe the row.
ValueMap readRow(const LayoutXml& data, const LayoutXml& schema) {
  ValueMap record;
  // The schema must have children here; readRows makes sure of it by finding one that matches
  // first.
  const LayoutXml& first = schema.children().front();
  bool isOneText = data.children().empty() && schema.children().size() == 1 &&
                   first.children().empty() && !first.text().isEmpty();
  if (isOneText) record[first.text()] = data.text();
  // The row is tried against each child of the schema, whatever its own tag, but its attributes
  // are read by the first child alone.
  for (const LayoutXml& kind : schema.children()) readFields(data, kind, record);
  readAttributes(data, first, record);
  return record;
}

ValueList readRows(const LayoutXml& data, const LayoutXml& schema) {
  ValueList rows;
  for (const LayoutXml& child : data.children()) {
    if (childLike(schema, child)) rows.emplace_back(readRow(child, schema));
  }
  if (data.children().size() != 1) return rows;

  // An only child may be a wrapper around the rows, or the only row.
  auto hasValues = [](const Value& row) { return !row.toMap().empty(); };
  ValueList wrapped;
  if (schema.children().size() == 1 && !schema.children().front().children().empty()) {
    wrapped = readRows(data.children().front(), schema.children().front());
  }
  // The wrapped reading wins once one of its rows has a field. For a single entry with a title
  // that the schema doesn't rename, it gives only an empty record, so the entry itself is the row.
  bool isTheRow = std::ranges::none_of(wrapped, hasValues) && std::ranges::any_of(rows, hasValues);
  return isTheRow ? rows : wrapped;
}

void readEntries(const Value& data, const LayoutXml& schema, const QString& prefix,
                 ValueMap& record) {
  for (const LayoutXml& wanted : schema.children()) {
    QString key = prefix + wanted.tag();
    if (!wanted.children().empty()) {
      // Only the prefix grows while data stays the outermost value: "a" over "b" over "c" asks for
      // "a.b.c".
      readEntries(data, wanted, key + u'.', record);
    } else if (Value entry = data[key]) {
      addField(record, wanted, Markup::plainText(entry));
    }
  }
}

}  // namespace

ValueList Schema::rows(const LayoutXml& data, const LayoutXml& schema, const QString& filter) {
  if (schema) return readRows(data, schema);
  ValueList rows;
  for (const LayoutXml& child : data.children()) {
    if (filter.isEmpty() || child.tag() == filter) rows.emplace_back(readPlain(child));
  }
  return rows;
}

ValueMap Schema::form(const LayoutXml& data, const LayoutXml& schema) {
  if (!schema) return readPlain(data);
  ValueMap record;
  readAttributes(data, schema, record);
  // Data that are a single text have no child to match, so the text goes under the schema's own
  // tag.
  if (data.children().empty()) record[schema.tag()] = data.text();
  readFields(data, schema, record);
  return record;
}

ValueMap Schema::fields(const Value& data, const LayoutXml& schema) {
  ValueMap record;
  readEntries(data, schema, {}, record);
  return record;
}
