/*
 * Shows the time left for two effects and keeps it current by running refresh on each frame. The
 * frame signal is connected only while at least one row is visible. Once both have run out, a
 * change of an expiry in the followed record starts it again.
 */
#include "scenes/home/FushigiExpireContainer.h"

#include "model/player/UserData.h"
#include "platform/stage/Stage.h"
#include "zel/time/GameClock.h"
#include "zel/util/TimeUtil.h"

void FushigiExpireContainer::setUp() {
  ViewOf::setUp();
  follow(UserData::viewer());
}

void FushigiExpireContainer::follow(const Ref<UserData>& player) {
  refresh();
  // The former record must be let go, or its changes would go on calling refresh.
  if (auto before = std::exchange(heard_, player)) before->sigChangeValues.removeOwner(this);
  player->sigChangeValues.add(this, [this](const Ref<ChangeValues>& changes, const Ref<UserData>&) {
    if (changes->friendBadgeExpire.isValid() || changes->happyFlowerExpire.isValid()) refresh();
  });
}

void FushigiExpireContainer::refresh() {
  const UserData& player = *UserData::viewer();
  double y = 92;
  auto show = [&](Node& row, Text& rest, bool runs, const QDateTime& end) {
    row.setVisible(runs);
    if (!runs) return;
    rest.setText(TimeUtil::toHHMM(GameClock::now().msecsTo(end)));
    // Visible rows close up from the top: with both, they stand at 92 and 128; with the flower
    // alone, it stands at 92.
    row.setY(std::exchange(y, y + 36));
  };
  show(*friendBadge, *tfFriendBadge, player.isEnableFriendBadge(), player.friendBadgeExpire);
  show(*happyFlower, *tfHappyFlower, player.isEnableHappyFlower(), player.happyFlowerExpire);

  Signal<>& frames = Stage::get().sigFrame;
  if (!friendBadge->visible() && !happyFlower->visible()) {
    frames.remove(this, &FushigiExpireContainer::refresh);
  } else if (!frames.has(this, &FushigiExpireContainer::refresh)) {
    frames.add(this, &FushigiExpireContainer::refresh);
  }
}
