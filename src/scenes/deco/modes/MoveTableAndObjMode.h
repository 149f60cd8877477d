#pragma once

#include "scenes/deco/modes/EditorMode.h"
#include "scenes/deco/modes/MoveTableAndObjHelper.h"
#include "scenes/deco/modes/MoveTableAndObjModeView.h"

class ItemInfoFurniture;

/// In the full editor the player shifts the table and the object, or a new piece that he has just
/// chosen; cancelling then brings the former one back.
class MoveTableAndObjMode : public MoveTableAndObjModeView, public EditorMode {
 public:
  struct Request {
    bool disableTable = false, disableObj = false;
    Ref<ItemInfoFurniture> revertItemInfo = {};
    bool revertItemPlaceAnotherPosition = false;
  };
  /// Before each entry.
  Request request;

  void enterMode() override;
  void exitMode() override;

 private:
  void onCancel();

  Ref<MoveTableAndObjHelper> helper_;
};
