#pragma once

#include <functional>

#include "async/Futures.h"
#include "model/PerRun.h"
#include "zel/core/Scene.h"

class TitleGreeting;
class TitlePage;
class UserData;
class WindowTermsOfService;

/// The first screen of every start. It brings the game into step with the server, has a new player
/// accept the terms, and is the title from which one enters the game. `GameStart` tells the others
/// how far it is.
///
/// `TitlePage` is its picture, and `TitleGreeting` all that comes up by itself.
class BootLoadingScene : public Scene {
 public:
  BootLoadingScene();
  ~BootLoadingScene() override;

  /// So long after its start, the game begins anew when it comes back from the background; in ms.
  static constexpr qint64 StaysFresh = 30 * 60 * 1000;
  static inline PerProgram<double> timeoutSec = 600;  // of frames in front
  /// How many starts have failed in this run. The second fetches all master data anew.
  static inline PerRun<int> retryCnt;

  /// He was amid the game when another day began: neither news nor the title hold him up.
  static inline PerRun<bool> goesOn;

  /// He is asked how he wants to begin, and who has invited him.
  static bool asksNewcomer();

  bool globalTabVisibleOnNarrowScreen() const override { return false; }
  bool globalTabEnabled() const override { return false; }
  bool globalTabInvisible() const override { return true; }
  bool isSupportedWideScreen() const override { return true; }

 protected:
  void initialize() override;
  void finalize() override;

 private:
  // Loading.
  void playTheme();
  void load();
  void loadRest(const AnyFuture& date);
  std::vector<AnyFuture> loadAtBoot(const AnyFuture& date);
  void monitorTimeout();
  void startPlaying();
  void showUpdateDialog();
  void loadPlayer();
  void onPlayerLoaded(const Ref<UserData>& player);
  void handleError(const Error& results);
  void fail(const std::optional<Error>& error);
  void whenActive(std::function<void()> step);
  void runStep(const std::function<void()>& step);

  // The way to the title and into the game.
  void showFirstTerms();
  void addTermsWindow(bool first);
  void gameStart1();
  void showTitle();
  void gameStart2();
  void askForInvitation();
  void updateStartFlag();
  void gameStart3();

  Ref<TitlePage> page_;
  Ref<TitleGreeting> greeting_;
  Ref<WindowTermsOfService> termsWin_;
  std::function<void()> held_;  // waits until nothing covers this scene
};
