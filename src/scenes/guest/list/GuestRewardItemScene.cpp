/*
 * Fills a selection grid with the guest's rewards and describes the chosen one beside it. The
 * constructor turns the list of GuestRewardDisplay::rewardsOf into the base scene's data,
 * createItemIconButton draws a cell from each entry, and refreshInfoView fills the panel from the
 * selected item and its reward. The secrecy test of GuestRewardDisplay is applied in both places,
 * so that grid and panel hide the same items.
 */
#include "scenes/guest/list/GuestRewardItemScene.h"

#include "helper/item/ItemInfoUtil.h"
#include "helper/item/RecipeUtil.h"
#include "helper/wish/WishHelper.h"
#include "model/Master.h"
#include "model/itemInfo/ItemInfoInternal.h"
#include "model/itemInfo/ItemInfoMaterial.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "scenes/guest/list/GuestRewardDisplay.h"
#include "ui/status/FindabilityComponent.h"
#include "zel/core/Director.h"
#include "zel/display/Layouter.h"
#include "zel/ui/component/TmButton.h"

class GuestRewardItemSceneView : public ViewOf<GuestRewardItemSceneView> {
 public:
  static constexpr auto File = "guest/rewards.svg";
  Part<TmButton> closeBtn{this, "closeBtn"};
  Part<Text> tfTitle{this, "tfTitle"}, ftfName{this, "info.ftfName"}, tfType{this, "info.tfType"},
      tfNum{this, "info.tfNum"};
  Part<TmButton> btnMakableItem{this, "info.btnMakableItem"},
      btnAddWishlist{this, "info.btnAddWishlist"},
      btnRemoveWishlist{this, "info.btnRemoveWishlist"},
      btnEditWishlist{this, "info.btnEditWishlist"};
};

GuestRewardItemScene::GuestRewardItemScene(QString title, Ref<Guest> guest)
    : SelectItemBaseScene(toDatas(GuestRewardDisplay::rewardsOf(*guest))),
      title_(std::move(title)),
      guest_(std::move(guest)) {
  ignoreSortEventItemHead = true;
}

GuestRewardItemScene::~GuestRewardItemScene() = default;

void GuestRewardItemScene::initialize() {
  view_ = addChild(make<GuestRewardItemSceneView>());
  SelectItemBaseScene::initialize();
  // Longer titles get smaller type: up to 20 characters give 30, 25 characters give 25, and 30 or
  // more give 20.
  view_->tfTitle->setSize(std::clamp(50 - int(title_.size()), 20, 30));
  view_->tfTitle->setText(title_);
  view_->closeBtn->sigTouch.add(this, [] { Director::popScene(); });
  view_->btnMakableItem->sigTouch.add(
      this, [this] { RecipeUtil::transitMakeItemSceneByMaterial(selectedInfo()); });
  // The large icon starts without an item; refreshInfoView puts one in at each selection.
  itemIcon_ = $(make<ItemIconButton>(Ref<ItemInfo>(), 160)).pos(52, 72).addTo(view_);
  itemIcon_->setEnabledNoRefresh(false);
  findability_ = $(make<FindabilityComponent>(0, /*isParty=*/true)).pos(24, 350).addTo(view_);
  wishHelper_ = keep(make<WishHelper>(this, view_->btnAddWishlist, view_->btnRemoveWishlist,
                                      view_->btnEditWishlist));
  // He may come back from making something.
  sigSceneActive.add(this, [this] { refreshInfoView(selectedInfo(), selectedData()); });
}

Ref<ItemIconButton> GuestRewardItemScene::createItemIconButton(int slot) {
  // Slots past the last reward hold nothing to read, so the base scene makes their cells.
  if (slot >= std::ssize(datas())) return SelectItemBaseScene::createItemIconButton(slot);
  auto reward = datas()[slot].toObject<GuestReward>();
  Ref<ItemInfo> item = Master::getItemInfoById(reward->itemInfoId);
  auto cell = ItemIconButton::create(reward->createItem(), 100,
                                     {.hatena = GuestRewardDisplay::isSecret(*item, *guest_)});
  // The cell carries the item and also the reward it came from, because the panel needs the
  // weights and the number that only the reward has.
  cell->data = item;
  cell->itemData = reward;
  GuestRewardDisplay::markSatisfaction(*cell->icon(), *reward, {8, -10});
  return cell;
}

void GuestRewardItemScene::refreshInfoView(const Ref<ItemInfo>& info, const Value& data) {
  // An index into the weights, so a reward needs at least six of them to have a value here; a
  // shorter list is shown as 0.
  constexpr size_t HappiestGrade = 5;
  bool isSecret = info && GuestRewardDisplay::isSecret(*info, *guest_);
  view_->ftfName->setText(isSecret ? QString("？？？？？") : info ? info->name : QString());
  view_->tfType->setText(info ? ItemInfoUtil::getJapaneseTypeName(*info) : QString());
  view_->tfNum->setText(info ? QString::number(ItemInfoUtil::getHaveItemNum(*info)) : QString());
  view_->btnMakableItem->setVisible(bool(info));
  // The button is visible for whatever item is selected, but can be pressed only for a material.
  view_->btnMakableItem->setEnabled(bool(info.as<ItemInfoMaterial>()));
  findability_->setVisible(bool(info));
  itemIcon_->replaceItem(info, {}, {.hatena = isSecret});
  wishHelper_->refreshVisibleButton(info);
  // With nothing selected the panel has been emptied above, and there is no reward to read below.
  if (!info) return;
  auto reward = data.toObject<GuestReward>();
  findability_->refresh(reward->weights.size() > HappiestGrade ? reward->weights[HappiestGrade]
                                                               : 0);
  // The number goes onto the icon that replaceItem has just set, so this must stay after that
  // call.
  if (info.as<ItemInfoInternal>() && reward->num > 0) {
    itemIcon_->icon()->attachInternalNum(int(reward->num));
  }
}
