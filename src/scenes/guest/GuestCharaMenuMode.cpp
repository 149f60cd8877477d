/*
 * Slides a menu of three buttons up over a guest's room and leaves the mode on the next touch
 * release, or once a stroke's script has completed. enterMode starts the slide, the ticker and the
 * closing listener, and exitMode takes them back whichever way the mode ends. isStroking_ ties the
 * two ways together: while it is set, resume adds no closing listener, and exitMode knows that the
 * buttons and the global tab have to be enabled again.
 */
#include "scenes/guest/GuestCharaMenuMode.h"

#include "async/Futures.h"
#include "async/Tween.h"
#include "helper/party/GuestHelper.h"
#include "scenes/guest/GuestCharaRoomScene.h"
#include "scenes/guest/GuestCharaRoomScripts.h"
#include "scenes/guest/list/GuestCharaDetailScene.h"
#include "scenes/room/modes/MenuSlide.h"
#include "scenes/select/CommonShowItemScene.h"
#include "script/ScriptRuntime.h"
#include "ui/GlobalTab.h"
#include "zel/core/Director.h"
#include "zel/core/InvisibleActor.h"
#include "zel/ui/touch/TouchManager.h"

/// Makes the stroke button bob while a stroke would do the guest good.
class GuestCharaMenuTicker : public InvisibleActor {
 public:
  GuestCharaMenuTicker(Ref<TmButton> button, Ref<Guest> guest)
      : button_(std::move(button)), guest_(std::move(guest)) {}

  void reset() { button_->setY(0); }

  // The offset alternates between -6 and 0, starting with -6, and sleep(0.3) spaces the steps.
  void update(double) override {
    offset_ = offset_ == 0 ? -6 : 0;
    if (GuestHelper::checkEnableStroke(*guest_) && button_->isEnabled()) button_->setY(offset_);
    sleep(0.3);
  }

 private:
  Ref<TmButton> button_;
  Ref<Guest> guest_;
  int offset_ = 0;
};

GuestCharaMenuMode::GuestCharaMenuMode() = default;
GuestCharaMenuMode::~GuestCharaMenuMode() = default;

Ref<GuestCharaRoomScene> GuestCharaMenuMode::guestRoom() const {
  return room().as<GuestCharaRoomScene>();
}

void GuestCharaMenuMode::setUp() {
  ViewOf::setUp();
  // The artwork's own y is the open position, so it has to be read before enterMode moves the menu
  // below the screen.
  restY_ = menu->y();
  btnKagu->sigTouch.add(this, [this] {
    Director::pushScene(
        make<CommonShowItemScene>(roomItemIds(*guestRoom()->guest()), "部屋の配置アイテム"));
  });
  btnNaderu->sigTouch.add(this, &GuestCharaMenuMode::stroke);
  btnDetail->sigTouch.add(
      this, [this] { Director::pushScene(make<GuestCharaDetailScene>(guestRoom()->guest())); });
}

void GuestCharaMenuMode::enterMode() {
  menu->setVisible(true);
  menu->setY(LayoutConst::SCREEN_HEIGHT);
  MenuSlide::takeTouchesAt(restY_, menu.get(), [this] { refreshTouchAreas(); });
  slideTo(restY_).then(this, &GuestCharaMenuMode::refreshTouchAreas);
  TouchManager::setEnableTouchArea(true);
  // The ticker must be there before resume, which resets it without a null check.
  room()->addActor(ticker_ = make<GuestCharaMenuTicker>(btnNaderu, guestRoom()->guest()));
  resume();
}

void GuestCharaMenuMode::exitMode() {
  if (ticker_) room()->removeActor(std::exchange(ticker_, nullptr).get());
  if (slide_) slide_->stop();
  TouchManager::sigUp.removeAll();
  // Only a stroke has disabled the tab and the buttons. Dropping the listener keeps endStroke from
  // leaving a later mode if this one ends early.
  if (std::exchange(isStroking_, false)) {
    guestRoom()->scriptRuntime->sigComplete.removeOwner(this);
    GlobalTab::instance().setEnable(true);
    enableButtons(true);
  }
}

void GuestCharaMenuMode::pause() {
  TouchManager::sigUp.removeAll();
}

void GuestCharaMenuMode::resume() {
  ticker_->reset();
  // One closing listener at most, and none during a stroke, when a tap must not cut the script
  // short.
  if (isStroking_ || TouchManager::sigUp.numListeners() > 0) return;
  TouchManager::sigUp.add(this, [this] { room()->exitCurrentMode(); });
}

Future<> GuestCharaMenuMode::slideTo(double y) {
  if (slide_) slide_->stop();
  slide_ = Tween::to(menu.get(), 0.3, {.y = y}, Ease::CubicOut);
  return slide_->done();
}

void GuestCharaMenuMode::refreshTouchAreas() {
  for (TmButton* button : {btnKagu.get(), btnNaderu.get(), btnDetail.get()}) {
    button->refreshTouchArea();
  }
}

void GuestCharaMenuMode::enableButtons(bool enabled) {
  for (TmButton* button : {btnKagu.get(), btnNaderu.get(), btnDetail.get()}) {
    button->setEnabled(enabled);
  }
}

void GuestCharaMenuMode::stroke() {
  isStroking_ = true;
  GlobalTab::instance().setEnable(false);
  enableButtons(false);
  TouchManager::sigUp.removeAll();
  // The menu stays visible until it has slid out; enterMode shows it again.
  slideTo(LayoutConst::SCREEN_HEIGHT).then(this, [this] { menu->setVisible(false); });
  ScriptRuntime& runtime = *guestRoom()->scriptRuntime;
  runtime.run(GuestCharaRoomScripts::createNaderuSelfScript(*guestRoom()));
  runtime.sigComplete.addOnce(this, &GuestCharaMenuMode::endStroke);
}

void GuestCharaMenuMode::endStroke() {
  room()->exitCurrentMode();
}

std::vector<int> GuestCharaMenuMode::roomItemIds(const Guest& guest) {
  Equipments has = guest.equipments.value_or(Equipments());
  DecoLayout layout = guest.decoLayout.value_or(DecoLayout());
  std::vector<int> ids{has.clothesId, has.wallId, has.floorId, has.tableId, has.objId, has.cdId};
  auto addGroup = [&](std::initializer_list<DecoLayout::Layer> layers) {
    // Duplicates are looked for only from here on, that is within one group. An item 7 placed
    // twice on the ceiling and once over the wall is listed twice: once for each group. The six
    // equipment ids before them are not compared with anything.
    auto begin = std::ssize(ids);
    for (const DecoLayout::Layer& layer : layers) {
      for (const DecoPlacement& placed : layer) {
        bool isListed = std::find(ids.begin() + begin, ids.end(), placed.itemInfoId) != ids.end();
        if (!isListed) ids.push_back(placed.itemInfoId);
      }
    }
  };
  addGroup({layout.ceilingPlacements});
  addGroup({layout.overWallPlacements});
  addGroup({layout.smallObjFrontPlacements, layout.smallObjPlacements,
            layout.smallObjBehindObjPlacements});
  return ids;
}
