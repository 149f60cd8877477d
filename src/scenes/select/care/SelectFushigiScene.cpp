/*
 * Lists the wonder goods, and lets one be chosen only if it can be used in the room at this
 * moment. onSelect asks fushigiRefusal first and either shows the reason or leaves the rest to the
 * common picker. A trip to the VIP shop leaves this scene in place, and on return the list is
 * taken anew.
 */
#include "scenes/select/care/SelectFushigiScene.h"

#include "model/itemInfo/ItemInfoFushigi.h"
#include "model/player/UserData.h"
#include "scenes/room/RoomBgmLocator.h"
#include "ui/dialog/TamveloDialog.h"
#include "util/TransitSceneUtil.h"
#include "zel/sound/XSoundManager.h"

class SelectFushigiSceneView : public GridViewOf<SelectFushigiSceneView, CareParts> {
 public:
  static constexpr auto File = "select/fushigi.svg";

  Part<TabButton> tabFushigi{this, "tabFushigi"};
  CareMeter meterTired{this, "meterTired", "tfMeterTired", "tfMeterTiredShadow"};
  Part<Text> tfAlert{this, "tfAlert"};
  Part<TmButton> btnGoVipShop{this, "btnGoVipShop"};
  Part<Node> text_fushigi_blank{this, "text_fushigi_blank"};
};

namespace {

/// Why it can't be used in the room now; no text when it can.
QString fushigiRefusal(const ItemInfo& info, const UserData& user) {
  // An id without a case of its own is refused, so a new item that works in the room must be added
  // here.
  switch (info.id) {
    case ItemInfoFushigi::ID_SHUFFLE_TICKET:
      return "シャッフルチケットはショップで使用することができます。";
    case ItemInfoFushigi::ID_PETIT_FRIEND_BADGE:
      return "プチ友情バッチは、バイト画面で使うことができます。";
    case ItemInfoFushigi::ID_FRIEND_BADGE:
      return user.isEnableFriendBadge() ? "既に友情バッジの効果中です。" : "";
    case ItemInfoFushigi::ID_HAPPY_FLOWER:
      return user.isEnableHappyFlower() ? "既にハッピーフラワーの効果中です。" : "";
    case ItemInfoFushigi::ID_GENKI_WATER:
      // At zero fatigue the water would have nothing to take away.
      return user.fatigue == 0 ? "つかれがたまっていません。" : "";
    default:
      return info.name + "は、ここでは使うことができません。";
  }
}

}  // namespace

SelectFushigiScene::SelectFushigiScene() : SelectCareItemScene(classOf<ItemInfoFushigi>()) {}

void SelectFushigiScene::initialize() {
  view_ = initializeGrid(make<SelectFushigiSceneView>());
  showWhenEmpty(view_->text_fushigi_blank);
  view_->meterTired.show(&UserData::fatigue);
  view_->btnGoVipShop->sigTouch.add(this, &SelectFushigiScene::onGoVipShop);
  initializePicker(*view_, *view_->tabFushigi);
}

void SelectFushigiScene::refreshInfoView(const Ref<ItemInfo>& info, const Value& data) {
  SelectCareItemScene::refreshInfoView(info, data);
  // Also runs with no info, and then hides the notice.
  view_->tfAlert->setVisible(info && info->id == ItemInfoFushigi::ID_FRIEND_BADGE &&
                             UserData::viewer()->enableAtelier());
}

void SelectFushigiScene::onSelect() {
  // Something is selected here, because the button that leads to this is hidden while the info is
  // null.
  QString refusal = fushigiRefusal(*selectedInfo(), *UserData::viewer());
  if (refusal.isEmpty()) return SelectCareItemScene::onSelect();
  TamveloDialog::showAlert("使用できません", refusal);
}

void SelectFushigiScene::onGoVipShop() {
  TransitSceneUtil::transitVipshopScene();
  // Listens for one return only, so repeated trips don't pile up handlers.
  sigSceneActive.addOnce(this, &SelectFushigiScene::onBackFromVipShop);
}

void SelectFushigiScene::onBackFromVipShop() {
  XSoundManager::playBgm(RoomBgmLocator::bgm());
  // The goods may have changed in the shop; the page is kept, and the panel is then written again
  // with the current count.
  changeItems(toDatas(getHaveItems(classOf<ItemInfoFushigi>())), curPage());
  refreshInfoView(selectedInfo(), selectedData());
}
