/*
 * Lists the event items the player can spare and shows how many he and the receiver have, with the
 * name of the event. Closing and giving are left to the base class.
 */
#include "scenes/select/present/SelectPresentEventItemScene.h"

#include "model/itemInfo/ItemInfoEvent.h"

class SelectPresentEventItemSceneView
    : public GridViewOf<SelectPresentEventItemSceneView, PresentParts> {
 public:
  static constexpr auto File = "select/present_event_item.svg";

  Part<Text> tfNum{this, "info.tfNum"};
  Part<Text> tfHisNum{this, "info.tfHisNum"};
  Part<Text> ftfEventName{this, "info.ftfEventName"};
};

// The 2 keeps one piece back: an item held once isn't listed, one held twice is.
SelectPresentEventItemScene::SelectPresentEventItemScene()
    : PresentPickerScene(toDatas(itemsToGive(classOf<ItemInfoEvent>(), 2))) {}

SelectPresentEventItemScene::~SelectPresentEventItemScene() = default;

void SelectPresentEventItemScene::initialize() {
  view_ = initializeGrid(make<SelectPresentEventItemSceneView>());
  // Must follow the assignment of `view_`, which the first refresh uses.
  initializePicker(*view_);
}

void SelectPresentEventItemScene::refreshInfoView(const Ref<ItemInfo>& info, const Value&) {
  view_->showItem(info);
  view_->btnPresent->setVisible(bool(info));
  if (!info) return;
  view_->tfNum->setText(getHaveItemNumAsString(*info));
  view_->tfHisNum->setText(receiverNum(*info));
  view_->ftfEventName->setText(info.as<ItemInfoEvent>()->eventName);
}
