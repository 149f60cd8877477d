#pragma once

#include "async/Future.h"
#include "model/player/PerPlayer.h"
#include "model/social/Message.h"

/// The messages whose stamp replies the player hasn't seen: the first 50 that the server had when
/// they were first asked for, less those that he has read since.
class UnreadStampMessagesHolder : public Object {
 public:
  static UnreadStampMessagesHolder& instance();
  /// The next use asks the server again.
  static void reset();

  /// Callers share one load. After a failure the next one tries again.
  Future<Messages> getMessages();

  /// With `wait` it completes when the server knows; else at once, and with `noSync` the server
  /// isn't told.
  Future<> readStamps(const Messages& messages, bool wait = false, bool noSync = false);
  /// How many are left. Not told before they have been loaded.
  static inline Signal<int> sigRemoveMessage;

 private:
  struct Held {
    std::optional<Messages> messages;
    Future<Messages> loading;
  };

  void tellCount();

  PerPlayer<Held> held_;
};
