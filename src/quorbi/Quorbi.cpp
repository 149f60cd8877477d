/*
 * Brings up the one client of the platform and keeps its state. `init` puts a new client in the
 * place of an earlier one, and `setUp` loads the stored login and the application record before it
 * wires the services. `begin` then sends the first calls, at once or when it is told to. A server
 * date that `JsonRpc` reports is checked against the game's clock before it moves the client's own
 * date.
 */
#include "quorbi/Quorbi.h"

#include <QUrl>

#include "platform/files/ObjectStore.h"
#include "platform/net/Servers.h"
#include "quorbi/QuorbiLogger.h"
#include "quorbi/model/QuorbiConfig.h"
#include "quorbi/rpc/AccountRpc.h"
#include "quorbi/rpc/AppDataAPI.h"
#include "quorbi/rpc/ApplicationsRpc.h"
#include "quorbi/rpc/FacebookRpc.h"
#include "quorbi/rpc/InformationRpc.h"
#include "quorbi/rpc/JsonRpcTestRpc.h"
#include "quorbi/rpc/MixiRpc.h"
#include "quorbi/rpc/PeopleRpc.h"
#include "quorbi/rpc/PushNotificationsRpc.h"
#include "quorbi/rpc/ScoreRpc.h"
#include "quorbi/rpc/SystemLogRpc.h"
#include "quorbi/rpc/TwitterRpc.h"
#include "zel/time/GameClock.h"

namespace {

constexpr qint64 MostDateDifferenceMs = 180'000;

Ref<Quorbi>& instance() {
  static Ref<Quorbi> quorbi;
  return quorbi;
}

void registerAliases() {
  const QString package = "jp.co.tolmi.quorbi.model.";
  ObjectStore::registerAlias<AdRatio>(package + "AdRatio");
  ObjectStore::registerAlias<QuorbiApplication>(package + "Application");
  ObjectStore::registerAlias<AppTokens>(package + "AppTokens");
  ObjectStore::registerAlias<AuthProvider>(package + "AuthProvider");
  ObjectStore::registerAlias<Person>(package + "Person");
}

}  // namespace

Ref<Quorbi> Quorbi::init(const Setting& setting) {
  static const bool registered = (registerAliases(), true);
  Q_UNUSED(registered);
  // The slot is emptied before the old client is disposed of, so `current` is null until the new
  // one is in place.
  if (auto before = std::exchange(instance(), nullptr)) before->dispose();
  instance() = make<Quorbi>(setting);
  return instance();
}

const Ref<Quorbi>& Quorbi::current() {
  return instance();
}

// The order matters: `begin` calls the services and the logger writes through `systemLog`, so both
// come after `wireServices`, and the login has to be loaded before `begin` looks for tokens.
void Quorbi::setUp() {
  Object::setUp();
  JsonRpc::setDevelopment(setting_.development);
  JsonRpcRequest::setInternalVersion(setting_.versionNumber);
  JsonRpc::sigServerDate().add(this, &Quorbi::checkServerDate);
  config_ = QuorbiConfig::loadQuorbiConfig(setting_.id, appSpotUrl());
  config_->userId = setting_.userId;
  loadApplication();
  wireServices();
  logger = make<QuorbiLogger>(this);
  if (!setting_.waits) begin();
}

void Quorbi::begin() {
  if (std::exchange(hasBegun_, true)) return;
  if (config_->appTokens) connectKnown(true);  // the account may be gone
  applications->getApplicationWithoutTx(setting_.id).then(this, &Quorbi::storeApplication);
}

void Quorbi::wireServices() {
  auto add = [this]<class T>(Ref<T>& service) {
    service = make<T>();
    wire(service.get());
  };
  add(applications);
  add(jsonRpcTest);
  add(account);
  add(people);
  add(score);
  add(information);
  add(pushNotifications);
  add(appData);
  add(systemLog);
  add(twitter);
  add(facebook);
  add(mixi);
}

// For example, a service that isn't a resource and has the folder "tamvelo/" gets the platform's
// address, then "_jsonrpc/tamvelo/", then its name. Whatever is wired here is also disposed of
// with this client.
void Quorbi::wire(QuorbiRpc* service, const QString& folder) {
  service->endPoint =
      (service->isResource() ? restBase() : jsonRpcBase()) + folder + service->name();
  service->quorbi = this;
  wired_.push_back(service);
}

void Quorbi::dispose() {
  for (const auto& service : wired_) service->dispose();
  config_->dispose();
  Object::dispose();
}

bool Quorbi::isConnected() const {
  return config_->appTokens && !config_->appTokens->accessToken.isEmpty();
}

bool Quorbi::connected() const {
  return bool(config_->user);
}

// The server's address is part of the file name, so the record of one server isn't taken for that
// of another.
File Quorbi::applicationFile() const {
  return cachesDirectory("Application_" + QuorbiConfig::fileNamePart(appSpotUrl()));
}

void Quorbi::loadApplication() {
  auto kept = ObjectStore::readObject<Ref<QuorbiApplication>>(applicationFile());
  // The file may be missing or hold a null record; in both cases the setting's default is used,
  // which may be null as well.
  application_ = kept && *kept ? *kept : setting_.defaultApplication;
  if (application_ && !application_->optional.empty()) {
    setting_.configureAds(application_->optional);
  }
}

void Quorbi::storeApplication(const Ref<QuorbiApplication>& application) {
  application_ = application;
  sigLoadApplication.dispatch(application);
  // Without the file, the next start does with less until the server answers.
  ObjectStore::saveObject(applicationFile(), application);
}

void Quorbi::checkServerDate(const QDateTime& serverDate) {
  QDateTime gameDate = GameClock::now();
  // The limit is three minutes either way, and a difference of exactly 180,000 ms still passes. A
  // game clock that is four minutes off raises the signal and leaves the offset as it was.
  if (std::abs(gameDate.msecsTo(serverDate)) > MostDateDifferenceMs) {
    sigInvalidDate.dispatch(gameDate, serverDate);
  } else {
    initDate(serverDate);
  }
}

QDateTime Quorbi::currentDate() const {
  return Clock::date().addMSecs(qint64(dateOffsetMillis_));
}

void Quorbi::initDate(const QDateTime& date) {
  // With the device at 12:00:00 and the server at 12:00:05 the offset is 5000, which `currentDate`
  // adds to the device's clock from then on.
  dateOffsetMillis_ = double(Clock::date().msecsTo(date));
}

QString Quorbi::appSpotUrl() {
  return Servers::platform();
}

QString Quorbi::webUrl() {
  return Servers::web();
}

QString Quorbi::gameListUrl() const {
  return webUrl() + "?utm_source=" + setting_.id + "&utm_medium=QuorbiAppli#/gamelist";
}

QString Quorbi::rankingUrl() const {
  return webUrl() + "r/" + setting_.id;
}

QString Quorbi::gameDetailUrl() const {
  return webUrl() + "g/" + setting_.id;
}

QString Quorbi::inquiryUrl() const {
  return webUrl() +
         "#/inquiry?title=" + QUrl::toPercentEncoding(setting_.name + QStringLiteral("について"));
}

QString Quorbi::getProfileUrl(const QString& personId) const {
  return webUrl() + "#/profile/" + QString::fromLatin1(personId.toUtf8().toPercentEncoding());
}

// There must be tokens; `webConnect` opens an account first if there are none. The address
// contains the auth token, so treat it as a secret.
QString Quorbi::connectUrl() const {
  return appSpotUrl() + "connect?authToken=" + config_->appTokens->authToken;
}
