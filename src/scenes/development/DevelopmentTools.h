#pragma once

#include <QStringList>
#include <map>

#include "util/Development.h"

/// Makes the running program the development program. A test that wants to run as that one calls
/// `install` too; all others run as the players'.
class DevelopmentTools : public Development {
 public:
  /// Before the game starts. Turns on `DebugConfig::isDevelopment` and the switches that start from
  /// it.
  static void install();

  /// Sets a switch of `DebugConfig`, as "rapidPlay" or "skipGreeting=off". False when there is none
  /// such.
  static bool setSwitch(const QString& setting);
  static QStringList switchNames();

  const ClassInfo* testScene(const QString& mode) const override;
  const ClassInfo* sceneAfterBoot() const override;
  void equipEditor(LayoutDecoItemScene& editor) const override;
  void open(Tool tool) override;
  void lookAfterPomul() const override;
  Ref<TmButton> addMaterialsButton(Container& panel,
                                   std::function<QString()> itemName) const override;
  void skipPast(const QDateTime& end, int mostMinutes) const override;
  void skipMinutes(int minutes) const override;

 private:
  static const std::map<QString, bool*>& switches();
};
