/*
 * Runs the screen of an outing in progress. The end signal, the catch-up signal and the scene's
 * return to the front lead to goHomeIfOver, while touches and the app's activation lead to wakeUi,
 * which keeps the buttons from fading. The flags showingScreenshot_ and isAsking_ hold these back
 * during a photo or a question. Whoever lowers a flag must ask errand_ again, since the outing may
 * have ended in the meantime.
 */
#include "scenes/travel/outing/TravelScene.h"

#include "async/Tween.h"
#include "helper/ad/AdBannerManager.h"
#include "helper/player/DecoTutorialStatus.h"
#include "helper/valentine/ValentineUtil.h"
#include "model/DebugConfig.h"
#include "platform/art/Art.h"
#include "platform/art/View.h"
#include "platform/stage/Stage.h"
#include "platform/text/Text.h"
#include "scenes/cert/CertScene.h"
#include "scenes/travel/outing/MailButton.h"
#include "scenes/travel/outing/TravelEndHelper.h"
#include "scenes/travel/outing/TravelParams.h"
#include "scenes/valentine/guests/NewCharaDisplay.h"
#include "script/ReserveScripts.h"
#include "script/scripts/TravelScripts.h"
#include "script/scripts/ValentineScripts.h"
#include "service/UserDataService.h"
#include "service/activity/TravelService.h"
#include "task/ScreenShotTask.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/guide/KurageExplain.h"
#include "ui/parts/FadingControls.h"
#include "ui/popup/PopupManager.h"
#include "util/Development.h"
#include "util/DisplayStringUtil.h"
#include "util/TransitSceneUtil.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"
#include "zel/screen/ScreenResolutionUtil.h"
#include "zel/ui/component/TmButton.h"
#include "zel/ui/touch/TouchManager.h"
#include "zel/util/RandomUtil.h"

class TravelSceneView : public ViewOf<TravelSceneView> {
 public:
  static constexpr auto File = "travel/outing.svg";

  Part<TmButton> btnCancel{this, "btnCancel"}, btnGoRoom{this, "btnGoRoom"};
  Part<Node> clock{this, "clock"};
  Part<Text> tfTime{this, "tfTime"};
};

namespace {

QString returnTime() {
  return DisplayStringUtil::date_HMM(UserData::viewer()->travel.endDate);
}

}  // namespace

TravelScene::TravelScene() = default;
TravelScene::~TravelScene() = default;

void TravelScene::initialize() {
  // The base may start the outing's script at once, so the flag has to be down before it is
  // called.
  ValentineScripts::runFromMemoryScene = false;
  TravelBaseScene2::initialize();
  initializeView();

  TravelEndHelper::removeTravelEndFunction();
  // Filled before the listeners are added, since they ask errand_ whether the time is up.
  errand_ = {.travelInfoId = params->travel->id, .end = UserData::viewer()->travel.endDate};
  $travel().sigEndTravel.add(this, &TravelScene::goHomeIfOver);
  $userData().sigCatchUp.add(this, &TravelScene::goHomeIfOver);

  sigSceneActive.add(this, &TravelScene::onActive);
  sigSceneDeactive.add(this, [this] { fading_->stopTimer(); });
  TouchManager::sigUp.add(this, &TravelScene::wakeUi);
  Stage::get().sigActivate.add(this, &TravelScene::wakeUi);

  explainFirstOuting();
  introduceNewGuest();
  if (DebugConfig::isDevelopment) addDevelopmentAids();
}

void TravelScene::finalize() {
  TravelEndHelper::addTravelEndFunction();
  TravelBaseScene2::finalize();
}

void TravelScene::initializeView() {
  view_ = ui->addChild(make<TravelSceneView>());
  view_->tfTime->setText("帰宅 " + returnTime());
  ScreenResolutionUtil::keepToEdge(*view_->clock, 1);

  const AdBannerManager& banners = AdBannerManager::instance();
  // Both buttons clear the taller of the two banners: with btnCancel at 580 and overlaps of 50 and
  // 60, they move to 520.
  double y = view_->btnCancel->y() -
             std::max(banners.bottomBannerOverlapHeight(), banners.leftBottomBannerOverlapHeight());
  view_->btnCancel->setY(y);
  view_->btnGoRoom->setY(y);
  ScreenResolutionUtil::keepToEdge(*view_->btnCancel, 0.5);
  ScreenResolutionUtil::keepToEdge(*view_->btnGoRoom, -1);
  view_->btnCancel->sigTouch.add(this, &TravelScene::askToCancel);
  view_->btnGoRoom->sigTouch.add(this, [] { TransitSceneUtil::transitNoCharaRoom(); });

  // The same three as at home, and in the same places.
  auto camera = Art::make<TmButton>("home/free_mode.svg#btnCamera");
  auto cert = Art::make<TmButton>("home/free_mode.svg#btnCert");
  mail_ = make<MailButton>();
  double x = 20;
  // The exchange hands out the old x and steps on by 90, so the tiles stand at 20, 110 and 200
  // before they are kept to the edge.
  for (const Ref<Node>& tile : std::initializer_list<Ref<Node>>{camera, mail_, cert}) {
    tile->setPosition(std::exchange(x, x + 90), 28);
    ScreenResolutionUtil::keepToEdge(*tile, -1);
    view_->addChild(tile);
  }
  camera->sigTouch.add(this, &TravelScene::takePhoto);
  cert->sigTouch.add(this, [] { Director::pushScene(classOf<CertScene>()); });
  buttons_ = {camera, mail_->button(), cert, view_->btnCancel, view_->btnGoRoom};

  // The title is made by the base's initialize, which must therefore have run before this.
  fading_ = keep(make<FadingControls>(std::vector<Node*>{view_.get(), title.get()}));
  // A faded button could still catch touches meant to wake the screen, so its touch area goes as
  // well. wakeUi brings it back.
  fading_->sigFadeOut.add(this, [this] {
    for (const auto& button : buttons_) button->removeTouchArea();
  });
}

void TravelScene::explainFirstOuting() {
  if (!DecoTutorialStatus::notDoneFirstTravel() || *alreadyDoneKurageExplain) return;
  QString text = UserData::viewer()->pomulName +
                 "クンがおでかけに出かけたよ。\nすぐに帰ってくるから、少し待っていてよ。フフフ…";
  // The mark is set when the explanation is finished, not when it begins, so one that was cut
  // short is shown again.
  KurageExplain::simpleShow(Ref(this), {text}, 2.5).then(this, [] {
    *alreadyDoneKurageExplain = true;
  });
}

void TravelScene::introduceNewGuest() {
  if (!ValentineUtil::isPartyTravel(*params->travel)) return;
  Ref<V2018GuestInfo> guest = ValentineUtil::currentGuest();
  // A count above zero means that this guest has been met, and he gets no panel.
  if (!guest || ValentineUtil::getGuestCount(*guest) > 0) return;
  auto panel = ui->addChild(make<NewCharaDisplay>(guest));
  // Under the camera and its neighbours, where it hides nobody.
  panel->setPosition(-180 - margin(), 110);
  Tween::to(panel.get(), 0.5, {.x = 8 - margin()}, Ease::QuadOut);
}

/// H hides the buttons, and in test play one more moves the server's clock on.
void TravelScene::addDevelopmentAids() {
  Stage::get().sigKeyDown.add(this, [this](KeyEvent& event) {
    if (event.key == Qt::Key_H && isActive()) fading_->fadeOut();
  });
  if (!DebugConfig::isTestPlay) return;
  auto later = Art::make<TmButton>("travel/parts.svg#btnLater");
  later->setPosition(230, view_->btnGoRoom->y());
  later->sigTouch.add(this, [] { Development::current()->skipMinutes(2); });
  ui->addChild(later);
}

void TravelScene::onActive() {
  if (showingScreenshot_) return;  // back from sharing it
  wakeUi();
  // Going home comes before any popup. goHomeIfOver checks everything anew after the delay, so
  // nothing happens if another scene has covered this one by then.
  if (errand_.isOver()) {
    delay(this, 0.1, &TravelScene::goHomeIfOver);
  } else if (PopupManager::isNeedShow()) {
    PopupManager::showNextPopup();
  }
}

// The buttons.

void TravelScene::takePhoto() {
  // The timer stops and the buttons are hidden before the task starts, so that neither a fade nor
  // a button gets into the picture.
  fading_->stopTimer();
  showButtons(false);
  showingScreenshot_ = true;
  auto goOn = [this] {
    // Must be lowered first: while it is set, goHomeIfOver and wakeUi both return without doing
    // anything.
    showingScreenshot_ = false;
    showButtons(true);
    errand_.isOver() ? goHomeIfOver() : wakeUi();
  };
  // goOn is passed for success and for failure, or a failed photo would leave the screen without
  // its buttons.
  make<ScreenShotTask>(Ref(this), shareMessage(), "帰宅時間:" + returnTime())
      ->start()
      .then(this, goOn, goOn);
}

QString TravelScene::shareMessage() const {
  static const QStringList Endings{"におでかけ中！", "におでかけしました", "におでかけしています",
                                   "へのおでかけをエンジョイ中！"};
  QString who = UserData::viewer()->pomulName + "が" + placeName();
  if (auto guest = UserData::viewer()->travel.v2018GuestInfo()) {
    return who + "におでかけ中。今回のゲストは" + guest->name + "！";
  }
  return who + RandomUtil::oneOf(Endings);
}

void TravelScene::askToCancel() {
  if (ValentineUtil::isPartyTravel(*params->travel)) {
    TamveloDialog::showAlert("", "バレンタインパーティーへのおでかけは、キャンセルできません。");
    return;
  }
  fading_->stopTimer();
  // Touches while the question is open would otherwise restart the fading timer through wakeUi.
  isAsking_ = true;
  TamveloDialog::showQuestionOfScene(
      "おでかけキャンセル",
      "おでかけを中断しますか？おでかけを中断すると、マイルはもどってきますが、おみやげはもらえません。")
      .then(this, [this](bool yes) {
        isAsking_ = false;
        // Time may have run out during the question. The answer then no longer counts, and even a
        // yes leads home in the usual way.
        if (errand_.isOver()) return goHomeIfOver();
        if (!yes) return wakeUi();
        // Queued before the transition, so that the room finds the cancel script in front when it
        // opens.
        ReserveScripts::unshift(TravelScripts::createCancelScript());
        TransitSceneUtil::transitMyRoomScene();
      });
}

void TravelScene::goHomeIfOver() {
  // Any signal may call this at any time; a call that comes too early or during a photo is
  // dropped.
  bool isFree = isActive() && !showingScreenshot_;
  if (isFree && errand_.isOver()) TransitSceneUtil::transitHome();
}

// Fading.

void TravelScene::wakeUi() {
  if (!isActive() || showingScreenshot_ || isAsking_) return;
  fading_->startTimer();
  // Touch areas are refreshed only when fadeIn reports true; otherwise the restarted timer is
  // enough.
  if (!fading_->fadeIn()) return;
  for (const auto& button : buttons_) button->refreshTouchArea();
}

void TravelScene::showButtons(bool shown) {
  // The list holds just the button inside mail_, so the container is hidden too, or its badge
  // would stay in the photo.
  mail_->setVisible(shown);
  for (const auto& button : buttons_) button->setVisible(shown);
}
