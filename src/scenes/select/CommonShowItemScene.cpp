#include "scenes/select/CommonShowItemScene.h"

#include "helper/item/ItemInfoUtil.h"
#include "helper/wish/WishHelper.h"
#include "model/Master.h"
#include "model/itemInfo/ItemInfoEquipment.h"
#include "model/itemInfo/ItemInfoMaterial.h"
#include "scenes/select/BatchAddWishlistHelper.h"
#include "scenes/select/ItemPanelUtil.h"
#include "ui/material/HowToGetMaterialWindow.h"
#include "ui/parameter/ItemParameterDisplaySet.h"
#include "ui/reward/HowToGetItemWindow.h"
#include "zel/core/Director.h"

class CommonShowItemSceneView : public GridViewOf<CommonShowItemSceneView> {
 public:
  static constexpr auto File = "select/common_list.svg";

  Part<Text> tfTitle{this, "tfTitle"};
  Part<Text> tfSubText{this, "tfSubText"};
  Part<TmButton> btnBatchWish{this, "btnBatchWish"};
  Part<TmButton> btnCheckAll{this, "btnCheckAll"};
  Part<TmButton> btnUnCheckAll{this, "btnUnCheckAll"};
  Part<TmButton> btnBatchAddWishlist{this, "btnBatchAddWishlist"};
  Part<TmButton> btnCancel{this, "btnCancel"};
  Part<Text> tfPrice{this, "info.tfPrice"};
  Part<Text> tfRarity{this, "info.tfRarity"};
  Part<Text> tfType{this, "info.tfType"};
  Part<Text> tfNum{this, "info.tfNum"};
  Part<Text> tfNeedLv{this, "info.tfNeedLv"};
  Part<Text> ftfExplain{this, "info.ftfExplain"};
  Part<Container> parameters{this, "info.parameters"};
  Part<TmButton> btnHowToGet{this, "info.btnHowToGet"};
  Part<TmButton> btnAddWishlist{this, "info.btnAddWishlist"};
  Part<TmButton> btnRemoveWishlist{this, "info.btnRemoveWishlist"};
  Part<TmButton> btnEditWishlist{this, "info.btnEditWishlist"};

  void setSubText(const QString& text) {
    tfSubText->setText(text);
    double room = tfSubText->x() + tfSubText->style().width - tfTitle->x();
    tfTitle->set(&TextStyle::width, room - (text.isEmpty() ? 0 : tfSubText->textWidth() + 16));
  }
};

CommonShowItemScene::CommonShowItemScene(ValueList datas, QString title, ShowItemOptions options)
    : SelectItemBaseScene(std::move(datas)), title_(std::move(title)), options_(options) {}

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
  view_->tfTitle->setText(title_);
  view_->setSubText(subText_);
  view_->closeBtn->sigTouch.add(this, [] { Director::popScene(); });
  view_->sigTouchItemIcon().add(this,
                                [this] { ItemPanelUtil::showPreview(*this, selectedInfo()); });
  view_->btnHowToGet->setVisible(options_.visibleHowToGetButton);
  view_->btnHowToGet->sigTouch.add(this, &CommonShowItemScene::onHowToGet);
  view_->btnBatchWish->sigTouch.add(this, [this] { setBatchSelecting(true); });

  parameters_ = std::make_unique<ItemParameterDisplaySet>(*view_->parameters, 0, 0);
  parameters_->maxDisplayNum = 4;
  parameters_->verticalGap = 35;
  wishes_ = keep(make<WishHelper>(this, view_->btnAddWishlist, view_->btnRemoveWishlist,
                                  view_->btnEditWishlist));
  batch_ = keep(make<BatchAddWishlistHelper>(*this, *this));
  refreshInfoView(nullptr, {});
}

void CommonShowItemScene::setSubText(const QString& text) {
  subText_ = text;
  if (view_) view_->setSubText(text);
}

bool CommonShowItemScene::isChangeColor(const Value& data) const {
  return options_.changeColorHasItem &&
         UserData::viewer()->getHaveItemNum(data.toObject<Item>()->itemInfoId) > 0;
}

void CommonShowItemScene::refreshInfoView(const Ref<ItemInfo>& info, const Value&) {
  view_->showItem(info);
  parameters_->reset();
  if (info) showDetails(info);
  view_->btnHowToGet->setEnabled(bool(info));
  if (visible_wishlist_button) wishes_->refreshVisibleButton(info);
}

void CommonShowItemScene::showDetails(const Ref<ItemInfo>& info) {
  auto equipment = info.as<ItemInfoEquipment>();
  view_->tfPrice->setText(QString::number(info->priceTolmi));
  view_->tfRarity->setText(info->itemRank());
  view_->tfType->setText(ItemInfoUtil::getJapaneseTypeName(*info));
  view_->tfNum->setText(getHaveItemNumAsString(*info));
  view_->tfNeedLv->setText(equipment ? QString::number(equipment->needLv) : QString());

  bool showsParameters = ItemPanelUtil::showsParameters(*info);
  view_->ftfExplain->setText(showsParameters || options_.visibleHowToGetButton ? QString()
                                                                               : info->explain);
  if (!showsParameters) return;
  parameters_->setParameters(*info);
  view_->parameters->setScale(parameters_->currentNum() >= 4 ? 0.8 : 1);
}

void CommonShowItemScene::onHowToGet() {
  const Ref<ItemInfo>& info = selectedInfo();
  if (!info || info->name == "なし") return;
  if (!ItemInfoUtil::isMaterial(*info)) {
    HowToGetItemWindow::show(this, info);
    return;
  }
  HowToGetMaterialWindow::show(this, info);
}

void CommonShowItemScene::setBatchSelecting(bool selecting) {
  view_->btnBatchWish->setVisible(!selecting);
  view_->btnHowToGet->setVisible(!selecting && options_.visibleHowToGetButton);
  visible_wishlist_button = !selecting;
  wishes_->hideButtons();
  selecting ? batch_->startSelecting() : batch_->finishSelecting();
}

Ref<TmButton> CommonShowItemScene::checkAllButton() const {
  return view_->btnCheckAll;
}

Ref<TmButton> CommonShowItemScene::unCheckAllButton() const {
  return view_->btnUnCheckAll;
}

Ref<TmButton> CommonShowItemScene::executeBatchAddWishlistButton() const {
  return view_->btnBatchAddWishlist;
}

Ref<TmButton> CommonShowItemScene::cancelButton() const {
  return view_->btnCancel;
}
