/*
 * Keeps the device's single status record and the rules for changing it. instance() hands out the
 * record after bringing its flags to full length, and the other methods work on it in memory until
 * save() writes it. playFor() ties the record to a player and saves by itself when that changes
 * something.
 */
#include "model/player/ClientStatus.h"

#include "model/DeviceRecord.h"
#include "model/Master.h"
#include "model/player/FlagId.h"
#include "model/player/UserData.h"
#include "platform/net/Servers.h"
#include "zel/time/GameClock.h"

namespace {

constexpr size_t MostChoicedScripts = 8;

DeviceRecord<ClientStatus>& statusRecord() {
  static DeviceRecord<ClientStatus> record("ClientStatus");
  return record;
}

bool isFlag(int number) {
  return number >= 0 && number < ClientStatus::FLAG_NUM;
}

}  // namespace

ClientStatus& ClientStatus::instance() {
  return statusRecord().get([](ClientStatus& status, bool isNew) {
    // A stored list of another length is cut or filled up with false. getFlag() and setFlag()
    // check numbers against FLAG_NUM alone, so they rely on this length.
    status.flags.resize(FLAG_NUM);
    if (isNew) status.lastGoShopDate = status.lastShowInfoDate = GameClock::now();
  });
}

void ClientStatus::setUp() {
  Object::setUp();
  DeviceRecordLoading::check("ClientStatusはシングルトンです");
}

void ClientStatus::save() const {
  statusRecord().save();
}

void ClientStatus::playFor(const UserData& player) {
  // Each server counts its players from the same number.
  QString who = player.id + "@" + Servers::platform();
  if (userId == who) return;
  const QString before = std::exchange(userId, who);
  // With "7@a" arriving, a stored "7" or an empty userId keeps everything and is merely rewritten,
  // while "8@a" or "7@b" clears what was waiting.
  if (!before.isEmpty() && before != player.id) {  // earlier versions noted the id alone
    achivedCertIds.clear();
    resetKingBonus();
    lastMuseumBonusCheckVersion = 0;
    // For a player past the tutorial, the device's flags stay as they are.
    if (!player.flags.get(FlagId::COMPLETE_OPENING_TUTORIAL)) forgetProgress();
  }
  save();
}

void ClientStatus::forgetProgress() {
  // The old flags are kept aside so that the two below, which belong to the device and not to a
  // player, can be put back.
  auto before = std::exchange(flags, std::vector<bool>(FLAG_NUM));
  for (int ofDevice : {ClientFlagId::AGREED_TERMS_OF_SERVICE, ClientFlagId::DONE_EXPLAIN_AD}) {
    flags[ofDevice] = before[ofDevice];
  }
}

bool ClientStatus::getFlag(int number) const {
  return isFlag(number) && flags[number];
}

void ClientStatus::setFlag(int number, bool on) {
  if (isFlag(number)) flags[number] = on;
}

void ClientStatus::removeAchivedCert(int id) {
  // Takes out the first match only; a second entry with the same id would stay.
  auto found = std::find(achivedCertIds.begin(), achivedCertIds.end(), id);
  if (found != achivedCertIds.end()) achivedCertIds.erase(found);
}

bool ClientStatus::hasAchivedCertByScript(const QString& script) const {
  return std::any_of(achivedCertIds.begin(), achivedCertIds.end(), [&](int id) {
    Ref<CertInfo> cert = Master::getCertInfoById(id);
    return cert && cert->script == script;
  });
}

Ref<KingBonus> ClientStatus::kingBonusBeforeGotCerts() const {
  int point = pointForkingBonusBeforeGotCerts;
  // Only NO_POINT means unknown; 0 is looked up like any other point.
  return point == NO_POINT ? nullptr : Master::getKingBonus(point);
}

void ClientStatus::setKingBonusBeforeGotCerts(const Ref<KingBonus>& bonus) {
  pointForkingBonusBeforeGotCerts = bonus ? bonus->point : NO_POINT;
}

void ClientStatus::resetKingBonus() {
  kingPointChangeValue = {};
  setKingBonusBeforeGotCerts(nullptr);
}

void ClientStatus::addChoicedScriptUrl(const QString& url) {
  choicedScriptUrls.push_back(url);
  // The ninth address pushes out the oldest. One added twice takes two of the eight places.
  if (choicedScriptUrls.size() > MostChoicedScripts) {
    choicedScriptUrls.erase(choicedScriptUrls.begin());
  }
}

bool ClientStatus::hasChoicedScriptUrl(const QString& url) const {
  return std::find(choicedScriptUrls.begin(), choicedScriptUrls.end(), url) !=
         choicedScriptUrls.end();
}

void ClientStatus::incrementPopupCount(int index) {
  // A missing entry starts at 0, so the first call makes it 1.
  ++popupCounts[index];
  lastShowPopupDate = GameClock::now();
}
