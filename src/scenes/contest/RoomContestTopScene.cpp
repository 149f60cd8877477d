/*
 * Runs the page from which the contest's other screens are reached. Most buttons pass through one
 * guard, which refreshes the page and checks that a contest is still on before it acts, since the
 * page can stay open past the end. refresh() also runs whenever the scene becomes active, so a
 * present won in the appraisal shows on return. The ranking and the appraisal are further held
 * back on the first two days.
 */
#include "scenes/contest/RoomContestTopScene.h"

#include "model/player/UserData.h"
#include "platform/art/View.h"
#include "platform/net/Servers.h"
#include "platform/text/Text.h"
#include "scenes/cert/SpecificCertScene.h"
#include "scenes/contest/PagedPhotoListScenes.h"
#include "scenes/contest/RoomContestHelper.h"
#include "scenes/contest/ShowContestBonusExplainTask.h"
#include "scenes/contest/SinglePhotoListScenes.h"
#include "scenes/etc/HelpScene.h"
#include "task/ShowDisplayObjectTask.h"
#include "task/ShowDisplayObjectWithTouchTask.h"
#include "ui/dialog/TamveloDialog.h"
#include "util/TransitSceneUtil.h"
#include "util/UiLoader.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmButton.h"

// Outside the unnamed namespace, unlike the two drawings below, because the header declares it for
// view_.
class RoomContestTopSceneView : public ViewOf<RoomContestTopSceneView> {
 public:
  static constexpr auto File = "contest/top.svg";

  Part<Container> background{this, "background"};
  Part<Text> tfName{this, "tfName"}, tfTheme{this, "tfTheme"}, tfPeriod{this, "tfPeriod"};
  Part<TmButton> btnClose{this, "btnClose"}, btnRandom{this, "btnRandom"},
      btnRanking{this, "btnRanking"}, btnSelf{this, "btnSelf"}, btnHistory{this, "btnHistory"},
      btnBonus{this, "btnBonus"}, btnPost{this, "btnPost"}, btnHelp{this, "btnHelp"};
  Part<Node> text_got_bonus{this, "text_got_bonus"};
};

namespace {

struct ExplainImageHowToUpload : ViewOf<ExplainImageHowToUpload> {
  static constexpr auto File = "contest/how_to_upload.svg";
};

struct ExplainImageRoomContest : ViewOf<ExplainImageRoomContest> {
  static constexpr auto File = "contest/explain.svg";
  Part<TmButton> btnDetail{this, "btnDetail"};
};

}  // namespace

RoomContestTopScene::RoomContestTopScene(Ref<Loader> background)
    : background_(std::move(background)) {}

// Defined here, where the view's class is complete, since view_ is released with the scene.
RoomContestTopScene::~RoomContestTopScene() = default;

void RoomContestTopScene::initialize() {
  view_ = addChild(make<RoomContestTopSceneView>());
  auto contest = Master::getCurrentRoomContest();
  showBackground(background_);
  // The page is usable while its background is still loading; showBackground() adds it when it
  // comes.
  if (contest && !background_) {
    UiLoader::loadContestTopBg(*contest).then(this, &RoomContestTopScene::showBackground);
  }
  sigSceneActive.add(this, &RoomContestTopScene::refresh);

  auto whileItRuns = [this](TmButton& button, auto action) {
    // The action is copied into the handler, as the helper and its arguments are gone once
    // initialize() returns. Refreshing comes first, so that if the next contest has begun, the
    // page names it before the action opens anything.
    button.sigTouch.add(this, [this, action] {
      refresh();
      if (isAvailable()) action();
    });
  };
  whileItRuns(*view_->btnRandom, [this] { appraise(); });
  whileItRuns(*view_->btnRanking, [this] { showRanking(); });
  whileItRuns(*view_->btnSelf, [] { Director::pushScene(make<ContestSelfPhotoListScene>()); });
  whileItRuns(*view_->btnHistory, [] { Director::pushScene(make<LikeHistoryListScene>()); });
  whileItRuns(*view_->btnBonus, [this] { showCerts(); });
  // This only explains how to post; no photo is chosen here.
  whileItRuns(*view_->btnPost, [this] {
    make<ShowDisplayObjectTask>(make<ExplainImageHowToUpload>(), Ref(this), true)->start();
  });
  // Help and close have no guard, so they still work after the contest has ended.
  view_->btnHelp->sigTouch.add(this, &RoomContestTopScene::showHelp);
  view_->btnClose->sigTouch.add(this, [] { TransitSceneUtil::transitHome(); });
}

void RoomContestTopScene::showBackground(const Ref<Loader>& background) {
  if (background) view_->background->addChild(background);
}

void RoomContestTopScene::refresh() {
  // With no contest running the last texts stay, but the state of the present is still updated.
  if (auto contest = Master::getCurrentRoomContest()) {
    view_->tfName->setText(contest->name);
    view_->tfTheme->setText("テーマ: " + contest->theme);
    view_->tfPeriod->setText(RoomContestHelper::createDuringText(*contest));
  }
  bool hasBonus = UserData::viewer()->isReceivedPhotoBonus();
  view_->text_got_bonus->setVisible(hasBonus);
  // The appraisal is closed once its present has been received.
  view_->btnRandom->setEnabled(!hasBonus);
}

bool RoomContestTopScene::isAvailable() {
  if (RoomContestHelper::isInPeriod()) return true;
  TamveloDialog::showAlert("", "このコンテストは既に終了しました");
  return false;
}

void RoomContestTopScene::appraise() {
  // On the first two days the explanation takes the place of the photos; its task makes the same
  // test of the day to show its notice.
  if (!RoomContestHelper::isFirstDayOrSecondDay()) {
    return TransitSceneUtil::pushContestRandomWatchScene();
  }
  make<ShowContestBonusExplainTask>(Ref(this))->start();
}

void RoomContestTopScene::showRanking() {
  if (!RoomContestHelper::isFirstDayOrSecondDay()) {
    return Director::pushScene(make<ContestRankingScene>());
  }
  TamveloDialog::showAlert("", "コンテスト1日め・2日めはランキングを見ることはできません。");
}

void RoomContestTopScene::showCerts() {
  auto certs = RoomContestHelper::getCerts();
  if (certs.empty()) {
    return void(TamveloDialog::showAlert("", "このコンテストに関連する賞状はありません"));
  }
  // Certificates exist here only if getCerts() found a current contest, so its name can be read
  // without another check.
  Director::pushScene(classOf<SpecificCertScene>(),
                      ValueMap{{"certs", ValueList(certs.begin(), certs.end())},
                               {"title", Master::getCurrentRoomContest()->name + "の賞状一覧"}});
}

// The detail button must be wired before the task starts and shows the drawing. Its page opens
// over this scene.
void RoomContestTopScene::showHelp() {
  auto help = make<ExplainImageRoomContest>();
  help->btnDetail->sigTouch.add(this, [] {
    Director::pushScene(make<WideHelpScene>(Servers::content() + "/tamvelo/room_contest.html"));
  });
  make<ShowDisplayObjectWithTouchTask>(help, Ref(this))->start();
}
