#pragma once

#include "script/Command.h"

// Light and sound. Both stay as the script leaves them, and it doesn't wait for a fade.

class FadeOutCommand : public CommandWith<double, int, int, int, double, bool> {
  using CommandWith::CommandWith;
  void run(double time, int r, int g, int b, double alpha, bool behindChara) override;
};

class FadeInCommand : public CommandWith<double> {
  using CommandWith::CommandWith;
  void run(double time) override;
};

/// The things that stand before the creature's home spot.
class HideForegroundDecoItemCommand : public CommandWith<> {
  using CommandWith::CommandWith;
  void run() override;
};

class ShowForegroundDecoItemCommand : public CommandWith<> {
  using CommandWith::CommandWith;
  void run() override;
};

class SePlayCommand : public CommandWith<QString> {
  using CommandWith::CommandWith;
  void onConverted(Script& script) override;
  void run(QString name) override;
};

/// A file of the package, such as "sound/bgm/kurage.mp3". Waits until it plays or has failed.
class BgmPlayCommand : public CommandWith<QString> {
  using CommandWith::CommandWith;
  void run(QString path) override;
};

/// Music that is loaded with the script.
class ExternalBgmPlayCommand : public CommandWith<QString> {
  using CommandWith::CommandWith;
  void run(QString path) override;
  void onConverted(Script& script) override;
};

class RoomBgmPlayCommand : public CommandWith<> {
  using CommandWith::CommandWith;
  void run() override;
};
