#include "app/development/DevelopmentLauncher.h"

#include <QCommandLineParser>
#include <QDir>
#include <QTemporaryDir>

#include "app/Main.h"
#include "app/Tour.h"
#include "platform/driver/Driver.h"
#include "platform/files/Files.h"
#include "platform/stage/Stage.h"
#include "scenes/development/DevelopmentTools.h"
#include "scenes/development/GalleryScene.h"

namespace {

/// Leaves a picture of each thing in the gallery, on each of the tour's screens.
int tourGallery(const QString& folder) {
  QTemporaryDir files;
  Files::setRoot(files.path());
  QDir().mkpath(folder);
  Driver driver;
  for (QSize screen : Tour::Screens) {
    driver.resize(screen);
    for (const auto& exhibit : GalleryScene::exhibits()) {
      auto game = make<Main>();
      game->firstScene = &classOf<GalleryScene>();
      Stage::get().addChild(game);
      driver.run(0.1);
      driver.tap(exhibit.name);
      driver.run(1.5);
      driver.savePicture(
          QStringLiteral("%1/%2-%3.png").arg(folder, exhibit.name).arg(screen.width()));
      Stage::get().removeAllChildren();
    }
  }
  return 0;
}

}  // namespace

void DevelopmentLauncher::addOptions(QCommandLineParser& parser) {
  QString switches = DevelopmentTools::switchNames().join(", ");
  parser.addOptions(
      {{"gallery", "Begin with a button for each message and window of the game."},
       {"switch", "Turn a switch on, or with NAME=off off: " + switches + ".", "name"}});
}

QString DevelopmentLauncher::readOptions(const QCommandLineParser& parser) {
  DevelopmentTools::install();
  for (const QString& setting : parser.values("switch")) {
    if (!DevelopmentTools::setSwitch(setting)) {
      return "There is no switch '" + setting + "'; ./play --development --help lists them.";
    }
  }
  if (parser.isSet("gallery")) firstScene = &classOf<GalleryScene>();
  return {};
}

int DevelopmentLauncher::tour(const QString& folder) {
  return firstScene ? tourGallery(folder) : Launcher::tour(folder);
}
