#pragma once

#include <QString>

class CachedRoomContainer;

/// For finding out why the creature passes before or behind a decoration. Nothing calls these but
/// the developer who wants to know.
class DecoDebug {
 public:
  DecoDebug() = delete;

  /// Lines at the creature's feet (red), and at the bottom of each single item (blue) and group
  /// (green) of that name. False when there is none such.
  static bool debugDrawBottomLines(const CachedRoomContainer& room, const QString& itemName);
  /// The same in every frame, until it is stopped or the room is gone.
  static void startDebugDrawBottomLines(CachedRoomContainer& room, const QString& itemName);
  static void stopDebugDrawBottomLines();

  /// Each test of whether one thing stands on another saves both pictures in the documents'
  /// "bitmap_debug". Where they overlap much, it shows their boxes for ten seconds, and saves what
  /// they share in "intersection_debug".
  static void setEnableDebugBitmap(bool enable);
};
