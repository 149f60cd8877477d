#include "scenes/development/DevelopmentTools.h"

#include "model/AppVersion.h"
#include "model/DebugConfig.h"
#include "platform/base/App.h"
#include "scenes/common/PlainPage.h"
#include "scenes/deco/LayoutDecoItemScene.h"
#include "scenes/development/DebugUtil.h"
#include "scenes/development/DecoAdjustKeys.h"
#include "scenes/development/DemoScene.h"
#include "scenes/development/GalleryScene.h"
#include "scenes/development/PlayerScene.h"
#include "util/HandleFutureUtil.h"
#include "zel/core/Director.h"

void DevelopmentTools::install() {
  static DevelopmentTools tools;
  current_ = &tools;
  AppVersion::build = AppVersion::Build::Development;
  DebugConfig::isDevelopment = true;
  DebugConfig::skipGreeting_ = DebugConfig::skipAdMovie = DebugConfig::skipFourKoma = true;
}

const std::map<QString, bool*>& DevelopmentTools::switches() {
  static const std::map<QString, bool*> all{
      {"isTestPlay", &DebugConfig::isTestPlay},
      {"rapidPlay", &DebugConfig::rapidPlay_},
      {"skipGreeting", &DebugConfig::skipGreeting_},
      {"recordingMode", &DebugConfig::recordingMode_},
      {"bootMonitoring", &DebugConfig::bootMonitoring},
      {"resourceDevelopment", &DebugConfig::resourceDevelopment},
      {"isAdjustDecoItemPosition", &DebugConfig::isAdjustDecoItemPosition},
      {"isWideTest", &DebugConfig::isWideTest},
      {"skipInfo", &DebugConfig::skipInfo},
      {"isDevelopScriptMode", &DebugConfig::isDevelopScriptMode},
      {"skipFourKoma", &DebugConfig::skipFourKoma},
      {"guestRoomTest", &DebugConfig::guestRoomTest},
      {"forcePackPopup", &DebugConfig::forcePackPopup},
      {"skipAdMovie", &DebugConfig::skipAdMovie},
      {"dummyAdMovie", &DebugConfig::dummyAdMovie},
      {"ignoreDisableAd", &DebugConfig::ignoreDisableAd},
      {"AD_INTERSTITIAL_FORCED_NO_FILL", &DebugConfig::AD_INTERSTITIAL_FORCED_NO_FILL},
      {"disableNetworkSpeedCheck", &DebugConfig::disableNetworkSpeedCheck},
  };
  return all;
}

bool DevelopmentTools::setSwitch(const QString& setting) {
  auto found = switches().find(setting.section('=', 0, 0));
  QString value = setting.contains('=') ? setting.section('=', 1) : "on";
  if (found == switches().end() || (value != "on" && value != "off")) return false;
  *found->second = value == "on";
  return true;
}

QStringList DevelopmentTools::switchNames() {
  QStringList names;
  for (const auto& [name, flag] : switches()) names << name;
  return names;
}

const ClassInfo* DevelopmentTools::testScene(const QString& mode) const {
  if (mode == "gallery") return &classOf<GalleryScene>();
  if (mode == "demo") return &classOf<DemoScene>();
  if (mode == "player") return &classOf<PlayerScene>();
  return nullptr;
}

void DevelopmentTools::equipEditor(LayoutDecoItemScene& editor) const {
  if (DebugConfig::isDevelopment) editor.keep(make<DecoAdjustKeys>(&editor));
}

// To come: DebugScene, PartyDebugScene, ChoiceGuestScriptScene.
void DevelopmentTools::open(Tool tool) {
  Director::pushScene(make<PlainPage>(tool == Tool::Debug       ? "デバッグ"
                                      : tool == Tool::GuestRoom ? "ゲストルーム"
                                                                : "ゲストスクリプト"));
}

void DevelopmentTools::lookAfterPomul() const {
  HandleFutureUtil::syncNormal(DebugUtil::eatIfHungry()
                                   .chain(app(), DebugUtil::bathIfDirty)
                                   .chain(app(), DebugUtil::strokeIfEnable)
                                   .chain(app(), DebugUtil::genkiWaterIfTired),
                               90);
}
