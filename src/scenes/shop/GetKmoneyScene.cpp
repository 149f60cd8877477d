/*
 * Connects each way to K-money with its button: three push another scene, and the video runs as a
 * task within this one. What can't change while the scene lives is settled in initialize, while
 * the mark for the comic's bonus is renewed each time the scene becomes active. During a video
 * setWatching locks the stage, and it unlocks it when the task is done.
 */
#include "scenes/shop/GetKmoneyScene.h"

#include "helper/ad/AdVideoKmoneyTask.h"
#include "model/Master.h"
#include "model/campaign/Campaign.h"
#include "model/player/UserData.h"
#include "platform/art/View.h"
#include "scenes/common/AboutTapjoyScene.h"
#include "scenes/etc/share/InviteScene.h"
#include "scenes/fourkoma/FourkomaScene.h"
#include "task/FutureTaskExecutor.h"
#include "ui/component/CachedTextField.h"
#include "ui/dialog/TamveloDialog.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmButton.h"
#include "zel/ui/touch/TouchGuard.h"
#include "zel/util/OsUtil.h"

class GetKmoneySceneView : public ViewOf<GetKmoneySceneView> {
 public:
  static constexpr auto File = "shop/get_kmoney.svg";

  Part<TmButton> closeBtn{this, "closeBtn"}, btn4koma{this, "btn4koma"},
      btnAdVideo{this, "btnAdVideo"}, btnOfferWall{this, "btnOfferWall"},
      btnInvite{this, "btnInvite"};
  Part<Node> textGot4koma{this, "text_got_4koma"}, explainInvite{this, "explainInvite"};
  Part<CachedTextField> ctfAppealAdVideo{this, "ctfAppealAdVideo"}, ctfAppeal{this, "ctfAppeal"};
};

GetKmoneyScene::GetKmoneyScene() = default;

GetKmoneyScene::~GetKmoneyScene() = default;

std::optional<QString> GetKmoneyScene::offerwallFactor() {
  auto campaigns = Master::getCurrentSkyflagCampaigns();
  // The first campaign alone decides. A ratio of 150 gives "1.5" and 200 gives "2", while 100 or
  // less gives nothing, as there is no increase to announce.
  if (campaigns.empty() || campaigns.front()->ratio <= 100) return {};
  return QString::number(campaigns.front()->ratio / 100.);
}

void GetKmoneyScene::initialize() {
  view_ = addChild(make<GetKmoneySceneView>());
  view_->closeBtn->sigTouch.add(this, [] { Director::popScene(); });
  view_->btn4koma->sigTouch.add(this, [] { Director::pushScene(classOf<FourkomaScene>()); });
  view_->btnAdVideo->sigTouch.add(this, &GetKmoneyScene::watchVideo);
  // Reads the count once, as the scene is built; watchVideo looks at it again.
  view_->btnAdVideo->setEnabled(UserData::viewer()->availableRewardVideo > 0);
  view_->btnOfferWall->sigTouch.add(this, [] { Director::pushScene(classOf<AboutTapjoyScene>()); });
  view_->btnInvite->sigTouch.add(this, [] { Director::pushScene(classOf<InviteScene>()); });
  view_->btnInvite->setVisible(!OsUtil::isIos());
  view_->explainInvite->setVisible(!OsUtil::isIos());
  showAppeals();
  // The bonus may be received in the comic's scene, so the mark is set again on the way back.
  sigSceneActive.add(this, [this] {
    view_->textGot4koma->setVisible(UserData::viewer()->isReceivedFourkomaBonus());
  });
}

void GetKmoneyScene::showAppeals() {
  std::optional<QString> factor = offerwallFactor();
  view_->ctfAppeal->setVisible(factor.has_value());
  // The value is set only with a factor, since dereferencing an empty optional is undefined.
  if (factor) view_->ctfAppeal->setValue("【期間限定】Kマネーを" + *factor + "倍に増量中！");

  int amount = Master::getCurrentVideoRewardKmoneyAmount();
  // An amount of 1 hides the appeal, 2 or more shows it.
  view_->ctfAppealAdVideo->setVisible(amount >= 2);
  view_->ctfAppealAdVideo->setValue(QString("ただいま増量中！今なら %1K もらえる！").arg(amount));
}

void GetKmoneyScene::watchVideo() {
  // setWatching(false) enables the button whatever the count is, so a touch can arrive with no
  // video left. The player then gets the reason instead of a task.
  if (UserData::viewer()->availableRewardVideo <= 0) {
    TamveloDialog::showAlert(
        "今は視聴できません",
        "今は動画広告を見ることができません。\n"
        "動画広告は約4時間に1回見ることができます。しばらく時間をあけてから視聴してください。");
    return;
  }
  // Comes before the task starts, so that a second touch can't start another.
  setWatching(true);
  FutureTaskExecutor::executeTask(make<AdVideoKmoneyTask>(this)).then(this, [this] {
    setWatching(false);
  });
}

void GetKmoneyScene::setWatching(bool watching) {
  // Both arms of the conditional must be void, hence the cast on the first one.
  watching ? void(TouchGuard::of(this).enableStageTouchSignal(false))
           : TouchGuard::of(this).release();
  for (TmButton* button : {view_->closeBtn.get(), view_->btn4koma.get(), view_->btnInvite.get(),
                           view_->btnAdVideo.get()}) {
    button->setEnabled(!watching);
  }
}
