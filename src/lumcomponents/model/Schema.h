#pragma once

#include "lumcomponents/core/LayoutXml.h"

/// Turns loaded data into records. A schema mirrors the data: each of its leaves names a field by
/// its tag, and may give it another name by its text; its attributes do the same by their names and
/// values. Fields of one name are joined with a blank, and those that the data lack are left out.
///
///     <person id=""><first>name</first><last>name</last></person>
class Schema {
 public:
  Schema() = delete;

  /// Without a schema each child is a row, or each with the filter's tag.
  static ValueList rows(const LayoutXml& data, const LayoutXml& schema, const QString& filter);
  static ValueMap form(const LayoutXml& data, const LayoutXml& schema);
  /// The same for what was read from JSON. A leaf one level down is looked up as "outer.inner".
  static ValueMap fields(const Value& data, const LayoutXml& schema);
};
