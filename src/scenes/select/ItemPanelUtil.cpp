/*
 * Decides whether a panel shows an item's parameters, and opens the preview that fits its class.
 */
#include "scenes/select/ItemPanelUtil.h"

#include "helper/party/PartyHelper.h"
#include "model/itemInfo/equipment/ItemInfoCd.h"
#include "model/itemInfo/equipment/ItemInfoDeco.h"
#include "ui/preview/DecoItemPreview.h"
#include "ui/preview/ItemPreview.h"
#include "ui/preview/MusicPreview.h"
#include "zel/ui/component/TmButton.h"

bool ItemPanelUtil::showsParameters(const ItemInfo& info) {
  // While parties are locked, even an item that has parameters keeps its explanation.
  return PartyHelper::isUnlockParty() && !info.getValidParams().empty();
}

void ItemPanelUtil::showPreview(Container& scene, const Ref<ItemInfo>& info, bool showExplain) {
  // A CD is equipment too, so it has to be tested first or it would get the `ItemPreview`.
  if (auto cd = info.as<ItemInfoCd>()) {
    scene.addChild(make<MusicPreview>(cd));
  } else if (auto equipment = info.as<ItemInfoEquipment>()) {
    scene.addChild(make<ItemPreview>(equipment, showExplain));
  } else if (auto deco = info.as<ItemInfoDeco>()) {
    scene.addChild(make<DecoItemPreview>(deco, showExplain));
  }
}
