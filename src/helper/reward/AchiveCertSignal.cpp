/*
 * Stores newly achieved certificates and king points in ClientStatus, then tells the listeners.
 * Saving comes before dispatching, so what a listener doesn't get to show is still stored. A later
 * listener is served by replay from that same store, which nothing here empties.
 */
#include "helper/reward/AchiveCertSignal.h"

#include "model/Master.h"
#include "model/player/ClientStatus.h"
#include "platform/time/Clock.h"
#include "scenes/message/MessageScene.h"
#include "service/social/MessageChecker.h"
#include "zel/core/Director.h"

namespace {

Ref<AchiveCertSignal>& theCertSignal() {
  static auto* signal = new PerProgram<Ref<AchiveCertSignal>>;
  return *signal;
}

// Ids that the master data doesn't know are left out.
std::vector<Ref<CertInfo>> knownCerts(const std::vector<int>& ids) {
  std::vector<Ref<CertInfo>> certs;
  for (int id : ids) {
    if (auto cert = Master::getCertInfoById(id)) certs.push_back(cert);
  }
  return certs;
}

}  // namespace

void AchiveCertSignal::initialize(const Ref<UserData>& userData) {
  Ref<AchiveCertSignal>& signal = theCertSignal();
  if (signal) {
    signal->removeAll();
    signal->dispose();
  }
  signal = make<AchiveCertSignal>();
  userData->sigChangeValues.add(
      signal.get(), [self = signal.get()](const Ref<ChangeValues>& changes, const Ref<UserData>&) {
        self->record(changes);
      });
}

AchiveCertSignal& AchiveCertSignal::instance() {
  if (!theCertSignal()) throw std::logic_error("initializeメソッドで初期化を行ってください");
  return *theCertSignal();
}

void AchiveCertSignal::record(const Ref<ChangeValues>& changes) {
  if (changes->achievedCerts.empty()) return;
  auto certs = knownCerts(changes->achievedCerts);
  ClientStatus& status = ClientStatus::instance();
  for (const Ref<CertInfo>& cert : certs) status.achivedCertIds.push_back(cert->id);
  // A bonus already stored is kept, so after several gains it is still the one from before the
  // first.
  if (changes->prevKingBonus && !status.kingBonusBeforeGotCerts()) {
    status.setKingBonusBeforeGotCerts(changes->prevKingBonus);
  }
  status.kingPointChangeValue = merge(changes->kingPoint, status.kingPointChangeValue);
  status.save();
  dispatch(certs);
  // Their rewards come by mail.
  if (!Director::runningScene().as<MessageScene>()) MessageChecker::instance().forceCheck();
}

std::vector<Ref<CertInfo>> AchiveCertSignal::waiting() {
  return knownCerts(ClientStatus::instance().achivedCertIds);
}

ChangeValue AchiveCertSignal::merge(const ChangeValue& added, const ChangeValue& stored) {
  if (!stored.isChanged()) return added;
  if (!added.isChanged()) return stored;
  // Stored 100 to 150 (+50) and added 150 to 180 (+30) become 100 to 180 (+80).
  return {.prev = std::min(added.prev, stored.prev),
          .current = std::max(added.current, stored.current),
          .add = added.add + stored.add};
}

void AchiveCertSignal::replay() {
  if (!waiting().empty()) {
    // Reads the store again on that turn, so certificates taken from it meanwhile aren't told.
    Clock::next(this, [this] { dispatch(waiting()); });
  } else if (ClientStatus::instance().kingPointChangeValue.isChanged()) {
    dispatch({});
  }
}
