#pragma once

#include "platform/display/Container.h"

class Chara;
class CharaSoundObserver;
class MovieClipObserver;
class RoomContainerBase;

/// A scene in which scripts can play: a room, an outing, a story of the museum. It makes one
/// `ScriptRuntime` when its room container stands, adds it and the two observers to its actors, and
/// disposes of it in `finalize`.
class ScriptExecutable {
 public:
  virtual ~ScriptExecutable() = default;

  virtual Ref<RoomContainerBase> roomContainer() const = 0;
  virtual Ref<MovieClipObserver> movieClipObserver() const = 0;
  virtual Ref<CharaSoundObserver> charaSoundObserver() const = 0;
  /// Null in a room without its creature.
  virtual Ref<Chara> pomul() const = 0;

  Ref<Container> fukidashiLayer;  // where balloons go; without it, above all that the scene shows
};
