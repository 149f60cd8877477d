#pragma once

#include "zel/core/ZelRootSprite.h"

class ClassInfo;
class KeyEvent;
class TouchEvent;

/// The game. It makes the services, shows the first screen, follows links that open it, and begins
/// anew when it comes back after a long time in the background.
class Main : public ZelRootSprite {
 public:
  void onInvoked(const QStringList& arguments) override;

  /// Set before the start, it takes the place of the game.
  const ClassInfo* firstScene = nullptr;

 protected:
  void setUp() override;
  void start() override;
  void onDeactive() override;
  void onActive() override;

 private:
  void readSettings();
  void connectServices();
  void signInAnew();
  void followPlayer();
  void runFirstScene();
  void onKeyDown(KeyEvent& event);
  /// Who takes up this device again after a while may have played on another one.
  void onTouch(const TouchEvent& touch);
  void catchUp();
  void askToQuit();

  bool deactivated_ = false;
  bool comesBack_ = false;
  double lastTouch_ = 0;  // by the clock of `Clock::now`
};
