#pragma once

#include "model/PerRun.h"
#include "scenes/room/modes/MenuSlide.h"
#include "scenes/room/modes/RoomMode.h"
#include "scenes/visit/OtherUserMenuModeView.h"

class InvisibleActor;
class OtherUserRoomScene;
class Script;
class UserData;

/// What a visitor can do: stroke, give, write, look at the owner's things, ask for his friendship.
/// It ends with a tap beside its buttons, or when a stroke or a present has been played.
class OtherUserMenuMode : public OtherUserMenuModeView, public RoomMode {
 public:
  OtherUserMenuMode();
  ~OtherUserMenuMode() override;

  void enterMode() override;
  void exitMode() override;
  void pause() override;
  void resume() override;
  int priority() const override { return 10; }
  bool enableChangeQueuedMode() const override { return !isBusy_; }

 protected:
  void setUp() override;

 private:
  Ref<OtherUserRoomScene> visit() const;
  const UserData& owner() const;
  void connectRow();
  void connectBalloon();
  void endEntry();
  void listenForTaps(bool listens);

  void slideIn();
  void settle();
  void measureButtons();
  void showBalloon(bool shown);

  void stroke();
  void choosePresent();
  template <class Picker>
  void pickPresent();
  void writeMessage();
  void showContestPhotos();
  void requestFriendship();

  void runSystemScript(const Ref<Script>& script);
  void withdraw();

  /// Who has been sent a request, until the menu opens in somebody else's room.
  static inline PerRun<QString> askedUserId;

  Ref<Object> entry_;  // owns what one opening waits for
  Ref<InvisibleActor> ticker_;
  MenuSlide slide_;
  bool isBusy_ = false;  // with a script
  bool recommendsRequest_ = false;
};
