/*
 * Shows the item to be given, a message form and two send buttons, and returns the result by
 * popping scenes. Both buttons only submit the form; the scene ends when the form reports a
 * finished draft through sigReady. The close button bypasses the form altogether.
 */
#include "scenes/message/PresentMessageScene.h"

#include "helper/player/OwnerDataLocator.h"
#include "model/Master.h"
#include "model/itemInfo/ItemInfo.h"
#include "model/player/ClientStatus.h"
#include "model/social/StampInfo.h"
#include "platform/art/View.h"
#include "scenes/message/MessageForm.h"
#include "ui/guide/TutorialFingerLeft.h"
#include "ui/item/ItemIcon.h"
#include "zel/core/Director.h"
#include "zel/display/Layouter.h"
#include "zel/ui/component/TmButton.h"
#include "zel/ui/touch/TouchGuard.h"

namespace {

struct PresentMessageSceneView : ViewOf<PresentMessageSceneView> {
  static constexpr auto File = "message/present.svg";
  Part<TmButton> closeBtn{this, "closeBtn"}, btnSend{this, "btnSend"},
      btnSendWithStamp{this, "btnSendWithStamp"};
  Part<Container> textContainer{this, "textContainer"}, iconPlace{this, "iconPlace"};
  Part<Text> tfItem{this, "tfItem"}, tfNum{this, "tfNum"};
};

// False while there is no owner data, so the finger shows only for a known owner who meets the
// condition and hasn't completed the tutorial.
bool isPresentOfTutorial() {
  const Ref<UserData>& owner = OwnerDataLocator::get();
  return owner && owner->isTekipomul() &&
         !ClientStatus::instance().getFlag(ClientFlagId::COMPLETE_TEKI_TUTORIAL);
}

}  // namespace

void PresentMessageScene::initialize() {
  TouchGuard::enableMouseEventWhileActive(this);
  auto item = data["item"].toObject<ItemInfo>();
  int owned = UserData::viewer()->getHaveItemNum(item->id);
  auto view = addChild(make<PresentMessageSceneView>());
  view->tfItem->setText("プレゼントするアイテム：" + item->name);
  // Only a preview of the count after giving one: with 5 owned it reads 5個 → 4個. Nothing is
  // deducted here.
  view->tfNum->setText(QString("あなたの所持数　%1個 → %2個").arg(owned).arg(owned - 1));
  view->iconPlace->addChild(make<ItemIcon>(item));
  if (isPresentOfTutorial()) $(make<TutorialFingerLeft>()).pos(300, 448).addTo(this);

  auto form = keep(make<MessageForm>(
      *this, view->textContainer.ref(),
      MessageForm::Options{.text = "プレゼントを送ります。よかったら使って下さい！",
                           .box = {896, 120},
                           .screenWidth = 960,
                           .stampQuestion = "このスタンプをプレゼントと一緒に送りますか？"}));
  // Listens once, so that a second draft can't pop further scenes.
  form->sigReady.addOnce(this, [this, item](const MessageForm::Draft& draft) {
    QString text = MessageForm::unlessRestricted(draft.text);
    // A null text or a missing stamp is passed on as an explicit null, which keeps the four values
    // in their places for the receiver.
    Director::popScene(popSceneNum_, item, text.isNull() ? Value(nullptr) : Value(text),
                       draft.stamp ? Value(draft.stamp) : Value(nullptr), draft.agreedNow);
  });
  view->btnSend->sigTouch.add(this, [form] { form->submit(/*withStamp=*/false); });
  view->btnSendWithStamp->sigTouch.add(this, [form] { form->submit(/*withStamp=*/true); });
  // Pops one scene whatever popSceneNum_ says, and passes four nulls so that the receiver gets as
  // many values as after sending.
  view->closeBtn->sigTouch.addOnce(
      this, [] { Director::popScene(1, nullptr, nullptr, nullptr, nullptr); });
}
