#pragma once

#include <functional>

#include "platform/base/Result.h"
#include "platform/time/Clock.h"
#include "quorbi/model/AppTokens.h"
#include "quorbi/model/AuthProvider.h"
#include "quorbi/model/Person.h"

/// What the device remembers of its login: the account's tokens, the account itself, and the ways
/// to sign in. Whoever changes any of it calls `save` afterwards.
///
/// It is kept twice, in the secret store and as a locked file beside it, and the newer copy wins.
/// So one good copy is there, whenever the program ends.
class QuorbiConfig : public Object {
  struct Private {};

 public:
  /// The only way to make one.
  static Ref<QuorbiConfig> loadQuorbiConfig(const QString& appId, const QString& appSpotUrl);
  QuorbiConfig(Private, QString appId, QString appSpotUrl)
      : appId_(std::move(appId)), appSpotUrl_(std::move(appSpotUrl)) {}

  /// A login is stored but can't be read, as while the system's secret store is locked or another
  /// desktop's. No account may be made then, and nothing is saved over it. `load` tries again, and
  /// `clear` gives it up.
  bool isOutOfReach() const { return isOutOfReach_; }
  void load();

  Ref<AppTokens> appTokens;                       // null as long as the device has no account
  Ref<Person> user;                               // null until the account has been read
  std::map<QString, AuthProvider> authProviders;  // by name; empty until they are listed
  bool needRefreshAppTokens = false;

  /// The auth token of an account that the platform turned away, to be tried once more before the
  /// device gets a new account. Without it, a player who never linked his account has lost it. When
  /// no login can be read, it's the `lastLogin`.
  const QString& lostAuthToken() const { return lostAuthToken_; }
  /// The auth token of whoever played last at the game's own server; empty when nobody did, and at
  /// any other.
  static QString lastLogin();

  /// Renewed tokens may lack the auth token; the old one stays then.
  void setTokens(const Ref<AppTokens>& tokens);
  /// Drops tokens that the platform has refused.
  void loseTokens();
  /// Forgets the account, as when the player signs out.
  void clear();

  /// Returns once the disk has it, however long that takes: with the login the account may be lost.
  /// When neither copy can be written it tries again, and tells the player in the end. From then on
  /// it tries each minute without another word, as he may make room.
  void save();

  /// The player's id in the game, for that message.
  std::function<QString()> userId = [] { return QString(); };

  int version() const { return version_; }
  double updatedTime() const { return updatedTime_; }

  /// The part of a file's name that stands for a server.
  static QString fileNamePart(const QString& address);

 private:
  static constexpr int Layout = 3;

  Result<> read(const QByteArray& bytes);
  QByteArray toBytes() const;
  bool write();
  void tellSaveFailed() const;
  void keepTrying();

  QString appId_, appSpotUrl_;
  int version_ = Layout;
  double updatedTime_ = std::numeric_limits<double>::quiet_NaN();
  int saveFailedCount_ = 0;
  Clock::Timer retry_ = 0;
  bool isOutOfReach_ = false;
  QString lostAuthToken_;
};
