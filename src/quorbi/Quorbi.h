#pragma once

#include <QDateTime>

#include "async/Future.h"
#include "platform/base/Signal.h"
#include "platform/files/Files.h"
#include "quorbi/model/AuthProvider.h"
#include "quorbi/model/Setting.h"
#include "quorbi/rpc/Line.h"

class AccountRpc;
class AppDataAPI;
class ApplicationsRpc;
class FacebookRpc;
class InformationRpc;
class JsonRpcTestRpc;
class MixiRpc;
class PeopleRpc;
class PushNotificationsRpc;
class QuorbiConfig;
class QuorbiLogger;
class QuorbiRpc;
class ScoreRpc;
class SystemLogRpc;
class TwitterRpc;
struct AppTokens;
struct Person;

/// The client of the game platform: keeps the device's login, links it to the player's accounts
/// elsewhere, and holds the platform's services. There is one, made before all other services.
///
///     Quorbi::current()->connect().then(this, &BootScene::onConnected, &BootScene::onError);
///
/// Operations that bring a `Person` bring the signed-in account. Their errors are those of remote
/// calls (`JsonRpcError`).
class Quorbi : public Object {
 public:
  /// It begins at once, unless the setting lets it wait.
  static Ref<Quorbi> init(const Setting& setting);
  /// Null until `init` has finished.
  static const Ref<Quorbi>& current();
  explicit Quorbi(Setting setting) : setting_(std::move(setting)) {}
  /// Sends the first calls, once; their answers come later.
  void begin();

  const Setting& setting() const { return setting_; }
  const Ref<QuorbiConfig>& config() const { return config_; }
  const Ref<QuorbiApplication>& application() const { return application_; }

  /// Whether the device holds tokens.
  bool isConnected() const;
  /// Whether the account behind them is known.
  bool connected() const;
  /// Goes up whenever the device's tokens may have become those of another account.
  int accountNumber() const { return accountNumber_; }
  /// A sign-in has ended without an answer, and the tokens may be those of another account by now.
  /// `connect` asks whose they are.
  bool isAccountInDoubt() const { return isAccountInDoubt_; }

  // Signing in.

  /// Makes sure that the device has an account, and makes one at its first start. It fails
  /// while the stored login is out of reach (`QuorbiConfig::isOutOfReach`), and looks again each
  /// time.
  Future<Ref<Person>> connect(bool forceRefresh = false);
  /// Signs out on this device. An account that isn't linked to anything is lost.
  void disconnect();

  using AuthProviders = std::map<QString, AuthProvider>;
  Future<AuthProviders> getAuthProviders(bool forceRefresh = false);

  /// These send the player to the browser, unless the account is linked already, and look at the
  /// account when he comes back.
  Future<Ref<Person>> connectTwitter(bool forceConnect = false);
  Future<Ref<Person>> connectMixi(bool forceConnect = false);
  Future<Ref<Person>> connectFacebook(bool forceConnect = false);
  Future<Ref<Person>> connectAppleWeb(bool forceConnect = false);
  Future<Ref<Person>> registerMailPassword();
  /// Makes the account a member of the platform's web site.
  Future<Ref<Person>> webConnect(bool forceRefresh = false);

  /// By the sign-in of the device itself.
  Future<Ref<Person>> connectApple(bool isNew);
  Future<Ref<Person>> loginWithMailPassword(const QString& email, const QString& password);

  Future<Ref<Person>> disconnectTwitter();
  Future<Ref<Person>> disconnectMixi();
  Future<Ref<Person>> disconnectFacebook();
  Future<Ref<Person>> disconnectApple();
  Future<Ref<Person>> disconnectEmail();

  /// Opens a page of the platform in the browser, signed in where possible. Brings its address.
  Future<QString> navigateToUrlWithLogin(const QString& continueUrl = {});
  /// The address alone; it works once.
  Future<QString> getUrlWithLogin(const QString& continueUrl = {});

  // Addresses and folders.

  static QString appSpotUrl();
  static QString jsonRpcBase() { return appSpotUrl() + "_jsonrpc/"; }
  static QString restBase() { return appSpotUrl() + "_rest/"; }

  static QString webUrl();
  QString gameListUrl() const;
  QString rankingUrl() const;
  QString gameDetailUrl() const;
  QString inquiryUrl() const;
  QString getProfileUrl(const QString& personId) const;
  QString connectUrl() const;

  static File documentsDirectory(const QString& name = {}) { return Files::documents(name); }
  /// The client's own part of the folder for what can be fetched again.
  static File cachesDirectory(const QString& name = {}) { return Files::caches("quorbi") / name; }

  // The platform's date, as its replies tell it.

  QDateTime currentDate() const;
  void initDate(const QDateTime& date);
  double dateOffsetMillis() const { return dateOffsetMillis_; }

  /// The server's record of this game has come.
  Signal<const Ref<QuorbiApplication>&> sigLoadApplication;
  /// The game's date, and the server's that is too far from it.
  Signal<const QDateTime&, const QDateTime&> sigInvalidDate;
  /// The platform has refused the device's tokens, and they are gone.
  Signal<> sigInvalidLogin;

  Line line;

  // The platform's services.

  Ref<ApplicationsRpc> applications;
  Ref<JsonRpcTestRpc> jsonRpcTest;
  Ref<AccountRpc> account;
  Ref<PeopleRpc> people;
  Ref<ScoreRpc> score;
  Ref<InformationRpc> information;
  Ref<PushNotificationsRpc> pushNotifications;
  Ref<AppDataAPI> appData;
  Ref<TwitterRpc> twitter;
  Ref<MixiRpc> mixi;
  Ref<FacebookRpc> facebook;
  Ref<SystemLogRpc> systemLog;
  Ref<QuorbiLogger> logger;

  /// Gives a service its address and this client. The game's own services lie in "tamvelo/".
  void wire(QuorbiRpc* service, const QString& folder = {});

  void dispose() override;

 protected:
  void setUp() override;

 private:
  void wireServices();
  File applicationFile() const;
  void loadApplication();
  void storeApplication(const Ref<QuorbiApplication>& application);
  void checkServerDate(const QDateTime& serverDate);

  Future<Ref<Person>> readSelf();
  Future<Ref<AppTokens>> withTokens();
  Future<Ref<Person>> connectKnown(bool forceRefresh, bool mayStartAnew = true);
  Future<> openAccount();
  Future<> recoverAccount(const QString& authToken);
  Future<> makeAccount();
  void startAccount(const Ref<AppTokens>& tokens);
  Future<Ref<Person>> rereadTokens();
  Future<Ref<Person>> takeTokensOfSignIn();
  void noteDoubt(const Error& error);
  Future<Ref<Person>> connectProvider(const QString& provider, bool forceConnect);
  Future<Ref<Person>> visitBrowser(const QString& url, const QString& provider);
  Future<Ref<Person>> disconnectProvider(const QString& provider);
  static bool openInBrowser(const QString& url);

  Setting setting_;
  Ref<QuorbiConfig> config_;
  Ref<QuorbiApplication> application_;
  double dateOffsetMillis_ = 0;
  std::vector<Ref<QuorbiRpc>> wired_;  // they end with this client
  Future<> opening_;                   // an account that is just being made
  Completer<Ref<Person>> visit_;       // the last one to the browser
  int accountNumber_ = 0;
  bool isAccountInDoubt_ = false;
  bool hasBegun_ = false;
};
