#pragma once

#include "model/activity/Errand.h"
#include "model/player/PerPlayer.h"
#include "ui/guide/TutorialFingerRight.h"
#include "zel/core/Scene.h"

class CertInfo;
class Loader;
class MiniKurageManager;
class WorkInfo;
class WorkingSceneView;

/// The creature at its job, with the time at which it comes home. It takes the place of the home
/// until then, and leads there by itself when the job is over. Taps on the stage go from the faded
/// screen to the menu, and between the menu and the header, under which the job can be broken off.
class WorkingScene : public Scene {
 public:
  static inline PerPlayer<bool> alreadyShowBeginnerChallenge;

  WorkingScene(Ref<WorkInfo> info, Ref<Loader> animation);
  ~WorkingScene() override;

  /// For a video.
  void fatigueRecovery();
  /// While a small jellyfish makes its offer the menu is away, and doesn't hide by itself.
  void hideMenuForOffer();
  void showMenuAfterOffer();

  bool isSupportedWideScreen() const override { return true; }

 protected:
  void initialize() override;
  void finalize() override;

 private:
  void showJob();
  void connectButtons();
  void watchMail();
  void followBanner();
  void captureWings();

  void onActive();
  /// Those that wait have their turn first, and the scene's own words after them.
  void greetAfterCerts();
  void onDeactive();
  void onForeground();

  /// Something else has the screen: no tap counts and nothing fades until as many `resumeUi`.
  void suspendUi();
  void resumeUi();
  /// For taps, and for the time to fade, as far as the scene is free to.
  void listen();
  void onStageTap();
  void showMenu();

  void takePhoto();
  void showBeginnerBoard();
  void askToCancel();
  void showCerts();

  void goHomeIfOver();

  // What a beginner is told, in WorkingSceneGuide.cpp.
  void greet();
  void explainFirstWork();
  void explainNotification();
  void setUpNotification();
  Future<> letKurageSay(const QStringList& texts);
  void showBeginnerNavi();
  void showBeginnerWorkingNavi();
  void showFinger();

  Ref<WorkInfo> info_;
  Errand errand_;
  Ref<Loader> animation_;
  Ref<WorkingSceneView> view_;
  Ref<MiniKurageManager> kurageManager_;
  Ref<TutorialFingerRight> finger_;  // at the friends' button
  int suspensions_ = 0;
  bool isShowingCerts_ = false, alreadyShowBeginnerNavi_ = false;
};
