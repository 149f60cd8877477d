/*
 * Fills the header with the player's counters and the creature's meters, and keeps both in step
 * with the player's record. Being shown is what drives it: onVisibleChanged() reads the whole
 * record through refreshAll(), then listens to its changes, which stage() passes on one by one.
 * While hidden it hears nothing, so the full read at the next showing makes up for what was
 * missed.
 */
#include "scenes/home/ViewerInfoHeader.h"

#include "model/player/UserData.h"
#include "scenes/home/FushigiExpireContainer.h"
#include "zel/screen/ScreenResolutionUtil.h"

ViewerInfoHeader::ViewerInfoHeader() = default;
ViewerInfoHeader::~ViewerInfoHeader() = default;

void ViewerInfoHeader::setUp() {
  Container::setUp();
  setName("statusHeader");
  header = addChild(make<ViewerInfoHeaderView>());
  header->btnVideo->setVisible(false);  // at home the small jellyfish offer the videos
  // The text fields are attached before refreshAll() runs below, so that the meters already have
  // them when they get their first values.
  header->meterFood->attachTextField(header->tfMeterFood, header->tfMeterFoodShadow);
  header->meterBath->attachTextField(header->tfMeterBath, header->tfMeterBathShadow);
  header->meterTired->attachTextField(header->tfMeterTired, header->tfMeterTiredShadow);
  header->meterHappy->attachTextField(header->tfMeterHappy, header->tfMeterHappyShadow);
  fushigiExpireContainer = addChild(make<FushigiExpireContainer>());
  spreadOverScreen();
  refreshAll();
}

/// The counters keep to the right edge. The wonder goods stand below the meters, or beside them
/// where the margin is wide enough.
void ViewerInfoHeader::spreadOverScreen() {
  for (Node* part : std::initializer_list<Node*>{
           header->ctfTolmi.get(), header->iconTolmi.get(), header->ctfKmoney.get(),
           header->iconKMoney.get(), header->ctfFriendPoint.get(), header->iconFriendPoint.get(),
           header->ctfMile.get(), header->iconMile.get()}) {
    ScreenResolutionUtil::keepToEdge(*part, 1);
  }
  ScreenResolutionUtil::keepToEdge(*fushigiExpireContainer, -1);
  // A margin of 107 puts the goods at -72, beside the meters; at 106 they drop to 34, below them.
  ScreenResolutionUtil::keepFitted(*fushigiExpireContainer, [this] {
    fushigiExpireContainer->setY(ScreenResolutionUtil::sideMargin() >= 107 ? -72 : 34);
  });
}

void ViewerInfoHeader::onVisibleChanged() {
  Container::onVisibleChanged();
  // The earlier record is let go first, on the object that was listened to, since viewer() may by
  // now return another. Without this, a header shown twice would stay registered from before.
  if (auto earlier = std::exchange(heard_, nullptr)) earlier->sigChangeValues.removeOwner(this);
  if (!visible()) return;
  if (!*restrainRefreshAll) refreshAll();
  heard_ = UserData::viewer();
  fushigiExpireContainer->follow(heard_);
  heard_->sigChangeValues.add(this, &ViewerInfoHeader::stage);
}

void ViewerInfoHeader::refreshAll() {
  const UserData& player = *UserData::viewer();
  // The flag is on just for this call, so the meter stands at its value at once, out of 100.
  // Afterwards it is off again, and a value from stage() waits for a refresh.
  auto show = [](Meter& meter, int value) {
    meter.immediatelyReflect = true;
    meter.initialize(value, 100);
    meter.immediatelyReflect = false;
  };
  header->meterHappy->setDisableCauseMax(player.isMaxLevel());
  show(*header->meterFood, player.hungry);
  show(*header->meterBath, player.clean);
  show(*header->meterTired, player.fatigue);
  show(*header->meterHappy, player.exp);
  header->ctfTolmi->setValue(player.tolmi);
  header->ctfKmoney->setValue(player.kmoney);
  header->ctfFriendPoint->setValue(player.friendPoint);
  header->ctfMile->setValue(player.mile);
  header->ctfKingPoint->setValue(player.kingPoint);
  refreshLevel();
}

void ViewerInfoHeader::refreshLevel() {
  header->tfLevel->setText(QString::number(UserData::viewer()->level));
}

// Parts whose value didn't change are left alone. Level and king points aren't handled here;
// refreshAll() reads them.
void ViewerInfoHeader::stage(const Ref<ChangeValues>& changes, const Ref<UserData>&) {
  auto note = [](const auto& part, const ChangeValue& change) {
    if (change.isChanged()) part->setValue(change.current);
  };
  note(header->meterFood, changes->hungry);
  note(header->meterTired, changes->fatigue);
  note(header->meterBath, changes->clean);
  note(header->meterHappy, changes->exp);
  note(header->ctfTolmi, changes->tolmi);
  note(header->ctfKmoney, changes->kmoney);
  note(header->ctfFriendPoint, changes->friendPoint);
  note(header->ctfMile, changes->mile);
}
