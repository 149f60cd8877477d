/*
 * Lists the theme's score and the other parameters of a status in a grid, and opens a list of
 * placed items on request. The two have different sources: the figures come from the status passed
 * in, the items from the saved room, so they agree only when that status was worked out from the
 * saved layout.
 */
#include "scenes/party/score/PartyRoomStatusDetailScene.h"

#include "scenes/party/score/RoomScore.h"
#include "scenes/select/CommonShowItemScene.h"
#include "service/PartyService.h"
#include "service/Services.h"
#include "ui/parameter/ItemParameterDisplay.h"
#include "zel/core/Director.h"
#include "zel/display/Layouter.h"

namespace {

class PartyRoomStatusDetailSceneView : public ViewOf<PartyRoomStatusDetailSceneView> {
 public:
  static constexpr auto File = "party/score/detail.svg";
  Part<Text> labelMainParameter{this, "labelMainParameter"}, tfScore{this, "tfScore"};
  Part<TmButton> closeBtn{this, "closeBtn"}, btnPlacedItem{this, "btnPlacedItem"};
};

std::vector<int> savedPartyRoomItems() {
  // Without party data the list is empty.
  if (!$party().data()) return {};
  const RoomSlot& room = *$party().data()->slot;
  const Equipments& worn = room.equipments;
  std::vector<int> ids{worn.wallId, worn.floorId, worn.tableId, worn.objId, worn.cdId};
  std::erase(ids, 0);  // of a room that was never furnished
  const DecoLayout& deco = room.decoLayout;
  for (const DecoLayout::Layer* layer :
       {&deco.ceilingPlacements, &deco.overWallPlacements, &deco.smallObjFrontPlacements,
        &deco.smallObjPlacements, &deco.smallObjBehindObjPlacements}) {
    for (const DecoPlacement& piece : *layer) {
      // A decoration already listed is passed over: pieces 7, 7 and 9 add 7 and 9.
      if (std::ranges::count(ids, piece.itemInfoId) == 0) ids.push_back(piece.itemInfoId);
    }
  }
  return ids;
}

}  // namespace

void PartyRoomStatusDetailScene::initialize() {
  auto view = addChild(make<PartyRoomStatusDetailSceneView>());
  RoomScore::showTheme(roomStatus_, *view->labelMainParameter, *view->tfScore);
  int index = 0;
  for (const ItemParameter& parameter : RoomScore::guestParameters(roomStatus_)) {
    // Four to a row: index 5 gives row 1, column 1, at 280, 298.
    auto [row, column] = std::div(index++, 4);
    $(ItemParameterDisplay::create(parameter.key, parameter.value, 0, /*bgWhite=*/true))
        .pos(62 + 218 * column, 246 + 52 * row)
        .addTo(view);
  }
  // Heard once, so a second press cannot pop another scene.
  view->closeBtn->sigTouch.addOnce(this, [] { Director::popScene(); });
  view->btnPlacedItem->sigTouch.add(this, [] {
    Director::pushScene(
        make<CommonShowItemScene>(savedPartyRoomItems(), "パーティールームのアイテム"));
  });
}
