/*
 * Reads what the device remembers of the player once, at the first use, and writes it back whole
 * on `save`. Changes in between live only in memory.
 */
#include "model/ClientStatus.h"

#include "platform/files/ObjectStore.h"
#include "zel/core/Console.h"
#include "zel/time/GameClock.h"

namespace {

File file() {
  return Files::documents("ClientStatus");
}

Ref<ClientStatus> load() {
  ObjectStore::registerAlias<ClientStatus>("jp.co.tolmi.quorbi.Quorbi.ClientStatus");
  auto stored = ObjectStore::readObject<Ref<ClientStatus>>(file());
  if (stored && *stored) {
    // A stored list may be shorter; the added flags are false, and indexes up to 127 become valid.
    if ((*stored)->flags.size() < 128) (*stored)->flags.resize(128);
    return *stored;
  }
  auto fresh = make<ClientStatus>();
  fresh->lastGoShopDate = fresh->lastShowInfoDate = GameClock::now();
  return fresh;
}

}  // namespace

ClientStatus& ClientStatus::instance() {
  static auto* status = new Ref<ClientStatus>(load());
  return **status;
}

void ClientStatus::save() const {
  auto written = ObjectStore::writeObject(file(), Ref(const_cast<ClientStatus*>(this)));
  if (!written) Console::log("ClientStatus: " + written.error().toString());
}
