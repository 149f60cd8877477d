#pragma once

#include "platform/base/Object.h"

class KeyEvent;
class LayoutDecoItemScene;

/// Tunes the catalogue's numbers in an editor, in memory, for whoever writes the master data:
///
///     the selected piece      W A S D its offset, arrows its size, with Shift its touch area
///     the table and object    W A S D the table's offset, arrows the object's
///
/// I shows and copies the numbers, and U those of the table. Space shows or hides the debug layer,
/// on which the pieces draw their touch areas if `isAdjustDecoItemPosition` is on.
class DecoAdjustKeys : public Object {
 public:
  /// The editor keeps it.
  explicit DecoAdjustKeys(LayoutDecoItemScene* editor) : editor_(editor) {}

 protected:
  void setUp() override;

 private:
  void onKey(KeyEvent& event);

  LayoutDecoItemScene* editor_;
};
