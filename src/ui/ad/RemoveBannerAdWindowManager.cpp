/*
 * Runs the offer to hide banners for a video, from the check for its button to the extended time.
 * `show` puts one offer on the top layer and remembers it weakly in `open`, so that `hide` can
 * find it. The offer takes itself off the layer while a video plays, comes back near its old
 * depth, and asks for more time only if a reward was earned. The watch button is off from the tap
 * until that round has ended.
 */
#include "ui/ad/RemoveBannerAdWindowManager.h"

#include "helper/ad/AdBannerManager.h"
#include "helper/ad/AdVideoUtil.h"
#include "helper/player/TutorialStatus.h"
#include "model/ClientConfig.h"
#include "service/UserDataService.h"
#include "service/analytics/Analytics.h"
#include "ui/ad/HideAdHint.h"
#include "ui/ad/RemoveBannerAdWindow.h"
#include "ui/ad/VideoOfferViews.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/toast/Toast.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"
#include "zel/display/TransparentTouchButton.h"

namespace {

void hideRemoveButton(bool hide) {
  ClientConfig::instance().hideRemoveBannerAdButton = hide;
  ClientConfig::instance().save();
  hide ? Toast::show("広告を消すボタンを非表示にしました。", 2)
       : Toast::show("広告を消すボタンの表示を再開しました。", 1);
}

/// The window, the dark behind it and the hint below it.
class RemoveBannerOffer : public Container {
 public:
  static inline WeakRef<RemoveBannerOffer> open;

 protected:
  void setUp() override {
    Container::setUp();
    addChild(TransparentTouchButton::createPane(0.75));

    window_ = addChild(make<RemoveBannerAdWindow>());
    window_->setPosition(
        (LayoutConst::SCREEN_WIDTH - window_->width()) / 2,
        (LayoutConst::SCREEN_HEIGHT - window_->height()) / 2 + Director::offset().y() / 2 - 24);
    window_->btnWatch->sigTouch.add(this, &RemoveBannerOffer::watch);
    window_->btnCancel->sigTouch.add(this, [] { RemoveBannerAdWindowManager::hide(); });
    setWatchButtonEnable(true);

    auto checkbox = addOptOutCheckbox(*window_->tfConfiigLabel,
                                      ClientConfig::instance().hideRemoveBannerAdButton);
    checkbox->sigChange.add(this, &hideRemoveButton);
    addChild(make<HideAdHint>())->setPosition(92, 529);
  }

 private:
  void watch() {
    setWatchButtonEnable(false);
    // It would cover the video's screen, and the way back from there.
    Ref<Container> layer(parent());
    // Layer and index are noted now, since the offer has no parent to ask once it is removed
    // below.
    int index = layer->indexOf(this);
    AdVideoUtil::playIncentiveAd()
        .chain(this,
               [](const PlayResult& result) {
                 // The reward is logged as soon as the result is in, but the chain goes on with
                 // `onCloseAd`, so the offer returns only when that completes.
                 if (result.rewarded) Analytics::logAdReward("HIDE_BANNER");
                 return result.onCloseAd;
               })
        .then(this, [this, layer, index](bool rewarded) {
          // Other children may have left the layer meanwhile: with an index of 3 and 1 child left,
          // the offer goes in at 1, the end.
          layer->addChildAt(Ref(this), std::min(index, layer->numChildren()));
          rewarded ? extend() : setWatchButtonEnable(true);
        });
    removeFromParent();
  }

  void extend() {
    auto onExtended = [this] {
      Toast::show("バナー非表示期間を延長しました", 3);
      window_->refresh();
      if (UserData::viewer()->isEnableHideBanner()) AdBannerManager::instance().hideTopBanner();
      setWatchButtonEnable(true);
    };
    HandleFutureUtil::syncNormal($userData().expandHideBannerExpire())
        .then(this, onExtended, [this] { setWatchButtonEnable(true); });
  }

  void setWatchButtonEnable(bool enable) {
    // The limit outranks `enable`: a player who can't extend any further gets a disabled button
    // and the text about the limit, even after a call with true.
    bool canExpand = UserData::viewer()->canExpandHideBannerExpire();
    window_->btnWatch->setEnabled(enable && canExpand);
    window_->ctfOverLimit->setVisible(!canExpand);
  }

  Ref<RemoveBannerAdWindow> window_;
};

}  // namespace

bool RemoveBannerAdWindowManager::needShowRemoveAdBannerButton() {
  return AdBannerManager::instance().isShowBanner() && *SHOW_REMOVE_BANNER_AD_BUTTON &&
         !ClientConfig::instance().hideRemoveBannerAdButton && TutorialStatus::completeAll();
}

void RemoveBannerAdWindowManager::show() {
  if (UserData::viewer()->isEnableHideAd()) {
    TamveloDialog::showAlert(
        "", "現在は広告は非表示状態になっています。そのため、バナー広告も表示されません。");
    return;
  }
  // Closes an offer that is still open, so that `open` never loses track of one.
  hide();
  *SHOW_REMOVE_BANNER_AD_BUTTON = false;
  RemoveBannerOffer::open = Director::topLayerSprite()->addChild(make<RemoveBannerOffer>());
}

void RemoveBannerAdWindowManager::hide() {
  // `open` is emptied before the offer goes, so a second call finds nothing to do. The same holds
  // if the offer no longer exists.
  if (auto offer = std::exchange(RemoveBannerOffer::open, {}).lock()) {
    offer->removeFromParent();
    offer->dispose();
  }
}
