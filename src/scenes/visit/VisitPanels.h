#pragma once

#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "zel/ui/component/TmButton.h"

class FadingControls;
class PresentHelpWindow;
class UserData;

/// All that stands along the edges of a visited room and fades when the visitor only looks: the
/// owner's name plate and hearts, the visitor's own counters, a campaign, the present hint and
/// three buttons. It keeps to the edges of the screen and clear of a banner.
class VisitPanels : public ViewOf<VisitPanels> {
 public:
  static constexpr auto File = "visit/panels.svg";

  /// Without an owner the plate stays empty.
  explicit VisitPanels(Ref<UserData> owner = nullptr);
  ~VisitPanels() override;

  // The counters, and whether the two are friends. The stroke power follows the player's record by
  // itself; the others rise with the effects that show why, and have to be shown anew when he comes
  // back from another screen.
  void showCounters();
  void setTolmi(int tolmi);
  void setMile(int mile);
  void setExtraPower(int power);

  Part<TmButton> btnNademawari{this, "NextStrokeButton"}, scrollButton{this, "ButtonScroll"};
  /// On the stroke round, when there is a way to the next room.
  void offerNextRoom(bool offered);
  /// What only a room at rest has: that way, and panning, where there is more of the room to see
  /// and no present hint in its place.
  void showRestButtons(bool shown);
  /// Only while it is wanted, and until it has been used.
  void showRemoveBannerButton(bool shown);

  void showPresentHint(const Ref<PresentHelpWindow>& window);
  void setPresentHintEnabled(bool enabled);
  void removePresentHint();

  /// How much lower than in the art the place below the counters begins to be free.
  double cornerShift() const;
  void avoidBanner();

  Ref<FadingControls> fading;
  void fadeIn();

 protected:
  void setUp() override;

 private:
  void showOwner();
  void showHearts();
  void followStrokes();
  void showPower();
  void showCampaign();
  void showScrollButton();
  void show(TmButton& button, bool shown);
  void measureButtons();

  Part<Container> top{this, "top"}, left{this, "left"}, right{this, "right"},
      corner{this, "corner"};
  Part<Container> profilePlace{this, "profilePlace"};
  Part<Text> ftfLevel{this, "ftfLevel"}, ftfName{this, "ftfName"};
  Part<Node> friendMark{this, "MiniIconFriend"};
  Part<Text> ctfTolmi{this, "ctfTolmi"}, ctfMile{this, "ctfMile"},
      ctfNadepower{this, "ctfNadepower"}, tfExNadePower{this, "tfExNadePower"};
  Part<Node> miles{this, "miles"}, extraPower{this, "extraPower"};
  Part<TmButton> removeBannerAdButton{this, "removeBannerAdButton"};

  Ref<UserData> owner_;
  Ref<Node> hearts_;
  Ref<PresentHelpWindow> presentWin_;
  bool isPresentHintEnabled_ = true;
  bool offersBannerRemoval_ = false, offersNextRoom_ = false, isAtRest_ = false;
};
