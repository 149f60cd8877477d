/*
 * Keeps the count in the text field "tf" alone: value() parses back what setValue() wrote there.
 */
#include "ui/status/Badge.h"

#include "platform/art/Art.h"
#include "platform/text/Text.h"

namespace {
// Runs at start-up, to make the class known to Art by name.
const bool knowsBadge = Art::addClass<Badge>("Badge");
}

Ref<Badge> Badge::create(int value) {
  auto badge = Art::make<Badge>("common.svg#badge");
  badge->setValue(value);
  return badge;
}

int Badge::value() const {
  return find<Text>("tf")->text().toInt();
}

void Badge::setValue(int value) {
  find<Text>("tf")->setText(QString::number(value));
}
