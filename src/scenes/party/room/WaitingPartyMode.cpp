/*
 * Runs the party room while no party is on and starts the next one. enterMode() shows the player's
 * funds, builds the score panel on first use and may bring in the creature that offers a free
 * party. The three ways to pay meet in startParty(), which checks the player's state and pushes
 * the clothes scene; onStarted() gets that scene's result and changes to the playing mode.
 * resume() renews what may be out of date after another scene was on top.
 */
#include "scenes/party/room/WaitingPartyMode.h"

#include "async/Tween.h"
#include "helper/party/PartyEventUtil.h"
#include "model/player/UserData.h"
#include "scenes/party/room/PlayingPartyMode.h"
#include "scenes/party/score/PartyRoomScorePanel.h"
#include "scenes/party/start/AdVideoPartyTask.h"
#include "scenes/party/start/ChoicePartyClothesScene.h"
#include "scenes/party/start/ChoicedPartyMember.h"
#include "scenes/party/start/FreePartyMiniKurage.h"
#include "scenes/party/start/ShowStartPartyDisplayTask.h"
#include "scenes/room/modes/ModeHolder.h"
#include "scenes/select/SelectMaterialScene.h"
#include "service/PartyService.h"
#include "service/Services.h"
#include "ui/GlobalTab.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/toast/Toast.h"
#include "ui/window/ShortOfFriendPointWin.h"
#include "ui/window/ShortOfKmoneyWin.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"
#include "zel/display/Layouter.h"

namespace {

constexpr double BesideGlobalTab = -GlobalTab::VIEW_WIDTH / 2;

/// Tells the player when he can't.
bool mayHoldParty() {
  const UserData& player = *UserData::viewer();
  if (player.isTraveling()) {
    TamveloDialog::showAlert("", "おでかけ中なのでパーティーを開催できません。");
  } else if (player.isWorking()) {
    TamveloDialog::showAlert("", "バイト中なのでパーティーを開催できません。");
  } else if (player.isMaterialNumFull()) {
    // The answer comes later and only opens the material scene; this attempt is refused either
    // way, and the player has to start again.
    TamveloDialog::showQuestionDialog("確認",
                                      "素材アイテムをこれ以上持てません。アイテムを整理しますか？",
                                      "整理する", "キャンセル")
        .then(Director::runningScene().get(), [](bool tidy) {
          if (tidy) Director::pushScene(classOf<SelectMaterialScene>());
        });
  } else {
    return true;
  }
  return false;
}

}  // namespace

// Defaulted here and not in the header, which only declares the classes that the Ref members point
// to.
WaitingPartyMode::WaitingPartyMode() = default;
WaitingPartyMode::~WaitingPartyMode() = default;

void WaitingPartyMode::setUp() {
  ViewOf::setUp();
  btnStartByKmoney->sigTouch.add(this, &WaitingPartyMode::onStartByKmoney);
  btnStartByFrinedPoint->sigTouch.add(this, &WaitingPartyMode::onStartByFriendPoint);
  btnEdit->sigTouch.add(this,
                        [] { TransitSceneUtil::transitLayoutPartyRoomScene(PartyHelper::slot()); });
  btnCandidate->sigTouch.add(
      this, [this] { TransitSceneUtil::pushGuestCandidateScene(partyRoom()->status); });
  btnCamera->sigTouch.add(this, &WaitingPartyMode::onCamera);
}

void WaitingPartyMode::enterMode() {
  showAmounts();
  partyRoom()->showCloseButton();
  partyRoom()->showEventLevelView();
  // The status is worked out along with the panel, on the first entry; later entries of this
  // object reuse both.
  if (!scorePanel_) {
    Ref<RoomSlot> slot = PartyHelper::slot();
    partyRoom()->status = $party().calcRoomStatus(slot->equipments, slot->decoLayout);
    scorePanel_ = addChildAt(make<PartyRoomScorePanel>(partyRoom()->status), 0);
  }
  slideScorePanelIn();
  if ($party().isCompleteTutorial() && $party().data()->isAvailableFreeParty())
    showFreePartyKurage();
}

void WaitingPartyMode::exitMode() {
  partyRoom()->hideCloseButton();
  partyRoom()->hidePartyLevelView();
  if (auto kurage = std::exchange(kurage_, nullptr)) {
    kurage->removeFromParent();
    kurage->dispose();
  }
}

void WaitingPartyMode::resume() {
  showAmounts();  // he may have been to the shop
  scorePanel_->btnDetail->refreshTouchArea();
}

void WaitingPartyMode::showAmounts() {
  ctfKmoney->setValue(UserData::viewer()->kmoney);
  ctfFriendPoint->setValue(UserData::viewer()->friendPoint);
}

void WaitingPartyMode::slideScorePanelIn() {
  // Starts above the stage and comes down to y 88 after a delay of 0.5.
  scorePanel_->setPosition(178, -320);
  Tween::to(scorePanel_.get(), 1, {.y = 88}, Ease::CubicOut, /*delay=*/0.5)
      ->done()
      .then(this, [this] {
        // The mode may be gone or the room covered by now; in the second case resume() renews the
        // area later.
        if (parent() && room()->isActive()) scorePanel_->btnDetail->refreshTouchArea();
      });
}

void WaitingPartyMode::showFreePartyKurage() {
  kurage_ = $(make<FreePartyMiniKurage>(0, 0)).name("freeParty").pos(960, 280).addTo(this);
  kurage_->setFukidashiVisile(false);
  // Hangs on the creature instead of the mode, as exitMode() empties kurage_, which the callback
  // reads.
  Tween::to(kurage_.get(), 1, {.x = 620}, Ease::QuadOut)->done().then(kurage_.get(), [this] {
    kurage_->setFukidashiVisile(true);
  });
  kurage_->sigTouch.add(this, [this] {
    make<AdVideoPartyTask>(partyRoom().get())->start().then(this, [this](const Value& watches) {
      if (watches.toFlag()) startParty(false, true);
    });
  });
}

// Starting.

void WaitingPartyMode::onStartByKmoney() {
  // A balance of exactly the cost is enough. Nothing is deducted here; the choice of payment
  // travels on as a flag.
  if (UserData::viewer()->kmoney >= KmoneyCost) return startParty(true, false);
  ShortOfKmoneyWin::show(KmoneyCost, partyRoom(), BesideGlobalTab);
}

void WaitingPartyMode::onStartByFriendPoint() {
  if (UserData::viewer()->friendPoint >= FriendPointCost) return startParty(false, false);
  ShortOfFriendPointWin::show(FriendPointCost, partyRoom(), BesideGlobalTab);
}

void WaitingPartyMode::startParty(bool consumeKmoney, bool freeParty) {
  if (!mayHoldParty()) return;
  // The two flags tell three cases apart: Kmoney is true and false, friend points false and false,
  // the watched video false and true.
  auto members = make<ChoicedPartyMember>();
  members->isConsumeKmoney = consumeKmoney;
  members->isFreeParty = freeParty;
  Director::pushScene(classOf<ChoicePartyClothesScene>(), members,
                      {this, &WaitingPartyMode::onStarted});
}

void WaitingPartyMode::onStarted(const Value& members, const Value& startDisplay) {
  // Without an object there is no party to show, and the room stays in this mode.
  if (!members.isObject()) return;
  startDisplay.toObject<ShowStartPartyDisplayTask>()->removeLogo();
  room()->changeMode(ModeHolder::get<PlayingPartyMode>());
  Toast::show("パーティーをスタートしました", 3);
}

// The photo.

QString WaitingPartyMode::shareText(const QString& userName, const QString& theme,
                                    const Ref<GuestRoomStatus>& status) {
  auto score = [](const QString& key, int value) { return key + QString::number(value) + "点"; };
  // The theme comes first and is named even without a status, with 0.
  QStringList scores{score(theme, status ? status->getParamValue(theme) : 0)};
  if (status) {
    std::vector<ItemParameter> others = PartyHelper::toKeyAndValues(status->paramValues, theme);
    // Up to four more follow: a theme A at 120 and one other parameter B at 80 read A120点、B80点.
    for (const ItemParameter& high : PartyHelper::extractHigherParameter(4, others)) {
      scores << score(high.key, high.value);
    }
  }
  return userName + "のパーティールームは、" + scores.join("、") + "です。";
}

void WaitingPartyMode::onCamera() {
  // Keeps this mode's own buttons out of the photo; they return when it is done.
  setVisible(false);
  partyRoom()
      ->startScreenShot(shareText(UserData::viewer()->userName, PartyEventUtil::targetEventParam(),
                                  partyRoom()->status))
      .then(this, [this] { setVisible(true); });
}
