/*
 * Runs the playing phase: it works out from the server's leave date how far the party has come,
 * and starts one PlayingCharaTask for each guest who has a place. The party is set up on the first
 * entry only, whereas the date, the close button and the tap listener are renewed on each entry.
 * Leaving the mode terminates the tasks, and what they have shown stays in PlayingPartyState for
 * the next room.
 */
#include "scenes/party/room/PlayingPartyMode.h"

#include "model/player/UserData.h"
#include "scenes/party/room/PlayingCharaTask.h"
#include "zel/screen/ScreenResolutionUtil.h"
#include "zel/time/GameClock.h"
#include "zel/ui/touch/TouchManager.h"

namespace {

struct GuestEntrance {
  int goalX;
  int setsOut, arrives;  // seconds into the party
};
// Between setsOut and arrives a guest is on his way. A room opened in that span lets him walk in
// from the door at once.
constexpr GuestEntrance Entrances[PlayingPartyState::GuestNum] = {
    {290, 0, 10}, {361, 19, 28}, {432, 32, 46}};

/// Out of sight, on wide screens too.
double doorX() {
  return std::max(
      600.0,
      ScreenResolutionUtil::getMainScreenRect().right() / LayoutConst::ROOM_OBJECT_SCALE + 100);
}

}  // namespace

PlayingPartyMode::PlayingPartyMode() = default;
PlayingPartyMode::~PlayingPartyMode() = default;

void PlayingPartyMode::setUp() {
  ViewOf::setUp();
  btnCamera->sigTouch.add(this, &PlayingPartyMode::onCamera);
}

void PlayingPartyMode::enterMode() {
  if (std::exchange(isFirstEntry_, false)) setUpParty();
  partyRoom()->showEndDate();
  partyRoom()->showCloseButton();
  const Ref<Loader>& logo = partyRoom()->partyNameLogo;
  // showEndDate() has to come first, because it places the logo whose lower edge is read here.
  // Without a logo the button sits at y 10.
  btnCamera->setY((logo ? logo->y() + logo->height() : 0) + 10);
  TouchManager::sigUp.add(this, &PlayingPartyMode::onStageTap);
}

void PlayingPartyMode::exitMode() {
  // The signal isn't tied to this mode, so a listener left behind would go on toggling the layer.
  TouchManager::sigUp.remove(this, &PlayingPartyMode::onStageTap);
  for (const auto& task : std::exchange(tasks_, {})) task->terminate();
}

PlayingPartyMode::Arrival PlayingPartyMode::arrivalOf(int index, double elapsed) {
  const GuestEntrance& entrance = Entrances[index];
  // The first doesn't wait for a clock that is behind the server's.
  int delay = index == 0 ? 0 : static_cast<int>(std::max(entrance.setsOut - elapsed, 0.0));
  return {.appeared = elapsed >= entrance.arrives, .delay = delay};
}

void PlayingPartyMode::setUpParty() {
  Ref<PartyRoomScene> scene = partyRoom();
  scene->lineUp();
  scene->pomul()->setAction("%satisfied%");
  for (const Ref<Chara>& member : scene->friendCharas) member->setAction("%satisfied%");

  // A party with 35 seconds left is 60 - 35 = 25 seconds old.
  double elapsed =
      PartySeconds - GameClock::now().msecsTo(PartyHelper::slot()->guestLeaveDate) / 1000.;
  for (int i = 0; const Ref<Chara>& guest : scene->guestCharas) {
    guest->setPosition(doorX(), guest->y());
    if (i == PlayingPartyState::GuestNum) continue;  // there is no place for him
    const Ref<PlayingPartyCharaState>& state = PlayingPartyState::instance().guestStates[i];
    Arrival arrival = arrivalOf(i, elapsed);
    // Or-ed in, so a guest whom the player has already seen arrive doesn't walk in again, whatever
    // the clock says.
    state->appeared |= arrival.appeared;
    tasks_.push_back(make<PlayingCharaTask>(guest->guest, guest, Entrances[i++].goalX, state,
                                            *scene, arrival.delay));
  }
  scene->showGotReward();
  // Started last: the tasks put presents into the component that showGotReward() makes, and they
  // change the flags from which it chooses its first presents.
  for (const auto& task : tasks_) task->start();
}

void PlayingPartyMode::onStageTap() {
  // Taps arrive here from the whole stage, also while another scene covers the room.
  if (!room()->isActive()) return;
  const Ref<Container>& ui = partyRoom()->hideableUiContainer();
  ui->setVisible(!ui->visible());
}

void PlayingPartyMode::onCamera() {
  QStringList guests;
  for (const auto& guest : PartyHelper::getPartyGuests()) {
    if (auto info = GuestInfo::getGuestById(guest->guestId)) guests << info->name;
  }
  auto showControls = [this](bool shown) {
    setVisible(shown);
    partyRoom()->partyEndDateDisplay->setVisible(shown);
  };
  showControls(false);
  partyRoom()
      ->startScreenShot(UserData::viewer()->pomulName + "が『" + PartyHelper::partyName() +
                        "』を開催中！今回のゲストは" + guests.join("、"))
      .then(this, [showControls] { showControls(true); });
}
