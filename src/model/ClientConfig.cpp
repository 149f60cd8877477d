#include "model/ClientConfig.h"

#include "platform/files/ObjectStore.h"
#include "zel/core/Console.h"

namespace {

File file() {
  return Files::documents("ClientConfig");
}

Ref<ClientConfig> load() {
  ObjectStore::registerAlias<ClientConfig>("jp.co.tolmi.quorbi.Quorbi.ClientConfig");
  auto stored = ObjectStore::readObject<Ref<ClientConfig>>(file());
  auto config = stored && *stored ? *stored : make<ClientConfig>();
  int& opacity = config->objAndTableOpacityWhenLayoutDeco;
  if (opacity == 0) opacity = 60;
  return config;
}

}  // namespace

ClientConfig& ClientConfig::instance() {
  static auto* config = new Ref<ClientConfig>(load());
  return **config;
}

void ClientConfig::save() const {
  auto written = ObjectStore::writeObject(file(), Ref(const_cast<ClientConfig*>(this)));
  if (!written) Console::log("ClientConfig: " + written.error().toString());
}
