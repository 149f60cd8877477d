#pragma once

#include "service/MessageService.h"
#include "service/RecentAnswer.h"

/// The messages whose stamp replies the player hasn't seen: the first 50 that the server had within
/// the last minute, less those that he has read since.
class UnreadStampMessagesHolder : public Object {
 public:
  static UnreadStampMessagesHolder& instance();

  Future<Messages> getMessages(bool noCache = false) { return held_.get(noCache); }

  /// With `wait` it completes when the server knows; else at once, and with `noSync` the server
  /// isn't told.
  Future<> readStamps(const Messages& messages, bool wait = false, bool noSync = false);
  /// How many are left. Not told before they have been loaded.
  static inline Signal<int> sigRemoveMessage;

 private:
  void tellCount();

  RecentAnswer<Messages> held_{[] { return $message().getStampMessages(50).within(15); }};
};
