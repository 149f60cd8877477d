#pragma once

#include <functional>

#include "platform/base/Error.h"

class CollabInfo;

/// The ways that lead from anywhere to the game's screens. Each screen registers itself at the
/// start; until then its way leads nowhere.
class TransitSceneUtil {
 public:
  TransitSceneUtil() = delete;

  /// From the title into the game.
  static void startGame() { transitHome(); }
  /// To where the creature is.
  static void transitHome() { home_(); }
  static void setHome(std::function<void()> open) { home_ = std::move(open); }
  /// The player whose room a link into the game asks for; empty for none. The way home then leads
  /// there.
  static inline QString directRoomAccessId;
  static void transitDirectRoomAccess();

  /// The game can't go on: every screen gives way to one that says so and starts the game anew.
  static void transitErrorScene(const Error& error) { errorScene_(error); }
  /// With what was being done when it happened.
  static void transitErrorScene(const QString& what, const Error& error);
  static void setErrorScene(std::function<void(const Error&)> open) {
    errorScene_ = std::move(open);
  }

  /// The top page of a collaboration with another game.
  static void transitCollabTopScene(const Ref<CollabInfo>& collab) { collabTopScene_(collab); }
  static void setCollabTopScene(std::function<void(const Ref<CollabInfo>&)> open) {
    collabTopScene_ = std::move(open);
  }

 private:
  static inline std::function<void()> home_ = [] {};
  static inline std::function<void(const Error&)> errorScene_ = [](const auto&) {};
  static inline std::function<void(const Ref<CollabInfo>&)> collabTopScene_ = [](const auto&) {};
};
