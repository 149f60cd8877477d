#pragma once

#include "lumcomponents/list/UIList.h"
#include "lumcomponents/text/Markup.h"

/// Between the game's screens and the layout toolkit.
class LumComponentUtil {
 public:
  LumComponentUtil() = delete;

  /// The toolkit's units for a length in design pixels.
  static constexpr int picToSize(int pixels) { return 2 * pixels; }

  /// The "label" of the row that was tapped; empty when there is none.
  static QString getSelectedLabel(const UIList& list) {
    return Markup::plainText(list.row()["label"]);
  }
};
