#pragma once

#include <functional>

#include "async/Futures.h"
#include "zel/core/Scene.h"

class AppOpenAd;
class FTETextField;
class QuorbiHeader;
class TitleNotices;
class TitleSceneView;
class UserData;
class WindowTermsOfService;

/// The first screen of every start. It brings the game into step with the server, has a new player
/// accept the terms, and is the title from which one enters the game. While it waits below others,
/// screens that were opened from it behave as before the game.
///
/// In this order, each waits for the one before: the advertisement at the start, the news, the
/// player's card, the banner.
class BootLoadingScene : public Scene {
 public:
  BootLoadingScene();
  ~BootLoadingScene() override;

  /// So long after its start, the game begins anew when it comes back from the background; in ms.
  static constexpr qint64 StaysFresh = 30 * 60 * 1000;
  static inline double timeoutSec = 600;  // of frames in front
  /// For the second try after a failed start.
  static inline bool masterNoCache = false;
  /// How many starts have failed since `resetRetries`; a good one doesn't count them anew.
  static inline int retryCnt = 0;
  static void resetRetries();

  bool globalTabVisibleOnNarrowScreen() const override { return false; }
  bool globalTabEnabled() const override { return false; }
  bool globalTabInvisible() const override { return true; }
  bool isSupportedWideScreen() const override { return true; }

 protected:
  void initialize() override;
  void finalize() override;

 private:
  // Loading.
  void buildView();
  void fitMeter();
  void playTheme();
  std::vector<AnyFuture> loadAtBoot();
  void refreshLoadingView(int percent);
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
  bool isTermsOpen() const;
  void gameStart1();
  void showTitle();
  void gameStart2();
  void askForInvitation();
  void updateStartFlag();
  void gameStart3();

  // What comes up by itself.
  void scheduleNews();
  bool isNewsAhead() const;
  void showInfomationWindow();
  void openNews();
  void onNewsClosed();
  void showProfile();
  void showPrompts();
  void explainRestriction();
  void showBanner();
  void adjustButtonY();
  void readjustButtonY();

  /// A part of the title that makes way for a banner, and where it belongs without one.
  struct Held {
    Ref<Node> node;
    double y;
  };
  void holdUpper(const Ref<Node>& node);

  Ref<TitleSceneView> view_;
  Ref<FTETextField> ftfPercent_;
  int lastPercent_ = 0;
  Ref<WindowTermsOfService> termsWin_;
  Ref<QuorbiHeader> header_;
  Ref<TitleNotices> notices_;
  Ref<Container> fukidashiContainer_;  // the player's card
  Ref<AppOpenAd> appOpenAd_;
  std::vector<Held> upper_, lower_;
  double offsetTopY_ = 0;
  std::function<void()> held_;  // waits until nothing covers this scene
  bool recordLoaded_ = false;
  bool alreadyShowProfile_ = false;
  bool waitShowInfomation_ = false;
};
