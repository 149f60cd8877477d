/*
 * Adds a repeatable `--switch` option to the launcher and applies its values in order, stopping
 * with a message at the first unknown one.
 */
#include "app/development/DevelopmentLauncher.h"

#include <QCommandLineParser>

#include "scenes/development/DevelopmentTools.h"
#include "scenes/development/viewers/TestIconScene.h"
#include "service/LoaderService.h"

void DevelopmentLauncher::addOptions(QCommandLineParser& parser) {
  QString switches = DevelopmentTools::switchNames().join(", ");
  parser.addOption({"switch", "Turn a switch on, or with NAME=off off: " + switches + ".", "name"});
}

QString DevelopmentLauncher::readOptions(const QCommandLineParser& parser) {
  DevelopmentTools::install();
  for (const QString& setting : parser.values("switch")) {
    if (!DevelopmentTools::setSwitch(setting)) {
      return "There is no switch '" + setting + "'; ./play --development --help lists them.";
    }
  }
  // Asked after the loop, so that a change the switches make to it still counts for the first
  // scene.
  if (LoaderService::isIconTestMode) firstScene = &classOf<TestIconScene>();
  return {};
}
