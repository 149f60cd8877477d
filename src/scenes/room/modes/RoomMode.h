#pragma once

#include "platform/base/ClassInfo.h"

class CharaRoomScene;
class RoomBaseScene;

/// One way in which a room behaves: idling, a menu, playing scripts, a tool of the editor. A room
/// is in one mode at a time. A mode that is a node shows above the room while it is current.
///
///     class MenuMode : public ViewOf<MenuMode>, public RoomMode { … };  // or `Object`, if unseen
///
///     RoomModeQueue::push(ModeHolder::get<MenuMode>());  // as soon as the present mode allows it
///     room()->changeMode(ModeHolder::get<MenuMode>());   // at once
///     room()->exitCurrentMode();                         // the room chooses what follows
class RoomMode {
 public:
  virtual ~RoomMode() = default;

  /// The same object is entered again and again, so it sets up all that it needs each time. It may
  /// end itself in here.
  virtual void enterMode() = 0;
  /// Another mode follows, or the room ends. Nothing that the mode waits for may reach it after
  /// this: nobody else drops its callbacks.
  virtual void exitMode() = 0;
  /// Another scene covers the room, and has gone again.
  virtual void pause() {}
  virtual void resume() {}

  /// Its place in the queue: higher ones come first.
  virtual int priority() const { return 0; }
  // What of the home shows meanwhile: its status header, its small jellyfish.
  virtual bool headerVisible() const { return false; }
  virtual bool miniKurageVisible() const { return false; }
  /// It stays in the queue while a room is shown that isn't the player's own.
  virtual bool onlyMyRoom() const { return false; }
  /// A queued mode may take its place at any time.
  virtual bool enableChangeQueuedMode() const { return false; }

  const Object& asObject() const { return dynamic_cast<const Object&>(*this); }

 protected:
  /// The room that has entered it last, also while another one covers that. Before its first entry
  /// a mode asks `Helper`.
  Ref<RoomBaseScene> room() const;
  Ref<CharaRoomScene> charaRoom() const;  // null in a room of another kind

 private:
  friend class RoomBaseScene;
  WeakRef<RoomBaseScene> room_;
};
