#pragma once

#include <QStringList>

#include "scenes/room/RoomContainerBase.h"
#include "scenes/room/RoomParams.h"
#include "scenes/room/modes/RoomMode.h"
#include "zel/core/Scene.h"

class ChangeValues;

/// What every screen that shows a room does: it builds the room from what its loading screen hands
/// over (`RoomParams`), plays the room's music, and is always in one `RoomMode`. A kind of room
/// says which mode it begins with and which one it rests in:
///
///     class GuestRoom : public CharaRoomScene {
///       Ref<RoomMode> choiceFirstHomeMode() override { return choiceWaitingOrIdleMode(); }
///       Ref<RoomMode> idleMode() override { return ModeHolder::get<GuestFreeMode>(); }
///     };
///
/// Whoever overrides `initialize`, `finalize`, `onActive` or `onDeactive` calls the base's first.
class RoomBaseScene : public Scene {
 public:
  Ref<RoomContainerBase> roomContainer() const { return roomContainer_; }
  void setRoomContainer(Ref<RoomContainerBase> container) { roomContainer_ = std::move(container); }
  /// Those that place the furniture: the player's own, unless the room is somebody else's.
  virtual Equipments equipments() const;
  /// Modes show in it, above what the room has put there. Without it they show in the scene.
  Ref<Container> uiLayer;

  /// Null until the room first comes to the front.
  const Ref<RoomMode>& currentMode() const { return currentMode_; }
  /// Undoes the player's panning, slowly.
  void scrollBack();

  /// Leaves the present mode and enters that one, at once.
  virtual void changeMode(const Ref<RoomMode>& mode);
  /// The present mode is over. A queued one follows, or else scripts, a popup, the idle mode.
  virtual void exitCurrentMode();
  /// Lets queued modes in, each frame. Put it to sleep to keep them out.
  Ref<InvisibleActor> monitor;

  /// Takes the pictures for the margins of wide screens, without the mode's buttons.
  virtual void captureWings();
  QString sceneInfo() const override;

  // For films of the game: S hides and shows all buttons, and the next room begins the same way.
  static inline PerProgram<bool> defaultUiVisiblity = true;
  bool uiVisibility = defaultUiVisiblity;
  Signal<bool> sigChangeUiVisibility;

 protected:
  void setUp() override;
  void initialize() override;
  void finalize() override;
  Ref<RoomParams> params() const { return data.toObject<RoomParams>(); }
  /// Adds it to the scene, too.
  virtual Ref<RoomContainerBase> createRoomContainer();

  virtual void onActive(const ClassInfo* previous);
  virtual void onDeactive(const ClassInfo* next);
  /// Changes of the player's record, while the room is in front.
  virtual void onUserDataChange(const Ref<ChangeValues>&, const Ref<UserData>&) {}

  virtual Ref<RoomMode> choiceFirstHomeMode() = 0;
  /// What follows a mode that has ended. A room in which it is always the same says so here.
  virtual Ref<RoomMode> getNextMode();
  /// The same without the queue.
  virtual Ref<RoomMode> choiceWaitingOrIdleMode();
  /// When nothing waits. Rooms whose modes never end by themselves need none.
  virtual Ref<RoomMode> idleMode();
  /// Each frame. Only rooms with a creature look at the queue meanwhile.
  virtual void monitorQueue() {}

 private:
  class ModeChangeMonitor;

  void watchFrameRate();
  void listenForRecordingKey();
  void pauseMode();

  Ref<RoomContainerBase> roomContainer_;
  Ref<RoomMode> currentMode_;
  bool isModeActive_ = false;  // entered, and not paused
  bool hasEnded_ = false;
  Ref<UserData> viewer_;  // whose changes it hears
  QStringList modeHistories_;
  Ref<Tween> scrollBack_;
};
