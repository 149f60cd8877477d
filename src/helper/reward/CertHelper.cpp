/*
 * Chooses by the kind of condition how the rest is worked out and which unit it is told in. The
 * branches hand their number to one lambda, which decides between the count, the word for done and
 * an empty text. Kinds that need no counter are tried first.
 */
#include "helper/reward/CertHelper.h"

#include "helper/party/PartyEventUtil.h"
#include "helper/reward/CertCondition.h"
#include "helper/reward/CertUtil.h"
#include "model/itemInfo/ItemInfoMaterial.h"

QString CertHelper::getRestText(const CertInfo& cert, bool showAchieved,
                                const std::optional<Counter>& counter) {
  // A rest of 3 gives the form with 3, and one of 0 or -2 counts as done. An empty rest isn't
  // greater than 0 either, and then only a certificate that he holds is told as done.
  auto tell = [&](std::optional<int> rest, const QString& form) -> QString {
    if (rest > 0) return form.arg(*rest);
    // Where nothing can be counted, the server's word tells.
    return showAchieved && (rest || CertUtil::hasCert(cert.id)) ? "達成済み" : "";
  };
  CertCondition goal(cert.achieveCondition);
  if (CertUtil::isItemCert(cert)) return tell(CertUtil::restItemNum(cert), "残り%1個");
  if (goal.is("ConditionPartyEventVisitGuests")) {
    return tell(goal.number("needNum") - PartyEventUtil::foundGuestNum(), "あと%1人");
  }
  if (goal.is("ConditionMaxGuestLevel")) {
    std::optional<int> rest = CertUtil::restGuestLevel(cert);
    return rest ? tell(rest, "あと%1") : "";
  }
  if (goal.is("ConditionDonateMaterialKind")) {
    int given = UserData::viewer()->getDonationTypeNum(ItemInfoMaterial::TYPE_NORMAL);
    return tell(goal.number("needNum") - given, "残り%1種");
  }
  return counter ? tell(CertUtil::restCount(cert, *counter), "残り%1回") : "";
}
