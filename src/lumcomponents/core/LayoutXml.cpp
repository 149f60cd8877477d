#include "lumcomponents/core/LayoutXml.h"

#include <QXmlStreamReader>

#include "platform/base/ClassInfo.h"

namespace {

// Sums of such numbers stay far from what an int can't hold.
constexpr int LargestNumber = 1'000'000;

bool isSameText(const QString& text, std::string_view other) {
  auto size = static_cast<qsizetype>(other.size());
  return text.size() == size && text == QLatin1String(other.data(), size);
}

}  // namespace

LayoutXml::LayoutXml(const QString& text) {
  QString error;
  *this = tryRead(text, &error);
  if (!element_) throw LayoutError("a layout can't be read: " + error);
}

LayoutXml LayoutXml::tryRead(const QString& text, QString* error) {
  QXmlStreamReader reader(text);
  Ref<Element> root;
  std::vector<Element*> open;
  // The reader would have expanded a document type's entities before it told of the type.
  if (text.contains(u"<!DOCTYPE")) reader.raiseError("it has a document type");
  while (!reader.atEnd()) {
    reader.readNext();
    if (reader.isStartElement() && open.size() == MaxDepth) {
      reader.raiseError("it is nested too deeply");
    } else if (reader.isStartElement()) {
      auto element = make<Element>();
      element->tag = reader.name().toString();
      element->namespaceUri = reader.namespaceUri().toString();
      for (const QXmlStreamAttribute& attribute : reader.attributes()) {
        element->attributes.emplace_back(attribute.name().toString(), attribute.value().toString());
      }
      if (open.empty()) {
        root = element;
      } else {
        open.back()->children.push_back(LayoutXml(element));
      }
      open.push_back(element.get());
    } else if (reader.isEndElement()) {
      open.pop_back();
    } else if (reader.isCharacters() && !reader.isWhitespace()) {
      for (Element* around : open) around->text += reader.text().trimmed();
    }
  }
  if (!reader.hasError()) return LayoutXml(root);
  if (error) *error = reader.errorString() + ", line " + QString::number(reader.lineNumber());
  return {};
}

LayoutXml LayoutXml::wrappedIn(const QString& tag, AttributeList attributes) const {
  auto wrapper = make<Element>();
  wrapper->tag = tag;
  wrapper->text = text();
  wrapper->attributes = std::move(attributes);
  if (element_) wrapper->children = {*this};
  return LayoutXml(wrapper);
}

LayoutXml LayoutXml::with(const QString& name, const QString& text) const {
  auto changed = make<Element>();
  changed->tag = tag();
  changed->namespaceUri = namespaceUri();
  changed->text = this->text();
  changed->children = children();
  changed->attributes = attributes();
  std::erase_if(changed->attributes, [&](const auto& old) { return old.first == name; });
  changed->attributes.emplace_back(name, text);
  return LayoutXml(changed);
}

const LayoutXml::Element& LayoutXml::element() const {
  if (element_) return *element_;
  static const auto* none = new Ref<Element>(make<Element>());
  return **none;
}

bool LayoutXml::is(Name tag) const {
  return isSameText(element().tag, tag);
}

bool LayoutXml::isOneOf(std::initializer_list<Name> tags) const {
  return std::ranges::any_of(tags, [this](Name tag) { return is(tag); });
}

const QString* LayoutXml::find(Name name) const {
  for (const auto& [key, text] : element().attributes) {
    if (isSameText(key, name)) return &text;
  }
  return nullptr;
}

QString LayoutXml::operator[](Name name) const {
  const QString* text = find(name);
  return text ? *text : QString();
}

bool LayoutXml::says(Name name, Name text) const {
  const QString* found = find(name);
  return found && isSameText(*found, text);
}

std::optional<double> LayoutXml::number(Name name) const {
  const QString* text = find(name);
  bool isNumber = false;
  double number = text ? text->toDouble(&isNumber) : 0;
  if (!isNumber || !std::isfinite(number)) return std::nullopt;
  return std::clamp<double>(number, -LargestNumber, LargestNumber);
}

int LayoutXml::leadingInteger(QStringView text) {
  text = text.trimmed();
  bool negative = text.startsWith(u'-');
  if (negative || text.startsWith(u'+')) text = text.sliced(1);
  int number = 0;
  for (QChar digit : text) {
    if (digit < u'0' || digit > u'9') break;
    number = std::min(number * 10 + digit.digitValue(), LargestNumber);
  }
  return negative ? -number : number;
}

LayoutXml LayoutXml::child(Name tag) const {
  auto at = std::ranges::find_if(children(), [&](const LayoutXml& child) { return child.is(tag); });
  return at == children().end() ? LayoutXml() : *at;
}

Value LayoutXml::toValue() const {
  return element_;
}

LayoutXml LayoutXml::fromValue(const Value& value) {
  return LayoutXml(value.isObject() ? value.toObject<Object>().as<Element>() : Ref<Element>());
}
