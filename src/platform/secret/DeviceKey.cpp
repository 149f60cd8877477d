#include "platform/secret/DeviceKey.h"

#include <sodium.h>

#include <array>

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

/// The key's file and a copy of it. Damage to one mustn't cost all that the key has locked.
std::array<File, 2> keyFiles() {
  return {Files::documents("secret/key"), Files::documents("key")};
}

/// Empty when neither holds anything of use.
Result<QByteArray> readFiles() {
  Result<QByteArray> found = QByteArray();
  for (const File& file : keyFiles()) {
    if (!file.exists()) continue;
    auto kept = file.read();
    if (kept && (kept->size() == KeySize || *kept == InSystem)) return kept;
    if (!kept) found = kept;
  }
  return found;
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
  // A game that plays in a folder of its own leaves the player's secrets alone.
  if (Files::hasOwnRoot()) {
    return *kept == InSystem ? Error("the key is in the system's secret store") : keepInFiles();
  }

  auto found = SystemSecrets::get(KeyName);
  if (!found) return *kept == InSystem ? found.error() : keepInFiles();
  QByteArray key = found->value_or(QByteArray());
  if (key.size() != KeySize) {
    key = newKey();
    if (!SystemSecrets::set(KeyName, key)) return keepInFiles();
  }
  if (auto written = fillFiles(InSystem); !written) return written.error();
  return fromSystem() = key;
}
