/*
 * Fills the one settings object of the game from fixed values, the app's state and a JSON file on
 * the device. load() writes into the object that setting() holds, and current() hands it out
 * read-only, so load() has to run before anyone reads. The small readers text, list and table turn
 * a missing entry into an empty value, and so a missing or unreadable file leaves those fields
 * empty instead of stopping the start.
 */
#include "util/TamveloSetting.h"

#include <QJsonArray>
#include <QJsonDocument>
#include <QJsonObject>

#include "helper/ad/AdConfig.h"
#include "helper/system/AppTerminater.h"
#include "model/AppVersion.h"
#include "model/player/ClientStatus.h"
#include "zel/core/Console.h"

namespace {

TamveloSetting& setting() {
  // Made with new and never deleted, so it's still there for code that runs while the program
  // ends.
  static auto* setting = new PerProgram<TamveloSetting>;
  return *setting;
}

}  // namespace

const TamveloSetting& TamveloSetting::current() {
  return setting();
}

void TamveloSetting::load(const File& file) {
  QJsonObject given;
  if (file.exists()) {
    auto bytes = file.read();
    given = bytes ? QJsonDocument::fromJson(*bytes).object() : QJsonObject();
    // An empty object counts as unreadable too; only a file that doesn't exist passes without a
    // warning.
    if (given.isEmpty()) Console::warning("the settings file can't be read");
  }
  // Only JSON strings come through: "123" in quotes is kept, while a bare 123 gives an empty text.
  auto text = [&](const char* name) { return given[QLatin1String(name)].toString(); };
  auto list = [&](const char* name) {
    return given[QLatin1String(name)].toVariant().toStringList();
  };
  auto table = [&](const char* name) {
    return QMap(Json::read<std::map<QString, QString>>(given[QLatin1String(name)].toObject()));
  };

  TamveloSetting& s = setting();
  s.waits = ClientStatus::instance().getFlag(ClientFlagId::START_UNFINISHED);
  s.blockTerminationOnce = [] { AppTerminater::instance().blockAtOnce = true; };
  s.configureAds = AdConfig::initialize;
  s.development = !AppVersion::isRelease();
  s.versionNumber = AppVersion::versionNumber;
  s.id = "Tamvelo";
  s.name = "ちいさなともだち ぽむるてきろ";
  s.defaultApplication = make<QuorbiApplication>();
  s.defaultApplication->name = s.name;
  s.appleId = text("appleId");
  s.gcmProjectNumber = text("gcmProjectNumber");
  s.admobPublisherId = text("admobPublisherId");
  s.admobAccountId = text("admobAccountId");
  s.admobBannerUnitIdForAndroid = text("admobBannerUnitIdForAndroid");
  s.admobBannerUnitIdForIos = text("admobBannerUnitIdForIos");
  s.admobAdaptiveBannerId = text("admobAdaptiveBannerId");
  s.admobAppOpenAdId = text("admobAppOpenAdId");
  s.admobInterstitialIds = table("admobInterstitialIds");
  s.admobRewardIds = table("admobRewardIds");
  s.admobTestDevices = list("admobTestDevices");
  s.offerwall = Json::read<TamveloSetting::Offerwall>(given["offerwall"].toObject());
  // Needs development, which is set above; a release build turns staging off whatever the file
  // says.
  s.offerwall.staging = s.offerwall.staging && s.development;
  s.appsFlyerDevKey = text("appsFlyerDevKey");
  s.developers = list("developers");
  s.testDevelopers = list("testDevelopers");
}
