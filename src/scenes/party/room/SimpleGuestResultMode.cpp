/*
 * Shows the party's result window and plays the guests' level gains over it as a queue.
 * enterMode() fills levelups_, and announceNext() takes one entry at a time, going on when the
 * future from announce() completes. With an empty queue or a failed announcement,
 * endAnnouncements() closes the run, with an explanation if a room was unlocked on the way. The
 * room windows and that explanation share dark_, which an item's window takes down. Closing the
 * result window leads to the choice of rewards.
 */
#include "scenes/party/room/SimpleGuestResultMode.h"

#include "helper/party/GuestHelper.h"
#include "scenes/party/room/ChoicePartyRewardMode.h"
#include "scenes/party/room/ChoicedPartyReward.h"
#include "scenes/party/room/GuestProgress.h"
#include "scenes/party/room/PartyResultWindow.h"
#include "scenes/party/room/UnlockGuestCharaRoomWin.h"
#include "scenes/room/modes/ModeHolder.h"
#include "task/ShowDisplayObjectTask.h"
#include "ui/item/GetItemWindow.h"
#include "zel/core/Director.h"
#include "zel/display/TransparentTouchButton.h"
#include "zel/sound/SeAssets.h"
#include "zel/sound/XSoundManager.h"

void SimpleGuestResultMode::enterMode() {
  Ref<PartyRoomScene> scene = partyRoom();
  scene->createAndAddGuestChara(/*noAdd=*/true, /*autoScale=*/false);
  auto window = scene->addChild(make<PartyResultWindow>(
      scene->guestCharas, PartyHelper::getPartyGuests(), scene->partyNameLogo));
  window->sigClose.addOnce(this, &SimpleGuestResultMode::onOk);

  for (const Ref<Guest>& guest : PartyHelper::getPlayingPartyGuests()) {
    ChangeValue level = GuestProgress::changeOf(*guest).level;
    // One entry for each level gained, so none is passed over: from level 2 with a gain of 2 it
    // queues 3 and 4.
    for (int gained = 1; gained <= level.add; ++gained)
      levelups_.push_back({guest, level.prev + gained});
  }
  announceNext();
  // The exchange clears the flag, so the fanfare sounds once for each time it is set.
  if (std::exchange(*first, false)) XSoundManager::playSe(SeAssets::getXSound("babaan"));
}

void SimpleGuestResultMode::exitMode() {
  removeDark();
  TouchGuard::of(this).release();
  dropCallbacks();
}

void SimpleGuestResultMode::announceNext() {
  TouchGuard::of(this).release();
  if (levelups_.empty()) return endAnnouncements();
  Levelup levelup = levelups_.front();
  levelups_.pop_front();
  announce(levelup).then(this, [this] { announceNext(); }, [this] { endAnnouncements(); });
}

AnyFuture SimpleGuestResultMode::announce(const Levelup& levelup) {
  constexpr int RoomLevel = 3;
  const auto& [guest, level] = levelup;
  if (Ref<Item> item = GuestHelper::getLevelupBonusAsItemOrBonus(*guest, level).item) {
    // It waits for a tap on the stage, which neither the dark nor a button may take.
    removeDark();
    TouchGuard::of(this).enableTouchArea(false);
    return GetItemWindow::show(partyRoom(), item->itemInfo(), item->num,
                               {.title = guest->guestInfo()->name + " ランクアップボーナス"});
  }
  // A level with a bonus item has returned above; of the others only level 3 has something to
  // show.
  if (level != RoomLevel) return {};
  unlockGuestRoom_ = true;
  darken();
  return UnlockGuestCharaRoomWin::show(guest->id, dark_);
}

void SimpleGuestResultMode::endAnnouncements() {
  TouchGuard::of(this).release();
  if (!unlockGuestRoom_) return removeDark();
  darken();
  make<ShowDisplayObjectTask>(Art::make("party/room/explain_guest_room.svg"), dark_)
      ->start()
      .then(this, &SimpleGuestResultMode::removeDark);
}

void SimpleGuestResultMode::darken() {
  // Keeps a pane that is already up, as a second one would darken the stage twice.
  if (dark_) return;
  dark_ = Director::topLayerSprite()->addChild(make<Container>());
  dark_->addChild(TransparentTouchButton::createPane(0.6));
}

void SimpleGuestResultMode::removeDark() {
  // The member is emptied first, so a repeated call, as from exitMode(), finds nothing to remove.
  if (auto dark = std::exchange(dark_, nullptr)) {
    dark->removeFromParent();
    dark->dispose();
  }
}

void SimpleGuestResultMode::onOk() {
  partyRoom()->setHostsVisible(true);
  ChoicedPartyReward::instance().initialize(PartyHelper::getPartyGuestRewardItems());
  room()->changeMode(ModeHolder::get<ChoicePartyRewardMode>());
}
