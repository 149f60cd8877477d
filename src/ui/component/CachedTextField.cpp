/*
 * Keeps a text apart from what is drawn, so that it can appear at once or on a later refresh.
 */
#include "ui/component/CachedTextField.h"

#include "platform/art/Art.h"

namespace {
const bool knowsCachedTextField = Art::addClass<CachedTextField>("CachedTextField");
}

void CachedTextField::setValue(const QString& text) {
  textValue_ = text;
  if (immediatelyReflect) refresh();
}

Ref<Text> CachedTextField::field() const {
  // Looks at direct children only, and the first Text wins.
  for (const Ref<Node>& child : children()) {
    if (auto text = child.as<Text>()) return text;
  }
  throw std::logic_error(
      "テキストフィールドがありません。CachedTextFieldの子として1つテキストフィールドを配置している必要があります。");
}
