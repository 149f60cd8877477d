/*
 * Locks bytes with the device's key, using libsodium's secretbox, and keeps each named item in a
 * file of its own. An item goes through lock on its way into the file and through unlock on its
 * way out, so both ways fail when DeviceKey has no key to give. Locked bytes are a nonce followed
 * by what secretbox makes.
 */
#include "platform/secret/SecretStore.h"

#include <sodium.h>

#include <QUrl>

#include "platform/files/Files.h"
#include "platform/secret/DeviceKey.h"

namespace {

constexpr int NonceSize = crypto_secretbox_NONCEBYTES;
// What locking adds: 24 bytes of nonce and 16 of tag, so 10 bytes become 50.
constexpr int Overhead = NonceSize + crypto_secretbox_MACBYTES;

File itemFile(const QString& name) {
  // Encoding turns "/" into "%2F", so a name can't lead into another folder.
  return Files::documents("secret/item-" + QString::fromLatin1(QUrl::toPercentEncoding(name)));
}

const unsigned char* bytesOf(const QByteArray& bytes) {
  return reinterpret_cast<const unsigned char*>(bytes.constData());
}

}  // namespace

Result<> SecretStore::set(const QString& name, const QByteArray& secret) {
  auto locked = lock(secret);
  if (!locked) return locked.error();
  return itemFile(name).write(*locked);
}

Result<QByteArray> SecretStore::get(const QString& name) {
  File file = itemFile(name);
  if (!file.exists()) return QByteArray();
  auto locked = file.read();
  if (!locked) return locked;
  return unlock(*locked);
}

Result<> SecretStore::remove(const QString& name) {
  return itemFile(name).remove();
}

Result<QByteArray> SecretStore::lock(const QByteArray& secret) {
  auto key = DeviceKey::get();
  if (!key) return key;
  QByteArray locked(Overhead + secret.size(), Qt::Uninitialized);
  auto* nonce = reinterpret_cast<unsigned char*>(locked.data());
  // A new nonce each time, since using one twice with the same key would expose both secrets.
  randombytes_buf(nonce, NonceSize);
  crypto_secretbox_easy(nonce + NonceSize, bytesOf(secret), secret.size(), nonce, bytesOf(*key));
  return locked;
}

Result<QByteArray> SecretStore::unlock(const QByteArray& locked) {
  auto key = DeviceKey::get();
  if (!key) return key;
  QByteArray secret(std::max<qsizetype>(locked.size() - Overhead, 0), Qt::Uninitialized);
  // The size is checked first; anything shorter has no whole nonce and tag to read.
  if (locked.size() < Overhead ||
      crypto_secretbox_open_easy(reinterpret_cast<unsigned char*>(secret.data()),
                                 bytesOf(locked) + NonceSize, locked.size() - NonceSize,
                                 bytesOf(locked), bytesOf(*key)) != 0) {
    return Error(Error::Kind::Data, "locked with another key, or damaged");
  }
  return secret;
}
