#pragma once

#include "scenes/room/CharaRoomScene.h"

class DengonFukidashi;
class IdleLoop;
class VisitPanels;
struct Present;

/// Another player's room, as `OtherRoomLoadingScene` hands it over. It rests in
/// `OtherUserFreeMode`, from which a tap opens `OtherUserMenuMode`; on the stroke round it begins
/// with the stroke of `NademawariMode`.
class OtherUserRoomScene : public CharaRoomScene {
 public:
  OtherUserRoomScene();
  ~OtherUserRoomScene() override;

  const Ref<UserData>& owner() const { return params()->userData; }
  bool isFriend() const;
  /// The player has never asked anybody, has no friend yet, and this owner could become one.
  bool shouldRecommendFriendRequest() const;
  Equipments equipments() const override;
  /// The saved layout that it shows; null in an ordinary visit.
  const Ref<RoomLayout>& roomLayout() const { return params()->roomLayout; }
  bool fromNademawari = false;  // it is a room of the stroke round
  bool fromRecruit = false;     // a friend request answers the owner's notice on the board

  Ref<VisitPanels> panels;
  Ref<IdleLoop> idleLoop;

  /// The owner's message, if he has one, until it is hidden. On arriving it shows by itself.
  void showMessage();
  void hideMessage();

  /// Plays it with the navigation bar off, cutting the idling short, and then calls `done`, unless
  /// `listener` has been disposed of.
  void playUndisturbed(const Ref<Script>& script, Object* listener, std::function<void()> done);

  // For the stroke.

  /// The way to the next room of the round, while there is power for another stroke.
  void addNademawariButton();
  /// The button of the window that suggests a present, if that shows.
  void setPresentHintEnabled(bool enabled);
  // The visitor's own counters.
  void setOwnMile(int mile);
  void setOwnTolmi(int tolmi);
  void showAddFriendPointValue2(int value);
  void captureWings() override;

 protected:
  void initialize() override;
  void onUserDataChange(const Ref<ChangeValues>& changes, const Ref<UserData>& user) override;
  Ref<RoomMode> choiceFirstHomeMode() override;
  Ref<RoomMode> idleMode() override;

 private:
  void suggestPresent();
  void onPushPresentButton(const Present& present);
  void greetWithMessage();
  void avoidBanner();
  void goToNextRoom();
  void awaitStaying();

  Ref<DengonFukidashi> dengonFukidashi_;
  bool restrictAutoFukidashiClose_ = false;
  Ref<Tween> messageFade_;
  bool isLeaving_ = false;
};
