/*
 * Picks at most one popup for the coming screen and queues it with PopupManager. choose tries the
 * kinds in a fixed order and the first that fits wins; advertisements and packs come last.
 * Choosing has effects of its own: it draws random numbers and marks things as shown or used up,
 * so a call whose result is dropped can lose an occasion.
 */
#include "ui/popup/PopupChoice.h"

#include "helper/ad/AdConfig.h"
#include "helper/player/OwnerDataLocator.h"
#include "model/DebugConfig.h"
#include "model/PerRun.h"
#include "model/player/FlagId.h"
#include "scenes/contest/RoomContestHelper.h"
#include "ui/popup/AdPopup.h"
#include "ui/popup/AddFriendPopup.h"
#include "ui/popup/ExplainUsingFriendPointPopup.h"
#include "ui/popup/FatigueRecoveryPopup.h"
#include "ui/popup/FourkomaPopup.h"
#include "ui/popup/PackItemPopup.h"
#include "ui/popup/PhotoBonusPopup.h"
#include "ui/popup/PopupManager.h"
#include "zel/util/RandomUtil.h"

namespace {

using Kind = PopupChoice::Kind;
using Destination = PopupChoice::Destination;

/// In each run the comic strip may come up again, and the first advertisement waits for the second
/// occasion.
PerRun<bool> restrictFirstAd{true}, fourkomaShown;
// Nothing here sets it back, so the recovery isn't offered again at the next job.
PerProgram<bool> fatigueShown = false;

/// So many chances in 101, and one more.
bool draw(int chances) {
  // draw(40) succeeds for 0 to 40, which is 41 of 101 numbers or about 41%.
  return RandomUtil::generateInt(0, 100) <= chances;
}

// False when no owner is set, as is isVisitingOperator.
bool isVisitingFriend(const UserData& player) {
  const auto& owner = OwnerDataLocator::get();
  return owner && player.isFriend(owner->id);
}

bool isVisitingOperator() {
  const auto& owner = OwnerDataLocator::get();
  return owner && owner->isTekipomul();
}

bool isFourkomaDue(const UserData& player, Destination destination) {
  bool fits = destination == Destination::Home || destination == Destination::Work ||
              destination == Destination::Travel;
  bool skipped = DebugConfig::isDevelopment && DebugConfig::skipFourKoma;
  return fits && !skipped && !*fourkomaShown && player.level >= 4 && AdConfig::enabledInsentive() &&
         !player.isReceivedFourkomaBonus();
}

bool isRoom(Destination destination) {
  return destination == Destination::Home || destination == Destination::Visit;
}

Kind chooseInTutorial(Destination destination) {
  // Reads and clears the flag in one step: the first call gives None whatever the destination,
  // later ones go on. chooseOffer shares the flag, so whichever runs first uses it up.
  if (std::exchange(*restrictFirstAd, false)) return Kind::None;
  if (destination == Destination::Work) return Kind::Ad;
  if (destination == Destination::Home) return Kind::Ad;
  // A tour, a journey or any other destination brings nothing during the tutorial.
  return destination == Destination::Visit && !isVisitingOperator() ? Kind::Ad : Kind::None;
}

Kind chooseOffer(const UserData& player, Destination destination) {
  // Reached only when no other kind fitted, so a comic strip or a hint doesn't use up this first
  // occasion.
  if (std::exchange(*restrictFirstAd, false)) return Kind::None;
  if (destination == Destination::Work) return Kind::Ad;
  if (destination == Destination::Travel && player.isDecoTutorialDone()) return Kind::Ad;
  // A journey before the decoration tutorial is done also ends here, since it leads to no room.
  if (!draw(40) || !isRoom(destination)) return Kind::None;
  if (destination == Destination::Visit && isVisitingOperator()) return Kind::None;
  return PackItemPopup::isPackAvailable() ? Kind::PackItem : Kind::Ad;
}

Ref<Popup> makePopup(Kind kind) {
  switch (kind) {
    case Kind::Fourkoma:
      return make<FourkomaPopup>();
    case Kind::ExplainUsingFriendPoint:
      return make<ExplainUsingFriendPointPopup>();
    case Kind::AddFriend:
      return make<AddFriendPopup>();
    case Kind::PhotoBonus:
      return make<PhotoBonusPopup>();
    case Kind::FatigueRecovery:
      return make<FatigueRecoveryPopup>();
    case Kind::Ad:
      return make<AdPopup>();
    case Kind::PackItem:
      return make<PackItemPopup>();
    case Kind::None:
      break;
  }
  // Null for None, which fillQueue takes as nothing to add.
  return nullptr;
}

}  // namespace

PopupChoice::Kind PopupChoice::choose(Destination destination) {
  const auto& player = UserData::viewer();
  // A player whose data isn't there yet is treated like one in the tutorial.
  if (!player || !player->flags.get(FlagId::COMPLETE_OPENING_TUTORIAL)) {
    return chooseInTutorial(destination);
  }
  if (isFourkomaDue(*player, destination)) {
    *fourkomaShown = true;
    return Kind::Fourkoma;
  }
  if (destination == Destination::Home && ExplainUsingFriendPointPopup::isDue() && draw(20)) {
    return Kind::ExplainUsingFriendPoint;
  }
  bool hasRoomForFriends = player->maxFriendNum > static_cast<int>(player->friendIds.size());
  // The draw stands last, so it happens only when the other conditions hold.
  if (hasRoomForFriends && !isVisitingFriend(*player) && player->level < 8 && draw(10)) {
    return Kind::AddFriend;
  }
  if (RoomContestHelper::isNeedShowPopup()) return Kind::PhotoBonus;
  // The limit of 20 is also in FatigueRecoveryPopup::isDue. Lowered only here, it would queue
  // popups that then complete without showing.
  if (destination == Destination::Work && player->fatigue >= 20 && !fatigueShown &&
      player->isAvailableFreeRecovery()) {
    fatigueShown = true;
    return Kind::FatigueRecovery;
  }
  return chooseOffer(*player, destination);
}

void PopupChoice::fillQueue(Destination destination) {
  bool isTesting = DebugConfig::isTestPlay || DebugConfig::isDevelopScriptMode;
  // Leaves before the queue is emptied, so popups already waiting stay in it.
  if (DebugConfig::rapidPlay() || (DebugConfig::isDevelopment && isTesting)) return;
  // Drops what an earlier loading screen left, so that only the newest choice waits.
  PopupManager::removeAllPopup();
  if (Ref<Popup> popup = makePopup(choose(destination))) PopupManager::addPopup(popup);
}
