#pragma once

#include <map>

#include "zel/core/ZelRootSprite.h"

class ClassInfo;
class KeyEvent;

/// The game. It makes the services, shows the first screen, follows links that open it, and begins
/// anew when it comes back after a long time in the background.
class Main : public ZelRootSprite {
 public:
  void onInvoked(const QStringList& arguments) override;

  /// Development builds alone: screens that take the game's place when a link asks for such a mode
  /// before the start.
  static inline std::map<QString, const ClassInfo*> testScenes;

 protected:
  void setUp() override;
  void start() override;
  void onDeactive() override;
  void onActive() override;

 private:
  void readSettings();
  void runFirstScene();
  void onKeyDown(KeyEvent& event);
  void askToQuit();

  const ClassInfo* testScene_ = nullptr;
  bool deactivated_ = false;
};
