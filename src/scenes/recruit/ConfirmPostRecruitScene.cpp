#include "scenes/recruit/ConfirmPostRecruitScene.h"

#include "scenes/recruit/RecruitMessageText.h"
#include "scenes/recruit/RecruitWishesView.h"
#include "service/RecruitService.h"
#include "service/Services.h"
#include "ui/parts/Toast.h"
#include "util/HandleFutureUtil.h"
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
  showRecruitMessage(*view->tfMessage, RecruitHelper::message, 226);
  view->btnNext->sigTouch.add(this, &ConfirmPostRecruitScene::post);
  view->btnReturn->sigTouch.addOnce(this, [] { Director::popScene(); });
}

void ConfirmPostRecruitScene::post() {
  HandleFutureUtil::syncNormal($recruit().recruit(RecruitHelper::level, RecruitHelper::period,
                                                  RecruitHelper::strokeFrequency,
                                                  RecruitHelper::message, RecruitHelper::num))
      .then(this, [](const Ref<Recruit>& posted) {
        RecruitHelper::initialized = false;
        *RecruitHelper::postedRecruit = posted;
        Director::popScene(3);
        Toast::show("募集を投稿しました", 2);
      });
}
