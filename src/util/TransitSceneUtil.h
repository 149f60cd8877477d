#pragma once

#include "platform/base/Error.h"

class CollabInfo;

/// The ways that lead from anywhere to the game's screens. An entry that opens a feature's screen
/// is defined in that feature's folder.
class TransitSceneUtil {
 public:
  TransitSceneUtil() = delete;

  /// From the title into the game.
  static void startGame() { transitHome(); }
  /// To where the creature is.
  static void transitHome();
  /// The player whose room a link into the game asks for; empty for none. The way home then leads
  /// there.
  static inline QString directRoomAccessId;
  static void transitDirectRoomAccess();

  /// The game can't go on: every screen gives way to one that says so and starts the game anew.
  static void transitErrorScene(const Error& error);
  /// With what was being done when it happened.
  static void transitErrorScene(const QString& what, const Error& error);

  /// The town with its shops.
  static void transitShopTopScene();
  /// To the next room on a round of stroking other players' creatures.
  static void transitNademawari();
  /// The top page of a collaboration with another game.
  static void transitCollabTopScene(const Ref<CollabInfo>& collab);
};
