/*
 * Takes a typed code to the service and tells the player what came of it. The send button hands
 * the field's text, read at the moment of the touch, to send(). That checks it, waits for the
 * service and passes the resulting changes to giftsOf(). Since giftsOf() is static and needs
 * nothing of the scene, other code can word a set of changes with it too.
 */
#include "scenes/etc/GiftCodeScene.h"

#include "model/Master.h"
#include "model/player/ChangeValues.h"
#include "platform/art/View.h"
#include "scenes/common/StageTextField.h"
#include "service/GiftCodeService.h"
#include "task/ShowAlertMultiDialogTask.h"
#include "util/DisplayStringUtil.h"
#include "util/InputTextValidator.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmButton.h"

namespace {

struct GiftCodeSceneView : ViewOf<GiftCodeSceneView> {
  static constexpr auto File = "etc/gift_code.svg";
  Part<TmButton> btnSend{this, "btnSend"}, btnHint{this, "btnHint"}, closeBtn{this, "closeBtn"};
};

void explainGiftCodes() {
  make<ShowAlertMultiDialogTask>(
      QStringList{
          "プレゼントコードは、外部サービスの登録などによってもらえる特典を入手するためのコードです。",
          "コードは、ゲームのお知らせの中でお伝えしています。「そのほか」メニュー内の「お知らせ」のページをご覧ください。"})
      ->start();
}

}  // namespace

void GiftCodeScene::initialize() {
  auto view = addChild(make<GiftCodeSceneView>());
  StageTextField::Look look{
      .fontSize = 28, .blankMessage = "コードを入力してください", .width = 790, .height = 50};
  auto stfCode = make<StageTextField>("", LIMIT, look);
  stfCode->setName("stfCode");
  stfCode->setPosition(32, 170);
  stfCode->keyborardType = TextInput::Keyboard::Email;
  addChild(stfCode);

  view->btnSend->sigTouch.add(this, [=, this] { send(stfCode->text()); });
  view->btnHint->sigTouch.add(this, [] { explainGiftCodes(); });
  view->closeBtn->sigTouch.addOnce(this, [] { Director::popScene(); });
}

void GiftCodeScene::send(const QString& code) {
  // A text that fails the check ends here, before anything is sent.
  if (!InputTextValidator::check(code, LIMIT, "コード")) return;
  HandleFutureUtil::syncNormal($giftCode().activate(code), 30)
      .then(this, [](const Ref<ChangeValues>& changes) {
        // Without changes there is nothing to tell, and the null must not be dereferenced.
        if (changes) make<ShowAlertMultiDialogTask>(giftsOf(*changes))->start();
      });
}

QStringList GiftCodeScene::giftsOf(const ChangeValues& changes) {
  QStringList gifts;
  // An unchanged value adds no sentence. A change of 50 in tolmi puts 50 in place of %1, giving
  // "50Tをゲットしました。".
  auto tell = [&](const ChangeValue& change, const QString& text) {
    if (change.isChanged()) gifts << text.arg(change.add);
  };
  tell(changes.tolmi, "%1Tをゲットしました。");
  tell(changes.kmoney, "%1Kマネーをゲットしました。");
  tell(changes.medal, "おおきなメダルを%1枚、ゲットしました。");
  tell(changes.friendPoint, "%1友情ポイントをゲットしました。");
  for (const auto& [id, change] : changes.items) {
    Ref<ItemInfo> item = Master::getItemInfoById(id);
    // An id that the master data doesn't know has no name to show, so it is passed over.
    if (!item) continue;
    // The number is told from two upward: 3 gives "を3個、ゲットしました。" after the name, 1 just
    // "をゲットしました。".
    QString count = change.add >= 2 ? QString::number(change.add) + "個、" : QString();
    gifts << item->name + "を" + count + "ゲットしました。";
  }
  if (changes.hideAdExpire.isValid()) {
    gifts << "広告非表示期間が" + DisplayStringUtil::date_MD(changes.hideAdExpire) +
                 "までになりました。";
  }
  return gifts;
}
