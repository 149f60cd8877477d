#pragma once

#include "model/guest/PartyData.h"
#include "scenes/room/CharaRoomScene.h"

class GuestLevelComponent;
class IdleLoop;
class MyInfoAtGuest;

/// A guest's own room. The player hears the talks that are due, watches him, and strokes him to
/// raise their friendship. With a return callback it is a memory: he only watches, and leaves by a
/// close button.
class GuestCharaRoomScene : public CharaRoomScene {
 public:
  GuestCharaRoomScene(Ref<Guest> guest, std::function<void()> returnCallback);
  ~GuestCharaRoomScene() override;

  /// His record in the event that the player looks at, looked up anew each time.
  Ref<Guest> guest() const;
  bool fromMemoryScene() const { return bool(returnCallback_); }
  bool fromNademawari() const { return params()->fromNadeMawari; }
  /// He has a wish, and hasn't told of it.
  bool isNeedWishStartScript() const;
  IdleLoop& idleLoop() const;

  // A stroke.
  /// The call. The player's record follows it at once, the guest's once the meter has shown it.
  Future<Ref<PartyResult>> stroke();
  /// Shows what that has brought. Completes at once, unless there are new levels to announce.
  Future<> showStrokeResult(const PartyResult& result);

  Equipments equipments() const override { return guest()->equipments.value_or(Equipments()); }
  bool globalTabVisibleOnNarrowScreen() const override { return !fromMemoryScene(); }

 protected:
  void initialize() override;
  void finalize() override;
  void createAndAddChara() override;
  void onUserDataChange(const Ref<ChangeValues>& changes, const Ref<UserData>& user) override;
  Ref<RoomMode> choiceFirstHomeMode() override;
  Ref<RoomMode> idleMode() override { return choiceNextMode(); }

 private:
  Ref<RoomMode> choiceNextMode();
  void stackTalk(const QString& path, ValueMap data = {});
  Future<Ref<Script>> loadIdleScript();
  void addCloseButton();
  void refreshMyInfo();
  Future<> showAddExp(const GuestChangeValues& changes);
  void showAddFriendPointValue(int amount);
  void takeOverStroked();

  Ref<Guest> host_;     // as he was handed over
  Ref<Guest> stroked_;  // as the server has him, until the meter has caught up
  std::function<void()> returnCallback_;
  QStringList talksOfThisVisit_;
  int idleFailures_ = 0;  // in a row
  Ref<IdleLoop> idleLoop_;
  Ref<GuestLevelComponent> levelComponent_;
  Ref<MyInfoAtGuest> myInfo_;
};
