/*
 * Shows a titled list of items in a grid, with a panel for the chosen one. The public constructors
 * turn items, infos or ids into checkable items and meet in the private one, which passes the list
 * to the base and keeps the options. `initialize` builds the view and then the parameter display,
 * and both must exist before `refreshInfoView` first runs. That method clears the panel and leaves
 * it to `showDetails` to fill it.
 */
#include "scenes/select/CommonShowItemScene.h"

#include "helper/item/ItemInfoUtil.h"
#include "model/Master.h"
#include "model/itemInfo/equipment/ItemInfoEquipment.h"
#include "scenes/select/ItemPanelUtil.h"
#include "ui/parameter/ItemParameterDisplaySet.h"
#include "ui/parts/PaleButton.h"

class CommonShowItemSceneView : public GridViewOf<CommonShowItemSceneView, TitledListParts> {
 public:
  static constexpr auto File = "select/common_list.svg";

  Part<Text> tfPrice{this, "info.tfPrice"};
  Part<Text> tfRarity{this, "info.tfRarity"};
  Part<Text> tfNeedLv{this, "info.tfNeedLv"};
  Part<Text> ftfExplain{this, "info.ftfExplain"};
  Part<Container> parameters{this, "info.parameters"};
  Part<TmButton> btnHowToGet{this, "info.btnHowToGet"};
};

CommonShowItemScene::CommonShowItemScene(ValueList datas, QString title, ShowItemOptions options)
    : TitledItemListScene(std::move(datas), std::move(title)), options_(options) {}

CommonShowItemScene::CommonShowItemScene(const std::vector<Ref<Item>>& items, QString title,
                                         ShowItemOptions options)
    : CommonShowItemScene(toDatas(ItemInfoUtil::convertItemToCheckableItems(items)),
                          std::move(title), options) {}

CommonShowItemScene::CommonShowItemScene(const std::vector<Ref<ItemInfo>>& infos, QString title,
                                         ShowItemOptions options)
    : CommonShowItemScene(toDatas(ItemInfoUtil::convertItemInfosToCheckableItems(infos)),
                          std::move(title), options) {}

CommonShowItemScene::CommonShowItemScene(const std::vector<int>& ids, QString title,
                                         ShowItemOptions options)
    : CommonShowItemScene(toDatas(ItemInfoUtil::convertItemIdToconvertItemToCheckableItems(ids)),
                          std::move(title), options) {}

CommonShowItemScene::~CommonShowItemScene() = default;

void CommonShowItemScene::initialize() {
  view_ = initializeGrid(make<CommonShowItemSceneView>());
  initializeList(*view_);
  view_->btnHowToGet->setVisible(options_.visibleHowToGetButton);
  view_->btnHowToGet->sigTouch.add(this, [this] { onHowToGet(); });

  parameters_ = std::make_unique<ItemParameterDisplaySet>(*view_->parameters, 0, 0);
  parameters_->maxDisplayNum = 4;
  parameters_->verticalGap = 35;
  refreshInfoView(nullptr, {});
}

bool CommonShowItemScene::isChangeColor(const Value& data) const {
  return options_.changeColorHasItem &&
         UserData::viewer()->getHaveItemNum(data.toObject<Item>()->itemInfoId) > 0;
}

// Null stands for no choice, and `showItem` then empties the panel's named texts. The parameters
// are reset before `showDetails`, because that returns early for an item without any and the
// former item's would stay.
void CommonShowItemScene::refreshInfoView(const Ref<ItemInfo>& info, const Value&) {
  view_->showItem(info);
  parameters_->reset();
  if (info) showDetails(info);
  enableOrPale(*view_->btnHowToGet, bool(info));
  refreshWishButtons(info);
}

void CommonShowItemScene::showDetails(const Ref<ItemInfo>& info) {
  // Null for what isn't equipment, which gets an empty level text.
  auto equipment = info.as<ItemInfoEquipment>();
  view_->tfPrice->setText(QString::number(info->priceTolmi));
  view_->tfRarity->setText(info->itemRank());
  view_->tfType->setText(ItemInfoUtil::getJapaneseTypeName(*info));
  view_->tfNum->setText(getHaveItemNumAsString(*info));
  view_->tfNeedLv->setText(equipment ? QString::number(equipment->needLv) : QString());

  bool showsParameters = ItemPanelUtil::showsParameters(*info);
  // The explanation is left blank when parameters show, and also when the options ask for the
  // button, even if the item has no parameters.
  view_->ftfExplain->setText(showsParameters || options_.visibleHowToGetButton ? QString()
                                                                               : info->explain);
  if (!showsParameters) return;
  parameters_->setParameters(*info);
  // Three parameters keep the full size and four are shrunk to 0.8. The scale is set for each
  // item, since the container still has that of the item before.
  view_->parameters->setScale(parameters_->currentNum() >= 4 ? 0.8 : 1);
}

void CommonShowItemScene::setBatchSelecting(bool selecting) {
  TitledItemListScene::setBatchSelecting(selecting);
  // The options are asked again, so that the end of a batch selection doesn't bring up a button
  // that `initialize` had hidden.
  view_->btnHowToGet->setVisible(!selecting && options_.visibleHowToGetButton);
}
