/*
 * Adds to the common care picker the gauges for cleanness and fatigue, and the effects of the
 * chosen bath. Listing, choosing and handing back are left to SelectCareItemScene.
 */
#include "scenes/select/care/SelectBathScene.h"

#include "helper/player/TutorialStatus.h"
#include "model/itemInfo/ItemInfoBath.h"

class SelectBathSceneView : public GridViewOf<SelectBathSceneView, CareParts> {
 public:
  static constexpr auto File = "select/bath.svg";

  Part<TabButton> tabBath{this, "tabBath"};
  CareMeter meterBath{this, "meterBath", "tfMeterBath", "tfMeterBathShadow"};
  CareMeter meterTired{this, "meterTired", "tfMeterTired", "tfMeterTiredShadow"};
  Part<Text> tfHappy{this, "info.tfHappy"};
  Part<Text> tfHungry{this, "info.tfHungry"};  // here it tells how clean the bath makes
  Part<Text> tfTired{this, "info.tfTired"};
};

SelectBathScene::SelectBathScene() : SelectCareItemScene(classOf<ItemInfoBath>()) {}

void SelectBathScene::initialize() {
  view_ = initializeGrid(make<SelectBathSceneView>());
  view_->meterBath.show(&UserData::clean);
  view_->meterTired.show(&UserData::fatigue);
  // Calls refreshInfoView, which is overridden below, so view_ must be set by now.
  initializePicker(*view_, *view_->tabBath);
  // Needs the cells of the grid, and at least one bath among them to point at.
  if (TutorialStatus::due() == TutorialStep::FirstBath) showFinger();
}

void SelectBathScene::refreshInfoView(const Ref<ItemInfo>& info, const Value& data) {
  // The base comes first and also handles an empty selection, after which there are no effects to
  // write.
  SelectCareItemScene::refreshInfoView(info, data);
  auto bath = info.as<ItemInfoBath>();
  if (!bath) return;
  view_->tfHappy->setText("+" + QString::number(UserData::viewer()->calcExp(bath->addExp)));
  view_->tfHungry->setText("+" + QString::number(bath->addClean));
  view_->tfTired->setText(QString::number(bath->subFatigue));
}
