#pragma once

#include "model/player/PerPlayer.h"
#include "platform/art/View.h"
#include "scenes/room/modes/RoomMode.h"
#include "service/social/MessageChecker.h"
#include "zel/ui/component/TmButton.h"

class Badge;
class BeginnerNaviComponent;
class FadingControls;
class HomeBannerButton;
class MyRoomScene;

/// The home at rest: the creature passes the time, a few buttons stand along the top, and a tap
/// anywhere else opens the care menu. Left alone, the buttons fade so that the room can be looked
/// at; the next tap only brings them back.
class FreeMode : public ViewOf<FreeMode>, public RoomMode {
 public:
  static constexpr auto File = "home/free_mode.svg";

  FreeMode();
  ~FreeMode() override;

  /// The hint comes to lie over one of the buttons, on wide screens over half of it.
  void makeWayFor(BeginnerNaviComponent& hint);

  void enterMode() override;
  void exitMode() override;
  void pause() override;
  void resume() override;
  bool miniKurageVisible() const override { return true; }
  bool onlyMyRoom() const override { return true; }
  bool enableChangeQueuedMode() const override { return true; }

  void dispose() override;

 protected:
  void setUp() override;

 private:
  Ref<MyRoomScene> home() const;
  std::array<TmButton*, 6> buttons() const;
  void connectButtons();
  void showButtons();
  void addBanner();
  void avoidAdBanner();
  void measureControls();

  void listen();
  void stopListening();
  void onStageTap();

  void showUnread(int count);
  void onNewArrival(const Messages& inbox) { showUnread(static_cast<int>(inbox.size())); }
  void hintAtBeginnerChallenge();

  void wakeControls();
  void onFadeOut();

  static inline PerPlayer<bool> alreadyShowBeginnerChallenge;

  Part<Container> controls{this, "controls"};  // off the stage while they are faded out
  Part<TmButton> btnCamera{this, "btnCamera"}, btnMail{this, "btnMail"}, btnCert{this, "btnCert"},
      btnBegginer{this, "btnBegginer"}, btnScroll{this, "btnScroll"},
      removeBannerAdButton{this, "removeBannerAdButton"};
  Part<Node> shareHintBeginnerChallenge{this, "shareHintBeginnerChallenge"};
  Ref<Badge> badge_;
  Ref<HomeBannerButton> banner_;
  bool askedForBanner_ = false;

  Ref<FadingControls> fading_;
};
