#pragma once

#include "app/Launcher.h"

/// The development program: the game with `DebugConfig::isDevelopment` on, the screens of
/// `scenes/development/`, and options for them.
class DevelopmentLauncher : public Launcher {
 protected:
  void addOptions(QCommandLineParser& parser) override;
  QString readOptions(const QCommandLineParser& parser) override;
};
