/*
 * Shows the plain room or the gallery, either in a window or as a tour that a `Driver` plays while
 * it saves pictures. `main` reads the options and sets the server before anything is started, then
 * hands over to a tour function or to the loop of `Application`. Both ways use the free `start`,
 * which puts a `Root` on the stage; that connects the floors before it runs its scene.
 */
#include <QCommandLineParser>
#include <QDir>
#include <cstdio>

#include "app/Floors.h"
#include "platform/driver/Driver.h"
#include "platform/net/Servers.h"
#include "platform/stage/Stage.h"
#include "platform/window/Application.h"
#include "scenes/development/GalleryScene.h"
#include "scenes/room/PlainRoomScene.h"
#include "zel/core/Director.h"
#include "zel/core/ZelRootSprite.h"

namespace {

class Root : public ZelRootSprite {
 public:
  explicit Root(bool gallery) : gallery_(gallery) {}

 private:
  void start() override {
    Floors::connect();
    // The two branches make different types, so the first is wrapped as `Ref<Scene>` to give the
    // conditional one common type.
    Director::run(gallery_ ? Ref<Scene>(make<GalleryScene>()) : make<PlainRoomScene>());
  }

  bool gallery_;
};

void start(bool gallery = false) {
  Stage::get().addChild(make<Root>(gallery));
}

/// A picture of each thing in the gallery, on three screens.
int galleryTour(const QString& folder) {
  QDir().mkpath(folder);
  Driver driver;
  for (QSize screen : {QSize(960, 640), QSize(1024, 768), QSize(1408, 640)}) {
    driver.resize(screen);
    for (const auto& exhibit : GalleryScene::exhibits()) {
      // Each exhibit gets a fresh gallery, so what one of them opened isn't in the picture of the
      // next.
      start(/*gallery=*/true);
      driver.run(0.1);
      driver.tap(exhibit.name);
      driver.run(1.5);
      // The last number is the width of the screen, which keeps the three pictures of an exhibit
      // apart, with endings such as -960.png and -1408.png.
      driver.savePicture(
          QStringLiteral("%1/%2-%3.png").arg(folder, exhibit.name).arg(screen.width()));
      Stage::get().removeAllChildren();
    }
  }
  return 0;
}

/// Plays a little by itself and leaves numbered pictures.
int tour(const QString& folder) {
  QDir().mkpath(folder);
  int number = 0;
  Driver driver;
  for (QSize screen : {QSize(960, 640), QSize(1024, 768), QSize(1408, 640)}) {
    driver.resize(screen);
    start();
    auto save = [&](const QString& what) {
      // The counter runs on over the screens. With three pictures for each, the second screen
      // begins at 04-room.png.
      QString name =
          QStringLiteral("%1/%2-%3.png").arg(folder).arg(++number, 2, 10, QChar('0')).arg(what);
      driver.savePicture(name);
      std::printf("%s\n", qUtf8Printable(name));
    };
    driver.run(1);
    save("room");
    driver.tap(QPointF(700, 520));
    driver.run(1.5);
    save("called");
    // The place of the head is read only after the walk has ended; a point taken earlier would be
    // out of date when the drag begins there.
    driver.until([&] { return !driver.get<Chara>("chara")->isWalking(); });
    QPointF head = driver.get("chara")->toStage({0, -90});
    driver.drag(head, head + QPointF(40, 0), 1);
    driver.run(0.8);
    save("stroked");
    Stage::get().removeAllChildren();
  }
  return 0;
}

}  // namespace

int main(int argc, char** argv) {
  // Gathered by hand, since the options are parsed before `Application` is built.
  QStringList arguments;
  for (int i = 0; i < argc; ++i) arguments << QString::fromLocal8Bit(argv[i]);
  QCommandLineParser parser;
  parser.setApplicationDescription(QStringLiteral("ぽむる"));
  parser.addOptions(
      {{"screen", "Size of the window, such as 1280x720.", "size", "960x640"},
       {"server", "Where the game's server is.", "address", Servers::platform()},
       {"tour", "Play a little without a window and leave pictures in a folder.", "folder"},
       {"gallery", "Begin with a button for each message and window of the game."}});
  parser.addHelpOption();
  // A command line that can't be parsed ends with 2, and a plain request for help with 0; both
  // print the help text.
  if (!parser.parse(arguments) || parser.isSet("help")) {
    std::printf("%s\n%s", qUtf8Printable(parser.errorText()), qUtf8Printable(parser.helpText()));
    return parser.isSet("help") ? 0 : 2;
  }
  Servers::set(parser.value("server"));
  bool gallery = parser.isSet("gallery");
  // Returns before `Application` is built. The tours set their own three sizes, so `--screen` has
  // no effect on them.
  if (parser.isSet("tour")) return (gallery ? galleryTour : tour)(parser.value("tour"));
  QStringList size = parser.value("screen").split('x');
  Application application(
      argc, argv, {.screen = {size.value(0).toInt(), size.value(1).toInt()}, .hidden = false});
  start(gallery);
  return application.run();
}
