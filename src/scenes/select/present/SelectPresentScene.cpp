/*
 * Offers furnishings, clothes and CDs by tab, and leads the player by a pointing finger as long as
 * the tutorial with a Tekipomul isn't complete. The finger starts in `initialize`, follows each
 * change of tab through `sigShowTab`, and goes on to the present button once an item is chosen.
 * Without the tutorial `finger_` stays null.
 */
#include "scenes/select/present/SelectPresentScene.h"

#include "helper/player/OwnerDataLocator.h"
#include "model/itemInfo/equipment/ItemInfoCd.h"
#include "model/itemInfo/equipment/ItemInfoClothes.h"
#include "model/itemInfo/equipment/ItemInfoFloor.h"
#include "model/itemInfo/equipment/ItemInfoObj.h"
#include "model/itemInfo/equipment/ItemInfoTable.h"
#include "model/itemInfo/equipment/ItemInfoWall.h"
#include "model/player/ClientFlagId.h"
#include "model/player/ClientStatus.h"
#include "ui/guide/TutorialFingerLeft.h"

class SelectPresentSceneView : public GridViewOf<SelectPresentSceneView, TabbedPresentParts> {
 public:
  static constexpr auto File = "select/present.svg";

  Part<Text> tfNeedLv{this, "info.tfNeedLv"};
  Part<Text> tfRarity{this, "info.tfRarity"};
  Part<Text> tfPrice{this, "info.tfPrice"};
  Part<Node> tfAlert{this, "info.tfAlert"};
};

// The order counts twice: the finger's position is worked out from the index of a tab, and
// `pointIntoList` stops its search at the CD entry, which therefore has to stay in the list.
SelectPresentScene::SelectPresentScene()
    : TabbedPresentPickerScene({{"Wall", &classOf<ItemInfoWall>()},
                                {"Floor", &classOf<ItemInfoFloor>()},
                                {"Table", &classOf<ItemInfoTable>()},
                                {"Obj", &classOf<ItemInfoObj>()},
                                {"Clothes", &classOf<ItemInfoClothes>()},
                                {"Cd", &classOf<ItemInfoCd>()}}) {}

SelectPresentScene::~SelectPresentScene() = default;

void SelectPresentScene::initialize() {
  view_ = initializeGrid(make<SelectPresentSceneView>());
  initializeTabs(*view_, *view_);
  if (OwnerDataLocator::get()->isTekipomul() &&
      !ClientStatus::instance().getFlag(ClientFlagId::COMPLETE_TEKI_TUTORIAL)) {
    finger_ = addChild(make<TutorialFingerLeft>());
    finger_->setName("finger");
    sigShowTab.add(this, &SelectPresentScene::pointIntoList);
    // The signal comes only with a change of tab, so the tab that is open at the start needs a
    // call of its own.
    pointIntoList();
  }
}

void SelectPresentScene::pointIntoList() {
  finger_->setVisible(true);
  finger_->setPosition(327, 170);
  // With items in the open tab the finger stays at the list.
  if (!datas().empty()) return;
  for (int i = 0; kinds_[i].kind != &classOf<ItemInfoCd>(); ++i) {
    // The tabs are 83.6 apart, from 296 for the first. If the wall and floor tabs are empty and
    // there is a table, `i` is 2 and the finger goes to 296 + 167.2 = 463.2.
    if (!getItems(*kinds_[i].kind).empty()) return finger_->setPosition(296 + 83.6 * i, 36);
  }
  finger_->setVisible(false);  // there is nothing to give yet
}

Sort::List SelectPresentScene::availableSorts() const {
  return {Sort::ITM_ID_ASCENT,  Sort::ITM_ID_DESCENT,  Sort::RANK_ASCENT,  Sort::RANK_DESCENT,
          Sort::HAS_NUM_ASCENT, Sort::HAS_NUM_DESCENT, Sort::LEVEL_ASCENT, Sort::LEVEL_DESCENT,
          Sort::GOT_NEW,        Sort::GOT_OLD};
}

void SelectPresentScene::refreshInfoView(const Ref<ItemInfo>& info, const Value& data) {
  // The base class fills the common fields and hides the button when nothing is chosen; only the
  // equipment's own fields are left for here.
  TabbedPresentPickerScene::refreshInfoView(info, data);
  auto equipment = info.as<ItemInfoEquipment>();
  // Shows when the owner's level is below the needed one: at 9 for an item of level 10, but not at
  // 10. With nothing chosen it is hidden. It doesn't keep the player from giving.
  view_->tfAlert->setVisible(equipment && OwnerDataLocator::get()->level < equipment->needLv);
  if (!equipment) return;
  view_->tfNeedLv->setText(QString::number(equipment->needLv));
  view_->tfRarity->setText(QString::number(equipment->rare));
  view_->tfPrice->setText(QString::number(equipment->priceTolmi));
  if (finger_) finger_->pointAt(*view_->btnPresent);
}
