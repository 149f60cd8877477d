/*
 * Keeps the player's login on the device twice, as an item in `SecretStore` and as a locked backup
 * file, both with the same bytes. Loading takes the newer readable copy, and saving succeeds when
 * at least one copy is written; failed saves are repeated by timer. `setTokens` and `loseTokens`
 * change memory alone, so their effect lasts only after a `save`. While stored copies exist that
 * can't be reached, `save` does nothing, so as not to write over them, until `clear` has deleted
 * them.
 */
#include "quorbi/model/QuorbiConfig.h"

#include <QDataStream>
#include <QIODevice>

#include "platform/files/ObjectStore.h"
#include "platform/net/Servers.h"
#include "platform/secret/DeviceKey.h"
#include "platform/secret/SecretStore.h"
#include "platform/time/Clock.h"
#include "zel/util/Notice.h"

namespace {

constexpr double RetrySeconds = 5, LongRetrySeconds = 60;
constexpr int MostRetries = 3;

QString itemName(const QString& appSpotUrl) {
  return "Nelu" + appSpotUrl;
}

File backupFile(const QString& appSpotUrl) {
  return Files::documents("QuorbiConfig_" + QuorbiConfig::fileNamePart(appSpotUrl));
}

/// The game's own server remembers him. Who keeps the game's files elsewhere plays another game
/// there.
bool doesServerKnowPlayer() {
  return Servers::isOwn() && !Files::hasOwnRoot();
}

template <class T>
void put(QDataStream& stream, const T& object) {
  stream << ObjectStore::toBytes(object);
}

template <class T>
void take(QDataStream& stream, T& object) {
  QByteArray bytes;
  stream >> bytes;
  if (auto read = ObjectStore::fromBytes<T>(bytes)) {
    object = *read;
  } else {
    // The stream keeps its first bad status, so `read` needs to check only once, at its end.
    stream.setStatus(QDataStream::ReadCorruptData);
  }
}

}  // namespace

QString QuorbiConfig::fileNamePart(const QString& address) {
  // The address must contain "://": without it `indexOf` gives -1 and the first two characters are
  // lost. "host:80/a" after the scheme becomes "host_80_a".
  QString name = address.mid(address.indexOf("://") + 3);
  return name.replace(':', '_').replace('/', '_');
}

Ref<QuorbiConfig> QuorbiConfig::loadQuorbiConfig(const QString& appId, const QString& appSpotUrl) {
  auto config = make<QuorbiConfig>(Private(), appId, appSpotUrl);
  config->load();
  return config;
}

void QuorbiConfig::load() {
  File file = backupFile(appSpotUrl_);
  Result<QByteArray> backup = file.size() > 0 ? file.read() : QByteArray();
  if (backup && !backup->isEmpty()) backup = SecretStore::unlock(*backup);

  bool exists = false;
  Ref<QuorbiConfig> newest;
  QByteArray chosen;
  for (const Result<QByteArray>& bytes : {SecretStore::get(itemName(appSpotUrl_)), backup}) {
    // An error, unlike empty bytes, means that something may be stored there which can't be
    // fetched or unlocked now.
    exists |= !bytes;
    auto copy = make<QuorbiConfig>(Private(), appId_, appSpotUrl_);
    if (!bytes || !copy->read(*bytes)) continue;
    bool bothDated = newest && newest->version_ >= Layout && copy->version_ >= Layout;
    // The item from `SecretStore` comes first and stays unless both copies carry a time and the
    // backup's is later. Copies in older layouts have no time to compare.
    if (newest && !(bothDated && copy->updatedTime_ > newest->updatedTime_)) continue;
    newest = copy;
    chosen = *bytes;
  }
  if (!newest) lostAuthToken_ = lastLogin();
  isOutOfReach_ = !newest && exists && !doesServerKnowPlayer();
  // The copies were for trial, since a failed `read` leaves its object half filled. Only bytes
  // known to be good are read into this one.
  if (newest) read(chosen);
}

QString QuorbiConfig::lastLogin() {
  return doesServerKnowPlayer() ? qEnvironmentVariable("POMUL_LOGIN") : QString();
}

Result<> QuorbiConfig::read(const QByteArray& bytes) {
  QDataStream stream(bytes);
  qint32 version = 0;
  stream >> version;
  take(stream, appTokens);
  Value unused;
  // Version 1 has an object here and a block of bytes after the user that are no longer used; they
  // must still be passed over to reach the fields behind them.
  if (version == 1) take(stream, unused);
  take(stream, user);
  if (version == 1) {
    quint16 length = 0;
    stream >> length;
    stream.skipRawData(length);
  }
  take(stream, authProviders);
  stream >> needRefreshAppTokens;
  if (version == Layout) stream >> updatedTime_;
  // The lost token may be missing at the end of this layout, so the end of the data here is no
  // error.
  if (version == Layout && !stream.atEnd()) take(stream, lostAuthToken_);
  if (version < 1 || stream.status() != QDataStream::Ok) {
    return Error(Error::Kind::Data, "not a login");
  }
  version_ = version;
  return {};
}

// The order must match what `read` expects for `Layout`. The time is taken anew at each call, and
// `load` compares it.
QByteArray QuorbiConfig::toBytes() const {
  QByteArray bytes;
  QDataStream stream(&bytes, QIODevice::WriteOnly);
  stream << qint32(Layout);
  put(stream, appTokens);
  put(stream, user);
  put(stream, authProviders);
  stream << needRefreshAppTokens << double(Clock::epochMs());
  put(stream, lostAuthToken_);
  return bytes;
}

void QuorbiConfig::setTokens(const Ref<AppTokens>& tokens) {
  // New tokens may come without the auth token; the old one is then carried over, into the
  // caller's object, before it's replaced.
  if (tokens->authToken.isEmpty() && appTokens) tokens->authToken = appTokens->authToken;
  appTokens = tokens;
  lostAuthToken_.clear();
}

void QuorbiConfig::loseTokens() {
  // The auth token outlives the others and is stored with the next save. A second call finds no
  // tokens and leaves it alone.
  if (appTokens) lostAuthToken_ = appTokens->authToken;
  appTokens = nullptr;
}

void QuorbiConfig::clear() {
  // What can't be read can still be deleted.
  if (isOutOfReach_) {
    // If either removal fails, the flag stays and saving remains blocked. The device key is given
    // up only when both copies are gone.
    isOutOfReach_ =
        !SecretStore::remove(itemName(appSpotUrl_)) || !backupFile(appSpotUrl_).remove();
    if (!isOutOfReach_) DeviceKey::giveUp();
  }
  appTokens = nullptr;
  user = nullptr;
  authProviders.clear();
  lostAuthToken_.clear();
}

bool QuorbiConfig::write() {
  // Made once, so that both copies bear the same time. If only one gets written, the other stays
  // older and loses in `load`.
  QByteArray bytes = toBytes();
  bool isStored = bool(SecretStore::set(itemName(appSpotUrl_), bytes));
  auto locked = SecretStore::lock(bytes);
  bool isBackedUp = locked && backupFile(appSpotUrl_).write(*locked);
  if (!isStored && !isBackedUp) return false;
  saveFailedCount_ = 0;
  return true;
}

void QuorbiConfig::save() {
  if (isOutOfReach_ || write()) return;
  // The first three failures in a row each lead to another try after 5 seconds. The fourth warns
  // the player and changes to one try a minute; the count starts over only when a write succeeds.
  if (++saveFailedCount_ <= MostRetries) {
    Clock::after(this, RetrySeconds, &QuorbiConfig::save);
    return;
  }
  tellSaveFailed();
  keepTrying();
}

void QuorbiConfig::keepTrying() {
  // Stopping the pending timer keeps a single long retry going, however often `save` fails. It
  // calls `write` rather than `save`, so the player isn't warned each minute.
  Clock::stop(std::exchange(retry_, 0));
  retry_ = Clock::after(this, LongRetrySeconds, [this] {
    if (!write()) keepTrying();
  });
}

void QuorbiConfig::tellSaveFailed() const {
  QString message = QStringLiteral(
      "端末へのデータ保存に失敗しました。アプリの次回起動時にデータが初期化される可能性があります。もしデータが消えた場合、以下の情報をお問合せください。\n");
  // The message asks the player to quote these ids, so each is added only when it's known.
  if (QString id = userId(); !id.isEmpty()) message += QStringLiteral("ユーザーID:%1  \n").arg(id);
  if (user) message += QStringLiteral("くおるびID:") + user->id;
  Notice::alert(QStringLiteral("警告"), message);
}
