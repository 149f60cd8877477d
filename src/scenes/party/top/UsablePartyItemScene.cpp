/*
 * Builds a sorted list of the items that carry one parameter and shows the chosen one with its
 * values and the way to get it. The constructor hands the finished list to the base class, which
 * calls back for cells and for the chosen item. refreshInfoView turns that item, its owned count
 * and the shop into source_, which the texts and the button handlers then read.
 */
#include "scenes/party/top/UsablePartyItemScene.h"

#include "helper/item/ItemUtil.h"
#include "helper/system/MusicUtil.h"
#include "helper/wish/WishHelper.h"
#include "model/ItemInfoManager.h"
#include "model/Master.h"
#include "model/itemInfo/NeedLevel.h"
#include "model/reward/CertInfo.h"
#include "model/shop/Shop.h"
#include "scenes/atelier/AtelierScene.h"
#include "scenes/select/ItemPanelUtil.h"
#include "service/Services.h"
#include "service/shop/ShopService.h"
#include "ui/parameter/ItemParameterDisplaySet.h"
#include "ui/reward/UnAchivedCertDetailIDisplay.h"
#include "util/TransitSceneUtil.h"
#include "util/waiting/BusyWait.h"
#include "zel/core/Director.h"

class UsablePartyItemSceneView : public GridViewOf<UsablePartyItemSceneView> {
 public:
  static constexpr auto File = "party/top/usable_items.svg";
  Part<Text> tfTitle{this, "tfTitle"}, tfType{this, "tfType"}, tfNeedLv{this, "tfNeedLv"},
      labelPrice{this, "labelPrice"}, tfPrice{this, "tfPrice"}, labelRank{this, "labelRank"},
      tfRank{this, "tfRank"}, tfHowToGet{this, "tfHowToGet"}, tfAlert{this, "tfAlert"};
  Part<Container> paramContainer{this, "paramContainer"};
  Part<TmButton> btnGoShop{this, "btnGoShop"}, btnMakeItem{this, "btnMakeItem"},
      btnCertDetail{this, "btnCertDetail"}, btnAddWishlist{this, "btnAddWishlist"},
      btnRemoveWishlist{this, "btnRemoveWishlist"}, btnEditWishlist{this, "btnEditWishlist"};
};

namespace {

// The items come from the master data by parameter, not from the player's stock, and are sorted in
// place before the grid sees them.
ValueList itemsWithParameter(const QString& key) {
  ValueList items = SelectItemBaseScene::toDatas(
      ItemUtil::itemInfoToHaveItems(Master::itemInfoManager()->findItemInfoByParam(key)));
  Sort::ofParam("PARTY_PARAM_" + key, key + "が高い", key)->doSort(items);
  return items;
}

// Writes a 0 too, since the list also holds items the player has none of. Data without an Item
// leaves the icon's number as it was.
void showOwnedCount(ItemIconButton& cell, const Value& data) {
  if (auto item = elementAs<Item>(data)) cell.icon()->setNum(item->num, /*allowZero=*/true);
}

}  // namespace

// The base class is constructed before the members, so it reads paramKey while it is still whole;
// only then is the string moved.
UsablePartyItemScene::UsablePartyItemScene(QString paramKey)
    : SelectItemBaseScene(itemsWithParameter(paramKey)), paramKey_(std::move(paramKey)) {
  allowNumZero = true;
}

UsablePartyItemScene::~UsablePartyItemScene() = default;

void UsablePartyItemScene::initialize() {
  view_ = initializeGrid(make<UsablePartyItemSceneView>());
  view_->itemIconSize = 120;
  view_->tfTitle->setText(paramKey_ + "のアイテム");
  wishHelper_ = keep(make<WishHelper>(this, view_->btnAddWishlist, view_->btnRemoveWishlist,
                                      view_->btnEditWishlist));
  connectButtons();
  // Brings the page into its empty state. This uses view_ and wishHelper_, so both must have been
  // made by now.
  refreshInfoView(nullptr, {});
  fetchShop();
}

void UsablePartyItemScene::fetchShop() {
  BusyWait::during($shop().getShop().then(this, [this](const Ref<Shop>& shop) { shop_ = shop; }));
}

// The handlers read source_ and the selection at the moment of the touch, so they need no new
// connection when another item is chosen.
void UsablePartyItemScene::connectButtons() {
  view_->closeBtn->sigTouch.add(this, [] { Director::popScene(); });
  view_->btnGoShop->sigTouch.add(this, [this] {
    keepMusic();
    TransitSceneUtil::transitShopScene();
  });
  view_->btnMakeItem->sigTouch.add(this, [this] {
    keepMusic();
    Director::pushScene(classOf<AtelierScene>(), ValueMap{{"recipe", source_.recipe}});
  });
  view_->btnCertDetail->sigTouch.add(this, [this] {
    Director::topLayerSprite()->addChild(make<UnAchivedCertDetailIDisplay>(source_.cert));
  });
  view_->sigTouchItemIcon().add(this, [this] {
    // A recipe is previewed as the item it makes, anything else as itself.
    auto recipe = selectedInfo().as<ItemInfoRecipe>();
    ItemPanelUtil::showPreview(
        *this, recipe ? Master::getItemInfoById(recipe->makeItemId) : selectedInfo());
  });
}

void UsablePartyItemScene::keepMusic() {
  resumeMusicOnReturn(*this);
}

// A new cell gets its count here; when a cell is refreshed with other data,
// onRefreshItemIconButton writes it again.
Ref<ItemIconButton> UsablePartyItemScene::createItemIconButton(int slot) {
  Ref<ItemIconButton> cell = SelectItemBaseScene::createItemIconButton(slot);
  showOwnedCount(*cell, cell->itemData);
  return cell;
}

void UsablePartyItemScene::onRefreshItemIconButton(ItemIconButton& cell, const Ref<ItemInfo>&,
                                                   const Value& data) {
  showOwnedCount(cell, data);
}

void UsablePartyItemScene::refreshInfoView(const Ref<ItemInfo>& info, const Value& data) {
  // The data is read only when there is an item: initialize passes none, and then there would be
  // no num to look at.
  source_ = info ? PartyItemSource::of(*info, data.toObject<Item>()->num > 0, shop_)
                 : PartyItemSource{.howTo = {}};
  showSource();
  view_->showItem(info);
  ItemParameterDisplaySet::fillCompactly(*view_->paramContainer, info);
  // The lines below dereference info, so an empty choice has to end here.
  if (!info) return wishHelper_->hideButtons();
  view_->tfType->setText(ItemInfoUtil::getJapaneseTypeName(*info));
  // An item that names no level is shown with level 1.
  view_->tfNeedLv->setText(QString::number(needLevelOf(info).value_or(1)));
  showOwnedCount(view_->itemIcon(), data);
  wishHelper_->refreshVisibleButton(info, /*refuseHatena=*/true);
}

void UsablePartyItemScene::showSource() {
  view_->labelPrice->setText(source_.priceLabel);
  view_->tfPrice->setText(source_.price);
  view_->labelRank->setText(source_.rankLabel);
  view_->tfRank->setText(source_.rank);
  view_->tfHowToGet->setText(source_.howTo);
  view_->tfAlert->setText(source_.alert);
  // Shows the button only if its way is the item's, and disables it when that way isn't open. With
  // Way::Shop and isOpen false, btnGoShop is visible but disabled, while the other two are hidden
  // and stay enabled.
  auto offer = [this](TmButton& button, PartyItemSource::Way way) {
    button.setVisible(source_.way == way);
    button.setEnabled(source_.way != way || source_.isOpen);
  };
  offer(*view_->btnGoShop, PartyItemSource::Way::Shop);
  offer(*view_->btnMakeItem, PartyItemSource::Way::Atelier);
  offer(*view_->btnCertDetail, PartyItemSource::Way::Cert);
}
