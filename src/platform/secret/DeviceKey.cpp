#include "platform/secret/DeviceKey.h"

#include <sodium.h>

#include "platform/files/Files.h"
#include "platform/secret/SystemSecrets.h"

namespace {

constexpr int KeySize = crypto_secretbox_KEYBYTES;
const QByteArray KeyName = "login";
// Stands in the key's file when the system keeps the key.
const QByteArray InSystem = "in the system's secret store";

QByteArray& fromSystem() {
  static QByteArray key;
  return key;
}

QByteArray newKey() {
  QByteArray key(KeySize, Qt::Uninitialized);
  randombytes_buf(key.data(), key.size());
  return key;
}

Result<QByteArray> keepInFile(const File& file) {
  QByteArray key = newKey();
  if (auto written = file.write(key); !written) return written.error();
  return key;
}

}  // namespace

Result<QByteArray> DeviceKey::get() {
  if (!fromSystem().isEmpty()) return fromSystem();
  if (sodium_init() < 0) return Error("there is no source of random numbers");

  File file = Files::documents("secret/key");
  QByteArray kept;
  if (file.exists()) {
    auto read = file.read();
    if (!read) return read.error();
    kept = *read;
  }
  if (kept.size() == KeySize) return kept;
  // A game that plays in a folder of its own leaves the player's secrets alone.
  if (Files::hasOwnRoot()) {
    return kept == InSystem ? Error("the key is in the system's secret store") : keepInFile(file);
  }

  auto found = SystemSecrets::get(KeyName);
  if (!found) return kept == InSystem ? found.error() : keepInFile(file);
  QByteArray key = found->value_or(QByteArray());
  if (key.size() != KeySize) {
    key = newKey();
    if (!SystemSecrets::set(KeyName, key)) return keepInFile(file);
  }
  if (kept != InSystem) {
    if (auto written = file.write(InSystem); !written) return written.error();
  }
  return fromSystem() = key;
}
