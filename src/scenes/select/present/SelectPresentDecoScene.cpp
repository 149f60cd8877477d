/*
 * Sets up a tabbed picker for three kinds of decoration; the lists, the search and the giving
 * itself come from the base class.
 */
#include "scenes/select/present/SelectPresentDecoScene.h"

#include "model/itemInfo/equipment/ItemInfoCeiling.h"
#include "model/itemInfo/equipment/ItemInfoOverWall.h"
#include "model/itemInfo/equipment/ItemInfoSmallObj.h"

namespace {

class SelectDecoPresentSceneView
    : public GridViewOf<SelectDecoPresentSceneView, TabbedPresentParts> {
 public:
  static constexpr auto File = "select/present_deco.svg";
};

}  // namespace

// The names must match the view: "SmallObj" stands for the nodes "tabSmallObj" and
// "tabOverTextSmallObj". The first entry is the tab opened by default.
SelectPresentDecoScene::SelectPresentDecoScene()
    : TabbedPresentPickerScene({{"SmallObj", &classOf<ItemInfoSmallObj>()},
                                {"OverWall", &classOf<ItemInfoOverWall>()},
                                {"Ceiling", &classOf<ItemInfoCeiling>()}}) {}

void SelectPresentDecoScene::initialize() {
  auto view = initializeGrid(make<SelectDecoPresentSceneView>());
  initializeTabs(*view, *view);
}

// Has no sorting by rank or level, unlike `SelectPresentScene`.
Sort::List SelectPresentDecoScene::availableSorts() const {
  return {Sort::ITM_ID_ASCENT,   Sort::ITM_ID_DESCENT, Sort::HAS_NUM_ASCENT,
          Sort::HAS_NUM_DESCENT, Sort::GOT_NEW,        Sort::GOT_OLD};
}
