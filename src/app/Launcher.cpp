/*
 * Turns the command line into a running game or a tour. run parses it and looks for the first
 * fault, in the players' options, then in those of a derived program, then in the lack of a
 * display; a fault goes to stderr and ends the program with 2. Only then does play set server,
 * files and device, which have to stand before the window and the game are made. A tour branches
 * off before that and gets just its two folders.
 */
#include "app/Launcher.h"

#include <QCommandLineParser>
#include <QLoggingCategory>
#include <cstdio>

#include "app/Main.h"
#include "app/StartOptions.h"
#include "app/Tour.h"
#include "model/DebugConfig.h"
#include "platform/device/DesktopPhone.h"
#include "platform/device/Device.h"
#include "platform/files/Files.h"
#include "platform/net/Servers.h"
#include "platform/stage/Stage.h"
#include "platform/window/Application.h"
#include "platform/window/NativeDialog.h"
#include "zel/util/OsUtil.h"

namespace {

/// The phone that the game believes to run on.
Device phone(const QString& system, const QString& version, const QString& model) {
  Device device;
  // Any other name counts as an iPhone here; faultOf has looked at the name before.
  bool isAndroid = system.toLower() == "android";
  device.version = !version.isEmpty() ? version : isAndroid ? "14" : "17.0";
  device.model = !model.isEmpty() ? model : isAndroid ? "Pixel 8" : "iPhone14,5";
  if (isAndroid) {
    device.system = "Linux 6.1";
    // An Android phone tells its model and version in a properties file, so one is written and the
    // device carries its path. An iPhone has both in the system's name instead: without further
    // options that is iPhone OS 17.0 iPhone14,5.
    File properties = Files::temporary("build.prop");
    properties.write(QStringLiteral("ro.product.model=%1\nro.build.version.release=%2\n")
                         .arg(device.model, device.version)
                         .toUtf8());
    device.buildProperties = properties.path();
  } else {
    device.system = QStringLiteral("iPhone OS %1 %2").arg(device.version, device.model);
  }
  return device;
}

QString faultOf(const QCommandLineParser& parser) {
  // Options that weren't given aren't checked, and the first fault found is the one reported.
  for (auto [name, check] : {std::pair{"screen", &StartOptions::screenFault},
                             {"server", &StartOptions::serverFault},
                             {"system", &StartOptions::systemFault}}) {
    QString fault = parser.isSet(name) ? check(parser.value(name)) : QString();
    if (!fault.isEmpty()) return fault;
  }
  // play makes a phone only when --system is set, so the other two would go unheeded without it.
  if (!parser.isSet("system") && (parser.isSet("model") || parser.isSet("system-version"))) {
    return "--model and --system-version need --system.";
  }
  return {};
}

}  // namespace

int Launcher::run(int argc, char** argv) {
  QStringList arguments;
  for (int i = 0; i < argc; ++i) arguments << QString::fromLocal8Bit(argv[i]);
  QCommandLineParser parser;
  parser.setApplicationDescription(QStringLiteral("ぽむる"));
  parser.addOptions(
      {{"screen",
        "Size of the window, such as 1280x720; else it follows the phone. On a small screen it keeps "
        "its shape.",
        "size"},
       {"server", "Where the game's server is.", "address", Servers::platform()},
       {"data", "Keep the game's files in this folder.", "folder"},
       {"system", "Play as on a phone: android or ios.", "name"},
       {"system-version", "The version of that phone's system.", "version"},
       {"model", "The phone's model.", "name"},
       {"tour", "Play a little without a window and leave pictures in a folder.", "folder"}});
  addOptions(parser);
  parser.addOption({{"h", "help"}, "Show these options."});
  parser.addPositionalArgument("link", "A link into the game, such as pomul://?roomId=12.",
                               "[link]");
  // parse, unlike process, doesn't end the program by itself, so a wrong option is reported in the
  // same way as the other faults.
  QString fault = parser.parse(arguments) ? faultOf(parser) : parser.errorText();
  // Asked before the derived options and the display are looked at, so help can be had without a
  // display.
  if (fault.isEmpty() && parser.isSet("help")) {
    std::printf("%s", qUtf8Printable(parser.helpText().replace("<executable_name>", "./play")));
    return 0;
  }
  if (fault.isEmpty()) fault = readOptions(parser);
  if (fault.isEmpty() && !Application::hasDisplay() && !parser.isSet("tour")) {
    fault = "There is no display here to play on; --tour FOLDER plays without one.";
  }
  if (!fault.isEmpty()) {
    std::fprintf(stderr, "%s\n", qUtf8Printable(fault));
    return 2;
  }
  return play(argc, argv, parser);
}

int Launcher::play(int argc, char** argv, const QCommandLineParser& parser) {
  // QT_LOGGING_RULES has the last word.
  if (!DebugConfig::isDevelopment) {
    // Quiets only the default category, and its warnings still come through.
    QLoggingCategory::setFilterRules("default.debug=false\ndefault.info=false");
  }
  // Needs no isSet, as the option has Servers::platform() for its default.
  Servers::set(parser.value("server"));
  if (parser.isSet("tour")) {
    return Tour::play(parser.value("tour"), parser.value("data"));
  }
  if (parser.isSet("data")) Files::setRoot(parser.value("data"));
  if (parser.isSet("system")) {
    Device::set(
        phone(parser.value("system"), parser.value("system-version"), parser.value("model")));
  }
  QSize screen = parser.isSet("screen") ? StartOptions::screenOf(parser.value("screen"))
                                        : StartOptions::usualScreen();
  Application application(argc, argv, {.screen = screen, .hidden = false});
  if (!OsUtil::isEmulator()) {
    using enum DesktopPhone::System;
    DesktopPhone::install(OsUtil::isIos() ? Ios : Android, NativeDialog::show);
  }
  auto game = make<Main>();
  game->firstScene = firstScene;
  // Comes before the game joins the stage, because a link can name the room to visit or, in
  // development, replace the first scene set above, and Main::start reads firstScene only once.
  if (!parser.positionalArguments().isEmpty()) game->onInvoked(parser.positionalArguments());
  Stage::get().addChild(game);
  return application.run();
}
