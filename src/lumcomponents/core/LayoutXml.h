#pragma once

#include <QString>
#include <optional>
#include <string_view>
#include <vector>

#include "platform/base/Value.h"

/// Thrown for a layout that can't be read or built.
class LayoutError : public std::runtime_error {
 public:
  explicit LayoutError(const QString& message) : std::runtime_error(message.toStdString()) {}
};

/// One element of a layout with all that is in it. It never changes, and copies cost nothing. A
/// text turns into one wherever one is asked for:
///
///     UI::create(container, R"(<list id="list1"> … </list>)", 854, 564);
///
/// Document types, and with them all entities but XML's own, are refused.
class LayoutXml {
 public:
  using Name = std::string_view;
  using AttributeList = std::vector<std::pair<QString, QString>>;
  static constexpr int MaxDepth = 32;

  /// No element. It has no tag, no attributes and no children.
  LayoutXml() = default;
  /// These throw a `LayoutError` that tells what is wrong, and where.
  LayoutXml(const QString& text);
  LayoutXml(const char* text) : LayoutXml(QString::fromUtf8(text)) {}
  /// No element when the text isn't well-formed.
  static LayoutXml tryRead(const QString& text, QString* error = nullptr);
  /// A new element that holds this one alone.
  LayoutXml wrappedIn(const QString& tag, AttributeList attributes = {}) const;
  /// The same element with that attribute.
  LayoutXml with(const QString& name, const QString& text) const;

  explicit operator bool() const { return static_cast<bool>(element_); }
  const QString& tag() const { return element().tag; }
  const QString& namespaceUri() const { return element().namespaceUri; }
  bool is(Name tag) const;
  bool isOneOf(std::initializer_list<Name> tags) const;

  const AttributeList& attributes() const { return element().attributes; }
  /// Null when it is absent.
  const QString* find(Name name) const;
  bool has(Name name) const { return find(name) != nullptr; }
  /// Empty when it is absent.
  QString operator[](Name name) const;
  bool says(Name name, Name text) const;
  /// Present, and anything but "false".
  bool isOn(Name name) const { return has(name) && !says(name, "false"); }
  /// Nothing when it is absent, or isn't a number from beginning to end.
  std::optional<double> number(Name name) const;
  /// The whole number that a text begins with: 50 for "50%", and 0 when there is none.
  static int leadingInteger(QStringView text);

  const std::vector<LayoutXml>& children() const { return element().children; }
  /// The first child with that tag, or no element.
  LayoutXml child(Name tag) const;
  /// All that is written inside, at any depth, without the space around each piece.
  const QString& text() const { return element().text; }

  /// To travel in a record, as its `$renderer`. Any other value gives no element.
  Value toValue() const;
  static LayoutXml fromValue(const Value& value);

 private:
  struct Element : Object {
    QString tag, namespaceUri, text;
    AttributeList attributes;
    std::vector<LayoutXml> children;
  };
  explicit LayoutXml(Ref<Element> element) : element_(std::move(element)) {}
  const Element& element() const;

  Ref<Element> element_;
};
