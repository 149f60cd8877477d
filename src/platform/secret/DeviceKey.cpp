#include "platform/secret/DeviceKey.h"

#include <sodium.h>

#include <array>

#include "platform/files/Files.h"
#include "platform/net/Servers.h"
#include "platform/secret/SystemSecrets.h"

namespace {

constexpr int KeySize = crypto_secretbox_KEYBYTES;
const QByteArray KeyName = "login";
// Stands in the key's files when the system keeps the key.
const QByteArray InSystem = "in the system's secret store";

QByteArray& fromSystem() {
  static QByteArray key;
  return key;
}

/// A game with a server of its own has a key of its own, so neither costs him the other's login.
QString fileName() {
  return Servers::isOwn() ? "own-key" : "key";
}

/// The key's file and a copy of it. Damage to one mustn't cost all that the key has locked.
std::array<File, 2> keyFiles(const QString& name = fileName()) {
  return {Files::documents("secret/" + name), Files::documents(name)};
}

/// Empty when neither holds anything of use.
Result<QByteArray> readFiles(const QString& name) {
  Result<QByteArray> found = QByteArray();
  for (const File& file : keyFiles(name)) {
    if (!file.exists()) continue;
    auto kept = file.read();
    if (kept && (kept->size() == KeySize || *kept == InSystem)) return kept;
    if (!kept) found = kept;
  }
  return found;
}

/// What the files say of the key. Earlier versions had one for all servers.
Result<QByteArray> readFiles() {
  Result<QByteArray> kept = readFiles(fileName());
  if (!Servers::isOwn() || !kept || !kept->isEmpty()) return kept;
  Result<QByteArray> common = readFiles("key");
  return common && *common == InSystem ? QByteArray() : common;
}

/// Writes those that don't hold it yet. One of them is enough.
Result<> fillFiles(const QByteArray& contents) {
  Result<> outcome;
  bool isKept = false;
  for (const File& file : keyFiles()) {
    auto there = file.read();
    Result<> written = there && *there == contents ? Result<>() : file.write(contents);
    isKept |= bool(written);
    if (!written) outcome = written;
  }
  return isKept ? Result<>() : outcome;
}

QByteArray newKey() {
  QByteArray key(KeySize, Qt::Uninitialized);
  randombytes_buf(key.data(), key.size());
  return key;
}

Result<QByteArray> keepInFiles() {
  QByteArray key = newKey();
  if (auto written = fillFiles(key); !written) return written.error();
  return key;
}

}  // namespace

Result<QByteArray> DeviceKey::get() {
  if (!fromSystem().isEmpty()) return fromSystem();
  if (sodium_init() < 0) return Error("there is no source of random numbers");

  Result<QByteArray> kept = readFiles();
  if (!kept) return kept;
  if (kept->size() == KeySize) {
    fillFiles(*kept);
    return kept;
  }
  const bool isInSystem = *kept == InSystem;
  // A game that plays in a folder of its own leaves the player's secrets alone. One with a server
  // of its own has all that the key locks lie open beside it, in what that server remembers.
  if (Files::hasOwnRoot() || Servers::isOwn()) {
    return isInSystem ? Error("the key is in the system's secret store") : keepInFiles();
  }

  auto found = SystemSecrets::get(KeyName);
  if (!found) return isInSystem ? found.error() : keepInFiles();
  QByteArray key = found->value_or(QByteArray());
  if (key.size() != KeySize) {
    // Another desktop has another store, and may be back tomorrow.
    if (isInSystem) return Error("the system's secret store doesn't know the key");
    key = newKey();
    if (!SystemSecrets::set(KeyName, key)) return keepInFiles();
  }
  if (auto written = fillFiles(InSystem); !written) return written.error();
  return fromSystem() = key;
}

void DeviceKey::giveUp() {
  fromSystem().clear();
  for (const File& file : keyFiles()) {
    if (auto kept = file.read(); kept && *kept == InSystem) file.remove();
  }
}
