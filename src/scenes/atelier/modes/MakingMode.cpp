/*
 * Shows the running making and lets the player pay to finish it, shorten it by a video or cancel
 * it. A timer keeps the price and the waiting time current, and each catch-up of the player's
 * record is compared with the end date on the screen to notice changes from elsewhere. A rewarded
 * shortening runs from onShorten through onVideoPlayed and tellShortening to endShortening. That
 * and a confirmed cancellation both end in goOn, which goes by the player's record.
 */
#include "scenes/atelier/modes/MakingMode.h"

#include "async/Futures.h"
#include "helper/ad/AdVideoUtil.h"
#include "helper/item/ItemInfoUtil.h"
#include "helper/player/DecoTutorialStatus.h"
#include "scenes/atelier/modes/CategoryListMode.h"
#include "scenes/atelier/modes/CompleteMode.h"
#include "service/Services.h"
#include "service/UserDataService.h"
#include "service/activity/AtelierService.h"
#include "service/analytics/Analytics.h"
#include "ui/dialog/OpenBox.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/dialog/TamveloQuestionDialog.h"
#include "ui/toast/Toast.h"
#include "ui/window/OutOfKMoneyWindow.h"
#include "util/DisplayErrorUtil.h"
#include "util/DisplayStringUtil.h"
#include "util/TextFieldHelper.h"
#include "util/waiting/BusyWait.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/InvisibleActor.h"
#include "zel/time/GameClock.h"

class MakingView : public ViewOf<MakingView> {
 public:
  static constexpr auto File = "atelier/making.svg";
  Part<Container> iconPlace{this, "iconPlace"};
  Part<Text> ftfName{this, "ftfName"}, tfType{this, "tfType"}, tfTime{this, "tfTime"};
  Part<Container> tfRestTime{this, "tfRestTime"};
  Part<TmButton> btnCompleteSoon{this, "btnCompleteSoon"}, btnShorten{this, "btnShorten"};
  Part<TmButton> btnCancel{this, "btnCancel"}, btnRecipeList{this, "btnRecipeList"};
};

namespace {

/// It falls as time goes by.
int priceOfTheRest() {
  return UserData::viewer()->makeItem.getImmediatelyCompleteKmoney();
}

}  // namespace

MakingMode::MakingMode(AtelierScene& scene) : AtelierMode(scene) {}

MakingMode::~MakingMode() = default;

void MakingMode::enterMode() {
  const MakeItem& making = UserData::viewer()->makeItem;
  // This typed panel_ is separate from the private one in AtelierMode, which showPanel fills and
  // leave disposes of. Use it only while the mode is entered.
  panel_ = showPanel(make<MakingView>());
  Ref<ItemInfoRecipe> recipe = making.recipeInfo();
  // If the recipe or its item is unknown, icon, name and type are left as they are, while the end
  // date, the price and the buttons still work.
  if (Ref<ItemInfo> made = recipe ? recipe->makeItemInfo() : nullptr) {
    panel_->iconPlace->addChild(make<ItemIcon>(made, 80));
    panel_->ftfName->setText(made->name);
    panel_->tfType->setText(ItemInfoUtil::getJapaneseTypeName(*made));
  }
  showEndDate();
  showPrice();

  panel_->btnCompleteSoon->sigTouch.add(this, &MakingMode::onCompleteSoon);
  panel_->btnShorten->sigTouch.add(this, &MakingMode::onShorten);
  panel_->btnCancel->sigTouch.add(this, &MakingMode::onCancel);
  panel_->btnRecipeList->sigTouch.add(
      this, [this] { scene_.changeMode(make<CategoryListMode>(scene_)); });
  auto giveButtonsBack = [this] { setButtonsEnabled(true); };
  // These signals are static and outlive the mode; registered under it, the handlers are dropped
  // by leave.
  AdVideoUtil::sigHideAdVideoErrorWindow.add(this, giveButtonsBack);
  AdVideoUtil::sigCancelAdVideo.add(this, giveButtonsBack);
  // The video's screen has its own wait, and buttons that this one would cover.
  scene_.sigSceneDeactive.add(this, [this] { busyScreen_.set(false); });

  // shownEnd_ stands for the making on the screen. If it says 12:30 and the record now says 14:00,
  // the mode is entered afresh; if nothing is being made any more, goOn leads away.
  $userData().sigCatchUp.add(this, [this] {
    const UserData& player = *UserData::viewer();
    // What he does here tells of itself. The buttons wait for his shortening, also under the video.
    bool isOwn = isCancelling_ || !panel_->btnCancel->isEnabled();
    if (isOwn || (player.isMaking() && player.makeItem.endDate == shownEnd_)) return;
    // It has ended on another device, which may make something else.
    player.isMaking() ? scene_.changeMode(make<MakingMode>(scene_)) : goOn();
  });
  refreshShortenButton();
  restTimeUpdater_ = make<InvisibleActor>();
  restTimeUpdater_->setUpdateFunc([this] { countDown(); });
  // The actor hangs on the scene and not on the panel, so exitMode must remove it.
  scene_.addActor(restTimeUpdater_);

  view().actionUniverseMaking();
  view().hideSerifu();
  scene_.showMaterialPackButton(22, 109);
}

// Takes back what lives outside the panel. The mode can be left in the middle of a question or a
// shortening, so the box, the busy screen and the scene's flag are reset here too.
void MakingMode::exitMode() {
  if (question_ && question_->parent()) question_->close();
  busyScreen_.set(false);
  scene_.skipTransitCompleteModeWhenSceneActive = false;
  scene_.removeActor(restTimeUpdater_);
  scene_.hideMaterialPackButton();
}

// Also stores the date that the catch-up handler compares. After a shortening this has to run
// before the buttons come back, or the new date would pass for a change from another device.
void MakingMode::showEndDate() {
  shownEnd_ = UserData::viewer()->makeItem.endDate;
  panel_->tfTime->setText(DisplayStringUtil::date_MDHMM(shownEnd_));
}

void MakingMode::showPrice() {
  TextFieldHelper::setTextInContainer(*panel_->btnCompleteSoon,
                                      QString("%1Kマネー").arg(priceOfTheRest()));
}

void MakingMode::setButtonsEnabled(bool enabled) {
  panel_->btnCompleteSoon->setEnabled(enabled);
  panel_->btnCancel->setEnabled(enabled);
  panel_->btnRecipeList->setEnabled(enabled);
  // Giving back the shorten button depends on more than the flag, so refreshShortenButton decides.
  enabled ? refreshShortenButton() : panel_->btnShorten->setEnabled(false);
}

// Until the tutorial is complete, the button is disabled and no waiting time shows. After that
// exactly one applies: the button is enabled, or the time left is shown.
void MakingMode::refreshShortenButton() {
  const UserData& player = *UserData::viewer();
  bool isOffered = DecoTutorialStatus::completeAll(), isDue = player.isAvailableShortenMakeItem();
  panel_->btnShorten->setEnabled(isOffered && isDue);
  panel_->tfRestTime->setVisible(isOffered && !isDue);
  if (isDue) return;
  // In milliseconds: at 12:00:00, with the next shortening available at 12:30:15, this gives
  // 1,815,000.
  qint64 left = GameClock::now().msecsTo(player.availableShortenMakeItem);
  TextFieldHelper::setTextInContainer(*panel_->tfRestTime,
                                      "あと" + DisplayStringUtil::hourAndMinAndSec(left));
}

void MakingMode::countDown() {
  showPrice();
  // The shorten button is enabled only while the waiting time is hidden, so this refresh can't
  // give it back in the middle of a shortening.
  if (panel_->tfRestTime->visible()) refreshShortenButton();
  restTimeUpdater_->sleep(0.25);
}

Future<bool> MakingMode::ask(const QString& question) {
  // Kept so that exitMode can close a box that is still open.
  question_ = OpenBox::open(make<TamveloQuestionDialog>("確認", question));
  return question_->answer();
}

// The question names the price of that moment, and the price is worked out again after the answer.
// If 5 was asked and the rest now costs 3, the player's K-money is checked against 3. CompleteMode
// works it out once more when it sends the call.
void MakingMode::onCompleteSoon() {
  ask(QString("%1Kマネーをつかって、すぐに製造を完了させますか？").arg(priceOfTheRest()))
      .then(this, [this](bool yes) {
        if (!yes) return;
        if (int price = priceOfTheRest(); price > UserData::viewer()->kmoney) {
          OutOfKMoneyWindow::show(&scene_, price, scene_.bgm());
          return;
        }
        scene_.changeMode(make<CompleteMode>(scene_, CompleteMode::Way::ByKmoney));
      });
}

// Success and refusal both end in goOn, which clears isCancelling_. Until then isBusy is true, and
// the catch-up handler takes any change for the player's own.
void MakingMode::onCancel() {
  auto onCancelled = [this] {
    Toast::show("製造をキャンセルしました", 1);
    goOn();
  };
  auto onRefused = [this](const Error& error) {
    TamveloDialog::showAlert("", "キャンセルに失敗しました " + DisplayErrorUtil::reason(error))
        .then(this, &MakingMode::goOn);
  };
  Ref<ItemInfoRecipe> recipe = UserData::viewer()->makeItem.recipeInfo();
  ask((recipe ? recipe->name : QString()) +
      "の製造をキャンセルしますか？（材料とトルミは戻ってきます）")
      .then(this, [=, this](bool yes) {
        if (!yes) return;
        isCancelling_ = true;  // the server would refuse to complete what it has cancelled
        HandleFutureUtil::syncNoTimeout($atelier().cancelMakeItem())
            .then(this, onCancelled, onRefused);
      });
}

// Shortening.

void MakingMode::onShorten() {
  // The disabled cancel button also tells the catch-up handler that a shortening is under way.
  setButtonsEnabled(false);
  busyScreen_.set(true);
  AdVideoUtil::playIncentiveAd(/*allowFail=*/false, /*allowNoFill=*/false)
      .then(this, &MakingMode::onVideoPlayed);
}

void MakingMode::onVideoPlayed(const PlayResult& result) {
  // Lowered again in endShortening, or in exitMode if the mode is left before that.
  scene_.skipTransitCompleteModeWhenSceneActive = true;
  // Stays empty without a reward. With one, the call goes out at once, but its outcome is told
  // only after the video has been closed.
  Future<MakeItem> call;
  if (result.rewarded) {
    Analytics::logAdReward("SHOTEN_MAKE_ITEM");
    call = $atelier().shortenMakeItem();
  }
  result.onCloseAd.then(this, [this, call](bool rewarded) {
    if (rewarded && call) {
      busyScreen_.set(true);
      Futures::delayed(0.1).then(this, [this, call] { tellShortening(call); });
      return;
    }
    busyScreen_.set(false);
    Toast::show("動画広告の視聴に失敗しました。", 3);
    endShortening();
  });
}

// Success and failure both read the end date anew, since a call that reports an error may still
// have changed the record. The 90 minutes are fixed text; the date shown comes from the record.
void MakingMode::tellShortening(const Future<MakeItem>& call) {
  auto tell = [this](const QString& title, const QString& message) {
    busyScreen_.set(false);
    showEndDate();
    TamveloDialog::showAlert(title, message).then(this, &MakingMode::endShortening);
  };
  BusyWait::during(call).then(
      this, [tell] { tell("製造時間短縮", "90分、短縮しました。"); },
      [tell](const Error& error) { tell("エラー", DisplayErrorUtil::reason(error)); });
}

void MakingMode::endShortening() {
  scene_.skipTransitCompleteModeWhenSceneActive = false;
  // The buttons come back before goOn, because the mode may stay when the making is still running.
  setButtonsEnabled(true);
  goOn();
}

void MakingMode::goOn() {
  // Cleared first, so that isBusy is already false when the scene looks whether the making has
  // ended.
  isCancelling_ = false;
  if (UserData::viewer()->isMaking()) return scene_.completeIfEnded();
  view().actionUniverseNormal();
  scene_.changeMode(make<CategoryListMode>(scene_));
}
