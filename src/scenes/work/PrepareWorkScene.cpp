/*
 * Shows the state of the player's two kinds of badge and leads on to the list of jobs. A badge
 * comes from the bag after a confirmation, or free for a video, and both ways meet in `playShow`:
 * it redraws the badges when the call succeeds and opens the list when the show is over. `kurage_`
 * is the free offer; it is null before it appears and after it has been taken away.
 */
#include "scenes/work/PrepareWorkScene.h"

#include "async/Tween.h"
#include "model/Master.h"
#include "model/itemInfo/ItemInfoFushigi.h"
#include "scenes/work/AdVideoPetitBadgeTask.h"
#include "scenes/work/BadgeShowTask.h"
#include "scenes/work/CareMeters.h"
#include "scenes/work/SearchWorkListScene.h"
#include "scenes/work/SelectWorkScene.h"
#include "service/Services.h"
#include "service/UserDataService.h"
#include "ui/ad/MiniKurage.h"
#include "ui/item/ConfirmUseItemWin.h"
#include "ui/item/ItemIcon.h"
#include "ui/status/Badge.h"
#include "ui/toast/Toast.h"
#include "util/DisplayErrorUtil.h"
#include "zel/core/Director.h"
#include "zel/screen/ScreenResolutionUtil.h"
#include "zel/util/DateUtil.h"
#include "zel/util/TimeUtil.h"

class PrepareWorkSceneView : public ViewOf<PrepareWorkSceneView> {
 public:
  static constexpr auto File = "work/prepare.svg";

  Part<TmButton> btnClose{this, "btnClose"}, btnGoWork{this, "btnGoWork"},
      btnUseBadge{this, "btnUseBadge"}, btnUsePetitBadge{this, "btnUsePetitBadge"},
      btnSearchWork{this, "btnSearchWork"};
  Part<Node> badgeStateDisplay{this, "badgeStateDisplay"},
      petitBadgeStateDisplay{this, "petitBadgeStateDisplay"},
      alertCannotUse{this, "alert_cannot_use"};
  Part<Text> tfRest{this, "tfRest"}, tfBadgeNum{this, "tfBadgeNum"},
      tfPetitBadgeNum{this, "tfPetitBadgeNum"};
  Part<Badge> searchWorkBadge{this, "searchWorkBadge"};
  Part<Container> meterPlace{this, "meterPlace"}, badgePlace{this, "badgePlace"},
      petitBadgePlace{this, "petitBadgePlace"};
};

namespace {

constexpr int FriendBadgeId = ItemInfoFushigi::ID_FRIEND_BADGE;
constexpr int PetitBadgeId = ItemInfoFushigi::ID_PETIT_FRIEND_BADGE;
constexpr auto PetitBadgeUsed = "プチ友情バッチを使用しました";

}  // namespace

PrepareWorkScene::PrepareWorkScene() = default;
PrepareWorkScene::~PrepareWorkScene() = default;

void PrepareWorkScene::initialize() {
  view_ = addChild(make<PrepareWorkSceneView>());
  view_->meterPlace->addChild(make<CareMeters>())->show();
  view_->badgePlace->addChild(make<ItemIcon>(Master::getItemInfoById(FriendBadgeId), 110));
  view_->petitBadgePlace->addChild(make<ItemIcon>(Master::getItemInfoById(PetitBadgeId), 110));
  refreshBadgeDisplay();
  offerSearch();

  // Once, so that a second tap can't pop another screen. The way to the jobs stays connected,
  // since the player can come back from there.
  view_->btnClose->sigTouch.addOnce(this, [] { Director::popScene(1, nullptr); });
  view_->btnGoWork->sigTouch.add(this, [] { Director::pushScene(make<SelectWorkScene>()); });
  view_->btnUseBadge->sigTouch.add(
      this, [this] { confirmUse(FriendBadgeId, &PrepareWorkScene::useFriendBadge); });
  view_->btnUsePetitBadge->sigTouch.add(
      this, [this] { confirmUse(PetitBadgeId, &PrepareWorkScene::usePetitBadge); });
  $userData().sigCatchUp.add(this, &PrepareWorkScene::refreshBadgeDisplay);
  sigSceneActive.addOnce(this, &PrepareWorkScene::bringMiniKurage);
}

void PrepareWorkScene::refreshBadgeDisplay() {
  const UserData& player = *UserData::viewer();
  // The two states are independent. With a friend badge running and no petit one pending, the
  // petit button is visible but disabled and the alert explains it; with both, the pending display
  // replaces button and alert.
  bool isActive = player.isEnableFriendBadge(), isPending = player.enablePetitFriendBadge;
  view_->badgeStateDisplay->setVisible(isActive);
  if (isActive) {
    view_->tfRest->setText("残り " +
                           TimeUtil::toHHMM(DateUtil::getTimeUntil(player.friendBadgeExpire)));
  }
  view_->btnUseBadge->setVisible(!isActive);
  view_->petitBadgeStateDisplay->setVisible(isPending);
  view_->btnUsePetitBadge->setVisible(!isPending);
  view_->btnUsePetitBadge->setEnabled(!isActive);
  view_->alertCannotUse->setVisible(isActive && !isPending);
  view_->tfBadgeNum->setText("× " + QString::number(player.countItem(FriendBadgeId)));
  view_->tfPetitBadgeNum->setText("× " + QString::number(player.countItem(PetitBadgeId)));
}

void PrepareWorkScene::offerSearch() {
  // The search is done once, when the screen is built. The handler keeps its result, so the number
  // on the badge and the list that opens rest on the same certificates.
  auto certs = Master::certInfoManager()->findLockedWorkCertInfo(*UserData::viewer());
  view_->btnSearchWork->setVisible(!certs.empty());
  view_->searchWorkBadge->setVisible(!certs.empty());
  view_->searchWorkBadge->setValue(static_cast<int>(certs.size()));
  view_->btnSearchWork->sigTouch.add(
      this, [certs] { Director::pushScene(make<SearchWorkListScene>(certs)); });
}

// Badges from the bag.

void PrepareWorkScene::confirmUse(int badgeId, void (PrepareWorkScene::*use)()) {
  // `use` is a member pointer, so both badges share this window and differ in what follows a yes.
  ConfirmUseItemWin::show(Master::getItemInfoById(badgeId), 1, this)
      .then(this, [this, use](bool yes) {
        refreshBadgeDisplay();  // he may have bought some from there
        if (yes) (this->*use)();
      });
}

void PrepareWorkScene::useFriendBadge() {
  playShow(BadgeShowTask::ofFriendBadge(this), "友情バッチを使用しました");
}

void PrepareWorkScene::usePetitBadge() {
  // The petit badge's call goes out here, before the show is made, and the show is handed its
  // future. The friend badge leaves the sending to the show.
  playShow(BadgeShowTask::ofPetitBadge(this, BadgeShowTask::useBadge(PetitBadgeId)),
           PetitBadgeUsed);
}

void PrepareWorkScene::playShow(const Ref<BadgeShowTask>& show, const QString& success) {
  // Connected before `start`, as a petit badge's call is already under way and its success must
  // not go unheard.
  show->sigUsed.add(this, [this] {
    refreshBadgeDisplay();
    // Using either badge ends the free offer. The member is emptied first, so it never points to a
    // disposed object.
    if (auto kurage = std::exchange(kurage_, nullptr)) {
      kurage->removeFromParent();
      kurage->dispose();
    }
  });
  show->start().then(
      this,
      [success] {
        Toast::show(success, 4);
        Director::pushScene(make<SelectWorkScene>());
      },
      [](const Error& error) { DisplayErrorUtil::show(error); });
}

// The petit badge for a video.

void PrepareWorkScene::bringMiniKurage() {
  if (!UserData::viewer()->isAvailableFreePetitFriendBadge()) return;
  kurage_ = addChild(make<PetitBadgeMiniKurage>(0, 0));
  kurage_->setPosition(960, 428);
  // It can't be touched while it slides in from x 960 to 840; the touch area is made anew where it
  // comes to rest.
  kurage_->removeTouchArea();
  kurage_->sigTouch.add(this, &PrepareWorkScene::offerFreeBadge);
  Tween::to(kurage_.get(), 0.9, {.x = 840}, Ease::QuadOut)
      ->done()
      .then(kurage_.get(), [kurage = kurage_.get()] { kurage->refreshTouchArea(); });
}

void PrepareWorkScene::offerFreeBadge() {
  kurage_->sleep();
  // Runs when the reward is earned, which is before the task completes. The future is therefore
  // kept in a member until the ad has closed and the show can wait for it.
  auto claim = [this] {
    freeBadgeCall_ = BadgeShowTask::useBadge(PetitBadgeId, /*noConsume=*/true);
  };
  make<AdVideoPetitBadgeTask>(this, claim)->start().then(this, [this](const Value& rewarded) {
    if (!rewarded.toFlag()) return kurage_->wakeup();
    // Taken out of the member so that the `sigUsed` handler in `playShow` finds null and doesn't
    // dispose of it in the middle of its slide.
    Ref<MiniKurage> kurage = std::exchange(kurage_, nullptr);
    double edge = ScreenResolutionUtil::getCoverRect().right();
    Tween::to(kurage.get(), 0.5, {.x = edge}, Ease::QuadIn)
        ->done()
        .then(kurage.get(), &Node::removeFromParent);
    playShow(BadgeShowTask::ofPetitBadge(this, freeBadgeCall_), PetitBadgeUsed);
  });
}
