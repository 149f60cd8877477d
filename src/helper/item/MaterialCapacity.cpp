/*
 * Leads the player through buying more room for materials, or through tidying them. An offer first
 * checks the cap, then asks, then compares the balance with the price, and from there either calls
 * the atelier service or opens the window for missing K-money. `onExpanded` runs after a
 * successful purchase and at no other time.
 */
#include "helper/item/MaterialCapacity.h"

#include "model/Master.h"
#include "model/player/UserData.h"
#include "scenes/select/SelectMaterialScene.h"
#include "service/Services.h"
#include "service/activity/AtelierService.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/toast/Toast.h"
#include "ui/window/OutOfKMoneyWindow.h"
#include "util/TransitSceneUtil.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"
#include "zel/core/Scene.h"
#include "zel/sound/XSound.h"

namespace {

// The first question spells out this 10 in its text, so both must change together.
constexpr int FirstExpansionPrice = 10;

void buyMaterialRoom(Object* owner, std::function<void()> onExpanded) {
  HandleFutureUtil::syncNoTimeout($atelier().expandMaxMaterialNum())
      .then(
          owner,
          [onExpanded = std::move(onExpanded)] {
            Toast::show(QString("所持枠が%1個になりました").arg(UserData::viewer()->maxMaterialNum),
                        2);
            onExpanded();
          },
          [](const Error& error) { TransitSceneUtil::transitErrorScene(error, /*isTold=*/true); });
}

}  // namespace

void MaterialCapacity::offer(Object* owner, Scene& scene, const Ref<XSound>& music,
                             std::function<void()> onExpanded) {
  const UserData& player = *UserData::viewer();
  // At the cap the player gets an alert instead of a question, and nothing can be bought.
  if (int cap = Master::versions()->maxMaterialNum; player.maxMaterialNum >= cap) {
    TamveloDialog::showAlert(
        "", QString("素材の所持枠は%1個が上限です。これ以上、増やすことはできません。").arg(cap));
    return;
  }
  int cost = Master::versions()->expandMaxMaterialNumCost();
  bool isFirst = !player.isExpandMaxMaterialNum();
  QString question = isFirst ? "%1Kマネーで所持枠を5個増やすことができます。\n"
                               "初回のみ10Kマネーで増やすことができますが、増やしますか？\n"
                               "（所持Kマネー:%2K）"
                             : "%1Kマネーで所持枠を5個増やしますか？\n（所持Kマネー:%2K）";
  // For a first purchase the question shows the regular cost as %1, while `price` is 10. The scene
  // is captured by reference and must outlive the owner.
  TamveloDialog::showQuestionDialog("所持枠の拡張", question.arg(cost).arg(player.kmoney))
      .then(owner, [=, &scene, price = isFirst ? FirstExpansionPrice : cost](bool yes) {
        if (!yes) return;
        // The balance is read anew, as it may have changed while the dialog was open.
        if (UserData::viewer()->kmoney >= price) return buyMaterialRoom(owner, onExpanded);
        OutOfKMoneyWindow::show(Ref(&scene), price, music);
      });
}

void MaterialCapacity::askToTidy(Object* owner) {
  TamveloDialog::showQuestionDialog("確認",
                                    "素材アイテムをこれ以上持てません。アイテムを整理しますか？",
                                    "整理する", "キャンセル")
      .then(owner, [](bool yes) {
        if (yes) Director::pushScene(classOf<SelectMaterialScene>());
      });
}
