#include "ui/GlobalTab.h"

#include "platform/clip/Clip.h"
#include "platform/display/Shape.h"
#include "platform/stage/Stage.h"
#include "zel/core/Director.h"
#include "zel/core/TopBanner.h"
#include "zel/native/NativeUi.h"
#include "zel/screen/ScreenResolutionUtil.h"

using Place = GlobalTabGame::Place;

namespace {

Ref<GlobalTab>& shared() {
  static auto* tab = new Ref<GlobalTab>;
  return *tab;
}

std::shared_ptr<GlobalTabGame>& game() {
  static auto game = std::make_shared<GlobalTabGame>();
  return game;
}

}  // namespace

void GlobalTabGame::showAlert(const QString& title, const QString& message) {
  NativeUi::showAlert(title, message);
}

GlobalTab& GlobalTab::instance() {
  if (!shared()) shared() = make<GlobalTab>();
  return *shared();
}

bool GlobalTab::alreadyInitialized() {
  return static_cast<bool>(shared());
}

void GlobalTab::setGame(std::shared_ptr<GlobalTabGame> present) {
  game() = std::move(present);
}

void GlobalTab::setUp() {
  View::setUp();
  setName("globalTab");
  for (int i = 0; i < 5; ++i) homes_[i] = {buttons()[i]->x(), buttons()[i]->y()};
  setVisible(false);  // the first scene that wants it puts it in its place
}

std::array<TmButton*, 5> GlobalTab::buttons() const {
  return {btnHome.get(), btnShop.get(), btnFriend.get(), btnNademawari.get(), btnEtc.get()};
}

void GlobalTab::initializePosition(bool forced) {
  if (std::exchange(placed_, true) && !forced) return;
  setX(ScreenResolutionUtil::globalTabX());
}

void GlobalTab::initialize() {
  afterShowing = true;
  updateTouchAreas();  // the buttons took touches when they reached the stage
  if (std::exchange(initialized_, true)) return;
  constexpr Place places[] = {Place::Home, Place::Shop, Place::Friend, Place::Nademawari,
                              Place::Etc};
  for (int i = 0; i < 5; ++i) {
    buttons()[i]->sigTouch.add(this, [this, place = places[i]] { touched(place); });
  }
  refreshEnabled();
  if (TopBanner::height() > 0) makeRoom(TopBanner::height());
  TopBanner::sigShow.add(this, &GlobalTab::makeRoom);
  TopBanner::sigHide.add(this, &GlobalTab::resetLayout);
  Stage::get().sigResized.add(this, [this] {
    initializePosition(true);
    layOutAgain();
  });
}

void GlobalTab::touched(Place place) {
  if (place == Place::Nademawari) {
    disableEndark = true;
    if (!game()->hasStrokePower()) {
      return game()->showAlert("",
                               "なでパワーがたりません。なでパワーは3分ごとに1ずつ回復します。");
    }
  } else if (game()->isAt(place)) {
    return;
  }
  if (place == Place::Home) disableEndarkAtOnce();
  game()->go(place);
}

void GlobalTab::setEnable(bool enable) {
  enable_ = enable && !forcedEnableFalse;
  updateTouchAreas();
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
  btnShop->setEnabled(game()->completeAfterFirstWork());
  btnFriend->setEnabled(game()->completeAll());
  btnNademawari->setEnabled(game()->isEnableNademawari());
  btnEtc->setEnabled(game()->completeAll());
  if (!enable_) updateTouchAreas();
}

void GlobalTab::refreshBalloon() {
  struct Choice {
    bool (GlobalTabGame::*holds)() const;
    const char* name;
    double x;
  };
  constexpr Choice choices[] = {{&GlobalTabGame::isMakeItemEnd, "BaloonComplete", 36},
                                {&GlobalTabGame::isFreeTravel, "BaloonFreeTravel", 42},
                                {&GlobalTabGame::isFreeSozai, "BaloonFreeSozai", 42},
                                {&GlobalTabGame::isNewShopDay, "BaloonNew", 36}};
  const auto* choice = std::find_if(std::begin(choices), std::end(choices),
                                    [](const Choice& it) { return (game().get()->*it.holds)(); });
  bool none = choice == std::end(choices);
  if (balloon_ && !none && balloon_->name() == choice->name) return;
  if (balloon_) balloon_->removeFromParent();
  balloon_ = nullptr;
  if (none) return;
  balloon_ = Art::make<Clip>(QString("global_tab.svg#") + choice->name);
  balloon_->setName(choice->name);
  balloon_->setPosition(choice->x, 8);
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
  if (visible() && enable_) refreshTouchArea();
}

/// The buttons move together first, and get smaller when that isn't enough.
void GlobalTab::makeRoom(double bannerHeight) {
  resetLayout();
  double up = 0, right = 0, scale = 1, needed = bannerHeight;
  for (int step = 0; step < 12 && (step == 0 || needed > 0); ++step) {
    up += 1;
    needed -= 5;
  }
  for (; needed > 0; needed -= 2.25) {
    scale -= 0.005;
    right += 0.3;
    up += 0.084;
  }
  double covered = bannerHeight - TopBanner::offset();
  for (int i = 0; i < 5; ++i) {
    buttons()[i]->setPosition(homes_[i].x() + right, homes_[i].y() - up * (i + 1) + covered + 5);
    buttons()[i]->setScale(scale);
  }
  layOutAgain();
}

void GlobalTab::forceHide() {
  for (TmButton* button : buttons()) button->setVisible(false);
}
