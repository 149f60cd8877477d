/*
 * Assigns a certificate to a category by its goal, its time limit and the job it unlocks. The
 * first matching test wins, so their order matters; a goal that none of them knows gives no
 * category.
 */
#include "helper/reward/CertCategory.h"

#include "helper/reward/CertCondition.h"
#include "helper/reward/CertUtil.h"

std::optional<CertCategory::Name> CertCategory::getCategory(const CertInfo& cert) {
  CertCondition goal(cert.achieveCondition);
  bool isWork = goal.is("ConditionWork", "ConditionMaxWorkRank");
  if (goal.is("ConditionPartyEventVisitGuests", "ConditionMaxGuestLevel")) return PARTY;
  if (goal.is("ConditionPhotoUpload", "ConditionPhotoLiked")) return ROOM_CONTEST;
  // Has to come before the tests for unlocked jobs and work, or a limited certificate would end up
  // in SHOMEISHO or WORK.
  if (CertUtil::isLimited(cert)) return isWork || cert.unlockWorkInfo() ? LIMITED_WORK : LIMITED;
  if (cert.unlockWorkInfo()) return SHOMEISHO;
  if (goal.is("ConditionEatSelf", "ConditionBathSelf", "ConditionStrokeSelf")) return OSEWA;
  if (isWork) return WORK;
  if (goal.is("ConditionCollectItems", "ConditionCollectItemKind", "ConditionMakeItems")) {
    return CertUtil::isAtelierCategory(cert) ? ATELIER : ITEM;
  }
  if (goal.is("ConditionTolmi", "ConditionLevel", "ConditionStrokedFriends", "ConditionWishPresent",
              "ConditionFlags", "ConditionBeginnerChallenge")) {
    return ETC;
  }
  if (goal.is("ConditionAtelierLevel")) return ATELIER;
  if (goal.is("ConditionCollectUnlockShopLevelItems")) return COMPLETE;
  if (goal.is("ConditionDonateMaterialKind")) return MUSEUM;
  return {};
}
