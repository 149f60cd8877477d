/*
 * Keeps one shared bar and ties its five buttons to scene changes, the player's progress and the
 * ad banner. `setUp` records where the buttons belong, `initialize` connects the signals once, and
 * a change of banner lays the buttons out anew from those recorded places. Whether they take
 * touches depends on visibility, `enable_` and `forcedEnableFalse`. The public flags are plain
 * fields: setting one has no effect until the next method that reads it.
 */
#include "ui/GlobalTab.h"

#include "helper/ad/AdBannerManager.h"
#include "helper/player/TutorialStatus.h"
#include "helper/system/GameStart.h"
#include "platform/clip/Clip.h"
#include "platform/display/Shape.h"
#include "platform/stage/Stage.h"
#include "scenes/etc/EtcScene.h"
#include "scenes/home/MyRoomScene.h"
#include "scenes/shop/ShopHelper.h"
#include "scenes/shop/ShopTopScene.h"
#include "scenes/social/FriendTopScene.h"
#include "scenes/sozai_shop/SozaiShopUtil.h"
#include "scenes/travel/gift/ChoiceGiftScene.h"
#include "scenes/travel/outing/TravelScene.h"
#include "scenes/work/WorkingScene.h"
#include "ui/dialog/TamveloDialog.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"
#include "zel/screen/ScreenResolutionUtil.h"

namespace {

// The holder is allocated once and not deleted, so no static destructor takes the bar down at
// exit.
Ref<GlobalTab>& shared() {
  static auto* tab = new PerProgram<Ref<GlobalTab>>;
  return *tab;
}

template <class Place>
bool isAt() {
  return static_cast<bool>(Director::runningScene().as<Place>());
}

template <class Place>
void goTo() {
  if (!isAt<Place>()) Director::replaceScene(make<Place>());
}

struct ShopNews {
  const char* balloon;
  double x;
};

// The first match wins, so the order is the ranking: a finished item hides free travel, and the
// daily refresh shows up only when nothing else does. A player without an id has no news.
std::optional<ShopNews> mostImportantNews(const UserData& player) {
  if (player.id.isEmpty()) return std::nullopt;
  if (player.isMaking() && player.makeItem.isEnd()) return ShopNews{"BaloonComplete", 36};
  if (player.enableFreeTravel || player.isAvailableFreeTravel()) {
    return ShopNews{"BaloonFreeTravel", 42};
  }
  if (SozaiShopUtil::visibleFreeSozaiBaloon()) return ShopNews{"BaloonFreeSozai", 42};
  if (ShopHelper::isRefreshNewDay() && !player.isMaxShopLevel()) return ShopNews{"BaloonNew", 36};
  return std::nullopt;
}

}  // namespace

GlobalTab& GlobalTab::instance() {
  // Asking for the bar makes it. Code that only wants to know whether there is one uses
  // `alreadyInitialized`.
  if (!shared()) shared() = make<GlobalTab>();
  return *shared();
}

bool GlobalTab::alreadyInitialized() {
  return static_cast<bool>(shared());
}

void GlobalTab::setUp() {
  View::setUp();
  setName("globalTab");
  // Taken before anything moves the buttons, as `resetLayout` and `makeRoom` count from these
  // places.
  for (int i = 0; i < 5; ++i) homes_[i] = {buttons()[i]->x(), buttons()[i]->y()};
  setVisible(false);  // the first scene that wants it puts it in its place
  endark(true);       // and enables it, unless it is one that doesn't
}

std::array<TmButton*, 5> GlobalTab::buttons() const {
  return {btnHome.get(), btnShop.get(), btnFriend.get(), btnNademawari.get(), btnEtc.get()};
}

void GlobalTab::initializePosition(bool forced) {
  // The flag is set even by a forced call, so a later unforced one does nothing.
  if (std::exchange(placed_, true) && !forced) return;
  setX(ScreenResolutionUtil::globalTabX());
}

void GlobalTab::initialize() {
  refreshEnabled();    // the game may have started anew, with a player who has come further
  updateTouchAreas();  // the buttons took touches when they reached the stage
  // What follows is connected once, however often scenes call this; a second listener would act
  // twice on one touch.
  if (std::exchange(initialized_, true)) return;
  btnHome->sigTouch.add(this, &GlobalTab::goHome);
  btnShop->sigTouch.add(this, [] {
    if (!isAt<ShopTopScene>()) TransitSceneUtil::transitShopTopScene();
  });
  btnFriend->sigTouch.add(this, [] { goTo<FriendTopScene>(); });
  btnNademawari->sigTouch.add(this, &GlobalTab::goStroking);
  btnEtc->sigTouch.add(this, [] { goTo<EtcScene>(); });
  AdBannerManager& banners = AdBannerManager::instance();
  auto avoidBanner = [this, &banners] {
    if (!banners.isShowBanner()) return;
    if (QRectF area = *banners.adAreaSize(); area.top() == 0) makeRoom(area.height());
  };
  avoidBanner();
  banners.sigShowBottomBanner.add(this, avoidBanner);
  banners.sigHideBottomBanner.add(this, &GlobalTab::resetLayout);
  Stage::get().sigResized.add(this, [this] {
    initializePosition(true);
    layOutAgain();
  });
}

void GlobalTab::goHome() {
  // Four scenes count as home, and a touch does nothing in them.
  if (isAt<MyRoomScene>() || isAt<WorkingScene>() || isAt<TravelScene>() || isAt<ChoiceGiftScene>())
    return;
  disableEndarkAtOnce();
  TransitSceneUtil::transitHome();
}

void GlobalTab::goStroking() {
  disableEndark = true;
  const auto& player = UserData::viewer();
  // Both kinds of power count together: 0 and 2 extra let the player go, 0 and 0 bring the
  // message.
  if (player->strokePower + player->strokePowerEx > 0) return TransitSceneUtil::transitNademawari();
  TamveloDialog::showAlert("", "なでパワーがたりません。なでパワーは3分ごとに1ずつ回復します。");
}

bool GlobalTab::isEnableNademawari() {
  // From level 3 on the flag doesn't matter; below that it decides alone.
  return UserData::viewer()->level >= 3 ||
         ClientStatus::instance().flags[ClientFlagId::COMPLETE_TEKI_TUTORIAL];
}

void GlobalTab::setEnable(bool enable) {
  // A page that the title's news has opened is no way past the start, which has a stamp for today.
  enable_ = enable && !forcedEnableFalse && !GameStart::isBeforeGame();
  updateTouchAreas();
  // Follows the outcome, not the argument: a refused request to enable leaves the bar dark and
  // without touch.
  endark(!enable_);
}

void GlobalTab::onVisibleChanged() {
  ViewOf::onVisibleChanged();
  updateTouchAreas();
}

void GlobalTab::updateTouchAreas() {
  for (TmButton* button : buttons()) {
    if (visible() && enable_ && !forcedEnableFalse) {
      button->refreshTouchArea();
    } else {
      button->removeTouchArea();
    }
  }
}

// Looks neither at visibility nor at `enable_`, unlike `updateTouchAreas`. `layOutAgain` checks
// both before it comes here.
void GlobalTab::refreshTouchArea() {
  for (TmButton* button : buttons()) {
    if (forcedEnableFalse) {
      button->removeTouchArea();
    } else {
      button->refreshTouchArea();
    }
  }
}

void GlobalTab::refreshEnabled() {
  btnShop->setEnabled(TutorialStatus::completeAfterFirstWork());
  btnFriend->setEnabled(TutorialStatus::completeAll());
  btnNademawari->setEnabled(isEnableNademawari());
  btnEtc->setEnabled(TutorialStatus::completeAll());
  // While the bar is off, this takes the touch areas away again after the buttons' own switches
  // have changed.
  if (!enable_) updateTouchAreas();
}

void GlobalTab::refreshBalloon() {
  auto news = mostImportantNews(*UserData::viewer());
  // The clip bears the name of its news, so unchanged news leaves it where it is.
  if (balloon_ && news && balloon_->name() == news->balloon) return;
  if (balloon_) balloon_->removeFromParent();
  balloon_ = nullptr;
  if (!news) return;
  balloon_ = Art::make<Clip>(QString("global_tab.svg#") + news->balloon);
  balloon_->setName(news->balloon);
  balloon_->setPosition(news->x, 8);
  balloon_->setScale(btnShop->scaleX());
  balloon_->setMouseEnabled(false);
  balloon_->setMouseChildren(false);
  btnShop->addChild(balloon_);
}

void GlobalTab::disableEndarkAtOnce() {
  disableEndark = true;
  Director::sigReplaceScene.addOnce(this, [this] { disableEndark = false; });
}

void GlobalTab::endark(bool flag) {
  if (!flag) {
    if (dark_) dark_->removeFromParent();
  } else if (!disableEndark) {
    if (!dark_) {
      auto shape = make<Shape>();
      shape->fill(0, 0.4).rect(0, -40, VIEW_WIDTH, 720);
      dark_ = shape;
    }
    addChild(dark_);
  }
}

void GlobalTab::resetLayout() {
  for (int i = 0; i < 5; ++i) {
    buttons()[i]->setPosition(homes_[i].x(), homes_[i].y());
    buttons()[i]->setScale(1);
  }
  layOutAgain();
}

void GlobalTab::layOutAgain() {
  // A hidden or disabled bar gets no touch areas here. `setEnable` and `onVisibleChanged` fetch
  // them at the new places later.
  if (visible() && enable_) refreshTouchArea();
}

/// The buttons move together first, and get smaller when that isn't enough.
void GlobalTab::makeRoom(double bannerHeight) {
  resetLayout();
  double up = 0, right = 0, scale = 1, needed = bannerHeight;
  // One step at least, twelve at most, each worth 5 of the banner's height. A height of 50 takes
  // ten steps, so `up` is 10 and the scale stays 1.
  for (int step = 0; step < 12 && (step == 0 || needed > 0); ++step) {
    up += 1;
    needed -= 5;
  }
  // Takes what twelve steps couldn't. A height of 64.5 leaves 4.5, which is two rounds: scale
  // 0.99, `right` 0.6, `up` 12.168.
  for (; needed > 0; needed -= 2.25) {
    scale -= 0.005;
    right += 0.3;
    up += 0.084;
  }
  double covered = AdBannerManager::instance().topBannerOverlapHeight();
  for (int i = 0; i < 5; ++i) {
    // The shift grows with the index, so the buttons close up: with `up` at 10 the first rises by
    // 10 and the fifth by 50. Then all go down by `covered` and 5 more.
    buttons()[i]->setPosition(homes_[i].x() + right, homes_[i].y() - up * (i + 1) + covered + 5);
    buttons()[i]->setScale(scale);
  }
  layOutAgain();
}

void GlobalTab::forceHide() {
  for (TmButton* button : buttons()) button->setVisible(false);
}

// Starts from the present places and scales, so a second call would move and shrink the buttons
// once more.
void GlobalTab::shorten() {
  border->setVisible(false);
  bgFill->setX(0);
  bgFill->setWidth(84);
  for (TmButton* button : buttons()) {
    bool isLow = button == btnNademawari.get() || button == btnEtc.get();
    button->setX(button->x() - (isLow ? 6 : 7));
    button->setScale(button->scaleX() - 0.1);
  }
  layOutAgain();
}
