#pragma once

#include "platform/base/Object.h"

class AppOpenAd;
class BootLoadingScene;
class TitlePage;

/// What comes up by itself while the game starts and over its title. In this order, each waits for
/// the one before: the advertisement at the start, the news, the player's card with advice on his
/// account and his device, the banner.
class TitleGreeting : public Object {
 public:
  TitleGreeting(BootLoadingScene& scene, TitlePage& page);
  ~TitleGreeting() override;

  void begin();
  /// The player is known, and by that the banner for him. It waits for the news.
  void showBanner();
  void onTitleShown();

 private:
  void scheduleNews();
  bool isNewsAhead() const;
  void showInfomationWindow();
  void openNews();
  void onNewsClosed();
  void showProfile();
  void showPrompts();
  void explainRestriction();

  BootLoadingScene& scene_;  // it keeps this
  TitlePage& page_;
  Ref<AppOpenAd> appOpenAd_;
  bool alreadyShowProfile_ = false;
  bool waitShowInfomation_ = false;
};
