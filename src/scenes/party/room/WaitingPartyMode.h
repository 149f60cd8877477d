#pragma once

#include "platform/art/View.h"
#include "scenes/party/room/PartyRoomMode.h"
#include "ui/component/CachedTextField.h"
#include "zel/ui/component/TmButton.h"

class FreePartyMiniKurage;
class PartyRoomScorePanel;

/// The party room between parties: its score, the editor, who might come, and three ways to pay for
/// the next one.
class WaitingPartyMode : public ViewOf<WaitingPartyMode>, public PartyRoomMode {
 public:
  static constexpr auto File = "party/room/waiting.svg";
  static constexpr int KmoneyCost = 50, FriendPointCost = 200;

  WaitingPartyMode();
  ~WaitingPartyMode() override;

  void enterMode() override;
  void exitMode() override;
  void resume() override;

  /// What goes with a photo of the room. Without a status every score is 0.
  static QString shareText(const QString& userName, const QString& theme,
                           const Ref<GuestRoomStatus>& status);

 protected:
  void setUp() override;

 private:
  void showAmounts();
  void slideScorePanelIn();
  void showFreePartyKurage();
  void onStartByKmoney();
  void onStartByFriendPoint();
  void startParty(bool consumeKmoney, bool freeParty);
  void onStarted(const Value& members, const Value& startDisplay);
  void onCamera();

  Part<CachedTextField> ctfKmoney{this, "ctfKmoney"}, ctfFriendPoint{this, "ctfFriendPoint"};
  Part<TmButton> btnStartByKmoney{this, "btnStartByKmoney"},
      btnStartByFrinedPoint{this, "btnStartByFrinedPoint"}, btnEdit{this, "btnEdit"},
      btnCandidate{this, "btnCandidate"}, btnCamera{this, "btnCamera"};
  Ref<PartyRoomScorePanel> scorePanel_;
  Ref<FreePartyMiniKurage> kurage_;
};
