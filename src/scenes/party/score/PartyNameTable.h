#pragma once

#include "platform/art/Art.h"
#include "platform/text/Text.h"
#include "zel/display/Layouter.h"

/// Rows of words about a party's name, one under the other.
class PartyNameTable : public Container {
 public:
  Ref<Container> addRow(const QString& text) {
    return $(createText(text)).y(60 * numChildren()).addTo(this);
  }

  static Ref<Container> createText(const QString& text) {
    auto clip = Art::make("party/score/parts.svg#SimpleText");
    clip->find<Text>("field")->setText(text);
    return clip;
  }
  /// They keep room for a picture, 12 each.
  static QString blanks(int num) { return QString(num, ' '); }
};
