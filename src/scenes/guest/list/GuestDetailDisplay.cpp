/*
 * Shows one guest over a darkened screen: setUp() builds the layers, places the figure, then fills
 * in his level, his visits and what the target event says of him. The figure is either borrowed
 * through a future from whoever opened the display or loaded here, and only one loaded here is
 * disposed of here. Closing takes the display off its parent and sends a signal; disposing of it
 * is left to the listener.
 */
#include "scenes/guest/list/GuestDetailDisplay.h"

#include "helper/party/GuestHelper.h"
#include "helper/party/PartyEventUtil.h"
#include "model/guest/PartyEventInfoLocator.h"
#include "platform/art/Art.h"
#include "platform/clip/Loader.h"
#include "platform/text/Text.h"
#include "scenes/guest/list/GuestRewardDisplay.h"
#include "scenes/guest/list/GuestRewardItemScene.h"
#include "scenes/guest/list/PartyGuestMemoryScene.h"
#include "scenes/party/GuestLevelView.h"
#include "scenes/room/Chara.h"
#include "service/PartyService.h"
#include "service/Services.h"
#include "ui/parameter/ItemParameterDisplay.h"
#include "zel/core/Director.h"
#include "zel/display/Layouter.h"
#include "zel/display/TransparentTouchButton.h"
#include "zel/time/GameClock.h"
#include "zel/ui/component/TmButton.h"

class GuestDetailDisplayView : public ViewOf<GuestDetailDisplayView> {
 public:
  static constexpr auto File = "guest/detail.svg";
  Part<Text> tfMaxLevel{this, "tfMaxLevel"}, tfVisitCount{this, "tfVisitCount"},
      tfVisitCountDuringEvent{this, "tfVisitCountDuringEvent"},
      labelEventExp{this, "labelEventExp"}, tfEventExp{this, "tfEventExp"},
      tfVisitRange{this, "tfVisitRange"};
  Part<TmButton> btnMemory{this, "btnMemory"}, btnClose{this, "btnClose"};
};

GuestDetailDisplay::GuestDetailDisplay(Ref<Guest> guest, Future<Ref<Chara>> chara)
    : guest_(std::move(guest)), borrowed_(std::move(chara)) {}

GuestDetailDisplay::~GuestDetailDisplay() = default;

void GuestDetailDisplay::setUp() {
  MSprite::setUp();
  addChild(make<TransparentTouchButton>(
      LayoutConst::SCREEN_WIDTH, LayoutConst::SCREEN_HEIGHT,
      TransparentTouchButton::Options{.autoRemove = false, .alpha = 0.9}));
  view_ = addChild(make<GuestDetailDisplayView>());
  showChara();
  Ref<GuestInfo> info = GuestHelper::getInfo(*guest_);
  GuestHelper::refreshLevelView(*$(make<GuestLevelView>()).pos(330, 440).addTo(this), *guest_);
  $(ItemParameterDisplay::createKeyOnly(info->paramKey)).pos(832, 473).addTo(this);
  Ref<PartyEventGuestInfo> part = guest_->eventGuestInfo();
  view_->tfMaxLevel->setText(part ? QString::number(part->maxLevel) : QString("-"));
  view_->tfVisitCount->setText(QString::number($party().data()->getGuestVisitCount(guest_->id)) +
                               "回");
  showEventFacts();

  auto rewards = $(make<GuestRewardDisplay>(10)).pos(16, 564).addTo(this);
  rewards->refreshIcons(*guest_);
  rewards->sigTouch.add(this, [this] {
    Director::pushScene(
        make<GuestRewardItemScene>(GuestHelper::nameOf(*guest_) + "のてみやげ", guest_));
  });
  view_->btnMemory->sigTouch.add(
      this, [this] { Director::pushScene(make<PartyGuestMemoryScene>(guest_)); });
  view_->btnClose->sigTouch.add(this, [this] {
    // A reference of its own keeps the display alive when the parent lets go of it, so that the
    // signal can still be sent.
    Ref<GuestDetailDisplay> self = this;
    removeFromParent();
    sigRemoved.dispatch();
  });
}

void GuestDetailDisplay::showEventFacts() {
  Ref<PartyEventInfo> event = PartyEventInfoLocator::targetEventInfo();
  Ref<PartyEventGuestInfo> part = event ? event->getPartyEventGuestInfo(guest_->id) : nullptr;
  // The memories are offered only when the target event isn't running and he has been met; without
  // an event the button is hidden.
  view_->btnMemory->setVisible(event && !event->isDuring(GameClock::now()) &&
                               GuestHelper::checkFoundGuest(*guest_));
  view_->tfVisitCountDuringEvent->setText(
      event ? QString::number(PartyEventUtil::getVisitCountDuringEvent(guest_->id)) + "回"
            : QString("−"));
  if (event) view_->labelEventExp->setText(event->level + "経験値");
  view_->tfEventExp->setText(part ? QString::number(part->addExp) : QString("-"));

  // A range implies a part and a part implies an event, so event->param below can't meet a null
  // event. He may have a part but no range; then neither the text nor the parameter's picture is
  // shown.
  std::optional<Range> range = part ? part->visitParameterRange() : std::nullopt;
  view_->tfVisitRange->setVisible(range.has_value());
  if (!range) return;
  view_->tfVisitRange->setText(range->toString() + "で出現");
  $(ItemParameterDisplay::createKeyOnly(event->param))
      .scale(0.8)
      .pos(view_->tfVisitRange->x() - 90, view_->tfVisitRange->y())
      .addTo(this);
}

// Chooses between three pictures: a question mark for a guest not yet met, whatever was borrowed,
// then the borrowed figure, then one loaded here, with an error picture if that load fails.
void GuestDetailDisplay::showChara() {
  auto showInstead = [this](const char* picture, double scale) {
    $(Art::make(picture)).scale(scale).pos(418, 212).addTo(this);
  };
  if (!GuestHelper::checkFoundGuest(*guest_)) return showInstead("party/big_icon_hatena.svg", 1);
  auto place = [this](const Ref<Chara>& chara) { stand(chara, *this, {480, 382}, 1.6); };
  if (borrowed_) {
    borrowed_.then(this, place);
    return;
  }
  GuestHelper::createGuestLoaderAsFuture(*guest_->guestInfo())
      .then(
          this,
          [this, place](const Ref<Loader>& clip) {
            // Kept apart from the borrowed figure, so that dispose() knows which one it has to
            // dispose of.
            place(ownChara_ = make<Chara>(clip, /*notPomul=*/true));
          },
          [showInstead] { showInstead("ui/item/cell.svg#error_loading_img", 2.5); });
}

// The guest list uses this too, to put the figure back in its panel with that panel's own place
// and scale.
void GuestDetailDisplay::stand(const Ref<Chara>& chara, Container& container, QPointF place,
                               double scale) {
  chara->autoScale = false;
  chara->setName("guestChara");
  container.addChild(chara);
  chara->setPosition(place.x(), place.y());
  chara->setScale(scale);
  chara->setAction("stop_front");
}

void GuestDetailDisplay::dispose() {
  // The exchange empties the field first, so a second call finds no figure to dispose of again.
  if (ownChara_) std::exchange(ownChara_, nullptr)->dispose();
  MSprite::dispose();
}
