#include "lumcomponents/core/Attributes.h"

#include "lumcomponents/UI.h"
#include "lumcomponents/list/UIList.h"

namespace {

Attributes::Align alignmentOf(const QString& word) {
  using enum Attributes::Align;
  static constexpr std::pair<QStringView, Attributes::Align> Words[] = {
      {u"centre", CENTRE}, {u"right", RIGHT},   {u"left", LEFT},
      {u"fill", FILL},     {u"bottom", BOTTOM}, {u"top", TOP}};
  for (auto [text, alignment] : Words) {
    if (word == text) return alignment;
  }
  return UNKNOWN;
}

void giveName(Node& item, const QString& id) {
  // A page or root form, and a scroller's content, are known by these marks.
  if (!id.isEmpty() && item.name() != u"+" && item.name() != u"-") item.setName(id);
}

}  // namespace

void Attributes::parse(const LayoutXml& xml) {
  if (xml.has("style7")) {
    style7 = xml.says("style7", "true");
    colour = style7 ? COLOUR7 : COLOUR;
  }
  paddingV = static_cast<int>(std::max(xml.number("gapV").value_or(GAP), 0.0));
  paddingH = static_cast<int>(std::max(xml.number("gapH").value_or(style7 ? GAP7 : GAP), 0.0));
  if (const QString* text = xml.find("width")) fixedWidth = LayoutXml::leadingInteger(*text);
  if (const QString* text = xml.find("height")) fixedHeight = LayoutXml::leadingInteger(*text);
  visible = !xml.says("visible", "false");
  if (QString text = xml["colour"]; !text.isEmpty()) colour = UI::toColourValue(text);
  if (QString text = xml["scrollBarColour"]; !text.isEmpty()) {
    scrollBarColour = UI::toColourValue(text);
  }
  if (QString text = xml["background"]; !text.isEmpty()) {
    backgroundColours = UI::toColourVector(text);
  }
  if (const QString* text = xml.find("clickable")) {
    clickable = text->isEmpty() ? std::nullopt : std::optional(*text == u"true");
  }
  if (const QString* word = xml.find("alignV")) alignV = alignmentOf(*word);
  if (const QString* word = xml.find("alignH")) alignH = alignmentOf(*word);
  if (xml["size"].endsWith(u'C', Qt::CaseInsensitive)) alignH = alignV = CENTRE;
  id = xml["id"];
}

Attributes Attributes::copy(const LayoutXml& xml, bool container) const {
  Attributes result(x, y, width, height);
  result.paddingV = paddingV;
  result.paddingH = paddingH;
  result.colour = colour;
  result.scrollBarColour = scrollBarColour;
  result.hasBorder = hasBorder;
  result.style7 = style7;
  result.alignH = container && alignH != FILL ? LEFT : alignH;
  result.alignV = container ? TOP : alignV;
  if (xml) result.parse(xml);
  return result;
}

std::optional<TextStyle::Align> Attributes::textAlign() const {
  if (alignH == CENTRE) return TextStyle::Align::Center;
  if (alignH == RIGHT) return TextStyle::Align::Right;
  return std::nullopt;
}

void Attributes::position(Node& item, bool inhibitV) const {
  giveName(item, id);
  if (alignH == LEFT || alignH == FILL) item.setX(x);
  if (alignH == RIGHT) item.setX(x + width - item.width());
  if (alignH == CENTRE) item.setX(x + (width - item.width()) / 2);

  if (inhibitV) {
    item.setY(y);
  } else if (!dynamic_cast<UIList*>(&item)) {
    if (alignV == TOP || alignV == FILL) item.setY(y);
    if (alignV == BOTTOM) item.setY(y + height - item.height());
    if (alignV == CENTRE) item.setY(y + (height - item.height()) / 2);
  }

  if (auto* sprite = clickable ? dynamic_cast<LumSprite*>(&item) : nullptr) {
    sprite->setMouseEnabled(*clickable);
    sprite->setMouseChildren(*clickable);
    sprite->setClickable(*clickable);
  }
}

void Attributes::initPosition(Node& item) const {
  giveName(item, id);
  item.setY(y);
}
