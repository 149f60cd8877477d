#include "scenes/deco/slots/LayoutSavingTopScene.h"

#include "scenes/deco/slots/SelectLoadRoomLayoutScene.h"
#include "scenes/deco/slots/SelectSaveRoomLayoutScene.h"
#include "service/Services.h"
#include "service/deco/DecoService.h"
#include "zel/core/Director.h"

namespace {

class LayoutSavingTopSceneView : public ViewOf<LayoutSavingTopSceneView> {
 public:
  static constexpr auto File = "deco/slots_top.svg";
  Part<TmButton> btnSave{this, "btnSave"}, btnLoad{this, "btnLoad"}, closeBtn{this, "closeBtn"};
};

}  // namespace

void LayoutSavingTopScene::initialize() {
  auto view = addChild(make<LayoutSavingTopSceneView>());
  view->btnSave->sigTouch.add(
      this, [this] { Director::pushScene(make<SelectSaveRoomLayoutScene>(isPartyRoom_)); });
  view->btnLoad->sigTouch.add(
      this, [this] { Director::pushScene(make<SelectLoadRoomLayoutScene>(isPartyRoom_)); });
  view->closeBtn->sigTouch.add(this, [] { Director::popScene(); });
  // While he makes up his mind: another device or a king's bonus may have changed them. If it
  // fails, the next screen asks again.
  $deco().getLayouts(/*anew=*/true).onError(this, [] {});
}
