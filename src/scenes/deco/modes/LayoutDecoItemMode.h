#pragma once

#include "model/PerRun.h"
#include "scenes/deco/modes/EditorMode.h"

/// The player places the selected piece: it follows his finger, and the placement panel is up.
class LayoutDecoItemMode : public Object, public EditorMode {
 public:
  /// The tutorial's guide to placing was read, on this visit to the editor.
  static inline PerRun<bool> alreadyShowMessage;

  void enterMode() override;
  /// Drops all callbacks of the mode.
  void exitMode() override;

 protected:
  /// The jellyfish tells how to place a piece; the flag is set when he has read it.
  void guide(bool& isRead);

 private:
  void onPanelShown();
  void drag(QPointF place);
  void finish();
};
