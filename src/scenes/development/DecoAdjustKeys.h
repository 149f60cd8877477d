#pragma once

#include "platform/base/ClassInfo.h"

class KeyEvent;
class LayoutDecoItemScene;

/// Tunes the catalogue's numbers in an editor, in memory, for whoever writes the master data:
///
///     1 size   2 offset   3 touch area   of the selected piece
///     4 table  5 object                  their offsets
///
/// chooses a pair, the arrow keys change it (by ten with Shift), and C copies it.
class DecoAdjustKeys : public Object {
 public:
  /// The editor keeps it.
  explicit DecoAdjustKeys(LayoutDecoItemScene* editor) : editor_(editor) {}

 protected:
  void setUp() override;

 private:
  struct Pair {
    int *x, *y;
    const char *xName, *yName;
    int itemId;
  };
  std::optional<Pair> chosenPair() const;
  void onKey(KeyEvent& event);
  void showChange(const Pair& pair, QPoint by);

  LayoutDecoItemScene* editor_;
  int chosenKey_ = Qt::Key_2;
};
