/*
 * Shows the draft's wishes and message once more and sends them to the recruit service. The page
 * keeps no copy: everything is read from the shared RecruitHelper::draft, which is reset only
 * after the service has accepted the notice.
 */
#include "scenes/recruit/ConfirmPostRecruitScene.h"

#include "scenes/recruit/RecruitWishesView.h"
#include "service/RecruitService.h"
#include "service/Services.h"
#include "ui/toast/Toast.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"

namespace {

struct ConfirmPostRecruitSceneView : RecruitWishesView<ConfirmPostRecruitSceneView> {
  static constexpr auto File = "recruit/confirm.svg";
  Part<Text> tfMessage{this, "tfMessage"};
};

}  // namespace

void ConfirmPostRecruitScene::initialize() {
  auto view = addChild(make<ConfirmPostRecruitSceneView>());
  view->showWishes();
  view->tfMessage->setMultiline(true);
  view->tfMessage->set(&TextStyle::height, 226);
  view->tfMessage->setText(RecruitHelper::draft->message);
  // Connected with add, not addOnce, so that the player can try again after a failed post.
  view->btnNext->sigTouch.add(this, &ConfirmPostRecruitScene::post);
  view->btnReturn->sigTouch.addOnce(this, [] { Director::popScene(); });
}

void ConfirmPostRecruitScene::post() {
  const RecruitDraft& draft = *RecruitHelper::draft;
  HandleFutureUtil::syncNormal($recruit().recruit(draft.level, draft.period, draft.strokeFrequency,
                                                  draft.message, draft.num))
      .then(this, [] {
        *RecruitHelper::draft = {};
        // Three scenes go at once: this one, the message page and the page of wishes.
        Director::popScene(3);
        Toast::show("募集を投稿しました", 2);
      });
}
