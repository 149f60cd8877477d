#pragma once

#include "lumcomponents/core/LayoutXml.h"

/// What a list does with its records before they become rows.
class ListRecords {
 public:
  ListRecords() = delete;

  /// One for each child element: its attributes, or without any its tag as "label".
  static ValueList fromXml(const LayoutXml& xml);
  /// By these keys, with commas between them, and for each its mode: any of the words "descending",
  /// "numeric" and "caseInsensitive". A single mode holds for all. Equal records keep their order.
  static void sort(ValueList& records, const QString& keys, const QString& modes);
  /// Writes each record's place into it as `$index`.
  static void number(ValueList& records);
  static ValueList matching(const ValueList& records, const QString& text, const QString& key,
                            bool caseSensitive, bool begins);
};
