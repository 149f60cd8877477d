#pragma once

#include "script/Command.h"

// What the game itself tells the player. The script waits until a window has gone.

class AlertCommand : public CommandWith<QString, QString> {
  using CommandWith::CommandWith;
  void run(QString message, QString title) override;
};

/// A toast, for which nothing waits.
class MiniMessageCommand : public CommandWith<double, QString> {
  using CommandWith::CommandWith;
  void run(double life, QString message) override;
};

/// A page in the window of the news.
class InfoPageCommand : public CommandWith<QString> {
  using CommandWith::CommandWith;
  void run(QString url) override;
  void onConverted(Script& script) override;
};

/// It only tells: `AddItemCommand` gives.
class ShowItemWindowCommand : public CommandWith<int, int, QString> {
  using CommandWith::CommandWith;
  void run(int itemId, int num, QString title) override;
};

/// What the server has answered to the report, on the meters of the home room.
class ShowChangeValuesCommand : public CommandWith<> {
  using CommandWith::CommandWith;
  void run() override;
};

/// "show_museum_help" is all there is.
class GeneralCommand : public CommandWith<QString, int, int> {
  using CommandWith::CommandWith;
  void run(QString id, int value1, int value2) override;
};
