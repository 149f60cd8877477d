/*
 * Wraps a text so that its tags are recognised later, and turns values of all kinds into plain
 * text.
 */
#include "lumcomponents/text/Markup.h"

#include "lumcomponents/text/ParseHelper.h"
#include "platform/base/ClassInfo.h"

Value Markup::of(QString text) {
  return make<Markup>(std::move(text));
}

Ref<Markup> Markup::in(const Value& value) {
  return value.isObject() ? value.toObject<Object>().as<Markup>() : nullptr;
}

QString Markup::plainText(const Value& value) {
  if (value.isText()) return value.toText();
  // With the default of 6 digits 1234567 would read "1.23457e+06".
  if (value.isNumber()) return QString::number(value.toNumber(), 'g', 15);
  if (value.isFlag()) return value.toFlag() ? "true" : "false";
  if (Ref<Markup> markup = in(value)) return ParseHelper::outsideTags(markup->text);
  return value ? value.toString() : QString();
}
