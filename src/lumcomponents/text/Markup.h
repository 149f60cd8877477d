#pragma once

#include "platform/base/Value.h"

/// A text in a record whose tags are meant. All other texts are shown as they are, so that no
/// player's name or message can change its size or colour, or hide a part of itself.
///
///     ValueMap{{"title", Markup::of("<font color=\"#FF0000\">NEW</font>")}, {"name", user->name}}
///
/// Never put what a player wrote into one.
class Markup : public Object {
 public:
  static Value of(QString text);
  /// Null for any other value.
  static Ref<Markup> in(const Value& value);
  /// What a value of any kind reads as: markup without its tags, and nothing as the empty text.
  static QString plainText(const Value& value);

  explicit Markup(QString text) : text(std::move(text)) {}
  const QString text;
};
