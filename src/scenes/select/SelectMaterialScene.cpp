/*
 * Runs the bag screen in two modes: in Select the player looks at one piece and acts on it, in
 * Discard his taps tick pieces to throw away together. The ticks are kept in the data behind the
 * cells, so they outlast a change of page. Single and joint discarding both go either to the
 * museum or through discardItems, and both end in showWhatIsLeft, which rebuilds the list and
 * returns to Select. The same rebuild follows when the player's record turns out to differ from
 * the list.
 */
#include "scenes/select/SelectMaterialScene.h"

#include "async/Futures.h"
#include "helper/item/ItemInfoUtil.h"
#include "helper/item/MaterialCapacity.h"
#include "helper/item/RecipeUtil.h"
#include "helper/museum/MuseumHelper.h"
#include "helper/player/DecoTutorialStatus.h"
#include "helper/wish/WishHelper.h"
#include "model/Master.h"
#include "model/itemInfo/ItemInfoMaterial.h"
#include "model/player/ClientFlagId.h"
#include "model/player/ClientStatus.h"
#include "scenes/room/RoomBgmLocator.h"
#include "scenes/select/SelectMaterialSceneView.h"
#include "service/Services.h"
#include "service/UserDataService.h"
#include "service/activity/AtelierService.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/guide/KurageExplain.h"
#include "ui/guide/TutorialFingerLeft.h"
#include "ui/material/HowToGetMaterialWindow.h"
#include "ui/toast/Toast.h"
#include "ui/window/ConfirmMaterialWindow.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"
#include "zel/ui/touch/TouchGuard.h"

namespace {

// Each of these tells the player why, when it is true.

bool refusesDuringTutorial() {
  if (!DecoTutorialStatus::nowTutorialing()) return false;
  TamveloDialog::showAlert(
      "",
      "今はこの機能を利用できません。\n"
      "おでかけ・ユニバース工房・デコアイテムのチュートリアルを完了させましょう。");
  return true;
}

bool refusesToDiscard(const Ref<ItemInfo>& info) {
  // The info must be a material and not null, as the result of the cast is used without a test.
  if (!info.as<ItemInfoMaterial>()->noGive) return false;
  AlertOptions options;
  options.alertText = "※" + info->name + "は持っていても所持数は増えません。";
  TamveloDialog::showAlert("", info->name + "は、貴重なそざいなので捨てることができません。",
                           options);
  return true;
}

}  // namespace

SelectMaterialScene::SelectMaterialScene()
    : SelectItemBaseScene(toDatas(ItemInfoUtil::getMaterialCheckableItems())) {}

SelectMaterialScene::~SelectMaterialScene() = default;

void SelectMaterialScene::initialize() {
  view_ = initializeGrid(make<SelectMaterialSceneView>());
  wishes_ = keep(make<WishHelper>(this, view_->btnAddWishlist, view_->btnRemoveWishlist,
                                  view_->btnEditWishlist));
  view_->closeBtn->sigTouch.add(this, [] { Director::popScene(); });
  view_->btnWakuAdd->sigTouch.add(this, &SelectMaterialScene::onWakuAdd);
  view_->btnSuteru->sigTouch.add(this, &SelectMaterialScene::onSingleDiscard);
  view_->btnMatometeSuteru->sigTouch.add(this, &SelectMaterialScene::onDiscardMode);
  view_->btnSuteruAll->sigTouch.add(this, &SelectMaterialScene::onDiscardAll);
  view_->btnCancel->sigTouch.add(this, [this] { changeMode(MaterialMode::Select); });
  view_->btnHowToGet->sigTouch.add(this,
                                   [this] { HowToGetMaterialWindow::show(this, selectedInfo()); });
  view_->btnMakableItem->sigTouch.add(
      this, [this] { RecipeUtil::transitMakeItemSceneByMaterial(selectedInfo()); });
  sigTouchItemIconButton.add(this, &SelectMaterialScene::onTouchItemIcon);
  // followRecord comes first, because it may clear the selection that the next line reads.
  sigSceneActive.add(this, [this] {
    followRecord();
    refreshInfoView(selectedInfo(), selectedData());
    explainFullBag();
  });
  $userData().sigCatchUp.add(this, &SelectMaterialScene::followRecord);
  // The view hides its buttons on set-up; this brings out those of Select mode.
  changeMode(MaterialMode::Select);
}

/// He may have made something of them on a screen above, or on another device.
void SelectMaterialScene::followRecord() {
  // The numbers are written even when the list stays as it is, since the size of the bag can
  // change without any piece coming or going.
  view_->showCapacity();
  auto idOf = [](const Value& piece) { return piece.toObject<Item>()->itemInfoId; };
  ValueList held = toDatas(ItemInfoUtil::getMaterialCheckableItems());
  // The ids are compared in order, one per piece: 5, 5, 9 against 5, 9 is a change. When they are
  // equal nothing is rebuilt, so that the page, the selection, the mode and the ticks survive a
  // mere return to the screen.
  if (!std::ranges::equal(datas(), held, {}, idOf, idOf)) showWhatIsLeft();
}

void SelectMaterialScene::changeMode(MaterialMode mode) {
  currentMode_ = mode;
  bool discards = mode == MaterialMode::Discard;
  view_->btnMatometeSuteru->setVisible(!discards);
  view_->btnWakuAdd->setVisible(!discards);
  view_->btnCancel->setVisible(discards);
  view_->btnSuteruAll->setVisible(discards);
  view_->tfSelectedNum->setVisible(discards);
  // Emptied in both modes, so that the count of the last round doesn't show when a new one begins.
  view_->tfSelectedNum->setText({});
  if (discards) {
    Toast::allClear();  // they would lie on the cancel button
    TouchGuard::of(this).disableGlobalTab(true);
    // No ticks need clearing on the way in: Select mode, which comes before, has cleared them
    // below.
    return;
  }
  TouchGuard::of(this).release();
  // The cells and the data are cleared apart, since a cell shows its tick from its own icon and
  // reads the data only when it is refreshed.
  for (const Ref<ItemIconButton>& cell : buttons()) cell->icon()->setChecked(false);
  for (const Value& piece : datas()) piece.toObject<CheckableItem>()->checked = false;
}

void SelectMaterialScene::onRefreshItemIconButton(ItemIconButton& cell, const Ref<ItemInfo>& info,
                                                  const Value& data) {
  // A cell without an item has no info, and then its data must not be read; the order of the test
  // sees to that.
  cell.icon()->setChecked(info && data.toObject<CheckableItem>()->checked);
}

void SelectMaterialScene::refreshInfoView(const Ref<ItemInfo>& info, const Value&) {
  view_->showItem(info);
  bool selects = currentMode_ == MaterialMode::Select;
  view_->btnSuteru->setVisible(info && selects);
  view_->btnHowToGet->setVisible(info && selects);
  view_->btnMakableItem->setVisible(info && selects);
  // In Discard mode the wish buttons are left as they are, so whoever wants them updated must call
  // this while the mode is Select.
  if (selects) wishes_->refreshVisibleButton(info);
}

// More room.

void SelectMaterialScene::explainFullBag() {
  const UserData& player = *UserData::viewer();
  // Shown to a player whose bag is full, who has not yet enlarged it, and who has not been told
  // before.
  if (!player.isMaterialNumFull() || player.isExpandMaxMaterialNum() ||
      ClientStatus::instance().getFlag(ClientFlagId::DONE_EXPLAIN_EXPAND_MATERIAL)) {
    return;
  }
  Ref<Node> finger = addChild(make<TutorialFingerLeft>());
  finger->setPosition(view_->btnWakuAdd->x() + 166, 38);
  // The usual cost comes from the master data, but the first-time price of 10K stands in the text
  // itself and has to be changed there.
  QString cost = QString::number(Master::versions()->expandMaxMaterialNumCost());
  KurageExplain::simpleShow(
      this,
      {"おや、素材をいれる袋が\nいっぱいになってしまった\nようだね。\n\n" + cost +
           "Kで袋を大きくして、\n持てる数を5個増やせるよ。",
       "ちなみに一度、袋を大きく\nすれば、その効果は永遠に\n持続されるよ。\nフフフ…",
       "通常価格" + cost +
           "Kのところを、\n初回のみ10Kにサービスしておくから……\n\nぜひ検討してみてよ。\nフフフ…"},
      0.1)
      .then(this, [finger] {
        // Set when the explanation is over and not when it opens, so one that was cut short is
        // shown again.
        ClientStatus::instance().setFlag(ClientFlagId::DONE_EXPLAIN_EXPAND_MATERIAL);
        ClientStatus::instance().save();
        finger->removeFromParent();
      });
}

void SelectMaterialScene::onWakuAdd() {
  MaterialCapacity::offer(this, *this, RoomBgmLocator::bgm(), [this] { view_->showCapacity(); });
}

// Throwing away.

void SelectMaterialScene::onSingleDiscard() {
  Ref<ItemInfo> info = selectedInfo();
  // The test for null stands before refusesToDiscard, which would read the name and the flag of
  // the info.
  if (refusesDuringTutorial() || !info || refusesToDiscard(info)) return;
  // With the museum open, MuseumHelper does the asking, and neither the plain question nor the
  // window for rare pieces below is used.
  if (MuseumHelper::isUnlockMuseum()) {
    MuseumHelper::confirmAndDonateSingleMaterials(info->id, this)
        .then(this, &SelectMaterialScene::onDonated);
    return;
  }
  Future<bool> asked =
      ItemInfoUtil::checkRareMaterial(info->id)
          ? ConfirmDiscardingRareMaterialWindow::confirm(this, {info->id})
          : TamveloDialog::showQuestionDialog("確認", info->name + "を捨ててもいいですか？");
  asked.then(this, [this, info](bool yes) {
    // The info is held by the handler, so the answer concerns the piece that was asked about,
    // whatever is selected by then.
    if (yes) discardItems({info->id}, info->name + "を捨てました");
  });
}

void SelectMaterialScene::onDiscardMode() {
  if (refusesDuringTutorial()) return;
  // Has to come before the change of mode: refreshInfoView touches the wish buttons in Select mode
  // alone, and afterwards they would still belong to the last piece chosen.
  refreshInfoView(nullptr, {});
  changeMode(MaterialMode::Discard);
}

void SelectMaterialScene::onTouchItemIcon(ItemIconButton* cell) {
  // A piece that may not be discarded is refused here, before it gets a tick, and so onDiscardAll
  // has no need to test for it again.
  if (currentMode_ != MaterialMode::Discard || refusesToDiscard(cell->itemInfo())) return;
  auto piece = cell->itemData.toObject<CheckableItem>();
  piece->checked = !piece->checked;
  cell->icon()->setChecked(piece->checked);
  view_->tfSelectedNum->setText(QString::number(checkedIds().size()) + "個のアイテムを選択中");
}

std::vector<int> SelectMaterialScene::checkedIds() const {
  std::vector<int> ids;
  for (const Value& data : datas()) {
    // An id comes once per ticked piece, so two ticked pieces of material 7 and one of 9 give 7,
    // 7, 9 in the order of the list.
    if (auto piece = data.toObject<CheckableItem>(); piece->checked)
      ids.push_back(piece->itemInfoId);
  }
  return ids;
}

void SelectMaterialScene::onDiscardAll() {
  std::vector<int> ids = checkedIds();
  if (ids.empty()) {
    TamveloDialog::showAlert("エラー", "アイテムが選択されていません");
    return;
  }
  if (MuseumHelper::isUnlockMuseum()) {
    MuseumHelper::confirmAndDonateAllMaterials(ids, this).then(this,
                                                               &SelectMaterialScene::onDonated);
    return;
  }
  ConfirmDiscardMaterialWindow::confirm(this, ids)
      .chain(this,
             [this, rare = ItemInfoUtil::extractRareMaterialItemIds(ids)](bool yes) {
               // A second question follows when the first was answered yes and rare pieces are
               // among the ids. Otherwise the first answer is passed on: for 3 and 7 with only 7
               // rare, a no ends it, and a yes leads to the window for 7.
               return yes && !rare.empty()
                          ? ConfirmDiscardingRareMaterialWindow::confirm(this, rare)
                          : Futures::success(yes);
             })
      .then(this, [this, ids](bool yes) {
        if (yes) discardItems(ids, "選択したアイテムを捨てました");
      });
}

void SelectMaterialScene::discardItems(const std::vector<int>& ids, const QString& resultText) {
  // The list stays untouched until the answer arrives, and the result text is shown only then.
  HandleFutureUtil::syncNormal($atelier().discardMaterials(ids))
      .then(this, [this, resultText](const Ref<ChangeValues>& changes) {
        showWhatIsLeft();
        Toast::show(resultText, 2);
        if (int miles = changes->mile.add) {  // none when he can hold no more
          Toast::show(QString::number(miles) + "マイル、手に入れました", 2);
        }
      });
}

void SelectMaterialScene::onDonated(bool donated) {
  // Nothing has left the bag, so the mode and the ticks stay for another try.
  if (!donated) return;
  showWhatIsLeft();
  Toast::show("捨てたそざいは、そざい博物館に寄贈されました", 4);
}

void SelectMaterialScene::showWhatIsLeft() {
  // The old selection is dropped before the list changes, as its piece may be among those that are
  // gone.
  selectedInfo_ = nullptr;
  selectedData_ = {};
  changeItems(toDatas(ItemInfoUtil::getMaterialCheckableItems()), curPage());
  // Before refreshInfoView, which reads the mode to decide whether the wish buttons are updated.
  changeMode(MaterialMode::Select);
  refreshInfoView(nullptr, {});
  view_->showCapacity();
}
