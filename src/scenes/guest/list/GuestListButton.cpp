/*
 * Draws a guest on a small or a long button. Both make their view in setUp() and hand its parts to
 * the shared show(), which fills in level, name, face and meter, so a refresh has to come after
 * setUp(). The long button adds the chance to come and can be covered by a lock.
 */
#include "scenes/guest/list/GuestListButton.h"

#include "helper/party/GuestHelper.h"
#include "helper/party/PartyEventUtil.h"
#include "model/guest/PartyEventInfo.h"
#include "platform/art/Art.h"
#include "ui/image/LoaderWrapper.h"
#include "ui/parameter/ItemParameterDisplay.h"
#include "zel/display/Layouter.h"

class SmallGuestButtonView : public ViewOf<SmallGuestButtonView>, public GuestButtonParts {
 public:
  static constexpr auto File = "guest/small_button.svg";
  SmallGuestButtonView() : GuestButtonParts(this) {}
};

class LongGuestButtonView : public ViewOf<LongGuestButtonView>, public GuestButtonParts {
 public:
  static constexpr auto File = "guest/long_button.svg";
  LongGuestButtonView() : GuestButtonParts(this) {}
  Part<CachedTextField> ctfInviteRate{this, "ctfInviteRate"};
};

void GuestListButton::show(GuestButtonParts& parts, const Ref<Guest>& guest, bool foundAtEvent,
                           bool maxWhenUnmet) {
  // Stored before the early return, so that a hidden button doesn't keep the guest of an earlier
  // page.
  data = guest_ = guest;
  setVisible(bool(guest));
  if (!guest) return;
  // Null stands for a guest not yet met: he gets level 1, whatever his real one, and a question
  // mark for a face.
  Ref<GuestInfo> met = GuestHelper::checkFoundGuest(*guest) ? guest->guestInfo() : nullptr;
  parts.ctfLevel->setValue(met ? guest->level : 1);
  parts.tfName->setText(GuestHelper::nameOf(*guest));

  parts.iconPlace->removeAllChildren();
  if (icon_) icon_->dispose();
  if (met) {
    icon_ = $(GuestHelper::createIconLoaderWrapper(*met)).scale(0.54).addTo(parts.iconPlace.ref());
    if (!foundAtEvent) icon_->setColors(ColorMatrix::brightness(0.35F));
  } else {
    icon_ = $(Art::make("party/big_icon_hatena.svg")).scale(0.54).addTo(parts.iconPlace.ref());
  }

  Ref<PartyEventGuestInfo> part = guest->eventGuestInfo();
  // Without a part in an event nobody counts as being at the top. At level 5 of 5 the meter is set
  // to 100 of 100 and so is full; below that it shows the real experience against what the next
  // level needs.
  bool isMax = (met || maxWhenUnmet) && part && guest->level >= part->maxLevel;
  parts.meterLevel->initialize(isMax ? 100 : guest->exp, isMax ? 100 : guest->needNextLevelExp());
  parts.textMax->setVisible(isMax);
}

SmallGuestButton::SmallGuestButton() = default;
SmallGuestButton::~SmallGuestButton() = default;

void SmallGuestButton::setUp() {
  setSpriteNormal(view_ = make<SmallGuestButtonView>());
  GuestListButton::setUp();
}

void SmallGuestButton::refreshView(const Ref<Guest>& guest, bool foundAtEvent) {
  show(*view_, guest, foundAtEvent, /*maxWhenUnmet=*/false);
}

LongGuestButton::LongGuestButton() = default;
LongGuestButton::~LongGuestButton() = default;

void LongGuestButton::setUp() {
  setSpriteNormal(view_ = make<LongGuestButtonView>());
  GuestListButton::setUp();
}

void LongGuestButton::refreshView(const Ref<Guest>& guest, double rate, bool foundAtEvent) {
  show(*view_, guest, foundAtEvent, /*maxWhenUnmet=*/true);
  // A rate of 12.5 reads "12.5%" and 0 reads "0%"; only a negative one becomes a dash.
  view_->ctfInviteRate->setValue(rate >= 0 ? QString::number(rate) + "%" : QString("−"));
}

void LongGuestButton::lock(int paramValue) {
  // An earlier lock comes off first, so locking again replaces the overlay and its number instead
  // of stacking a second one.
  unlock();
  setEnabled(false);
  removeTouchArea();
  auto overlay = Art::make("guest/parts.svg#UnlockDisplayOverLongGuestButton");
  overlay->find<Text>("tfText")->setText(QString::number(paramValue) + "以上で出現");
  $(ItemParameterDisplay::createKeyOnly(PartyEventUtil::targetEventParam()))
      .scale(0.7)
      .pos(28, 34)
      .addTo(overlay);
  lock_ = addChild(overlay);
}

void LongGuestButton::unlock() {
  if (!lock_) return;
  std::exchange(lock_, nullptr)->removeFromParent();
  setEnabled(true);
  // A button that is hidden for want of a guest doesn't get its touch area back here.
  if (visible()) refreshTouchArea();
}
