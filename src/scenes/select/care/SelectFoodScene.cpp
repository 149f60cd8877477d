/*
 * Adds to the common care picker the hunger gauge and the effects of the chosen meal, with a
 * special case for the doughnut. Its happiness is shown as it stands, and it brings up a notice of
 * its own.
 */
#include "scenes/select/care/SelectFoodScene.h"

#include "helper/item/ItemInfoUtil.h"
#include "helper/player/TutorialStatus.h"
#include "model/itemInfo/ItemInfoFood.h"

class SelectFoodSceneView : public GridViewOf<SelectFoodSceneView, CareParts> {
 public:
  static constexpr auto File = "select/food.svg";

  Part<TabButton> tabFood{this, "tabFood"};
  CareMeter meterFood{this, "meterFood", "tfMeterFood", "tfMeterFoodShadow"};
  Part<Text> tfHappy{this, "info.tfHappy"};
  Part<Text> tfHungry{this, "info.tfHungry"};
  Part<Text> tfAlertHappyFlower{this, "tfAlertHappyFlower"};
};

SelectFoodScene::SelectFoodScene() : SelectCareItemScene(classOf<ItemInfoFood>()) {}

void SelectFoodScene::initialize() {
  view_ = initializeGrid(make<SelectFoodSceneView>());
  view_->meterFood.show(&UserData::hungry);
  initializePicker(*view_, *view_->tabFood);
  if (TutorialStatus::due() == TutorialStep::FirstEat) showFinger();
}

void SelectFoodScene::refreshInfoView(const Ref<ItemInfo>& info, const Value& data) {
  SelectCareItemScene::refreshInfoView(info, data);
  auto food = info.as<ItemInfoFood>();
  // Worked out before the return below, so that the notice also disappears when nothing is
  // selected.
  bool isDoughnut = food && food == ItemInfoUtil::doughnut();
  view_->tfAlertHappyFlower->setVisible(isDoughnut);
  if (!food) return;
  // For other meals calcExp turns the catalogue value into what this player gets; the doughnut's
  // value skips that step.
  int happiness = isDoughnut ? food->addExp : UserData::viewer()->calcExp(food->addExp);
  view_->tfHappy->setText("+" + QString::number(happiness));
  view_->tfHungry->setText("+" + QString::number(food->addHungry));
}
