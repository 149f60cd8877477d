/*
 * Supplies the development side of the `Development` interface: extra scenes, helpers for the
 * game's state, and switches that can be set by name. `install` comes first, since it makes the
 * one instance current and turns on the development flags. The switches are shared global flags,
 * and `sceneAfterBoot` and `equipEditor` read such flags when they are called, so a change takes
 * effect at their next call.
 */
#include "scenes/development/DevelopmentTools.h"

#include "model/AppVersion.h"
#include "model/DebugConfig.h"
#include "platform/art/Art.h"
#include "platform/base/App.h"
#include "scenes/deco/LayoutDecoItemScene.h"
#include "scenes/development/DebugScene.h"
#include "scenes/development/DecoAdjustKeys.h"
#include "scenes/development/cheats/DebugTimeHelper.h"
#include "scenes/development/cheats/DebugUtil.h"
#include "scenes/development/party/PartyDebugScene.h"
#include "scenes/development/party/TestParties.h"
#include "scenes/development/scripts/ChoiceGuestScriptScene.h"
#include "scenes/development/scripts/ChoiceTravelScene.h"
#include "scenes/development/scripts/ScriptChoiceScene.h"
#include "scenes/development/viewers/TestClothesListScene.h"
#include "service/LoaderService.h"
#include "ui/editor/EditNumComponent.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmButton.h"
#include "zel/util/RandomUtil.h"

void DevelopmentTools::install() {
  // `current_` gets the bare address, so the instance has to last as long as the program. A second
  // `install` finds the same one, but turns the flags below on again, even those set to off in
  // between.
  static DevelopmentTools tools;
  current_ = &tools;
  AppVersion::build = AppVersion::Build::Development;
  DebugConfig::isDevelopment = true;
  DebugConfig::skipGreeting_ = DebugConfig::skipAdMovie = DebugConfig::skipFourKoma = true;
}

const std::map<QString, bool*>& DevelopmentTools::switches() {
  // The values point at the flags themselves, so a write through the map changes what the game
  // reads. The keys are names of their own and may differ from the variable, as "rapidPlay" does
  // from `rapidPlay_`.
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
      {"isIconTestMode", &LoaderService::isIconTestMode},
      {"isTravelTestMode", &LoaderService::isTravelTestMode},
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
  // "skipGreeting=off" is split into "skipGreeting" and "off", while "rapidPlay" has no sign and
  // counts as "on". The value is all that follows the first sign, so "rapidPlay=on=off" yields
  // "on=off" and is refused, as is the empty value of "rapidPlay=".
  auto found = switches().find(setting.section('=', 0, 0));
  QString value = setting.contains('=') ? setting.section('=', 1) : "on";
  // Comes before the write, so a refused setting leaves the flags as they were and the end of the
  // map is not dereferenced.
  if (found == switches().end() || (value != "on" && value != "off")) return false;
  *found->second = value == "on";
  return true;
}

QStringList DevelopmentTools::switchNames() {
  QStringList names;
  // The map sorts by character code, so capitals come before small letters and
  // "AD_INTERSTITIAL_FORCED_NO_FILL" leads the names.
  for (const auto& [name, flag] : switches()) names << name;
  return names;
}

const ClassInfo* DevelopmentTools::testScene(const QString& mode) const {
  return mode == "view_clothes" ? &classOf<TestClothesListScene>() : nullptr;
}

const ClassInfo* DevelopmentTools::sceneAfterBoot() const {
  // Script mode wins when travel mode is on as well. With neither, the result is null.
  if (DebugConfig::isDevelopScriptMode) return &classOf<ScriptChoiceScene>();
  return LoaderService::isTravelTestMode ? &classOf<ChoiceTravelScene>() : nullptr;
}

void DevelopmentTools::equipEditor(LayoutDecoItemScene& editor) const {
  if (DebugConfig::isDevelopment) editor.keep(make<DecoAdjustKeys>(&editor));
}

void DevelopmentTools::open(Tool tool) {
  if (tool == Tool::Debug) return Director::pushScene(make<DebugScene>());
  // Both remaining tools wait for the test parties; the debug screen above opens at once.
  TestParties::load().then(Director::runningScene().get(), [tool] {
    if (tool == Tool::GuestRoom) return Director::pushScene(make<PartyDebugScene>());
    Director::pushScene(make<ChoiceGuestScriptScene>());
  });
}

void DevelopmentTools::lookAfterPomul() const {
  // The steps are chained and not started together: food, bath, strokes, then water.
  HandleFutureUtil::syncNormal(DebugUtil::eatIfHungry()
                                   .chain(app(), DebugUtil::bathIfDirty)
                                   .chain(app(), DebugUtil::strokeIfEnable)
                                   .chain(app(), DebugUtil::genkiWaterIfTired),
                               90);
}

Ref<TmButton> DevelopmentTools::addMaterialsButton(Container& panel,
                                                   std::function<QString()> itemName) const {
  auto button = panel.addChild(Art::make<TmButton>("development/parts.svg#btnAddMaterials"));
  button->sigTouch.add(&panel, [itemName = std::move(itemName)] {
    // Asked at each tap and not when the button is made, so the panel may have moved on to another
    // item by then.
    QString name = itemName();
    auto editor = make<EditNumComponent>();
    editor->initialize(1, 1, 99, "", name + "を製造したい個数");
    // The handler is stored in the editor's own signal, so it holds the editor by bare pointer; a
    // `Ref` there would let the editor keep itself alive.
    editor->sigComplete.add(editor.get(), [name, editor = editor.get()](int count) {
      // The amount is passed as repetition: a count of 3 gives a list with the name three times.
      // The editor leaves when the call has succeeded.
      HandleFutureUtil::syncNoTimeout(DebugUtil::addMaterialsForMakeItem(QStringList(count, name)))
          .then(editor, [editor] { editor->removeFromParent(); });
    });
    Director::runningScene()->addChild(editor);
  });
  return button;
}

void DevelopmentTools::skipPast(const QDateTime& end, int mostMinutes) const {
  // Minutes become milliseconds, so 5 allows up to 300000. The product is an `int`, which holds up
  // to 35791 minutes.
  DebugTimeHelper::setDate(end, RandomUtil::generateInt(0, mostMinutes * 60'000));
}

void DevelopmentTools::skipMinutes(int minutes) const {
  DebugTimeHelper::addDate(0, minutes, true);
}
